#pragma once
#include "Drawable.h"

/// A line through points of its object, with round ends; its width and colour may change along the way.
class Line : public Drawable {
public:
    std::vector<Vec3> points;
    bool isClosed = false;
    bool hasRoundCorners = false;           ///< for wide, opaque lines; otherwise corners are pointed
    std::vector<float> widths{0.1f};        ///< spread evenly from the first point to the last
    std::vector<Color> colors{Color()};     ///< the same; each is mixed with 'color'
    float dash = 0, gap = 0;                ///< 0: one unbroken line
    float dashStart = 0;                    ///< how far the dashes have wandered

    float Length() const;
    Box Area() const override;

private:
    void Paint(const View& view, draw::Studio& studio) override;

    BOOST_DESCRIBE_CLASS(Line, (Drawable), (points, isClosed, hasRoundCorners, widths, colors, dash, gap, dashStart), (), ())
};
