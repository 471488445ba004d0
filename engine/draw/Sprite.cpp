/*
 * Finds a sprite's box in the world from its file or texture and draws the picture there, painted
 * for the pixels it will cover.
 */
#include "Sprite.h"
#include "Beyond.h"
#include "Studio.h"
#include "View.h"
#include "engine/data/Describe.h"

COMPONENT(Sprite);

static Box Place(const Box& box, std::optional<Vec2> origin) {
    const Vec2 middle = origin.value_or(box.Middle());
    // Files count downwards and the world upwards: a file of 200 by 100 without origin spans -1,
    // -0.5 to 1, 0.5.
    return {Vec2(box.from.x - middle.x, middle.y - box.to.y) / Sprite::UNITS, Vec2(box.to.x - middle.x, middle.y - box.from.y) / Sprite::UNITS};
}

Box Sprite::Area() const { return texture ? Place({{0, 0}, {texture->Width(), texture->Height()}}, origin) : AreaOf(art, origin); }
Box Sprite::AreaOf(const std::string& art, std::optional<Vec2> origin) { return art.empty() ? Box() : Place(draw::VectorArt::BoxOf(art), origin); }

void Sprite::Paint(const View& view, draw::Studio& studio) {
    const Box area = Area();
    if (texture) return view.Draw(texture->Region(), area, Tint());
    const float pixels = std::max(area.Size().x, area.Size().y) * view.PixelsPerUnit();
    // Takes the names out, so each is asked for once.
    for (const std::string& next : std::exchange(_soon, {}))
        if (!next.empty()) studio.art.Prepare(next, pixels);
    if (art.empty()) return;
    const draw::Drawing& drawing = studio.art.Get(art, pixels);
    const draw::Region& picture = drawing.region;
    draw::Tint tint = Tint();
    // Only a shape asked for larger than its picture is needs the look for enlarging.
    if (drawing.isShape && !picture.isOpaque && !tint.material && pixels > float(std::max(picture.width, picture.height))) tint.material = &studio.enlarged;
    draw::DrawBeyond(view, picture, area, tint);
    view.Draw(picture, area, tint);
}
