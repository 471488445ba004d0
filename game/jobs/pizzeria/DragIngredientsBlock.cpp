#include "DragIngredientsBlock.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Jobs {

COMPONENT(DragIngredientsBlock);

void DragIngredientsBlock::InitializePlatesWithItems() {
    IngredientsManager::Complete(*_ingredientsLibary);
    for (const IngredientData& one : IngredientsManager::ChoseIngredients) _spawnConfigs.push_back(one.Toppings);
    SugarCoatingBaseJobBlock::InitializePlatesWithItems();
}

/// Played first, it has chosen by itself.
void DragIngredientsBlock::OnDestroy() {
    SugarCoatingBaseJobBlock::OnDestroy();
    IngredientsManager::ChoseIngredients.clear();
}

void DragIngredientsBlock::ResetSugarToOriginalPosition(House::DraggableBase& sugar) {
    SugarCoatingBaseJobBlock::ResetSugarToOriginalPosition(sugar);
    Core::Messaging::MessageCenter::Instance().TriggerEvent(Core::Messaging::MessageID::Jobs_Actor_Feedback, JobFeedback::Negative);
}

}
