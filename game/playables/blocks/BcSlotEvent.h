#pragma once
#include "engine/core/SceneObject.h"
#include "game/core/helpers/RendererLayerValue.h"

namespace KivoWorld::Playables {

/// Stands beside a slot and hears what happens to it.
class BcSlotEvent : public Component {
public:
    virtual void OnItemPositionedStarted() {}
    virtual void OnItemPositioned() {}
    virtual void OnItemFailPositioned() {}

    BOOST_DESCRIBE_CLASS(BcSlotEvent, (Component), (), (), ())
};

/// Draws the slot's parts before or behind others when a piece comes, is there, or is refused.
class SlotLayerEvent : public BcSlotEvent {
public:
    void OnItemPositionedStarted() override { Apply(_onBeforeSuccessAttach, _layerOnBeforeSuccess, _orderOnBeforeSuccess); }
    void OnItemPositioned() override { Start(ApplySuccess()); }
    void OnItemFailPositioned() override { Apply(_onFailAttach, _layerOnFailure, _orderOnFailure); }

private:
    using RendererLayerValue = Core::Helpers::RendererLayerValue;
    using LayerName = Core::Helpers::Extensions::SortingExtensions::LayerName;
    void Apply(const std::vector<RendererLayerValue>& renderers, LayerName layer, int order) const;
    /// The piece's own reaction comes first.
    Routine ApplySuccess();

    std::vector<RendererLayerValue> _onBeforeSuccessAttach, _onSuccessAttach, _onFailAttach;
    Ref<SortingGroup> _sortingGroup;
    LayerName _layerOnBeforeSuccess = LayerName::Default, _layerOnSuccess = LayerName::Default, _layerOnFailure = LayerName::Default;
    int _orderOnBeforeSuccess = 0, _orderOnSuccess = 0, _orderOnFailure = 0;

    BOOST_DESCRIBE_CLASS(SlotLayerEvent, (BcSlotEvent), (), (), (_onBeforeSuccessAttach, _onSuccessAttach, _onFailAttach, _sortingGroup,
        _layerOnBeforeSuccess, _orderOnBeforeSuccess, _layerOnSuccess, _orderOnSuccess, _layerOnFailure, _orderOnFailure))
};

}
