#pragma once
#include "Sheet.h"
#include "engine/draw/Drawable.h"

namespace KivoWorld::Books {

/// Leads from one open spread to the next: between the two, a leaf with the right half of the first and, behind it, the left half of the
/// second bends over the middle. Also a cover is such a leaf.
class TurningLeaf : public Drawable {
public:
    float turn = 0;                         ///< 0: the first lies here; 1: the second
    float bend = 0.5f;                      ///< how far the edge runs ahead of the middle; 0 is stiff as board
    float firstShade = 1, secondShade = 1;  ///< how light they are

    Box Area() const override { return {-_size / 2.0f, _size / 2.0f}; }

private:
    struct Cell { Vec3 corners[4]; float height, slope; int strip, row; };

    void OnStart() override { OnLateUpdate(); }
    void OnLateUpdate() override;
    void Paint(const View& view, draw::Studio& studio) override;
    std::vector<Cell> Bent() const;

    Ref<Sheet> _first, _second;
    Vec2 _size{12.8f, 7.2f};

    BOOST_DESCRIBE_CLASS(TurningLeaf, (Drawable), (turn, bend, firstShade, secondShade), (), (_first, _second, _size))
};

}
