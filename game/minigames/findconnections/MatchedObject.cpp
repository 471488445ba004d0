/*
 * A card takes its name and picture from the level builder, and a group of draggables is kept to
 * one held at a time. The start of a drag locks the others, its end unlocks the whole group, and a
 * reached goal locks it. The listeners are there only while the component is enabled.
 */
#include "MatchedObject.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/BcDraggable.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Playables::CategoryGames::FindConnections {

COMPONENT(MatchedObject);
COMPONENT(MinigameLimitSingleDrag);

void MatchedObject::Setup(std::string matchName, const VectorImage& asset) {
    _svg->art = asset;
    Object().name = std::move(matchName);
}

void MinigameLimitSingleDrag::OnEnable() {
    if (const auto game = MinigameController::Instance()) game->OnReachedGoalAction.Add(this, &MinigameLimitSingleDrag::OnReachedGoal);
    for (const auto& item : _items) {
        item->OnItemDragStart.Add(this, &MinigameLimitSingleDrag::OnItemDragStart);
        item->OnItemDragEnd.Add(this, &MinigameLimitSingleDrag::OnItemDragEnd);
    }
}

void MinigameLimitSingleDrag::OnDisable() {
    if (const auto game = MinigameController::Instance()) game->OnReachedGoalAction.Remove(this, &MinigameLimitSingleDrag::OnReachedGoal);
    for (const auto& item : _items) {
        // An item may be gone by the time this is disabled.
        if (!item) continue;
        item->OnItemDragStart.Remove(this, &MinigameLimitSingleDrag::OnItemDragStart);
        item->OnItemDragEnd.Remove(this, &MinigameLimitSingleDrag::OnItemDragEnd);
    }
}

void MinigameLimitSingleDrag::OnItemDragStart(BcDraggable& held) {
    for (const auto& item : _items)
        if (item && item.Get() != &held) item->DisableDrag();
}

void MinigameLimitSingleDrag::OnItemDragEnd(BcDraggable&) {
    for (const auto& item : _items)
        if (item) item->EnableDrag();
}

void MinigameLimitSingleDrag::OnReachedGoal() {
    for (const auto& item : _items)
        if (item) item->CancelDrag();                   // whose end would allow the others again
    // Needs a loop of its own: with two items in one loop, cancelling the second would unlock the
    // first again.
    for (const auto& item : _items)
        if (item) item->DisableDrag();
}

}
