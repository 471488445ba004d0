/*
 * Places an item at the last tapped bubble, resets its scale and lets it go as if a finger had
 * released it.
 */
#include "ItemSpawnAnimation.h"
#include "engine/data/Describe.h"
#include "game/house/characters/dialogue/RuntimeDialoguePlayer.h"
#include "game/house/world/items/DraggableBase.h"

namespace KivoWorld::House {

COMPONENT(ItemSpawnAnimation);

void ItemSpawnAnimation::DoSpawn() {
    Object().SetWorldPosition(Dialogue::RuntimeDialoguePlayer::LastTappedBubblePosition());
    Object().scale = Scale();
    InitializeItem();
}

void ItemSpawnAnimation::InitializeItem() {
    const auto item = Get<DraggableBase>();
    // Without a DraggableBase the object is still placed, but not dropped.
    if (!item) return;
    item->InitializeSorting();
    item->SimulateEndTouch();
}

}
