/*
 * Lets things of the house ask for a dialogue, a bark or a visit. Dialogues and barks are wrapped
 * in a periodic event made up on the spot and triggered like one from the database. Visits are
 * described by an ItemToReachInfo and sent as a message to the id of one character, which comes
 * from a randomly chosen dialogue or, in Broadcast, from the assigned character.
 */
#include "Broadcasters.h"
#include "RuntimeDialoguePlayer.h"
#include "engine/canvas/Canvas.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/walking/ItemToReachInfo.h"
#include "game/shell/databases/DialogueDatabase.h"
#include "game/shell/databases/PeriodicEventDatabase.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::House::Dialogue {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
COMPONENT(DialogueBroadcaster);
COMPONENT(BarkBroadcaster);
COMPONENT(ComeHereBroadcaster);

void AskForDialogue(int dialogueId) {
    Database::Base::PeriodicEvent event;
    event.EventType = Database::Base::PeriodicEventType::Dialogue;
    event.DialogueId = dialogueId;
    event.TriggerEvent();
}

void AskForBark(int barkId) {
    Database::Base::PeriodicEvent event;
    event.EventType = Database::Base::PeriodicEventType::Bark;
    event.BarkId = barkId;
    event.TriggerEvent();
}

void DialogueBroadcaster::Remark() {
    const auto* own = Database::Resource::DialoguesDatabase()->Get(_dialogueId);
    const auto talk = RuntimeDialoguePlayer::CurrentGraph();
    // Also goes ahead if the running dialogue is its own. With an id that is not in the database,
    // only silence will do.
    if (!talk || (own && own->DialogueAsset == talk)) Broadcast();
}

/// Adds what the character says, and who it is.
static MessageReceiverID Choose(const std::vector<int>& dialogues, ItemToReachInfo& item) {
    const auto* dialogue = Database::Resource::DialoguesDatabase()->Get(Core::Helpers::Extensions::ListExtensions::RandomEntry(dialogues));
    // Without the entry there is no character to address, so this throws before a message goes
    // out.
    if (!dialogue) throw std::runtime_error("a visit names a dialogue that is not there");
    // Null if the asset is not a dialogue graph; the visit is then still sent, with nothing to
    // say.
    item.DialogueGraph = dynamic_cast<DialogueGraph*>(dialogue->DialogueAsset.Get());
    return {dialogue->ActorId};
}

void ComeHereBroadcaster::Broadcast(bool come) {
    ItemToReachInfo item;
    if (_randomDialogueList.empty() && !_actorBridge) return;
    // Choose also puts the dialogue into the item, so it has to run before the message is sent.
    const MessageReceiverID id = _randomDialogueList.empty() ? MessageReceiverID{_actorBridge->ActorId()} : Choose(_randomDialogueList, item);
    item.Position = Object().WorldPosition();
    item.Offset = _actorOffset;
    item.Come = come;
    // Called when the character arrives, which may be long after this method has returned; hence
    // the test that the broadcaster is still there.
    item.OnPositionReached = [self = Ref(this)] { if (self) self->_onItemReached(); };
    item.ReachExactPosition = _reachExactPosition;
    item.Minor = _minor;
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_ComeHereItemClicked, item, id);
}

void ComeHereBroadcaster::BroadcastComeCloseToUI(bool come) {
    ItemToReachInfo item;
    const MessageReceiverID id = Choose(_randomDialogueList, item);
    // A function instead of a fixed position: the element's place in the house depends on the
    // camera and is worked out anew at each call.
    item.GetPosition = [self = Ref(this)] { return self ? self->GetPositionOfUIElement() : std::nullopt; };
    item.Offset = _actorOffset;
    item.Come = come;
    item.OnPositionReached = [self = Ref(this)] { if (self) self->_onItemReached(); };
    item.Minor = true;
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_ComeHereItemClicked, item, id);
}

std::optional<Vec3> ComeHereBroadcaster::GetPositionOfUIElement() const {
    if (!Object().GetAbove<Canvas>()) {
        Log::Error("ComeHereCloseToUI received a non UI game object.", Object().Path());
        return {};
    }
    const auto camera = Camera::Main();
    const auto pixel = The<Stage>().ToPixels(Object(), Vec3(0));
    // The element's pixel is carried to the plane z = 0, using the camera's distance from it as
    // depth: a camera at z = -10 gives 10. Without a pixel there is no position.
    return pixel ? std::optional(camera->ToWorld(*pixel, -camera->Object().WorldPosition().z)) : std::nullopt;
}

}
