/*
 * Lets the tile of a locked game answer a tap, and lets Kivo speak a set line with a gesture.
 * LockedTile takes both icons from its entry, shows the closed one first, and turns a tap into its
 * own event and then a message looked up in the database. KivoSays ends a dialogue of his own,
 * raises the gesture and plays the voice.
 */
#include "LockedTile.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/characters/dialogue/RuntimeDialoguePlayer.h"
#include "game/shell/data/HouseTypes.h"
#include "game/shell/databases/MiscDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/languages/SpokenLine.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageReceiverID;
COMPONENT(LockedTile);
COMPONENT(KivoSays);

static constexpr char MSG_LOCKED[] = "PlayableLocked";
static constexpr double LATE = 0.5;                 // seconds

void LockedTile::Setup(const Menu::MenuTileEntry& entry) {
    _closed = entry.LockIcon;
    _open = entry.UnLockIcon;
    SwithToLockIcon();
}

void LockedTile::OnPointerClick(Touch&) {
    _onClick();
    // Without an entry of that name only _onClick has run, and no message goes out.
    if (const auto* message = Database::Resource::MiscDatabase()->FindMessage(MSG_LOCKED)) MessageCenter::Instance().TriggerEvent(message->MessageID, message->UserData, MessageReceiverID::DES_MESSAGE);
}

void KivoSays::Say() {
    const auto kivo = ActorBridge::GetActor(int(Actors::KIVO));
    const auto talker = Dialogue::RuntimeDialoguePlayer::CurrentActor();
    if (talker && talker->Bridge() == kivo) Dialogue::RuntimeDialoguePlayer::ExitDialogue();        // its end would silence him
    kivo->Set(_gesture, 1);
    // The handle is tested again, as he may be gone half a second later.
    After(LATE, this, [this, kivo] { if (kivo) kivo->Set(_gesture, 0); });      // who has to get out of bed first would ask when all is said
    const auto line = Core::Localization::SpokenLine(_line);
    const auto& voice = kivo->Model()->VoiceSource();
    if (!voice || !voice->IsTalking() || voice->Source().clip != line) kivo->PlayVoice(line);       // who taps fast lets him finish
}

}
