#include "Sprite.h"
#include "Stage.h"
#include "Studio.h"
#include "engine/data/Describe.h"

COMPONENT(Sprite);

Box Sprite::Area() const {
    if (art.empty()) return {};
    const Box box = draw::VectorArt::BoxOf(art);
    const Vec2 middle = origin.value_or(box.Middle());
    return {Vec2(box.from.x - middle.x, middle.y - box.to.y) / UNITS, Vec2(box.to.x - middle.x, middle.y - box.from.y) / UNITS};
}

void Sprite::OnDraw(const View& view) {
    const Box area = Area();
    if (art.empty() || !view.Sees(area)) return;
    draw::Studio* studio = The<Stage>().Studio();
    if (!studio || color.a * view.alpha <= 0) return;
    View own = view;
    own.sort.layer = std::int8_t(layer.index);
    own.sort.order = std::int16_t(std::clamp(order, -32768, 32767));
    const float pixels = std::max(area.Size().x, area.Size().y) * view.PixelsPerUnit();
    own.Draw(studio->art.Get(art, pixels).region, area, color);
}
