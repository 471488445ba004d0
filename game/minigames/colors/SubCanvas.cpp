/*
 * Watches one region of a picture: compares the counts of right and wrong texels with limits and
 * reports when a limit is crossed, not in every frame. The limits come from the texture in
 * Initialize; counting begins with SetRightColor, which needs the painting found there. The rest
 * works on the texels themselves: it fills what is still white, or finds the widest white spot for
 * the hint.
 */
#include "SubCanvas.h"
#include "engine/core/Delay.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/painting/SVGToCanvas.h"
#include "game/painting/Sheet.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

using Core::Messaging::MessageCenter;
using Core::Messaging::MessageID;

COMPONENT(SubCanvas);

static constexpr int CELL = 12;                             // texels
static constexpr float WRONG_SHARE = 0.3f;                  // of what makes it complete: so much may be painted wrongly

void SubCanvas::Initialize() {
    if (IsInitialized()) return;
    _painting = Object().GetBelow<Kiv::Painting::Painting>();
    if (const auto drawing = Object().GetBelow<Kiv::Painting::SVGToCanvas>()) drawing->RenderSVGToCanvas();
    const auto mesh = _painting->Object().GetOrAdd<MeshCollider>();
    _painting->InitializeWithInspectorSettings();
    mesh->triangles = Kiv::Painting::SheetOver(Drawing().Area(), _painting->GetCurrentTexture().Pixels());
    const glm::ivec2 size = _painting->TextureDimensions();
    // Of the whole texture: 80 percent of 100 x 100 texels are 8000, and about 2400 may be wrong.
    _pixelsCountToFill = _percentageToFill * float(size.x) * float(size.y) / 100;
    _wrongPixelCountLimit = _pixelsCountToFill * WRONG_SHARE;
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_Panter_SelectColor, this, &SubCanvas::SelectColor);
}

void SubCanvas::SetRightColor(enum ColorId id, const Color& color) {
    _colorId = id;
    _rightColor = color;
    if (_hint) _hint->color = color;
    _statistics = std::make_unique<Kiv::Painting::DrawOverStatistics>(color, !_isCheckWrongColor);
    _painting->RegisterStatistic(Ref(*_statistics));
    _colorEraser = std::make_unique<Kiv::Painting::ColorEraser>(*_painting, color, Color());
    _colorEraser->OnColourErased.Add(this, &SubCanvas::TellErased);
}

void SubCanvas::OnUpdate() {
    if (!_statistics) return;
    const float right = float(_statistics->DrawnRightPixelsCount), wrong = float(_statistics->DrawnWrongPixelsCount);
    // The report is taken back if the count falls again. With 8000 it comes at 8001 and goes at
    // 7999; at 8000 nothing changes.
    if (_informedListenerPainted ? right < _pixelsCountToFill : right > _pixelsCountToFill) {
        _informedListenerPainted = !_informedListenerPainted;
        OnPaintedState(*this, _informedListenerPainted);
    }
    if (!_isCheckWrongColor) return;
    // Holds until the count is below the limit, so one mistake is told of once.
    if (_informedListenerDrawingWrongColor) _informedListenerDrawingWrongColor = wrong >= _wrongPixelCountLimit;
    else if (wrong > _wrongPixelCountLimit) {
        _informedListenerDrawingWrongColor = true;
        OnWrongColorDrawn(*this);
    }
}

void SubCanvas::EraseWrongColor() {
    // Lets the next update clear the flag, so new mistakes can be reported.
    _statistics->DrawnWrongPixelsCount = 0;
    // Either way it ends in TellErased, when the eraser reports or when the delay is over.
    if (_canEraserWrongColors) _colorEraser->Erase();
    else After(_shakeDuration, this, &SubCanvas::TellErased);
}

/// Brushes of other colours go through a finished region.
void SubCanvas::SelectColor(enum ColorId selected) {
    if (_isCheckWrongColor && IsPaintCompleted()) _painting->Get<MeshCollider>()->SetEnabled(selected == _colorId);
}

