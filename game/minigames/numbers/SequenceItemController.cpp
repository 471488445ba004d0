/*
 * Builds the items to be counted, lays them out in centred rows, lets them in one by one and sends
 * them off when the last has been tapped. The level starts it with ShowAllItems, after Initialize
 * and Setup. Each tapped item reads the running number and then calls TryDetectAllItemsCompleted,
 * which starts the exit once the number passes the count. The exit ends by telling the level.
 */
#include "SequenceItemController.h"
#include "SequenceItem.h"
#include "TracingNumberLevel.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "game/playables/loop/HintSystem.h"
#include <ranges>

namespace KivoWorld::Playables::CategoryGames::Tracing {

COMPONENT(SequenceItemController);

static constexpr double BETWEEN_ARRIVALS = 0.3, STAYS = 1, BETWEEN_EXITS = 0.2;        // seconds

void SequenceItemController::Initialize() {
    if (BeginInitialize()) _squenceIndex = 1;
}

void SequenceItemController::Setup(TracingNumberLevel& level) { _tracingNumberLevel = level; }

void SequenceItemController::ShowAllItems() {
    InstantiateItems();
    Start(MoveInItems());
    const auto hints = HintSystem::Instance();
    if (!hints) return;
    hints->ClearHints();
    // The list runs from last to first, so it is reversed to give the hints in reading order.
    for (const auto& item : _sequentialItems | std::views::reverse) hints->AddHintTap(item->Object().GetBelow<Collider>(true));
}

void SequenceItemController::InstantiateItems() {
    for (int i = _count - 1; i >= 0; --i) {
        const auto item = _item->Instantiate(&Object())->Get<SequenceItem>();
        item->Initialize();
        _sequentialItems.push_back(item);
    }
    LayOut();
}

/// Each row is in the middle, the short last one too.
void SequenceItemController::LayOut() {
    _isHigh = The<Stage>().IsHigh();
    const int most = _isHigh ? _maxCountPerUprightLine : _maxCountPerLine, rows = (_count + most - 1) / most;
    // In a high window the items are spread evenly over the rows: 4 items with at most 3 in a line
    // make 2 rows of 2, not 3 and 1. A wide window fills its lines first: 7 items make 5 and 2.
    const int perLine = _isHigh ? (_count + rows - 1) / rows : most, full = _count / perLine * perLine;
    for (int i = 0; i < int(_sequentialItems.size()); ++i) {
        SequenceItem& item = *_sequentialItems[std::size_t(_count - 1 - i)];
        // Only the items from full on stand in a short row. With 7 in a wide window full is 5, so
        // the last two have inRow 2 and stand at -0.9 and 0.9.
        const int row = i / perLine, column = i % perLine, inRow = i < full ? perLine : _count - full;
        item.Object().position = Vec3(_gap * Vec2(float(column) - float(inRow - 1) / 2, float(row)), 0);
        // Lower rows get higher orders, and within a row the left item is above the right: 6 to 2
        // in a first row of five, 11 downwards in the next.
        item.Setup(*this, {}, perLine * (row + 1) - column + 1);
    }
}

void SequenceItemController::OnUpdate() {
    if (!_sequentialItems.empty() && _isHigh != The<Stage>().IsHigh()) LayOut();
}

Routine SequenceItemController::MoveInItems() {
    // With an empty list no tap can come, so the exit is started from here.
    if (_sequentialItems.empty()) TryDetectAllItemsCompleted();
    for (std::size_t left = _sequentialItems.size(); left > 0; --left) {
        _sequentialItems[left - 1]->MoveIn();
        AWAIT(Seconds(BETWEEN_ARRIVALS));
    }
}

void SequenceItemController::TryDetectAllItemsCompleted() {
    // The number starts at 1, so with a count of 3 the third report makes it 4 and starts the
    // exit.
    if (++_squenceIndex > _count) Start(MoveOutItems());
}

Routine SequenceItemController::MoveOutItems() {
    if (!_sequentialItems.empty()) AWAIT(Seconds(STAYS));
    for (std::size_t left = _sequentialItems.size(); left > 0; --left) {
        _sequentialItems[left - 1]->MoveOut();
        AWAIT(Seconds(BETWEEN_EXITS));
    }
    // A second pause lets the last item get away before the level goes on.
    AWAIT(Seconds(BETWEEN_EXITS));
    _tracingNumberLevel->OnFinishTrace();
}

void SequenceItemController::OnDestroy() {
    if (const auto hints = HintSystem::Instance()) hints->ClearHints();
}

}
