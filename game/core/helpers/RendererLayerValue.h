#pragma once
#include "SortingExtensions.h"
#include "engine/draw/Drawable.h"

namespace KivoWorld::Core::Helpers {

/// A renderer that keeps its distance to others when they are all put into another layer.
struct RendererLayerValue {
    Ref<Drawable> _renderer;
    int _offset = 0;
    void ApplyConfig(Extensions::SortingExtensions::LayerName layer, int order) const {
        Extensions::SortingExtensions::SetRendererOrder(*_renderer, layer, order + _offset);
    }
    BOOST_DESCRIBE_CLASS(RendererLayerValue, (), (_renderer, _offset), (), ())
};

}
