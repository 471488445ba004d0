/*
 * Brings a guest to a waiting host and starts the same gesture on both. Meet sends the guest a
 * place with a callback, and the arrival starts Greet, which looks again before anything is shown.
 */
#include "Meeting.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/characters/walking/ItemToReachInfo.h"

namespace KivoWorld::House {

COMPONENT(Meeting);

static constexpr float MISSES = 0.3f;               // units from the right distance
static constexpr double TURN_SECONDS = 0.7;

// Positive if the first stands to the right of the second.
static float Away(const ActorDecision& one, const ActorDecision& other) { return one.Object().WorldPosition().x - other.Object().WorldPosition().x; }

void Meeting::Meet() {
    if (!_host->Bridge()->IsIdleState() || !_guest->Bridge()->IsIdleState() || _host->CurrentFloor != _guest->CurrentFloor) return;
    _host->ChangeState(_hostWaits);
    _host->Bridge()->FaceTo(Ref(_guest->Object()));
    ItemToReachInfo place;
    // The place lies on the guest's side: with the host at 3 and a distance of 2, a guest at 7
    // comes to 5, and one at 0 comes to 1.
    place.Position = _host->Object().WorldPosition() + Vec3(std::copysign(_distance, Away(*_guest, *_host)), 0, 0);
    place.Come = place.ReachExactPosition = true;
    place.OnPositionReached = [self = Ref(this)] { if (self) self->Start(self->Greet()); };
    using namespace Core::Messaging;
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_ComeHereItemClicked, place, MessageReceiverID{_guest->Bridge()->ActorId()});
}

Routine Meeting::Greet() {
    _guest->Bridge()->FaceTo(Ref(_host->Object()));
    AWAIT(Seconds(TURN_SECONDS));
    // Either may have moved on during the turn. At a distance of 2, gaps from 1.7 to 2.3 are
    // accepted.
    if (_host->CurrentState() != _hostWaits || std::abs(std::abs(Away(*_guest, *_host)) - _distance) > MISSES) co_return;
    for (const auto& one : {_host, _guest}) one->Bridge()->SetAnimationBool(_gesture, true);
    _host->EnableActor();
}

}
