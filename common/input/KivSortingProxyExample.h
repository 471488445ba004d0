#pragma once
#include "KivRaycastReceiver.h"
#include "engine/draw/Drawable.h"

/// Sorts a touchable object by a drawing: the first on it or below, unless data name another.
class KivSortingProxyExample : public Component, public IKivRaycastReceiverSortingProxy {
public:
    int GetLayerValue() override { return _renderer->layer.index; }
    int GetSortingOrder() override { return _renderer->order; }

private:
    void OnCreate() override { if (!_renderer) _renderer = Object().GetBelow<Drawable>(true); }

    Ref<Drawable> _renderer;

    BOOST_DESCRIBE_CLASS(KivSortingProxyExample, (Component), (), (), (_renderer))
};
