/*
 * Keeps a layer as its position in the project's list of names, which Drawable sorts by, while
 * data holds the name.
 */
#include "DrawingLayer.h"
#include "engine/data/Describe.h"

static const std::vector<std::string>& Names() { return World::Get().project.drawingLayers; }

// An unknown name quietly becomes layer 0, whereas Read fails on it.
DrawingLayer::DrawingLayer(std::string_view name) {
    const auto found = std::find(Names().begin(), Names().end(), name);
    index = found == Names().end() ? 0 : int(found - Names().begin());
}

void Read(const Value& value, DrawingLayer& layer) {
    const auto found = std::find(Names().begin(), Names().end(), value.Text());
    if (found == Names().end()) value.Fail("no drawing layer of the project" + Likely(value.Text(), Names(), std::identity()));
    layer.index = int(found - Names().begin());
}

void Write(Writer& writer, const DrawingLayer& layer) { writer.Text(Names()[std::size_t(layer.index)]); }
