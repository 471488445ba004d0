#pragma once
#include "engine/draw/Sprite.h"
#include "engine/motion/StateMachine.h"
#include "game/house/world/items/DraggableItem.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"

namespace KivoWorld::Presentation { class EffectController; class SoundEffectTrigger; }

namespace KivoWorld::Jobs {

enum class ToothpasteType { Orange = 0, Yellow = 1, Green = 2, Purple = 3 };
BOOST_DESCRIBE_ENUM(ToothpasteType, Orange, Yellow, Green, Purple)

/// Where a toothbrush is. Each place has a pose of its own.
enum class ToothbrushState {
    None = 0, AddToothpaste = 1, FrontRight = 2, FrontLeft = 3, BesideLeft = 4, BesideRight = 5, TopTopsideRight = 6, TopTopsideLeft = 7,
    TopFrontRight = 8, TopFrontLeft = 9, BottomTopsideRight = 10, BottomTopsideLeft = 11, BottomFrontRight = 12, BottomFrontLeft = 13,
    TopBackRight = 14, TopBackLeft = 15, TopFrontBackRight = 16, TopFrontBackLeft = 17, BottomBackRight = 18, BottomBackLeft = 19,
    BottomFrontBackRight = 20, BottomFrontBackLeft = 21, Tongue = 22
};
BOOST_DESCRIBE_ENUM(ToothbrushState, None, AddToothpaste, FrontRight, FrontLeft, BesideLeft, BesideRight, TopTopsideRight, TopTopsideLeft,
    TopFrontRight, TopFrontLeft, BottomTopsideRight, BottomTopsideLeft, BottomFrontRight, BottomFrontLeft, TopBackRight, TopBackLeft,
    TopFrontBackRight, TopFrontBackLeft, BottomBackRight, BottomBackLeft, BottomFrontBackRight, BottomFrontBackLeft, Tongue)

struct ToothbrushAssets {
    ToothbrushState BrushState{};
    float BrushOffsetZ = -7;
    BOOST_DESCRIBE_CLASS(ToothbrushAssets, (), (BrushState, BrushOffsetZ), (), ())
};

class ToothbrushPositionLibrary : public Asset {
public:
    /// Null if it says nothing about it.
    const ToothbrushAssets* GetAssetByTeethBrushState(ToothbrushState state) const;

private:
    std::vector<ToothbrushAssets> _toothbrushDatas;

    BOOST_DESCRIBE_CLASS(ToothbrushPositionLibrary, (), (), (), (_toothbrushDatas))
};

struct ToothpasteData {
    KivoWorld::Jobs::ToothpasteType ToothpasteType{};
    VectorImage ToothpasteTubeSVG;
    std::vector<VectorImage> ToothpasteSVG;                 ///< on the bristles, more and more
    Color ToothpasteColor{1, 1, 1, 1}, SeconSecondToothpasteColor{1, 1, 1, 1};     ///< of the foam, and of bubbles on it
    VectorImage IngredientMaterial;                         ///< flies from the foam
    BOOST_DESCRIBE_CLASS(ToothpasteData, (), (ToothpasteType, ToothpasteTubeSVG, ToothpasteSVG, ToothpasteColor, SeconSecondToothpasteColor, IngredientMaterial), (), ())
};

/// The brush of a job: it gets paste, is carried to the teeth, and turns its bristles to what it brushes.
class ToothbrushItem : public House::DraggableItem {
public:
    /// Squeezed onto the bristles; then calls.
    void SetToothpaste(const ToothpasteData& data, const Handler<>& onComplete);
    void SetTeethBrushState(ToothbrushState state);
    /// Turns to these angles; while it still turns to others it doesn't listen.
    void Set3DToothbrushAngle(const Angles& angle, bool immediately);
    /// Where the hint leads it.
    void SetHintPoint(Ref<SceneObject> point) { _dragHintPosition = point; }
    void AddHint();
    /// Whose bristles touch something; null if something else does.
    static Ref<ToothbrushItem> Of(const Contact& contact);
    /// A tooth under the bristles comes or goes: while there is one it foams, shakes and buzzes in the child's hand.
    void Touch(bool isTouching);

private:
    void OnUpdate() override;
    void OnDisable() override;
    void OnDestroy() override { _shakingTweener.Kill(); }
    void OnDragStart(KivCommon::KivDrag& drag) override;
    void OnDragEnd(KivCommon::KivDrag& drag) override;
    void PlayBrushEffect();
    void StopBrushEffect();

    Ref<SceneObject> _brushRoot, _3DToothbrush;             // the first shakes, the second turns
    Ref<Playables::SingleSequenceAnimator> _toothpaste;
    Ref<Sprite> _foam;
    Ref<Collider> _triggerCollider, _dragCollider;
    float _rotateSpeed = 5;
    Ref<Presentation::EffectController> _brushingEffect, _brushingIngredient;      // foam, and what the paste is made of
    Ref<ToothbrushPositionLibrary> _brushPositionLibrary;
    Ref<StateMachine> _brushAnimator;                       // hears "Brush" at each new place, and stands still while nothing is brushed
    Ref<Presentation::SoundEffectTrigger> _bzzzSound;
    Ref<SceneObject> _dragHintPosition;
    std::optional<Angles> _targetAngle;                     // while it turns
    Tween _shakingTweener;
    int _touched = 0;
    ToothbrushState _toothbrushState{};

    BOOST_DESCRIBE_CLASS(ToothbrushItem, (House::DraggableItem), (), (),
        (_brushRoot, _3DToothbrush, _toothpaste, _foam, _triggerCollider, _dragCollider, _rotateSpeed, _brushingEffect, _brushingIngredient, _bzzzSound,
         _brushPositionLibrary, _brushAnimator))
};

}
