/*
 * Finds a remark for whoever has eaten the item, among the ids listed on it. An id counts only if
 * its database entry belongs to the eater. Barks are searched only after no dialogue fits, and if
 * none of them fits either, nothing is asked for.
 */
#include "FoodItem.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/dialogue/Broadcasters.h"
#include "game/shell/databases/BarkDatabase.h"
#include "game/shell/databases/DialogueDatabase.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::House {

using Database::Resource;
COMPONENT(FoodItem);

bool FoodItem::IsDialogueMatchActor(int dialogueId, int actorId) {
    const auto* dialogue = Resource::DialoguesDatabase()->Get(dialogueId);
    // An id that the database does not know is no match.
    return dialogue && dialogue->ActorId == actorId;
}

bool FoodItem::IsBarkMatchActor(int barkId, int actorId) {
    const auto* bark = Resource::BarkDatabase()->Get(barkId);
    return bark && bark->ActorId == actorId;
}

void FoodItem::OnConsumed(int actorConsumerId) {
    if (!Enabled) return;
    // Shuffled in place, so the first match is a random one of those that fit.
    Core::Helpers::Extensions::ListExtensions::Shuffle(_dialogues);
    for (const int id : _dialogues)
        if (IsDialogueMatchActor(id, actorConsumerId)) return Dialogue::AskForDialogue(id);
    Core::Helpers::Extensions::ListExtensions::Shuffle(_barks);
    for (const int id : _barks)
        if (IsBarkMatchActor(id, actorConsumerId)) return Dialogue::AskForBark(id);
}

}
