#include "ToothpasteItem.h"
#include "engine/data/Describe.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::Jobs {

COMPONENT(ToothpasteItem);

static constexpr int CHOSEN_ORDER = 100;
static constexpr float PASTE_APPEARS = 0.35f;

void ToothpasteItem::SetToothpasteData(const ToothpasteData& data, Ref<SceneObject> moveToTarget, Ref<SceneObject> disappearPoint) {
    _data = data;
    _tubeSVG->art = data.ToothpasteTubeSVG;
    _moveToTarget = moveToTarget;
    _disappearPoint = disappearPoint;
    Get<Collider>()->SetEnabled(false);
    Object().scale = Vec3(0);
}

Tween ToothpasteItem::AppearAnimation() {
    return To<Vec3>(Object(), Object().scale, Vec3(1), PASTE_APPEARS).Ease(Ease::OutBack).OnDone([this] {
        if (!_canTap) return;
        Get<Collider>()->SetEnabled(true);
        if (const auto hints = Playables::HintSystem::Instance()) hints->AddHintTap(Get<Collider>());
    });
}

void ToothpasteItem::Refuse() {
    _canTap = false;
    Get<Collider>()->SetEnabled(false);
}

void ToothpasteItem::Tapped() {
    if (!_canTap) return;                                   // another finger was faster
    OnTouchToothpaste(*this);
    _tubeSVG->order = CHOSEN_ORDER;
    _choseToothpasteSequence = Sequence(Object());
    _choseToothpasteSequence.Append(MoveTo(Object(), _moveToTarget->WorldPosition(), _moveTime));
    _choseToothpasteSequence.Append(TurnTo(Object(), _moveToTarget->rotation, _moveTime));
    _choseToothpasteSequence.Call([this] { OnChooseToothpaste(*this); });
}

void ToothpasteItem::DisappearAnimation() {
    MoveTo(Object(), _disappearPoint->WorldPosition(), _moveTime).OnDone([this] { Object().SetActive(false); });
}

}
