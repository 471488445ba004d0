#pragma once
#include "Image.h"
#include "Region.h"
#include "engine/data/Asset.h"
#include <boost/describe/class.hpp>

namespace draw { class Target; }

/// A picture in memory: painted by code, read from a file, or what a camera saw. In data the name of a PNG or JPEG file or of a drawing,
/// both below art, or of a data file that describes it. The lowest row comes first.
class Texture : public Asset {
public:
    /// Clear until it is painted.
    Texture(int width, int height) : Texture(draw::Image(width, height)) {}
    explicit Texture(draw::Image image) : _image(std::move(image)) {}
    ~Texture();

    bool isRepeated = false;                ///< goes on beyond its edges
    bool isSmooth = true;                   ///< when it is shown larger

    int Width() const { return _image.width; }
    int Height() const { return _image.height; }
    const draw::Image& Pixels() const;
    /// The pixels to paint on. What changes lies in this box, from its lower left corner to before its upper right one.
    draw::Image& Paint(glm::ivec2 from, glm::ivec2 to);
    draw::Image& Paint() { return Paint({0, 0}, {Width(), Height()}); }

    /// To be drawn like any other picture; only where there is a studio.
    draw::Region Region() const;
    /// To be drawn on; what was painted is covered.
    const draw::Target& Sheet();

private:
    struct Part { glm::ivec2 from, to; };
    mutable draw::Image _image;
    mutable std::vector<Part> _changed;     ///< what the graphics chip does not know yet
    mutable bool _isDrawn = false;          ///< a camera drew here since the pixels were last read

    BOOST_DESCRIBE_CLASS(Texture, (), (isRepeated, isSmooth), (), ())
};
