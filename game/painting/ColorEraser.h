#pragma once
#include "Painting.h"

namespace Kiv::Painting {

/// Washes away all colours but one, piece by piece within a moment.
class ColorEraser : public Tracked {
public:
    static constexpr int AreaSize = 64;                     ///< texels of a piece, each way
    static constexpr float Duration = 0.3f;                 ///< seconds

    ColorEraser(Painting& painting, const Color& colorToKeep, const Color& restoredColor);

    Event<> OnColourErased;
    void Erase();

private:
    Routine EraseTiles();
    void EraseTile(const TextureUpdater::Block& tile);

    Ref<Painting> _painting;
    Texel _colorToKeep, _restoredColor;
    Routine _erasing;
};

}
