/*
 * Takes a tube from its hidden start through appearing and a tap to the brush, and from there back
 * to its place or away. SetToothpasteData must come first, as it gives the points to move to.
 * _canTap and the collider together decide whether a finger can reach the tube.
 */
#include "ToothpasteItem.h"
#include "engine/data/Describe.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::Jobs {

COMPONENT(ToothpasteItem);

static constexpr int CHOSEN_ORDER = 100;

void ToothpasteItem::SetToothpasteData(const ToothpasteData& data, Ref<SceneObject> moveToTarget, Ref<SceneObject> disappearPoint, Ref<StateMachine> bipAnimator) {
    _data = data;
    _tubeSVG->art = data.ToothpasteTubeSVG;
    _moveToTarget = moveToTarget;
    _disappearPoint = disappearPoint;
    _bipAnimator = bipAnimator;
    // Neither seen nor tapped until AppearAnimation has run to its end.
    Get<Collider>()->SetEnabled(false);
    Object().scale = Vec3(0);
}

Tween ToothpasteItem::AppearAnimation() {
    return _appearTween->PlayTween(Object(), {this, &ToothpasteItem::Appeared});
}

void ToothpasteItem::Appeared() {
    _onAppear();
    // Refuse may have come while the tube was still appearing; then it stays closed and gets no
    // hint.
    if (!_canTap) return;
    Get<Collider>()->SetEnabled(true);
    if (const auto hints = Playables::HintSystem::Instance()) hints->AddHintTap(Get<Collider>());
}

void ToothpasteItem::Refuse() {
    _canTap = false;
    Get<Collider>()->SetEnabled(false);
}

void ToothpasteItem::Tapped() {
    if (!_canTap) return;                                   // another finger was faster
    OnTouchToothpaste(*this);
    if (_bipAnimator && !_bipAnimationNameWhenTap.empty()) _bipAnimator->Play(_bipAnimationNameWhenTap);
    // MoveBack needs these three, so they are kept before anything moves.
    _originalPosition = Object().position;
    _originalLocalEulerAngles = Object().rotation;
    _originalToothpasteOrder = std::exchange(_tubeSVG->order, CHOSEN_ORDER);
    _choseToothpasteSequence = Sequence(Object());
    _choseToothpasteSequence.Append(MoveTo(Object(), _moveToTarget->WorldPosition(), _moveTime));
    _choseToothpasteSequence.Append(TurnTo(Object(), _moveToTarget->rotation, _moveTime));
    _choseToothpasteSequence.Call([this] { OnChooseToothpaste(*this); });
}

void ToothpasteItem::MoveBack() {
    _tubeSVG->order = _originalToothpasteOrder;
    // A tube that is still on its way must not report OnChooseToothpaste after it was sent back.
    _choseToothpasteSequence.Kill();
    _choseToothpasteSequence = Sequence(Object());
    _choseToothpasteSequence.Append(TurnTo(Object(), _originalLocalEulerAngles, _moveTime));
    _choseToothpasteSequence.Append(To<Vec3>(Object(), Object().position, _originalPosition, _moveTime));
    _choseToothpasteSequence.Call([this] {
        // Only now, because Tapped stores the present place as the original one; a tap on the way
        // would make a point in mid-air its home.
        _canTap = true;
        Get<Collider>()->SetEnabled(true);
    });
}

void ToothpasteItem::DisappearAnimation() {
    MoveTo(Object(), _disappearPoint->WorldPosition(), _moveTime).OnDone([this] { Object().SetActive(false); });
}

}
