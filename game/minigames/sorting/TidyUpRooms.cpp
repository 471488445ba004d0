/*
 * Brings things to their places in a room, either in flight or at once, and decides which room a
 * dropped thing belongs to. A room finds the place by the thing's PositionId and leaves the
 * movement to it; when the flight is done, the room says its type and ends the attaching. The slot
 * turns away things that are held over another room and names that room instead.
 */
#include "TidyUpRooms.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/SortedRaycaster.h"
#include "game/playables/blocks/BcUpdateGoal.h"
#include "game/shell/languages/LanguageManager.h"

namespace KivoWorld::Playables::CategoryGames::TidyUpRoom {

COMPONENT(TidyUpRoomItemPosition);
COMPONENT(TidyUpRooms);
COMPONENT(TidyUpRoomSlot);

void TidyUpRoomItemPosition::AttachItem(TrashSortingTrash& trash, std::function<void()> callback) {
    SceneObject& thing = trash.Object();
    // The child can't pull the thing away in flight, and a scaling still under way would work
    // against the one that starts below.
    trash.Draggable()->DisableDrag();
    trash.Draggable()->HangOn(Object());
    trash.Draggable()->TryKillScaleSequence();
    Sequence move(this);
    // The thing hangs on this place by now, so its target is zero. Move, scale and turn are joined
    // and take the same time, 0.5 seconds by default.
    move.Append(To<Vec3>(thing, thing.position, Vec3(0), _moveDuration));
    move.Join(To<Vec3>(thing, thing.scale, _scaleWhenAttached, _moveDuration));
    move.Join(TurnTo(thing, Angles(), _moveDuration));
    move.OnDone([this, item = trash.Draggable(), callback = std::move(callback)] {
        if (_animation) _animation->Replay();
        item->OnItemReachedDestinationSlot();
        callback();
    });
    // Kept so that Hurry can complete the flight and OnDestroy can kill it; the callback above
    // uses this place and must not outlive it.
    _moveTweener = move;
}

void TidyUpRoomItemPosition::AttachItemImmediately(TrashSortingTrash& trash) {
    SceneObject& thing = trash.Object();
    trash.CacheCollider()->SetEnabled(false);
    thing.SetParent(Object());
    thing.scale = _scaleWhenAttached;
    // Set after the parent, since both are measured from the place.
    thing.position = thing.rotation = Vec3(0);
    if (const auto goal = trash.Get<BcUpdateGoal>()) goal->SetEnabled(false);
}

// The room

void TidyUpRooms::Initialize(int trashType, Ref<KivCommon::SoundInfo> typeVoice) {
    SortingPlace::Initialize(trashType, typeVoice);
    _roomName->Set(Core::Localization::LocalizeStringManager::Translate(_roomName->source));
}

std::vector<Ref<TrashSortingTrash>> TidyUpRoomItemPosition::GetAllAttachedItems() const {
    const auto items = Object().GetAllBelow<TrashSortingTrash>(true);
    // Changes the things although the method is const: the number they had before is overwritten.
    for (const auto& item : items) item->PositionId = _positionId;
    return items;
}

Ref<TidyUpRoomItemPosition> TidyUpRooms::PositionOf(const TrashSortingTrash& trash) const {
    // If two places share a number, the first in the list gets the thing.
    const auto found = std::ranges::find(_postionNode, trash.PositionId, [](const auto& position) { return position->PositionId(); });
    return found == _postionNode.end() ? nullptr : *found;
}

SceneObject& TidyUpRooms::EatNode(const TrashSortingTrash& trash) {
    const auto position = PositionOf(trash);
    // A thing without a place goes to the middle of the room itself.
    return position ? position->Object() : Object();
}

void TidyUpRooms::AttachItemImmediately(TrashSortingTrash& trash) {
    if (const auto position = PositionOf(trash)) position->AttachItemImmediately(trash);
}

void TidyUpRooms::TakeIn(TrashSortingTrash& trash, bool isCorrect) {
    // Remembered for HurryUp. A wrong thing, or one without a place here, leaves it null; then the
    // attaching ends at once and the type is not said.
    _taking = isCorrect ? PositionOf(trash) : nullptr;
    if (!_taking) return EndAttach();
    _taking->AttachItem(trash, [this] {
        SayType();
        EndAttach();
    });
}

void TidyUpRooms::HurryUp() {
    if (_taking) _taking->Hurry();
}

/// In a large room the middle of the one above may be nearer.
bool TidyUpRoomSlot::CanItemTriggerArea(BcDraggable& item, bool ignoreActiveStatus) {
    const auto rooms = Core::Helpers::SortedRaycaster::RaycastForwardUnsorted<TidyUpRoomSlot>(Vec2(item.Object().WorldPosition()), item.RaycastMask).targets;
    // True only if the thing is over some room, but not this one. Held over room B while A is
    // asked, A refuses and names B as the fallback. Over no room at all, the fallback is cleared
    // and the base class decides alone.
    const bool isElsewhere = !rooms.empty() && std::ranges::find(rooms, this, &Ref<TidyUpRoomSlot>::Get) == rooms.end();
    FallbackArea = isElsewhere ? rooms.front() : nullptr;
    return !isElsewhere && TrashSortingSlot::CanItemTriggerArea(item, ignoreActiveStatus);
}

}