Ref<Collider> SubCanvas::SetHintCollider(std::optional<Color> color) {
    if (!_hint) return nullptr;
    if (color) _hint->color = *color;
    return _hint->Object().GetOrAdd<BoxCollider>();
}

static bool IsWhite(const std::uint8_t* texel) { return std::all_of(texel, texel + 4, [](int channel) { return channel > 250; }); }

void SubCanvas::FillTheRest() {
    auto& pixels = _painting->GetCachedTexture();
    std::map<std::array<std::uint8_t, 4>, int> used;
    const auto eachTexel = [&](const auto& work) { for (std::size_t i = 0; i < pixels.size(); i += 4) work(&pixels[i]); };
    // Counts the opaque texels that are not white; the most frequent colour then fills the gaps.
    eachTexel([&](const std::uint8_t* texel) { if (texel[3] == 255 && !IsWhite(texel)) ++used[{texel[0], texel[1], texel[2], texel[3]}]; });
    const auto most = std::ranges::max_element(used, {}, [](const auto& one) { return one.second; });
    if (most == used.end()) return;
    eachTexel([&](std::uint8_t* texel) { if (IsWhite(texel)) std::ranges::copy(most->first, texel); });
    Kiv::Painting::PaintingModificationData all;
    all.Add({0, 0, _painting->TextureDimensions().x, _painting->TextureDimensions().y});
    _painting->PushMoficationArea(all, Kiv::Painting::Utils::GetPaintingHandle());
}

Vec2 SubCanvas::BareSpot() const {
    const draw::Image& picture = _painting->GetCurrentTexture().Pixels();
    const glm::ivec2 cells = glm::ivec2(picture.width, picture.height) / CELL;
    std::vector<int> room(std::size_t((cells.x + 2) * (cells.y + 2)));              // cells to the nearest one that is none; a rim all around
    const auto at = [&](int x, int y) -> int& { return room[std::size_t((y + 1) * (cells.x + 2) + x + 1)]; };
    for (int y = 0; y < cells.y; ++y)
        for (int x = 0; x < cells.x; ++x) {
            // Judged by its middle texel. This pass knows the neighbours above and to the left;
            // the later one adds those below and to the right. In a white square of 5 x 5 cells
            // the middle of the fourth row gets 3 here and 2 there, while the centre keeps 3.
            if (IsWhite(picture.At(x * CELL + CELL / 2, y * CELL + CELL / 2))) at(x, y) = 1 + std::min({at(x - 1, y), at(x, y - 1), at(x - 1, y - 1), at(x + 1, y - 1)});
        }
    const auto worth = [&](int x, int y) {                                          // of equals the one in the middle: a strip has many
        // What is taken off is at most half the diagonal over the sum of the sides, so below 1: it
        // can't outweigh a whole cell. With 4 x 3 cells it is at most 2.5 / 7.
        return float(at(x, y)) - distance(Vec2(x, y), Vec2(cells) / 2.0f) / float(cells.x + cells.y);
    };
    glm::ivec2 best(0);
    for (int y = cells.y; y-- > 0;)
        for (int x = cells.x; x-- > 0;) {
            at(x, y) = std::min(at(x, y), 1 + std::min({at(x + 1, y), at(x, y + 1), at(x + 1, y + 1), at(x - 1, y + 1)}));
            // If nothing is white, all are 0 and the cell nearest the middle wins.
            if (worth(x, y) > worth(best.x, best.y)) best = {x, y};
        }
    // The middle of the cell as a share of the picture: cell (2, 3) is texel (30, 42), which in
    // 120 x 120 texels is (0.25, 0.35).
    return Drawing().Area().At((Vec2(best) + 0.5f) * float(CELL) / Vec2(picture.width, picture.height));
}

void SubCanvas::PointHintAtBareSpot() {
    if (_hint) _hint->Object().GetOrAdd<BoxCollider>()->SetOffset(Vec2(_hint->Object().FromWorld() * (Object().ToWorld() * Vec4(BareSpot(), 0, 1))));
}

}
