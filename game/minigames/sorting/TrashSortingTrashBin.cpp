/*
 * Runs a bin's meal as a chain of callbacks. TakeIn hangs the thing on the eat node and lets it
 * fly there, Chew then plays one of two timelines, and the end of that timeline reaches
 * HandlePlayCompleted, which ends the attachment. A wish for an open mouth is remembered meanwhile
 * and met after the meal.
 */
#include "TrashSortingTrashBin.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

COMPONENT(TrashSortingTrashBin);
COMPONENT(TrashSortingSlot);

static void PlayTimeLine(const Ref<Director>& player) { if (player && !player->IsPlaying()) player->Replay(); }
static void StopTimeLine(const Ref<Director>& player) { if (player) player->Stop(); }

void TrashSortingTrashBin::Initialize(int trashType, const VectorImage& mainImage, Ref<KivCommon::SoundInfo> typeVoice) {
    SortingPlace::Initialize(trashType, typeVoice);
    _mainImage->art = mainImage;
    for (const auto& player : {_attachTimeline, _spitOutTimeline}) player->stopped.Add(this, &TrashSortingTrashBin::HandlePlayCompleted);
}

void TrashSortingTrashBin::TakeIn(TrashSortingTrash& trash, bool isCorrect) {
    _eatNode->scale = Vec3(1);
    trash.Draggable()->SetColliderState(false);     // no finger pulls it out again
    trash.Draggable()->HangOn(*_eatNode);
    if (!_needOpenMouth) PlayTimeLine(_openMouthTimeline);
    // The position is local to the eat node by now, so its length is the way left, without depth:
    // 10 units at 5 a second take 2 seconds.
    trash.DoLocalMove(Vec3(0), length(Vec2(trash.Object().position)) / ATTACH_TO_EATNODE_SPEED, [this, isCorrect] { Chew(isCorrect); });
}

void TrashSortingTrashBin::Chew(bool isCorrect) {
    StopTimeLine(_closeMouthTimeline);
    StopTimeLine(_openMouthTimeline);
    (isCorrect ? _attachTimeline : _spitOutTimeline)->Replay();
    if (isCorrect) SayType();
}

/// Comes inside Stop, too; then the meal is over already.
void TrashSortingTrashBin::HandlePlayCompleted(Ref<Timeline>) {
    _eatNode->scale = Vec3(1);                      // what it gives back gets its size again
    // The attachment ends before the mouth is asked, because CheckIfNeedOpenMouth does nothing
    // during one.
    EndAttach();
    CheckIfNeedOpenMouth();
}

void TrashSortingTrashBin::HurryUp() {
    HandlePlayCompleted({});
    _attachTimeline->Stop();
    _spitOutTimeline->Stop();
}

void TrashSortingTrashBin::Keep(TrashSortingTrash& trash) {
    trash.Object().SetActive(false);
    trash.Object().scale = Vec3(0);
}

// The mouth

void TrashSortingTrashBin::PlayOpenMouth() {
    _needOpenMouth = true;
    CheckIfNeedOpenMouth();
}

void TrashSortingTrashBin::PlayCloseMouth() {
    // The wish is dropped even in a meal, so that its end doesn't open the mouth again.
    _needOpenMouth = false;
    if (!IsInAttach()) PlayTimeLine(_closeMouthTimeline);
}

void TrashSortingTrashBin::CheckIfNeedOpenMouth() {
    if (_needOpenMouth && !IsInAttach()) PlayTimeLine(_openMouthTimeline);
}

// The slot

void TrashSortingSlot::PositionItem(BcDraggable& item, bool, std::optional<Vec2>) {
    // Neither the tween flag nor the position is used; the item counts as arrived at once.
    InvokeExtensions::InvokeArray(_actionSlotReceivedObjectCorrect);
    item.SetColliderState(false);
    OnItemPositioned(item);
}

void TrashSortingSlot::OnItemPositioned(BcDraggable& item) {
    ActionArea::OnItemPositioned(item);
    item.OnItemReachedDestinationSlot();
}

}
