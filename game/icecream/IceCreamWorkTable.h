#pragma once
#include "EraserPainter.h"
#include "IceCreamBall.h"
#include "IngredientBucketView.h"
#include "Pendulums.h"
#include "common/input/KivInput.h"
#include "common/sound/SoundInfo.h"
#include "engine/draw/Particles.h"
#include "game/playables/blocks/Updaters.h"
#include "game/presentation/tweens/TransformByFactor.h"

namespace KivoWorld::IceCream {

/// A bucket that is filled with a flavour. A finger that goes through it scoops a ball, which grows as long as there is ice cream in its way.
class IceCreamWorkTable : public Component {
public:
    static constexpr float ERASE_PIXEL_PER_SIZE = 110;
    Event<IceCreamBall&> OnCreateNewBall, OnNewBallArriveSize, OnFinishBall;

    void SetCanMakeBall(bool canMakeBall);
    // These lose a ball that is not finished.
    void ApplyBaseLayer(const IceCreamBaseLayerConfig& config);
    /// Over any flavour, if there is none yet.
    void ApplyPattern(const IceCreamPatternConfig& config);
    /// The bucket is full at once, and another ingredient offered.
    void ApplyBaseLayerIngredientWithoutAnimation(IceCreamIngredient& ingredient);
    /// How to go on, for a child that waits.
    void ShowHint();
    void FakeApplyBaseLayerIngredient(IceCreamIngredient& ingredient) { _ingredientBucket->FakeTouchBaseLayerApplyButton(ingredient); }

private:
    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override { StopSound(); }
    void ResetBucket();
    void ReleaseBall();
    void PutBaseLayer(const IceCreamBaseLayerConfig& config);
    void Refill();

    void StartBall(KivRaycastHit hit);
    void MakeBall();
    void Dragging(KivTouch& touch);
    void Release(KivTouch& touch);
    void Scoop(const Vec3& from, const Vec3& to);
    void MuteMakingSound(bool isMuted);
    void StopSound();

    Ref<KivRaycastReceiver> _dragBallPlane;
    Ref<Collider> _dragBallPlaneCollider;
    Ref<EraserPainter> _eraserPainter;
    Ref<GlcBucketTransition> _bucketTransition;
    Ref<IngredientBucketView> _ingredientBucket;
    Event<> _onApplyIngredient, _onApplyBaseLayer, _onApplyPattern;
    Ref<Particles> _makingBallParticle;
    Ref<KivCommon::SoundInfo> _makingBallSound;
    Ref<Presentation::TransformByFactor> _rollerPositionTransform;         // the scoop waits while the bucket is empty
    float _limitScrollSpeed = 20;                           // units a second that a ball rolls at most
    Ref<CircleMoveControl> _makingBallCircleMove;           // shows how to go on
    Ref<SceneObject> _makingBallDrag, _makingBallNode;      // follows the finger; holds the ball
    Ref<Playables::ColorUpdater> _particleColorUpdater;     // hands on the flavour's colour

    const IceCreamBaseLayerConfig* _baseLayer = nullptr;    // null: the bucket is empty
    const IceCreamPatternConfig* _pattern = nullptr;
    std::optional<int> _finger;
    Ref<IceCreamBall> _currentDragBall;
    Vec3 _currentDragBallOldPosition{0};
    int _makingSoundID = -1;
    bool _canMakeBall = false, _isNewBallArriveSize = false, _makingSoundIsMute = false;

    BOOST_DESCRIBE_CLASS(IceCreamWorkTable, (Component), (), (), (_dragBallPlane, _dragBallPlaneCollider, _eraserPainter, _bucketTransition, _ingredientBucket, _onApplyIngredient,
        _onApplyBaseLayer, _onApplyPattern, _makingBallParticle, _makingBallSound, _rollerPositionTransform, _limitScrollSpeed, _makingBallCircleMove, _makingBallDrag,
        _makingBallNode, _particleColorUpdater))
};

}
