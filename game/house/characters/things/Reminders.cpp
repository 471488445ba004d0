/*
 * Keeps one waiting routine going for each entry. Remind waits once and fires the entry's event
 * with its index; the check that answers starts Remind again, so an entry without an answer falls
 * silent. Both checks stop doing so once the stored number says that the menu was opened.
 */
#include "Reminders.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/world/toys/BaseActivity.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
COMPONENT(Reminders);

static bool WasMenuOpened() { return The<Settings>().Number(Reminders::MENU_OPENED_KEY) > 0; }

void Reminders::OnEnable() {
    if (!WasMenuOpened()) MessageCenter::Instance().AddUniqueEventListener(MessageID::House_OnGameMenuOpened, this, &Reminders::OnGameMenuOpened);
    for (int i = 0; i < int(entries.size()); ++i) Start(Remind(i));
}

void Reminders::OnDisable() {
    MessageCenter::Instance().RemoveEventListener(MessageID::House_OnGameMenuOpened, this, &Reminders::OnGameMenuOpened);
    // Enabling starts a routine for every entry again, so old ones left running would remind
    // twice.
    StopRoutines();
}

void Reminders::OnGameMenuOpened() {
    The<Settings>().Set(MENU_OPENED_KEY, 1);
    MessageCenter::Instance().RemoveEventListener(MessageID::House_OnGameMenuOpened, this, &Reminders::OnGameMenuOpened);
}

Routine Reminders::Remind(int index) {
    const Entry& entry = entries[std::size_t(index)];
    // An entry of 2 seconds still waits 5; one of 10 waits 10.
    AWAIT(Seconds(std::max(MIN_REMINDING_TIME, entry.OncePerXSeconds)));
    entry.CheckRemindCondition(index);
}

void Reminders::CheckMainMenuOpened(int index) {
    if (!WasMenuOpened()) SendEventAndRemindMeOnceMore(index);
}

void Reminders::SendEventAndRemindMeOnceMore(int index) {
    const auto& message = entries.at(std::size_t(index)).Message;
    // During an activity the message is left out, but the wait begins anew, so the reminder gets
    // another chance later.
    if (!ActivityManager::Instance().ActivityIsRunning()) MessageCenter::Instance().TriggerEvent(message.MessageID, message.UserData, MessageReceiverID::DES_MESSAGE);
    Start(Remind(index));
}

void Reminders::CheckMainMenuNeverOpened(int index) {
    if (!WasMenuOpened()) Start(Remind(index));
}

}
