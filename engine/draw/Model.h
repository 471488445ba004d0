#pragma once
#include "Drawable.h"
#include "Mesh.h"

/// A mesh with a picture on it: a mouth that changes its shape, a brush that turns in depth, a cube. Lit by one lamp from the upper left.
class Model : public Drawable {
public:
    Ref<Mesh> mesh;
    std::string art;                        ///< none: plain colour
    std::map<std::string, float> shapes;    ///< how much of each, 0 to 100
    float shade = 0.3f;                     ///< how much darker it is where no light falls

    Box Area() const override;

private:
    void Paint(const View& view, draw::Studio& studio) override;

    BOOST_DESCRIBE_CLASS(Model, (Drawable), (mesh, art, shapes, shade), (), ())
};
