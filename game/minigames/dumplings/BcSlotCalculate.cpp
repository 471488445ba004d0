/*
 * Adds up the numbers of the plates dropped on it and compares them with its own sum after each
 * drop. A match closes the slot and starts the completion event. A plate that one outside can
 * complete stays, and the hint moves to that other one; otherwise all plates go back.
 * _attachedDraggables and _platesOutside divide the plates between them, so code that moves a
 * plate has to update both. The completion event later calls back to stain the plates and shrink
 * the food.
 */
#include "BcSlotCalculate.h"
#include "game/playables/blocks/BcDraggable.h"
#include "game/playables/blocks/BcSlotEvent.h"
#include "DumplingDashCompleteEvent.h"
#include "PlateStain.h"
#include "game/playables/blocks/Updaters.h"
#include "game/playables/loop/HintSystem.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include <numeric>

namespace KivoWorld::Playables {

using InvokeExtensions::InvokeArray;
using Presentation::SoundManagerGame;

COMPONENT(BcSlotCalculate);
COMPONENT(PlateStain);

static constexpr std::size_t MOST_PLATES = 2;
static constexpr float SHORT_DELAY = 0.1f, RESTS = 0.5f, GOES_HOME = 0.75f;        // seconds
static constexpr const char* NUMBBER_VO = "VO_Numbers_0";

// Reads the digits at the start of the name: "5" gives 5. A name that starts with no number gives
// 0, so such a plate would add nothing to the sum.
static int NumberOf(const Ref<BcDraggable>& plate) { return std::atoi(plate->Object().name.c_str()); }

int BcSlotCalculate::SlotCountValue() const { return std::accumulate(_slotValues.begin(), _slotValues.end(), 0); }

int BcSlotCalculate::ItemsTotalCount() const {
    int total = 0;
    for (const auto& plate : _attachedDraggables) total += NumberOf(plate);
    return total;
}

void BcSlotCalculate::OnStart() { Start(CollectPlates()); }

Routine BcSlotCalculate::CollectPlates() {
    // Looks a frame later, so that plates switched on or off during this one are taken as they end
    // up.
    AWAIT(NextFrame());
    for (const auto& plate : _plates)
        if (plate && plate->Object().IsActive()) _platesOutside.push_back(plate);
}

bool BcSlotCalculate::CanItemTriggerArea(BcDraggable&, bool) { return _attachedDraggables.size() < MOST_PLATES; }

Ref<BcDraggable> BcSlotCalculate::MissingPlate() const {
    // If 7 is wanted and a 3 lies here, 4 is missing and a plate named 4 is sought. At zero or
    // below the sum is reached or passed, and a further plate can't help.
    const int missing = SlotCountValue() - ItemsTotalCount();
    if (_attachedDraggables.size() >= MOST_PLATES || missing <= 0) return nullptr;
    const auto found = std::ranges::find_if(_platesOutside, [&](const auto& plate) { return plate && NumberOf(plate) == missing; });
    return found == _platesOutside.end() ? nullptr : *found;
}

void BcSlotCalculate::PositionItem(BcDraggable& item, bool, std::optional<Vec2>) {
    // A plate that lies here already would be counted twice.
    if (std::ranges::find(_attachedDraggables, Ref(item)) != _attachedDraggables.end()) return GiveUpMovingIn();
    InvokeArray(_onItemDroppedInside);
    item.SetColliderState(false);
    // Both lists change before the sums are compared: IsMatch reads this one, and MissingPlate
    // must not find the plate just dropped among those outside.
    _attachedDraggables.push_back(item);
    std::erase(_platesOutside, Ref(item));
    if (IsMatch()) {
        InvokeArray(_actionSlotReceivedObjectCorrect);
        SoundManagerGame::PlaySfx(_successSound, Object());
        SoundManagerGame::PlayVoSingleMode(NUMBBER_VO + std::to_string(SlotCountValue()), -1);
        // Closed before the completion event starts, so that no more plates come in while it
        // plays.
        SetColliderState(false);
        if (_completeEvent) _completeEvent->InvokeAction();
    } else if (const auto missing = MissingPlate()) {
        if (const auto hints = HintSystem::Instance()) {        // the hand may still point at one that would be too much
            hints->ClearHints();
            hints->AddHintDrag(Ref(Object()), missing->Get<Collider>(), 0);
        }
    } else {
        InvokeArray(_actionSlotReceivedObjectWrong);
        Start(SendHome(item));
        // SendHome moves the plate into its place itself, so the move below is left out.
        return;
    }
    StartPositionItemSequence(item, {});
}

// Goes by the number of attached plates, so the plate must be in the list before this is called:
// the first gets position 0, the second position 1. With an empty list the index would wrap round.
SceneObject& BcSlotCalculate::NextAttachPoint() const { return *_attachPositions[_attachedDraggables.size() - 1]; }

void BcSlotCalculate::StartPositionItemSequence(BcDraggable& item, Vec2) { Bring(SnapTo(item, NextAttachPoint())); }

// Shows the wrong plate in its place for a moment, then returns all that lie here, also a first
// one that was right until then. The slot stays closed throughout, so nothing can be dropped in
// between.
Routine BcSlotCalculate::SendHome(Ref<BcDraggable> item) {
    SetColliderState(false);
    StartPositionItemSequence(*item, {});
    AWAIT(NextFrame());
    AWAIT(Seconds(RESTS));
    MovingSequence.Complete();                      // else it would bring the plate back
    // The list is emptied before the plates move, so the sum starts again from zero.
    for (const auto& plate : std::exchange(_attachedDraggables, {})) {
        if (!plate) continue;
        plate->TryResetToOrigin();
        plate->SetColliderState(true);
        _platesOutside.push_back(plate);
    }
    // Gives the plates time to get home before the slot takes one again.
    AWAIT(Seconds(GOES_HOME));
    SetColliderState(true);
}

void BcSlotCalculate::OnItemPositioned(BcDraggable& item) {
    ActionArea::OnItemPositioned(item);
    item.OnItemReachedDestinationSlot();
    if (_disableColliderOnAttached) SetColliderState(false);
    if (SlotEvent) SlotEvent->OnItemPositioned();
}

// The pieces shrink one after another, plate by plate, at 0.1 s each: five pieces take half a
// second. A plate without food to show is passed over.
void BcSlotCalculate::ScaleDownTheAttachedDraggables() {
    Sequence bites(*this);
    for (const auto& plate : _attachedDraggables) {
        const auto food = plate->Object().GetBelow<ChildUpdater>();
        const auto shown = food ? food->GetActiveChild() : nullptr;
        if (!shown) continue;
        for (const auto& piece : shown->Children()) bites.Append(To<Vec3>(*piece, piece->scale, Vec3(0), SHORT_DELAY).Ease(Ease::Linear));
    }
    _sequence = bites;
}

void BcSlotCalculate::MakeTheAttachedDraggablesDirty() {
    for (const auto& plate : _attachedDraggables)
        if (const auto stain = plate->Object().GetBelow<PlateStain>(true)) stain->Object().SetActive(true);
}

void BcSlotCalculate::OnDestroy() {
    BcSlot::OnDestroy();
    // The bites belong to the plates' pieces, so they must not run on when the slot is gone.
    _sequence.Kill();
}

}
