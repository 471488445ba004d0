/*
 * Builds textures, canvases and brushes in memory and reads the painted texels back for the
 * painting tests. A texture is filled with one colour, put on a sprite with a collider of the same
 * area, and wrapped in a canvas; a brush takes its stamp from such a texture too. After painting,
 * At reads one texel and Marked sums up the painted extent, both from the canvas's cached texture.
 */
#pragma once
#include "engine/core/World.h"
#include "engine/draw/Sprite.h"
#include "game/painting/PaintingDrawer.h"
#include "game/painting/Sheet.h"
#include <gmock/gmock.h>

/// Paintings of so many texels, and brushes for them, in a world without files. Nothing is drawn.
class Easel : public testing::Test {
protected:
    using Brush = Kiv::Painting::PaintProperties;
    using Canvas = Kiv::Painting::Painting;
    using Texel = Kiv::Painting::Texel;

    // Each reading of the clock is one STEP later than the last, so time passes without waiting.
    Easel() { world.clock = [now = 0.0]() mutable { return now += World::STEP; }; }

    Texture& MakeTexture(int width, int height, Texel texel) {
        // The list holds pointers, so references handed out earlier stay good when it grows.
        Texture& texture = *textures.emplace_back(std::make_unique<Texture>(width, height));
        auto& pixels = texture.Paint().pixels;
        for (std::size_t i = 0; i < pixels.size(); ++i) pixels[i] = texel[int(i % 4)];
        return texture;
    }
    Canvas& MakeCanvas(int width, int height, Texel texel = Texel(255)) { return MakeCanvas(MakeTexture(width, height, texel)); }
    Canvas& MakeCanvas(Texture& texture) {
        SceneObject& object = world.MakeObject(world.Scene(), "Canvas");
        object.Add<Sprite>()->texture = texture;
        // The collider's triangles come from the sprite's area, so the sprite must be there with
        // its texture first.
        object.Add<MeshCollider>()->triangles = Kiv::Painting::SheetOver(object.Get<Sprite>()->Area());
        return *object.Add<Canvas>();
    }
    /// With a plain stamp.
    Brush& MakeBrush(int width, int height, Texel stamp = {255, 0, 0, 255}) {
        Brush& brush = *world.MakeObject(world.Scene(), "Brush").Add<Brush>();
        brush.Initialize(MakeTexture(width, height, stamp));
        return brush;
    }
    static Texel At(Canvas& canvas, int x, int y) {
        // Texels lie row by row, four bytes each; x and y must be inside the canvas.
        const std::uint8_t* texel = &canvas.GetCachedTexture()[std::size_t(y * canvas.TextureDimensions().x + x) * 4];
        return {texel[0], texel[1], texel[2], texel[3]};
    }

    /// The columns and rows that are no longer white, as "8-11, 3-3".
    static std::string Marked(Canvas& canvas) {
        // Green 0 is the sign of paint, as in the default red stamp; colours with any green are
        // not seen. The result is a bounding box, so gaps within it don't show. These starting
        // values let the first marked texel set both corners, and a column still at -1 means none
        // was found, which gives an empty string.
        glm::ivec2 from(INT_MAX), to(-1);
        const glm::ivec2 size = canvas.TextureDimensions();
        for (int y = 0; y < size.y; ++y)
            for (int x = 0; x < size.x; ++x)
                if (At(canvas, x, y).g == 0) {
                    from = min(from, {x, y});
                    to = max(to, {x, y});
                }
        const auto span = [](int a, int b) { return std::to_string(a) + "-" + std::to_string(b); };
        return to.x < 0 ? "" : span(from.x, to.x) + ", " + span(from.y, to.y);
    }

    World world;
    std::vector<std::unique_ptr<Texture>> textures;
};
