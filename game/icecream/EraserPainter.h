#pragma once
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"

namespace KivoWorld::IceCream {

/// Ice cream in a bucket, as the sprite beside it shows it. A scoop takes it away bit by bit.
class EraserPainter : public Component {
public:
    /// Tiles of a flavour with a pattern over them, cut to the shape of its opening.
    void Fill(const std::string& flavour, const std::string& pattern);
    void ClearTexture();
    /// Around a point of the world. Returns how much of that was still there, from 0 to 1.
    float DigDitchAtPoint(const Vec3& point, float radius);

private:
    std::string _mask;                                      // a drawing
    float _flatness = 0.5f;                                 // the opening is seen from the side
    std::unique_ptr<Texture> _currentTexture;

    BOOST_DESCRIBE_CLASS(EraserPainter, (Component), (ClearTexture), (), (_mask, _flatness))
};

}
