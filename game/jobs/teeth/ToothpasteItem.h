#pragma once
#include "ToothbrushItem.h"
#include "game/jobs/runner/SceneHelpers.h"

namespace KivoWorld::Jobs {

/// A tube that comes in, waits for a tap, and then goes to the brush.
class ToothpasteItem : public Component {
public:
    Event<ToothpasteItem&> OnTouchToothpaste, OnChooseToothpaste;   ///< at the tap; when it has come to the brush

    void SetToothpasteData(const ToothpasteData& data, Ref<SceneObject> moveToTarget, Ref<SceneObject> disappearPoint);
    const ToothpasteData& Data() const { return _data; }
    Tween AppearAnimation();
    void DisappearAnimation();
    /// Another one was tapped.
    void Refuse();
    void Tapped();

private:
    void OnDestroy() override { _choseToothpasteSequence.Kill(); }

    Ref<Sprite> _tubeSVG;
    float _moveTime = 0.5f;
    bool _canTap = true;
    ToothpasteData _data;
    Ref<SceneObject> _moveToTarget, _disappearPoint;
    Sequence _choseToothpasteSequence{nullptr};

    BOOST_DESCRIBE_CLASS(ToothpasteItem, (Component), (Tapped), (), (_tubeSVG, _moveTime))
};

}
