#pragma once
#include "Ingredients.h"
#include "game/jobs/kitchen/SugarCoating.h"

namespace KivoWorld::Jobs {

/// Pieces of the chosen ingredients come onto the pizza.
class DragIngredientsBlock : public SugarCoatingBaseJobBlock {
    void OnDestroy() override;
    void InitializePlatesWithItems() override;
    void ResetSugarToOriginalPosition(House::DraggableBase& sugar) override;

    Ref<IngredientsLibrary> _ingredientsLibary;

    BOOST_DESCRIBE_CLASS(DragIngredientsBlock, (SugarCoatingBaseJobBlock), (), (), (_ingredientsLibary))
};

}
