#pragma once
#include "KivRaycastReceiver.h"
#include "engine/draw/Drawable.h"

/// Sorts a touchable object by its drawing.
class KivSortingProxyExample : public Component, public IKivRaycastReceiverSortingProxy {
public:
    int GetLayerValue() override { return _renderer->layer.index; }
    int GetSortingOrder() override { return _renderer->order; }

private:
    Ref<Drawable> _renderer;

    BOOST_DESCRIBE_CLASS(KivSortingProxyExample, (Component), (), (), (_renderer))
};
