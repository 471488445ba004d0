#pragma once
#include "GlcAddonItem.h"
#include "IceCreamMixture.h"
#include "engine/physics/Shapes.h"
#include "game/house/world/items/DraggableItem.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"

namespace KivoWorld::IceCream {

/// A ball of ice cream. It is made in the bucket, waits in a dish, is carried to the cone, falls and rests on it, and is eaten.
class IceCreamBall : public House::DraggableItem {
public:
    Event<IceCreamBall&> OnLanding, OnLoseLanding;          ///< it rests on something; nothing touches it any more
    Event<IceCreamBall&, KivRaycastHit> OnTouch;
    Event<IceCreamBall&> OnDestroyAction;

    // Its body falls, is carried by hand or by its parent, or stands still.
    void SetGravityEnabled(bool isOn);
    void SetColliderIsTrigger(bool isTrigger) { _collider->isTrigger = isTrigger; }
    /// Falls, and others rest on it.
    void SetIsDynamic(bool isDynamic);
    void EnablePhysicCollider(bool isOn) { _collider->SetEnabled(isOn); }
    void SetTouchable(bool isOn) { Get<KivRaycastReceiver>()->Enabled = isOn; }
    /// Also while it can't be carried it hears touches.
    void SetCarriable(bool canCarry);
    bool IsCarriable() const { return _canCarry; }
    float GetRadius() const { return _ballRadius; }

    /// As long as it grows in the bucket it is a picture only.
    void SetInMaking(bool isMaking);
    void FinishMaking() { SetInMaking(false); }
    /// On its way to the cone, in somebody's hand.
    void SetInDressing(bool isDressing);
    bool IsDressing() const { return _isDressing; }
    /// A copy to go along with a finger. Until this one appears again, nothing is seen of it; then it looks a little different.
    IceCreamBall& LiftCopy(SceneObject& parent);
    void StartDressing(const KivRaycastHit& hit);

    void SetSize(float size) { Object().scale = Vec3(size); }
    float GetSize() const { return Object().scale.x; }
    void DoScale(const Vec3& scale, float duration);
    void StopScaleTweener() { _scaleTweener.Kill(); }
    void Appear();
    void Hide() { _visualNode->SetActive(false); }
    /// From now on it shows its frames while it is dragged, if it has any.
    void SetNeedPlayDraggingAnimator(bool isNeeded) { _isNeedPlayDraggingAnimator = isNeeded; }
    void SetDraggingAnimatorVisible(bool isVisible);
    float GetMinX() const { return (Object().ToWorld() * Vec2(-_ballRadius, 0)).x; }
    float GetMaxX() const { return (Object().ToWorld() * Vec2(_ballRadius, 0)).x; }
    bool IsPointInBall(const Vec3& point) const { return length(Object().FromWorld() * Vec2(point)) < _ballRadius; }

    IceCreamMixture& Mixture() const { return *_mixture; }
    const IceCreamBaseLayerConfig* GetBaseLayerConfig() const { return _mixture->BaseLayerConfig; }
    /// Its flavour rolls by this way, and on for a moment.
    void ScrollByOffset(Vec2 offset);
    /// Flavour, ingredient, pattern and garnish.
    std::vector<IceCreamTasteType> GetTasteTypes() const;
    /// What there is most of on top; of two the one that came first.
    IceCreamTasteType GetGarnishTasteType() const;

    /// Too much of it falls off, the oldest first.
    void AttachGarnish(SceneObject& garnish, IceCreamTasteType taste = IceCreamTasteType::None);
    void AttachSauce(Color color);
    /// There is room for one: the last one makes way.
    void AttachAddonItem(GlcAddonItem& item);
    void DestroyAddonItem();

    void StartAttachToCone() { _onStartAttachToCone(); }
    void OnAttachedToSpoon() { _onAttachedToSpoon(); }
    void CreatedFromBucket() { _onCreatedFromBucket(); }
    /// The next ball that it meets feels it.
    void SetAsNewBallToAttach() { _needPlayCollisionInvokable = true; }

    /// In units of its parent a second; 0 takes a tenth of a second.
    void MoveToLocalPosition(const Vec3& place, float speed, std::function<void()> onArrive);
    /// Flies to a mouth and is gone.
    void AnimationToBeenEat(const Vec3& mouth, float speed, const Handler<IceCreamBall&>& onArrive);
    void BeenEat();
    void FallDestroy();
    bool IsInDestroy() const { return _isInDestroy; }

