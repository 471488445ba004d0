#pragma once
#include "Containers.h"
#include "ServingBlock.h"
#include "Spraying.h"

namespace KivoWorld::Jobs {

/// What is heard when a guest will find too much of something, once.
struct SugarConfig {
    FoodCategory Category{};
    int FeedbackOnExceedingLimit = 3;
    Ref<KivCommon::SoundInfo> FeedbackSoundForExceedingLimit;
    BOOST_DESCRIBE_CLASS(SugarConfig, (), (Category, FeedbackOnExceedingLimit, FeedbackSoundForExceedingLimit), (), ())
};

/// Small plates offer one piece after the other, to be put onto what an earlier block has made.
class SugarCoatingBaseJobBlock : public ServingBlock {
protected:
    void OnDestroy() override;
    void OnBlockReady() override;
    void OnBlockEnded(int jobInput, int jobOutput) override;
    /// Derived ones say first what is offered.
    virtual void InitializePlatesWithItems();
    /// Not placed.
    virtual void ResetSugarToOriginalPosition(House::DraggableBase& sugar);

    std::vector<Ref<SpawningStepConfig>> _spawnConfigs;     // by plate

private:
    struct SugarPlate {
        Ref<SpawningStepConfig> config;
        Ref<SceneObject> object, sugar;
        int count = 0;                                      // offered until now
    };
    std::vector<Ref<SceneObject>> NextItems() override;
    void Placed(Ref<House::DraggableBase> sugar) override;
    Ref<Collider> Tool() const override;
    int TimesToWork() const override { return int(_plates.size()); }
    void SpawnAndPutSugarTo(SugarPlate& plate);
    void SugarUsed(House::DraggableBase& sugar, House::Interaction::ActionArea& area);
    /// When all plates are empty, the things are served by themselves.
    void CheckExhaustion();

    Ref<SceneObject> _sugarPlatePrefab;
    Ref<ItemArea> _plateArea;
    std::vector<SugarConfig> _sugarConfigs;
    Ref<SceneObject> _debugItemPrefab;                      // when no block was before
    int _debugItemCount = 3;
    std::vector<SugarPlate> _plates;
    std::map<FoodCategory, int> _placedCategoryCount;
    int _nextSortingOrder = 10000;
    Sequence _sequence{nullptr};

    BOOST_DESCRIBE_CLASS(SugarCoatingBaseJobBlock, (ServingBlock), (), (), (_sugarPlatePrefab, _plateArea, _sugarConfigs, _debugItemPrefab, _debugItemCount))
};

/// Offers what a library has.
class SugarCoatingJobBlock : public SugarCoatingBaseJobBlock {
    void InitializePlatesWithItems() override;

    Ref<PaintItemLibrary> _paintLibrary;
    int _plateCount = 4;

    BOOST_DESCRIBE_CLASS(SugarCoatingJobBlock, (SugarCoatingBaseJobBlock), (), (), (_paintLibrary, _plateCount))
};

}
