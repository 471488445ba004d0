/*
 * Draws a vector drawing into a texture and hands that to a painting's material. RenderSVGToCanvas
 * picks the drawing and the size, Make lays out the texels, and PaintingOnColliderArea does this
 * before it initializes its painting.
 */
#include "SVGToCanvas.h"
#include "engine/data/Describe.h"
#include "engine/draw/DrawingFiles.h"
#include "engine/draw/Sprite.h"

namespace Kiv::Painting {

COMPONENT(SVGToCanvas);
COMPONENT(PaintingOnColliderArea);

draw::Image PaintingCanvasMaker::Make(const std::string& drawing, Vec2 textureSize, const Vec4& padding) {
    const glm::ivec2 size(textureSize);
    const Vec2 units = Sprite::AreaOf(drawing).Size();
    const float texels = textureSize.y / (units.y + 2 * (padding.z + padding.w));                  // for a world unit
    const glm::ivec2 extent = max(glm::ivec2(round(units * texels)), 1);
    const draw::Image whole = draw::Image::OfDrawing(drawing, std::max(extent.x, extent.y));
    // Where the drawing's first texel lands; it is negative when the drawing is larger than the
    // texture. A drawing of 2 x 2 units on 200 x 100 texels without padding has 50 texels a unit,
    // so its corner is at (50, 0).
    const glm::ivec2 corner(round(textureSize / 2.0f + (Vec2(padding.x - padding.y, -padding.z) - units / 2.0f) * texels));

    draw::Image image(size.x, size.y);
    const int from = std::max(corner.x, 0), to = std::min(corner.x + whole.width, size.x);
    // Copies just the overlap, four bytes a texel. Without from < to, a drawing wholly beside the
    // texture would give a negative count.
    for (int y = std::max(corner.y, 0); y < std::min(corner.y + whole.height, size.y) && from < to; ++y)
        std::copy_n(whole.At(from - corner.x, y - corner.y), (to - from) * 4, image.At(from, y));
    return image;
}

void SVGToCanvas::RenderSVGToCanvas() {
    const auto painting = _painting ? _painting : Get<Painting>();
    const auto sprite = painting->Get<Sprite>();
    const std::string& drawing = _vectorGraphic.empty() ? sprite->art : _vectorGraphic;
    _texture = std::make_unique<Texture>(PaintingCanvasMaker::Make(drawing, _textureSize.value_or(ceil(Sprite::AreaOf(drawing).Size() * Sprite::UNITS)), _texturePadding));
    // The material gets a reference only; this component owns the texture and replaces it at the
    // next call.
    painting->Get<Drawable>()->material.Set(painting->ShaderTextureName(), Ref(*_texture));
}

void PaintingOnColliderArea::OnCreate() {
    if (_rendererSVG) _rendererSVG->RenderSVGToCanvas();
    _painting->InitializeWithInspectorSettings();
}

}
