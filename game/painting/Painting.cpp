/*
 * Turns strokes into stamps on a texture. StartDrawing and Draw choose the places, Stamp cuts the
 * brush to the picture's bounds and has the TextureUpdater write it, and OnLateUpdate then reports
 * the changed rectangles to the texture. Strokes are told apart by id: a map holds the last point
 * of each, and a list the area each has changed in this frame. Until one of the initialize methods
 * has succeeded, strokes do nothing.
 */
#include "Painting.h"
#include "PaintingDrawer.h"
#include "Sheet.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"

namespace Kiv::Painting {

COMPONENT(Painting, 1000);                                  // after all that paints in this frame

static constexpr int STAMPS_IN_LINE = 10;

void PaintingModificationData::Add(const TextureUpdater::Block& block) {
    // The bounds start inverted, at INT_MAX and 0, so the first block sets all four. Blocks
    // covering x from 10 to 15 and from 12 to 20 join to 10 to 20.
    SmallX = std::min(SmallX, block.posX);
    SmallY = std::min(SmallY, block.posY);
    BigX = std::max(BigX, block.posX + block.width);
    BigY = std::max(BigY, block.posY + block.height);
    HasChanges = true;
}

int Utils::GetPaintingHandle() {
    static int paintingHandleIDCounter = INT_MIN;
    return ++paintingHandleIDCounter;
}

std::vector<Color> Utils::BytesToColor(std::span<const std::uint8_t> pixels) {
    std::vector<Color> colors;
    // Up to three left-over bytes at the end are dropped: 10 bytes give 2 colours.
    for (std::size_t at = 0; at + 4 <= pixels.size(); at += 4)
        colors.push_back({float(pixels[at]) / 255, float(pixels[at + 1]) / 255, float(pixels[at + 2]) / 255, float(pixels[at + 3]) / 255});
    return colors;
}

std::vector<std::uint8_t> Utils::GetSubBytes(std::span<const std::uint8_t> pixels, const TextureUpdater::Block& block, int fullTexWidth) {
    std::vector<std::uint8_t> bytes;
    const std::size_t row = std::size_t(block.width) * 4;
    bytes.reserve(row * std::size_t(block.height));
    for (int y = block.posY; y < block.posY + block.height; ++y) {
        // The block must lie inside the picture, as nothing is checked here. In a picture 8 texels
        // wide, x = 2 and y = 1 start at byte (8 + 2) * 4 = 40.
        const auto from = pixels.begin() + (std::ptrdiff_t(y) * fullTexWidth + block.posX) * 4;
        bytes.insert(bytes.end(), from, from + std::ptrdiff_t(row));
    }
    return bytes;
}

std::unique_ptr<Texture> Utils::CopyTexture(const Texture& texture) {
    auto copy = std::make_unique<Texture>(texture.Pixels());
    copy->isRepeated = texture.isRepeated;
    copy->isSmooth = texture.isSmooth;
    return copy;
}

/// What a material shows under that name; a sprite may have its main picture itself.
static Ref<Texture> PictureOf(const Drawable& renderer, const std::string& name) {
    // A picture in the material goes before the sprite's own, which stands in for _MainTex alone.
    if (const Material* material = renderer.material.Get())
        if (const auto found = material->pictures.find(name); found != material->pictures.end()) return found->second;
    const auto* sprite = dynamic_cast<const Sprite*>(&renderer);
    return sprite && name == "_MainTex" ? sprite->texture : nullptr;
}

void Painting::InitializeWithInspectorSettings() {
    // Must come before the copy is made: a second run would replace _ownTexture and destroy the
    // texture being painted on.
    if (_textureUpdater) return;
    const auto renderer = Get<Drawable>();
    const auto texture = renderer ? PictureOf(*renderer, _shaderTextureName) : nullptr;
    if (!texture) return Log::Error("there is no picture to paint on: its material has no " + _shaderTextureName, Object().Path());
    // Painting on a copy leaves the source texture unchanged; without it, strokes go into the
    // picture the material came with.
    if (_copyTexture) _ownTexture = Utils::CopyTexture(*texture);
    Initialize(_copyTexture ? *_ownTexture : *texture, _textureIsEmpty, _shaderTextureName);
}

void Painting::Initialize(Texture& texture, bool textureIsEmpty, std::string shaderTextureName) {
    if (_textureUpdater) return;
    _textureIsEmpty = textureIsEmpty;
    _shaderTextureName = std::move(shaderTextureName);
    _modifiedTexture = texture;
    _textureUpdater = std::make_unique<TextureUpdater>(texture.Paint({0, 0}, {0, 0}).pixels, texture.Width(), texture.Height());
    AddSheet(Object());
    // The material may still show the source picture, so it is pointed at the one that is painted
    // on.
    if (const auto renderer = Get<Drawable>()) renderer->material.Set(_shaderTextureName, _modifiedTexture);
    // Comes last, so that listeners find the painting initialized.
    OnTextureSet(texture);
}

void Painting::StartDrawing(int id, Vec2 texel, const PaintProperties& brush) {
    if (!IsInitialized()) return;
    // Listeners are called before the first stamp is on the picture.
    OnPaintingStart(*this, id);
    Stamp(id, texel, brush);
    _lastTexelPoints[id] = texel;
}

void Painting::Draw(int id, Vec2 texel, const PaintProperties& brush) {
    if (!IsInitialized()) return;
    const auto found = _lastTexelPoints.find(id);
    if (found == _lastTexelPoints.end()) {
        Stamp(id, texel, brush);
        _lastTexelPoints[id] = texel;
        return;
    }
    const Vec2 last = found->second, way = texel - last;
    // A move below a hundred-thousandth of a texel is skipped and the last point stays, so that
    // tiny moves add up until they count.
    if (dot(way, way) < 1e-10f) return;
    if (brush.drawLine)
        for (int k = 1; k <= STAMPS_IN_LINE; ++k) Stamp(id, last + way * float(k) / float(STAMPS_IN_LINE), brush);
    else Stamp(id, texel, brush);
    found->second = texel;
}

void Painting::StopDrawing(int id) {
    if (!IsInitialized()) return;
    // Listeners are called while HasStroke still holds for this id.
    OnPaintingStop(*this, id);
    _lastTexelPoints.erase(id);
}

void Painting::Stamp(int id, Vec2 texel, const PaintProperties& brush) {
    const glm::ivec2 at(texel), stamp = brush.StampSize(), size = TextureDimensions();
    // The offset is the part of the stamp cut off at the left and lower edges. With a stamp 8 wide
    // on a picture 100 wide, x = 2 gives offset 2, start 0 and extent 6; x = 98 gives offset 0,
    // start 94 and extent 6.
    const glm::ivec2 offset = max(stamp / 2 - at, 0), start = max(at - stamp / 2, 0);
    const glm::ivec2 extent = clamp(start + stamp - offset, glm::ivec2(0), size) - start;
    const bool fills = brush.drawingType == DrawingType::Fill;
    // A stamp wholly outside has an extent of zero or less: in the same picture, x = 110 gives 100
    // - 106 = -6.
    if (!fills && (extent.x <= 0 || extent.y <= 0)) return;
    const TextureUpdater::Block block = fills ? TextureUpdater::Block{0, 0, size.x, size.y} : TextureUpdater::Block{start.x, start.y, extent.x, extent.y};
    const auto pixels = fills ? std::vector<std::uint8_t>() : Utils::GetSubBytes(brush.StampPixels(), {offset.x, offset.y, extent.x, extent.y}, stamp.x);
    _textureUpdater->Draw(pixels, block, brush);

    auto found = std::ranges::find(_modifications, id, [](const auto& one) { return one.first; });
    if (found == _modifications.end()) found = _modifications.insert(found, {id, {}});
    found->second.Add(block);
}

void Painting::PushMoficationArea(const PaintingModificationData& area, int id) {
    const auto found = std::ranges::find(_modifications, id, [](const auto& one) { return one.first; });
    // Replaces what the id has gathered in this frame instead of joining it, so the area pushed
    // must cover all changes made under that id.
    if (found != _modifications.end()) found->second = area;
    else _modifications.push_back({id, area});
}

void Painting::OnLateUpdate() {
    // The list is emptied before the loop, so each frame starts with fresh areas and a change to
    // the list cannot disturb the loop.
    for (const auto& [id, part] : std::exchange(_modifications, {}))
        if (part.HasChanges) _modifiedTexture->Paint({part.SmallX, part.SmallY}, {part.BigX, part.BigY});
}

void Painting::UnregisterStatistic(Ref<IDrawOverStatistic> statistic) {
    // Clears the place only if this statistic still holds it, so one that was replaced cannot
    // remove its successor.
    if (_textureUpdater->DrawOverStatistic == statistic) _textureUpdater->DrawOverStatistic = nullptr;
}

Vec2 Painting::TexelSize() const {
    const auto renderer = Get<Drawable>();
    // Without a renderer the area counts as 1 by 1. An area 4 units wide at scale 1 with 200
    // texels gives 0.02 a texel.
    return (renderer ? renderer->Area().Size() : Vec2(1)) * Vec2(Object().WorldScale()) / Vec2(TextureDimensions());
}

}
