#include "SequenceItemController.h"
#include "SequenceItem.h"
#include "TracingNumberLevel.h"
#include "engine/data/Describe.h"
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
    for (const auto& item : _sequentialItems | std::views::reverse) hints->AddHintTap(item->Object().GetBelow<Collider>(true));
}

/// Each row is in the middle, the short last one too.
Vec2 SequenceItemController::PlaceOf(int index) const {
    const int full = _count / _maxCountPerLine * _maxCountPerLine, inRow = index < full ? _maxCountPerLine : _count - full;
    return _gap * Vec2(float(index % _maxCountPerLine) - float(inRow - 1) * 0.5f, index / _maxCountPerLine);
}

void SequenceItemController::InstantiateItems() {
    for (int i = _count - 1; i >= 0; --i) {
        const auto item = _item->Instantiate(&Object(), [&](SceneObject& item) { item.position = Vec3(PlaceOf(i), 0); })->Get<SequenceItem>();
        item->Initialize();
        item->Setup(*this, {}, _maxCountPerLine * (i / _maxCountPerLine + 1) - i % _maxCountPerLine + 1);
        _sequentialItems.push_back(item);
    }
}

Routine SequenceItemController::MoveInItems() {
    if (_sequentialItems.empty()) TryDetectAllItemsCompleted();
    for (std::size_t left = _sequentialItems.size(); left > 0; --left) {
        _sequentialItems[left - 1]->MoveIn();
        AWAIT(Seconds(BETWEEN_ARRIVALS));
    }
}

void SequenceItemController::TryDetectAllItemsCompleted() {
    if (++_squenceIndex > _count) Start(MoveOutItems());
}

Routine SequenceItemController::MoveOutItems() {
    if (!_sequentialItems.empty()) AWAIT(Seconds(STAYS));
    for (std::size_t left = _sequentialItems.size(); left > 0; --left) {
        _sequentialItems[left - 1]->MoveOut();
        AWAIT(Seconds(BETWEEN_EXITS));
    }
    AWAIT(Seconds(BETWEEN_EXITS));
    _tracingNumberLevel->OnFinishTrace();
}

void SequenceItemController::OnDestroy() {
    if (const auto hints = HintSystem::Instance()) hints->ClearHints();
}

}
