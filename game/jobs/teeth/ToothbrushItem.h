#pragma once
#include "engine/draw/Sprite.h"
#include "game/house/world/items/DraggableItem.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Presentation { class EffectController; class SoundEffectTrigger; }

namespace KivoWorld::Jobs {

enum class ToothpasteType { Orange = 0, Yellow = 1, Green = 2, Purple = 3 };
BOOST_DESCRIBE_ENUM(ToothpasteType, Orange, Yellow, Green, Purple)

struct ToothpasteData {
    KivoWorld::Jobs::ToothpasteType ToothpasteType{};
    VectorImage ToothpasteTubeSVG, ToothpasteSVG;           ///< the tube, and what comes out of it
    Color ToothpasteColor{1, 1, 1, 1}, SeconSecondToothpasteColor{1, 1, 1, 1};     ///< of the foam, and of bubbles on it
    BOOST_DESCRIBE_CLASS(ToothpasteData, (), (ToothpasteType, ToothpasteTubeSVG, ToothpasteSVG, ToothpasteColor, SeconSecondToothpasteColor), (), ())
};

/// The brush of a job: it gets paste, is carried to the teeth, and turns its bristles to what it brushes.
class ToothbrushItem : public House::DraggableItem {
public:
    /// Squeezed onto the bristles; then calls.
    void SetToothpaste(const ToothpasteData& data, const Handler<>& onComplete);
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
    Ref<Sprite> _toothpaste, _foam;
    Ref<Collider> _triggerCollider, _dragCollider;
    float _rotateSpeed = 5;
    Ref<Presentation::EffectController> _brushingEffect;
    Ref<Presentation::SoundEffectTrigger> _bzzzSound;
    Ref<SceneObject> _dragHintPosition;
    std::optional<Angles> _targetAngle;                     // while it turns
    Tween _shakingTweener;
    int _touched = 0;

    BOOST_DESCRIBE_CLASS(ToothbrushItem, (House::DraggableItem), (), (),
        (_brushRoot, _3DToothbrush, _toothpaste, _foam, _triggerCollider, _dragCollider, _rotateSpeed, _brushingEffect, _bzzzSound))
};

}
