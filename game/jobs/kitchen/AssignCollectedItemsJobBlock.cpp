/*
 * Takes queued things from the collector onto the table, offers them to guests, and ends once the
 * last counted one is given. LaunchBlock keeps the things in _objects and what can be dragged in
 * _items, and hands that list to the guests. A full container raises OnComplete, on which Served
 * turns the queue of guests and redraws the hints, and then calls EndBlock, which counts down to
 * Finish. The hints lead to the front of that queue.
 */
#include "AssignCollectedItemsJobBlock.h"
#include "GroupDraggableItem.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/jobs/runner/ItemCollector.h"

namespace KivoWorld::Jobs {

COMPONENT(AssignCollectedItemsJobBlock);

static constexpr float MIN_DISTANCE = 3.5f;

void AssignCollectedItemsJobBlock::LaunchBlock(int input, const Handler<int>& onJobBlockEnds) {
    const auto collector = ItemCollector::Instance();
    if (input == INITIAL_INPUT)
        for (std::size_t i = 0; i < _itemHolders.size(); ++i) collector->Enqueue(input, *_debugItemPrefab->Instantiate(&Object()));
    for (const auto& holder : _itemHolders) {
        const auto object = collector->DequeueAndAttachTo(input, *holder);
        // With 3 holders and 2 things in the collector, the last holder stays empty.
        if (!object) break;
        object->position = Vec3(0);
        object->rotation = {};
        object->SetWorldScale(Vec3(_itemLossyScaleOnTable));
        _objects.push_back(object);
        if (const auto group = object->Get<GroupDraggableItem>()) {
            // A group counts by its parts, so one with 4 parts adds 4 to _itemCount.
            const auto parts = group->GetAllParts();
            _items.insert(_items.end(), parts.begin(), parts.end());
            continue;
        }
        if (const auto item = object->Get<House::DraggableBase>()) item->SetEnabled(false);
        _items.push_back(object->Get<DraggableAction>());
        _items.back()->SetEnabled(true);
        object->Get<Collider>()->SetEnabled(true);
    }
    _itemCount = int(_items.size());
    // Has to come before the loop below: ShowSome cuts the list down to the guests that were
    // drawn.
    if (_isRandom) ShowSome();
    else for (const auto& guest : _itemTargetContainers) guest->Object().SetActive(true);
    for (const auto& guest : _itemTargetContainers) {
        guest->SetDraggableItems(_items);
        guest->OnComplete.Add(this, &AssignCollectedItemsJobBlock::Served);
    }
    JobBlockInteger::LaunchBlock(input, onJobBlockEnds);
}

/// One in the middle, or pairs to its left and right.
static float PlaceOf(std::size_t guest, std::size_t count) {
    // Three guests get places 0, 1, 2 and stand at 0, -3.5, 3.5. An even count starts at place 1,
    // so two stand at -3.5 and 3.5.
    const float place = float(guest + (count % 2 == 0));
    return MIN_DISTANCE * (std::fmod(place, 2.0f) == 1 ? -place : std::max(place - 1, 0.0f));
}

void AssignCollectedItemsJobBlock::ShowSome() {
    using namespace Core::Helpers::Extensions;
    auto coming = ListExtensions::RandomEntries(_itemTargetContainers, ListExtensions::RandomInt(_randomMaxCount) + 1);
    // Takes the place of the first one drawn, so the number of guests stays the same.
    if (_whoOrdered && std::ranges::find(coming, _whoOrdered) == coming.end()) coming.front() = _whoOrdered;
    for (const auto& guest : _itemTargetContainers) guest->Object().SetActive(std::ranges::find(coming, guest) != coming.end());
    for (std::size_t i = 0; i < coming.size(); ++i) coming[i]->Object().position = Vec3(PlaceOf(i, coming.size()), 0, 0);
    _itemTargetContainers = std::move(coming);
}

void AssignCollectedItemsJobBlock::OnPlaceCameraEnd() {
    for (const auto& object : _objects) object->SetActive(true);
    JobBlockInteger::OnPlaceCameraEnd();
}

void AssignCollectedItemsJobBlock::OnBlockReady() {
    for (const auto& object : _objects)
        if (const auto group = object->Get<GroupDraggableItem>()) {
            group->SetGroupState(GroupDraggableState::Break);
            group->SetAllParts(_itemLossyScaleOnTable);
        }
    JobBlockInteger::OnBlockReady();
    // Without items no drop would ever count down, so the block has to finish by itself.
    if (!_items.empty()) return ShowWay();
    Log::Warning("there is nothing to serve", Object().Path());
    Finish();
}

void AssignCollectedItemsJobBlock::Served(Ref<ContainerToReceiveAction> guest) {
    std::erase(_itemTargetContainers, guest);
    _itemTargetContainers.push_back(guest);
    ShowWay();
}

void AssignCollectedItemsJobBlock::ShowWay() {
    const auto hints = Playables::HintSystem::Instance();
    if (!hints) return;
    hints->ClearHints();
    for (const auto& item : _items)
        if (item) hints->AddHintDrag(_itemTargetContainers.front()->HintPlace(), item->Get<Collider>(), 0);
}

void AssignCollectedItemsJobBlock::EndBlock() {
    // A container calls this only when it is full, so a guest with capacity One gives one call for
    // each thing. Of 3 things, the third call brings the count to 0.
    if (--_itemCount > 0) return;
    if (DelayEndTime > 0) After(DelayEndTime, this, &AssignCollectedItemsJobBlock::Finish);
    else Finish();
}

void AssignCollectedItemsJobBlock::Finish() {
    if (!IsEnding()) _onCompleteAll();
    // The base is called directly, as the EndBlock of this class would count down again.
    JobBlockInteger::EndBlock();
}

void AssignCollectedItemsJobBlock::OnBlockEnded(int, int) {
    for (const auto& object : std::exchange(_objects, {}))
        if (object) object->Destroy();
}

}
