#include "PastimeState.h"
#include "engine/data/Describe.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"

namespace KivoWorld::House {

COMPONENT(PastimeState);

static constexpr float HOP = 0.45f, HIGHER = 0.35f;         // seconds; units above the higher end

void PastimeState::OnEnter() {
    for (const auto& [parameter, value] : _parameters) Actor()->Bridge()->Set(parameter, value);
    if (!_seat) return;
    _floor = Actor()->Object().WorldPosition().y;
    Actor()->Bridge()->LeaveFloor();
    HopTo(_seat->WorldPosition().y);
}

void PastimeState::OnExit() {
    for (const auto& [parameter, value] : _parameters) Actor()->Bridge()->Set(parameter, 0);
    if (_seat) HopTo(_floor).OnDone([body = Actor()->Bridge()] { body->ReachFloor(); });
}

Tween PastimeState::HopTo(float height) {
    SceneObject& actor = Actor()->Object();
    const float from = actor.position.y, to = from + height - actor.WorldPosition().y, top = std::max(from, to) + HIGHER;
    KillTweens(actor);
    return Sequence(actor).Append(To(actor, actor.position.y, top, HOP / 2).Ease(Ease::OutQuad)).Append(To(actor, actor.position.y, to, HOP / 2).Ease(Ease::InQuad));
}

}
