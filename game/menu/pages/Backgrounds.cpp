/*
 * Fills and moves the scenery behind the pages. One part slides a layer along its own stretch as
 * far as a given progress says; another strews copies of one picture over its area in loose rows,
 * picks their art at random and colours them together. When that area outgrows what was filled,
 * the rows are laid again in the same colour.
 */
#include "Backgrounds.h"
#include "common/tools/Pickers.h"
#include "engine/data/Describe.h"
#include "engine/draw/Studio.h"

namespace KivoWorld::Menu {

COMPONENT(DifferentSpeedBackground);
COMPONENT(MenuBackgroundShape);
COMPONENT(MenuBackgroundAssets);

static constexpr int OFFSET_MIN = 10, OFFSET_MAX = 20;              // the gaps between shapes

void DifferentSpeedBackground::Move(float progress) {
    // Only the first call takes the start from the scene; later the layer may be somewhere on its
    // way.
    if (!_leftPosition) _leftPosition = Object().position;
    // With a parent 1000 wide and a speed of 0.75 the layer ends at x 250, with a speed of 1 at 0.
    const Vec3 end{Object().Parent()->Extent().x * (1 - _moveSpeed), 0, 0};
    Object().position = Blend(*_leftPosition, end, std::clamp(progress, 0.0f, 1.0f));
}

void MenuBackgroundShape::SetShapes(const std::vector<std::string>& assets) {
    for (const auto& shape : std::exchange(_svgRenderers, {})) shape->Object().Destroy();
    _assets = assets;
    _filled = Object().Extent();
    if (assets.empty()) return;
    KivCommon::RandomList<std::string> shapes(assets);
    const auto gap = [] { return float(Mathf2::BetterRandomInt(OFFSET_MIN, OFFSET_MAX - 1)); };
    const Vec2 size = _svgRenderer->size;
    // Begins outside the area, so that its edges don't stay bare: for pictures of 100 by 100 the
    // rows start at y -60, 50, 160 and so on.
    for (float y = -OFFSET_MIN - size.y / 2; y < _filled.y; y += size.y + OFFSET_MIN) {
        float x = -size.x / 2;
        for (int k = 0; x < _filled.x; ++k) {
            const Vec2 offset{gap(), gap() + (k % 2 ? size.y / 2 : 0)};     // every second one stands lower
            const auto shape = _svgRenderer->Instantiate(&Object());
            shape->position = {x + offset.x, -(y + offset.y), 0};
            _svgRenderers.push_back(shape->Get<Picture>());
            _svgRenderers.back()->art = shapes.GetAny();
            x += offset.x + size.x;
        }
    }
}

void MenuBackgroundShape::OnUpdate() {
    const Vec2 room = Object().Extent();
    // Only growth counts; a smaller area keeps the shapes it has.
    if (_svgRenderers.empty() || (room.x <= _filled.x && room.y <= _filled.y)) return;
    const Color color = _svgRenderers.front()->color;                       // the window was turned
    // A copy, since SetShapes assigns to _assets while it still reads its argument.
    SetShapes(std::vector(_assets));
    SetColor(color);
}

void MenuBackgroundShape::OnDraw(const View& view) {
    if (!draw::StudioFor(view)) return;
    View own = view;
    for (const auto& shape : _svgRenderers) {
        own.look = view.look * shape->Object().ToParent();
        static_cast<Component&>(*shape).OnDraw(own);
    }
}

void MenuBackgroundShape::RestPositon() {
    Object().SetParent(*_originalParent);
    // Set after the new parent, so that zero is what remains.
    Object().position = Vec3(0);
}

void MenuBackgroundShape::SetColor(Color color) {
    for (const auto& shape : _svgRenderers) shape->color = color;
}

static void FadeIn(Picture& picture, double seconds) {
    // Takes no time, so that the next fade starts from invisible.
    picture.Fade(0, 0);
    picture.Fade(1, seconds);
}

void MenuBackgroundShape::SwitchColor(float alpha, float duration) {
    for (const auto& shape : _svgRenderers) {
        shape->color.a = alpha;
        FadeIn(*shape, duration);
    }
}

void MenuBackgroundAssets::SwitchColor(Color color) {
    SetColor(color);
    for (const auto& asset : _assets) FadeIn(*asset, _switchColorDuration);
}

}
