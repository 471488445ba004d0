#pragma once
#include "ToothbrushItem.h"
#include "game/jobs/runner/SceneHelpers.h"

namespace KivoWorld::Jobs {

/// A tube that comes in, waits for a tap, and then goes to the brush.
class ToothpasteItem : public Component {
public:
    Event<ToothpasteItem&> OnTouchToothpaste, OnChooseToothpaste;   ///< at the tap; when it has come to the brush

    /// Who waits for the paste answers when a tube is tapped; nobody need.
    void SetToothpasteData(const ToothpasteData& data, Ref<SceneObject> moveToTarget, Ref<SceneObject> disappearPoint, Ref<StateMachine> bipAnimator);
    const ToothpasteData& Data() const { return _data; }
    Tween AppearAnimation();
    void DisappearAnimation();
    /// Onto the shelf, where it can be tapped again.
    void MoveBack();
    /// Another one was tapped.
    void Refuse();
    void Tapped();

private:
    void OnDestroy() override { _choseToothpasteSequence.Kill(); }
    void Appeared();

    Ref<Sprite> _tubeSVG;
    Ref<CommonTween> _appearTween;
    float _moveTime = 0.5f;
    std::string _bipAnimationNameWhenTap;
    Event<> _onAppear;
    bool _canTap = true;
    ToothpasteData _data;
    Ref<SceneObject> _moveToTarget, _disappearPoint;
    Ref<StateMachine> _bipAnimator;
    Vec3 _originalPosition{0};
    Angles _originalLocalEulerAngles;
    int _originalToothpasteOrder = 0;
    Sequence _choseToothpasteSequence{nullptr};

    BOOST_DESCRIBE_CLASS(ToothpasteItem, (Component), (Tapped, MoveBack), (), (_tubeSVG, _appearTween, _moveTime, _bipAnimationNameWhenTap, _onAppear))
};

}
