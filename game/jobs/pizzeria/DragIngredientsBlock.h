#pragma once
#include "Ingredients.h"
#include "game/jobs/kitchen/SugarCoating.h"

namespace KivoWorld::Jobs {

/// Pieces of the chosen ingredients come onto the pizza. While the end of the block is played, it lies in the fire.
class DragIngredientsBlock : public SugarCoatingBaseJobBlock {
    void OnDestroy() override;
    void InitializePlatesWithItems() override;
    void EndBlock() override;
    void OnBlockEnded(int jobInput, int jobOutput) override;
    void ResetSugarToOriginalPosition(House::DraggableBase& sugar) override;

    Ref<IngredientsLibrary> _ingredientsLibary;             // when nothing was chosen
    Ref<PaintItemLibrary> _paintLibrary;                    // pieces of all ingredients
    Ref<SceneObject> _fire, _pizza;

    BOOST_DESCRIBE_CLASS(DragIngredientsBlock, (SugarCoatingBaseJobBlock), (), (), (_ingredientsLibary, _paintLibrary, _fire))
};

}
