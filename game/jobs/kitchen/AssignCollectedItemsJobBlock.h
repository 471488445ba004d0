#pragma once
#include "Containers.h"

namespace KivoWorld::Jobs {

/// Guests get what the earlier blocks have made: each thing, or each part of what can be taken apart.
class AssignCollectedItemsJobBlock : public JobBlockInteger {
public:
    void LaunchBlock(int input, const Handler<int>& onJobBlockEnds) override;
    /// Once for each thing that a guest has got.
    void EndBlock() override;

private:
    void OnPlaceCameraEnd() override;
    void OnBlockReady() override;
    void OnBlockEnded(int jobInput, int jobOutput) override;
    void Finish();
    void ShowSome();
    void Served(Ref<ContainerToReceiveAction> guest);
    void ShowWay();

    std::vector<Ref<ContainerToReceiveAction>> _itemTargetContainers;      // the hungriest first
    Ref<ContainerToReceiveAction> _whoOrdered;              // comes for sure
    std::vector<Ref<SceneObject>> _itemHolders;
    float _itemLossyScaleOnTable = 1;
    bool _isRandom = false;                                 // some of the guests come, else all
    int _randomMaxCount = 2;
    Ref<SceneObject> _debugItemPrefab;                      // when no block was before
    Event<> _onCompleteAll;
    std::vector<Ref<SceneObject>> _objects;                 // what came
    std::vector<Ref<DraggableAction>> _items;
    int _itemCount = 0;

    BOOST_DESCRIBE_CLASS(AssignCollectedItemsJobBlock, (JobBlockInteger), (), (),
        (_itemTargetContainers, _whoOrdered, _itemHolders, _itemLossyScaleOnTable, _isRandom, _randomMaxCount, _debugItemPrefab, _onCompleteAll))
};

}
