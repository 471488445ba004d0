#pragma once
#include "Painting.h"

namespace Kiv::Painting {

/// Shows what is painted elsewhere, and lets itself be painted on in its place.
class PaintingAdditionalMesh : public Component {
public:
    /// Only once. Without a name it is the painting's picture in its own material, too.
    void Initialize(Painting& painting, std::string textureName);
    Ref<Painting> ShownPainting() const { return _painting; }

private:
    void OnCreate() override { if (_painting) Initialize(*_painting, _textureName); }
    void ShowTexture(Texture& texture);

    Ref<Painting> _painting;
    std::string _textureName;
    bool _initialized = false;

    BOOST_DESCRIBE_CLASS(PaintingAdditionalMesh, (Component), (), (), (_painting, _textureName))
};

}
