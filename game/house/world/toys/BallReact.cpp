/*
 * Answers contact with a fast object of the ball layer by sending a randomly chosen bark for one
 * actor, at most once per cooldown.
 */
#include "BallReact.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/physics/Contact.h"
#include "game/core/helpers/SortingExtensions.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::House {

using namespace Core::Messaging;

COMPONENT(BallReact);

void BallReact::OnContactEnter(const Contact& contact) {
    const bool isBall = contact.other.Object().layer.index == int(Core::Helpers::Extensions::LayerMaskExtensions::LayerName::Ball);
    const double now = World::Get().time.now;
    // Compares squares: with a limit of 4, a speed of 2 is still ignored, while 2.1 gives 4.41 and
    // counts. The first hit has no time to wait for, and ignored hits don't prolong the cooldown.
    if (!isBall || contact.speed * contact.speed <= _tooFast || _barkIDs.empty() || (_lastHitTime && now < *_lastHitTime + _coolDown)) return;
    _lastHitTime = now;
    const int bark = _barkIDs[std::size_t(The<Random>().Between(0, int(_barkIDs.size())))];
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_Bark, bark, MessageReceiverID{_actorToReact});
}

}
