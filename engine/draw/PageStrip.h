#pragma once
#include "Drawable.h"

/// A page that bends while it turns: it lies on the right of the object, which is the book's fold, and comes to lie on the left.
class PageStrip : public Drawable {
public:
    std::string front, back;                ///< drawings: the one read before the turn, and the one after it
    Ref<Texture> frontTexture, backTexture; ///< shown instead, if there are any
    Vec2 page{3, 4};                        ///< units
    float turn = 0;                         ///< 0 to 1
    float bend = 0.5f;                      ///< how soft the paper is

    Box Area() const override { return {{-page.x, -page.y}, {page.x, page.y}}; }

private:
    void Paint(const View& view, draw::Studio& studio) override;

    BOOST_DESCRIBE_CLASS(PageStrip, (Drawable), (front, back, frontTexture, backTexture, page, turn, bend), (), ())
};
