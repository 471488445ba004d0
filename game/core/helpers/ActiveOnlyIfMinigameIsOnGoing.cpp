/*
 * Turns the flag of each GamePlay_MinigameLevelOnGoing message into the active state of the linked
 * object, and sets nothing before the first message comes.
 */
#include "ActiveOnlyIfMinigameIsOnGoing.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Core::Helpers {

COMPONENT(ActiveOnlyIfMinigameIsOnGoing);

void ActiveOnlyIfMinigameIsOnGoing::OnCreate() {
    using namespace Messaging;
    MessageCenter::Instance().AddUniqueEventListener(MessageID::GamePlay_MinigameLevelOnGoing, this, &ActiveOnlyIfMinigameIsOnGoing::OnLevelOnGoingChanges);
}

}
