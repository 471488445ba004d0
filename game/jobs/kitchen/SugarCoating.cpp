/*
 * Lets pieces be dragged from small plates onto the things being served. Once the block is ready,
 * a sequence sets out the plates, fills them and starts the first round; after that, each piece
 * that is placed makes its plate offer another. Plates with a limit run dry, and when none holds a
 * piece the served things are moved on. Derived blocks must fill _spawnConfigs before the base
 * method sets up the plates, since it decides how many there are.
 */
#include "SugarCoating.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/house/characters/food/ItemProperties.h"
#include "game/jobs/runner/ItemCollector.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/presentation/tweens/Followers.h"

namespace KivoWorld::Jobs {

using House::DraggableBase, House::ItemProperties;
BASE(SugarCoatingBaseJobBlock);
COMPONENT(SugarCoatingJobBlock);

static constexpr float ITEM_SCALE_UP_TIME = 0.2f, ITEM_SPAWN_INTERVAL = 0.2f;

void SugarCoatingBaseJobBlock::OnBlockReady() {
    ServingBlock::OnBlockReady();
    if (JobInput() == INITIAL_INPUT)
        for (int i = 0; i < _debugItemCount; ++i) ItemCollector::Instance()->Enqueue(INITIAL_INPUT, *_debugItemPrefab->Instantiate(&Object()));
    InitializePlatesWithItems();
}

void SugarCoatingBaseJobBlock::InitializePlatesWithItems() {
    if (std::erase_if(_spawnConfigs, [](const auto& config) { return !config || config->StepSvgs().empty(); }) > 0) Log::Warning("a plate has nothing to offer", Object().Path());
    _plateArea->UpdateItemCount(int(_spawnConfigs.size()));
    // The size is fixed before the sequence runs, as its callbacks find their plate by index. With
    // 4 configs but 3 positions, 3 plates are made and the last config goes unused.
    _plates.resize(std::min(_plateArea->Positions().size(), _spawnConfigs.size()));
    _sequence = Sequence(Object());
    for (std::size_t i = 0; i < _plates.size(); ++i) _sequence.Call([this, i] {
        _plates[i] = {_spawnConfigs[i], SpawnHelper::SpawnPlate(*_sugarPlatePrefab, _plateArea->Object()), {}};
        _plates[i].object->SetWorldPosition(_plateArea->Positions()[i]);
    }).Interval(ITEM_SPAWN_INTERVAL);
    // A second pass, so all plates stand before the first is filled. With 4 plates they come at 0
    // to 0.6, their pieces at 0.8 to 1.4, and the round starts at 1.6.
    for (std::size_t i = 0; i < _plates.size(); ++i) _sequence.Call([this, i] { SpawnAndPutSugarTo(_plates[i]); }).Interval(ITEM_SPAWN_INTERVAL);
    _sequence.Call(this, &SugarCoatingBaseJobBlock::NextRound);
}

std::vector<Ref<SceneObject>> SugarCoatingBaseJobBlock::NextItems() {
    std::vector<Ref<SceneObject>> items;
    while (int(items.size()) < _itemCount) {
        const auto item = ItemCollector::Instance()->DequeueAndAttachTo(JobInput(), _itemArea->Object());
        if (!item) break;
        items.push_back(item);
    }
    return items;
}

// What lies on the plates

void SugarCoatingBaseJobBlock::SpawnAndPutSugarTo(SugarPlate& plate) {
    SpawningStepConfig& config = *plate.config;
    // Emptied before the limit is checked, because CheckExhaustion knows a used-up plate by its
    // null sugar. A limit of 0 means there is none.
    plate.sugar = nullptr;
    if (config.SpawLimitCount() > 0 && plate.count >= config.SpawLimitCount()) return CheckExhaustion();
    // Shuffles when all pictures have had their turn. With 3 pictures that is at counts 0, 3 and
    // 6; count is already raised when one is picked, so the indices run 1, 2, 0 and each comes
    // once per shuffle, unless another plate shares the config.
    if (plate.count++ % int(config.StepSvgs().size()) == 0) Core::Helpers::Extensions::ListExtensions::Shuffle(config.StepSvgs());
    plate.sugar = config.ClipPrefab()->Instantiate(&*plate.object, [&](SceneObject& object) {
        const auto look = object.Get<Presentation::ClippedRandomizer>();
        look->SetEntry(config.StepSvgs()[std::size_t(plate.count) % config.StepSvgs().size()], config.OnPopSound());
        look->SetRotation(config.MinZRotation(), config.MaxZRotation());
        look->SetScaleOffset(config.MinScale(), config.MaxScale(), 0);
        look->SetSortingOrder(_nextSortingOrder++);
    });
    plate.sugar->GetOrAdd<ItemProperties>()->SetProperty(PROP_CATEGORY, config.ConfigCategory());
    plate.sugar->scale = Vec3(0);
    To<Vec3>(*plate.sugar, plate.sugar->scale, Vec3(1), ITEM_SCALE_UP_TIME).Ease(Ease::OutBack);
    const auto item = plate.sugar->Get<House::DraggableItemOnProvidedPlane>();
    item->OnAttachingFailedEvent.Add(this, &SugarCoatingBaseJobBlock::ResetSugarToOriginalPosition);
    item->OnAttachingSuccessfulEvent.Add(this, &SugarCoatingBaseJobBlock::SugarUsed);
}

void SugarCoatingBaseJobBlock::ResetSugarToOriginalPosition(DraggableBase& sugar) { ReturnTo(sugar.Object(), sugar.Object().Parent()->WorldPosition()); }

void SugarCoatingBaseJobBlock::SugarUsed(DraggableBase& sugar, House::Interaction::ActionArea&) {
    sugar.EnableDraggable(false);
    // The plate is found by the piece it holds; a piece that no plate holds any more brings no new
    // one.
    for (SugarPlate& plate : _plates)
        if (plate.sugar == Ref(sugar.Object())) return SpawnAndPutSugarTo(plate);
}

/// Something from each plate.
Ref<Collider> SugarCoatingBaseJobBlock::Tool() const {
    // With 4 plates and _timesWorked at 5, the search begins at plate 1 and goes round to the
    // first that is filled. Without plates the loop never runs, so there is no modulo by 0.
    for (std::size_t i = 0; i < _plates.size(); ++i) {
        const SugarPlate& plate = _plates[(i + std::size_t(_timesWorked)) % _plates.size()];
        if (plate.sugar) return plate.sugar->Get<Collider>();
    }
    return nullptr;
}

void SugarCoatingBaseJobBlock::Placed(Ref<DraggableBase> sugar) {
    WorkedOn();
    sugar->SetEnabled(false);                               // it stays there, in all blocks to come, and pops no more
    sugar->Get<Presentation::ClippedRandomizer>()->SetEnabled(false);
    const auto properties = sugar->Get<ItemProperties>();
    const auto category = properties ? properties->GetProperty<FoodCategory>(PROP_CATEGORY) : std::nullopt;
    if (!category) return;
    const int count = ++_placedCategoryCount[*category];
    const auto config = std::ranges::find(_sugarConfigs, *category, &SugarConfig::Category);
    // Comparing for equality makes it sound once: with a limit of 3, at the third piece of the
    // category and not at the fourth.
    if (config != _sugarConfigs.end() && count == config->FeedbackOnExceedingLimit && config->FeedbackSoundForExceedingLimit)
        Presentation::SoundManagerGame::PlaySfx(config->FeedbackSoundForExceedingLimit);
}

void SugarCoatingBaseJobBlock::CheckExhaustion() {
    if (std::ranges::none_of(_plates, [](const SugarPlate& plate) { return bool(plate.sugar); })) MoveAllToPlate();
}

void SugarCoatingBaseJobBlock::OnBlockEnded(int jobInput, int jobOutput) {
    ServingBlock::OnBlockEnded(jobInput, jobOutput);
    for (const SugarPlate& plate : std::exchange(_plates, {})) plate.object->Destroy();
}

void SugarCoatingBaseJobBlock::OnDestroy() {
    ServingBlock::OnDestroy();
    // Its callbacks hold this block, so they must not run after it is gone.
    _sequence.Kill();
}

void SugarCoatingJobBlock::InitializePlatesWithItems() {
    for (const PaintEntry& entry : _paintLibrary->TakeRandomEntries(_plateCount)) _spawnConfigs.push_back(entry.PaintConfig);
    SugarCoatingBaseJobBlock::InitializePlatesWithItems();
}

}
