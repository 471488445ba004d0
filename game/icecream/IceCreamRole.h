#pragma once
#include "IceCreamBall.h"
#include "IceCreamOutfit.h"
#include "IceCreamTasteReaction.h"
#include "common/sound/SoundInfo.h"
#include "engine/motion/Gaze.h"

namespace KivoWorld::IceCream {

/// What a customer pays. It goes along to the present.
class IceCreamCoin : public Component {
public:
    void Appear();
    void BackToParent(float duration);

private:
    Event<> _onAppear;

    BOOST_DESCRIBE_CLASS(IceCreamCoin, (Component), (), (), (_onAppear))
};

/// Whoever wants an ice cream. It is there from the choice of a cone to the last bite.
class IceCreamRole : public Component {
public:
    using Callback = std::optional<Handler<>>;

    /// Without such a timeline it is over at once.
    void PlayIntro(const Callback& callback = {}) { Play(_introTimeline, callback); }
    void PlayChangeStep(const Callback& callback = {}) { Play(_stepChangeTimeLine, callback); }

    /// Looks at it whenever it has nothing better to do.
    void SetWatchTarget(SceneObject& target) { _eyeWatchTarget = target; }
    void WatchNothing() { _eyeWatchTarget = nullptr; }
    const Ref<SceneObject>& GetWatchTarget() const { return _eyeWatchTarget; }
    Vec3 GetMouthPosition() const { return _mouthNode->WorldPosition(); }
    bool IsPointInArea(Vec2 point) const { return _fullCollider->Contains(point); }

    /// Whether it is ticklish.
    void SetTouchReceiverEnable(bool isOn) { if (_touchReceiver) _touchReceiver->Enabled = isOn; }

    void WantEat() { _onWantEat(); }
    /// Shows what it likes best.
    void Wish() { _onWish(); }
    /// Null if there is no such flavour.
    const IceCreamBaseLayerConfig* Wished() const;
    bool Likes(const IceCreamBall& ball) const;
    void OnLoseBall() { _onLoseBall(); }
    void OnAddonBall() { _onAddonBall(); }
    void PlayDontWant() { _onDontWant(); }
    /// Shows whether it likes it.
    void MakeNewBallFinish(const IceCreamBall& ball);

    IceCreamTasteReaction& Reaction() const { return *_reaction; }
    bool IsCanFeed() const { return _reaction->IsCanFeed(); }
    void EatBall(const IceCreamBall& ball);
    void PayCoin();
    Ref<IceCreamCoin> PopCoin() { return std::exchange(_coin, nullptr); }

private:
    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void Tasted(const TasteTypes& tastes);
    void Play(const Ref<Timeline>& timeline, const Callback& callback);
    void HandleStopped(Ref<Timeline> timeline);

    std::string _openMouthTagName = "OpenMouth", _idleTagName = "Idle";     // states in which its eyes may follow something
    Ref<Timeline> _introTimeline, _stepChangeTimeLine;
    Event<> _onWantEat, _onWish, _onEating, _onLoseBall, _onAddonBall, _onDontWant, _onPay;
    IceCreamTasteType _wished{};
    Ref<SceneObject> _wishNode;                             // the wish is seen there
    Ref<SceneObject> _mouthNode, _coinPrefab, _coinNode;
    Ref<Collider> _fullCollider;
    Ref<KivRaycastReceiver> _touchReceiver;
    Ref<IceCreamTasteReaction> _makeBallReaction, _reaction;
    std::vector<VectorImage> _eatingStains;                 // for the puppet's parts stain1, stain2 ...
    std::vector<IceCreamOutfit> _outfits;

    Ref<SceneObject> _eyeWatchTarget;
    Ref<IceCreamCoin> _coin;
    Ref<Timeline> _playing;
    Callback _callback;
    std::optional<KivCommon::RandomListInTurn<int>> _eatingStainsInTurn;

    BOOST_DESCRIBE_CLASS(IceCreamRole, (Component), (), (), (_openMouthTagName, _idleTagName, _introTimeline, _stepChangeTimeLine, _onWantEat, _onWish, _onEating, _onLoseBall,
        _onAddonBall, _onDontWant, _onPay, _wished, _wishNode, _mouthNode, _coinPrefab, _coinNode, _fullCollider, _touchReceiver, _makeBallReaction, _reaction, _eatingStains,
        _outfits))
};

}