    bool HasLanded() const { return _hasLanded; }
    /// Whether it touches the cone, or a ball that does, or ...
    bool CheckLinkToCone() const;
    /// For testers.
    void CheckLinkToConeAndLog();

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnDestroy() override;
    void OnContactEnter(const Contact& contact) override;
    void OnContactExit(const Contact& contact) override;
    void OnDragStart(KivCommon::KivDrag& drag) override;
    void OnDragEnd(KivCommon::KivDrag& drag) override;

private:
    struct Garnish { Ref<SceneObject> object; IceCreamTasteType taste; };
    void HandleTouch(KivRaycastHit hit) { OnTouch(*this, hit); }
    void Vanish() { Object().Destroy(); }
    bool IsLinked(std::vector<const IceCreamBall*>& seen) const;

    Ref<SceneObject> _visualNode;
    float _ballRadius = 1.28f;                              // its own units
    float _rotateSmoothTime = 0.15f;                        // seconds that it rolls on
    Ref<PolygonCollider> _collider;                         // what it rests with; another one takes touches
    Ref<IceCreamMixture> _mixture;
    Ref<Sprite> _sauce;
    Ref<Playables::SingleSequenceAnimator> _draggingAnimator;
    float _fallDestroyY = -10;
    bool _fallDestroyStapPosition = false;                  // it stands still where it is lost
    Event<> _onStartAttachToCone, _onCollisionBall, _onCreatedFromBucket, _onAttachedToSpoon, _onAppear, _onFallDestroy;

    std::deque<Garnish> _garnishes;
    Ref<GlcAddonItem> _addonItem;
    std::vector<Ref<Collider>> _collisionTargets;
    Vec2 _mixtureScrollSpeed{0};                            // units of its own a second
    Vec3 _lastPosition{0};
    Tween _scaleTweener;
    Sequence _animationSequence{nullptr};
    bool _canCarry = false, _hasLanded = false, _isDressing = false, _isNeedPlayDraggingAnimator = false, _needPlayCollisionInvokable = false, _hasOffsetInThisFrame = false, _isInDestroy = false;

    BOOST_DESCRIBE_CLASS(IceCreamBall, (House::DraggableItem), (SetInMaking, CheckLinkToConeAndLog), (),
        (_visualNode, _ballRadius, _rotateSmoothTime, _collider, _mixture, _sauce, _draggingAnimator, _fallDestroyY, _fallDestroyStapPosition,
        _onStartAttachToCone, _onCollisionBall, _onCreatedFromBucket, _onAttachedToSpoon, _onAppear, _onFallDestroy))
};

/// What it tastes of, for testers.
void ShowBallTasteTypesMessage(const Ref<IceCreamBall>& ball);

/// A dish where a ball waits.
class IceCreamBallContainer : public Component {
public:
    Ref<IceCreamBall> GetBall() const { return _ball; }
    /// It is no longer on its way.
    bool HasBallArrived() const { return _ball && _isBallThere; }
    Ref<IceCreamBall> PopBall() { return std::exchange(_ball, nullptr); }
    /// Comes by itself.
    void PutBall(IceCreamBall& ball, const Handler<IceCreamBallContainer&, IceCreamBall&>& onArrive);
    /// Is there at once.
    void AttachBall(IceCreamBall& ball);
    void Appear();
    void OnAppearBall() { _onAppearBall(); }

private:
    void Take(IceCreamBall& ball);
    void Receive();

    Ref<SceneObject> _ballParent;
    Event<> _onAppear, _onAttachBall, _onReceiveBall, _onAppearBall;
    Event<> _onSwitchToTable, _onArriveTable, _onSwitchToScene, _onArriveScene;     // files name them; the table's converter tells of these ways
    Ref<IceCreamBall> _ball;
    bool _isBallThere = false;
    std::optional<Handler<IceCreamBallContainer&, IceCreamBall&>> _putBallCallback;

    BOOST_DESCRIBE_CLASS(IceCreamBallContainer, (Component), (), (), (_ballParent, _onAppear, _onAttachBall, _onReceiveBall, _onAppearBall,
        _onSwitchToTable, _onArriveTable, _onSwitchToScene, _onArriveScene))
};

}
