/*
 * Turns the chosen ingredients into plates of pieces, and shows the pizza in the fire while the
 * block ends. EndBlock takes the pizza out of the output queue and OnBlockEnded puts it back, so
 * that it can be taken from there again. The choice comes from the static list of
 * IngredientsManager, which is filled up by chance if it is short.
 */
#include "DragIngredientsBlock.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/jobs/runner/ItemCollector.h"

namespace KivoWorld::Jobs {

COMPONENT(DragIngredientsBlock);

void DragIngredientsBlock::InitializePlatesWithItems() {
    IngredientsManager::Complete(*_ingredientsLibary);
    const auto& all = _paintLibrary->PaintItemEntries();
    for (const IngredientData& one : IngredientsManager::ChoseIngredients) {
        const auto pieces = std::ranges::find(all, one.Category, &PaintEntry::SpawCategory);
        const auto config = pieces == all.end() ? nullptr : pieces->PaintConfig;
        if (config && config->StepSvgs().empty()) config->StepSvgs() = one.PiecesAsset;     // what flew off its cuts
        // This may be null or still without pictures; the base method drops such configs before it
        // counts the plates.
        _spawnConfigs.push_back(config);
    }
    SugarCoatingBaseJobBlock::InitializePlatesWithItems();
}

void DragIngredientsBlock::EndBlock() {
    // Once the block is ending, another call keeps the pizza it has instead of drawing again from
    // the queue.
    if (!IsEnding()) _pizza = ItemCollector::Instance()->DequeueAndAttachTo(JobOutput(), *_fire);
    if (_pizza) {
        static_cast<Transform&>(*_pizza) = {};
        _pizza->SetActive(true);
        if (const auto dough = _pizza->Get<ActiveSateChange>()) dough->OnSpecialTrigger();     // it turns golden
    }
    SugarCoatingBaseJobBlock::EndBlock();
}

void DragIngredientsBlock::OnBlockEnded(int jobInput, int jobOutput) {
    SugarCoatingBaseJobBlock::OnBlockEnded(jobInput, jobOutput);
    if (_pizza) ItemCollector::Instance()->Enqueue(jobOutput, *_pizza);
}

/// Played first, it has chosen by itself.
void DragIngredientsBlock::OnDestroy() {
    SugarCoatingBaseJobBlock::OnDestroy();
    // The list is static and would otherwise outlast this block.
    IngredientsManager::ChoseIngredients.clear();
}

void DragIngredientsBlock::ResetSugarToOriginalPosition(House::DraggableBase& sugar) {
    SugarCoatingBaseJobBlock::ResetSugarToOriginalPosition(sugar);
    if (IsEnding()) return;                                 // the pizza is in the oven, and who still held a piece did nothing wrong
    Core::Messaging::MessageCenter::Instance().TriggerEvent(Core::Messaging::MessageID::Jobs_Actor_Feedback, JobFeedback::Negative);
}

}
