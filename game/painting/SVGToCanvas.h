#pragma once
#include "Painting.h"
#include "game/shell/databases/VectorImage.h"

namespace Kiv::Painting {

namespace PaintingCanvasMaker {
/// A drawing as texels. It keeps its shape: its height fills the texture's, but for the padding (left, right, above, below, in world units).
/// Clear where it does not reach.
draw::Image Make(const std::string& drawing, Vec2 textureSize, const Vec4& padding = Vec4(0));
}

/// Gives a painting a drawing to be painted on.
class SVGToCanvas : public Component {
public:
    void RenderSVGToCanvas();

private:
    KivoWorld::VectorImage _vectorGraphic;                  // else what the painting's sprite shows
    std::optional<Vec2> _textureSize;                       // else a texel for each unit of the drawing
    Vec4 _texturePadding{0};
    Ref<Painting> _painting;                                // else the one beside it
    std::unique_ptr<Texture> _texture;

    BOOST_DESCRIBE_CLASS(SVGToCanvas, (Component), (RenderSVGToCanvas), (), (_vectorGraphic, _textureSize, _texturePadding, _painting))
};

/// A painting that stands for itself, with a drawing of its own if it has one.
class PaintingOnColliderArea : public Component {
    void OnCreate() override;

    Ref<SVGToCanvas> _rendererSVG;
    Ref<Painting> _painting;

    BOOST_DESCRIBE_CLASS(PaintingOnColliderArea, (Component), (), (), (_rendererSVG, _painting))
};

}
