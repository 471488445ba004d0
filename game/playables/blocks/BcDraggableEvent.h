/*
 * Lets components react to the stages of a piece's drag without changing the piece. BcDraggable
 * finds one such component during Initialize and calls it at each stage; the base ignores them
 * all. The layer variant answers each call by applying the layer and order set up for that stage,
 * so the latest call decides how the piece is drawn.
 */
#pragma once
#include "engine/core/SceneObject.h"
#include "game/core/helpers/RendererLayerValue.h"

namespace KivoWorld::Playables {

/// Stands beside a piece that can be dragged, and hears what happens to it.
class BcDraggableEvent : public Component {
public:
    virtual void OnDragStart() {}
    /// The last to be told of a drop.
    virtual void OnDragEnd() {}
    // An area has taken the piece, which may still have to fly to its place.
    virtual void OnStartAttached() {}
    virtual void OnFailToAttach() {}
    virtual void OnDraggableAttachTweenEnd() {}
    // Passed on by the callback of the way home, so it does not come for a drop during a return
    // that is already running.
    virtual void OnReturnedToOrigin() {}

    BOOST_DESCRIBE_CLASS(BcDraggableEvent, (Component), (), (), ())
};

/// Draws the piece in front of the others while it is held, and where it belongs afterwards.
class DraggableLayerEvent : public BcDraggableEvent {
public:
    void OnDragStart() override { Apply(_layerOnDragStart, _orderOnDragStart); }
    // BcDraggable calls this after the area has answered, so when switched on it replaces what
    // OnStartAttached or OnFailToAttach has just set. With order 3 for the attach start and 0 for
    // the drag end, the piece flies in at 0.
    void OnDragEnd() override { if (_doOnDragEnd) Apply(_layerOnDragEnd, _orderOnDragEnd); }
    void OnStartAttached() override { Apply(_layerOnAttachStart, _orderOnAttachStart); }
    void OnFailToAttach() override { Apply(_layerOnAttachFailed, _orderOnAttachFailed); }
    void OnDraggableAttachTweenEnd() override { Apply(_layerOnAttachEnded, _orderOnAttachEnded); }
    void OnReturnedToOrigin() override { if (_doOnReturnedToPosition) Apply(_layerOnReturnTweenEnd, _orderOnReturnTweenEnd); }

protected:
    // The look of an attached piece also serves as the look at rest, until the first drag.
    void OnEnable() override { OnDraggableAttachTweenEnd(); }

private:
    using LayerName = Core::Helpers::Extensions::SortingExtensions::LayerName;
    void Apply(LayerName layer, int order) const;

    Ref<SortingGroup> _sortingGroup;
    std::vector<Core::Helpers::RendererLayerValue> _renderers;
    bool _doOnDragEnd = false, _doOnReturnedToPosition = false;
    LayerName _layerOnAttachStart = LayerName::Default, _layerOnAttachEnded = LayerName::Default, _layerOnAttachFailed = LayerName::Default,
              _layerOnDragStart = LayerName::Default, _layerOnDragEnd = LayerName::Default, _layerOnReturnTweenEnd = LayerName::Default;
    int _orderOnAttachStart = 0, _orderOnAttachEnded = 0, _orderOnAttachFailed = 0, _orderOnDragStart = 0, _orderOnDragEnd = 0,
        _orderOnReturnTweenEnd = 0;

    BOOST_DESCRIBE_CLASS(DraggableLayerEvent, (BcDraggableEvent), (), (), (_sortingGroup, _renderers, _doOnDragEnd, _doOnReturnedToPosition,
        _layerOnAttachStart, _orderOnAttachStart, _layerOnAttachEnded, _orderOnAttachEnded, _layerOnAttachFailed, _orderOnAttachFailed,
        _layerOnDragStart, _orderOnDragStart, _layerOnDragEnd, _orderOnDragEnd, _layerOnReturnTweenEnd, _orderOnReturnTweenEnd))
};

/// Ends any drag that bumps into its object.
class DragCanceller : public Component {
    void OnContactEnter(const Contact& contact) override;

    BOOST_DESCRIBE_CLASS(DragCanceller, (Component), (), (), ())
};

}
