/*
 * Changes the bytes of a picture texel by texel under a stamp. Draw picks the method for the
 * brush's drawing type; most of these hand a rule to Each, which walks the block and stores what
 * the rule returns. DrawOver and CutOut go through EachCounted, which also tells the statistic.
 * Restore reads the copy of the pixels made at construction, so the picture has to keep its size.
 * Fill needs neither stamp nor block.
 */
#include "TextureUpdater.h"
#include "engine/core/World.h"

namespace Kiv::Painting {

void TextureUpdater::Draw(std::span<const std::uint8_t> stamp, const Block& block, const PaintProperties& brush) {
    switch (brush.drawingType) {
    case DrawingType::DrawOver:
    case DrawingType::Stamp: return DrawOver(stamp, block, brush);
    case DrawingType::CutOut: return CutOut(stamp, block, brush);
    case DrawingType::Restore: return Restore(stamp, block, brush);
    case DrawingType::Rainbow: return Rainbow(stamp, block, brush);
    case DrawingType::Fill: return Fill(brush);
    }
    throw std::out_of_range("there is no drawing type " + std::to_string(int(brush.drawingType)));
}

static Texel Load(const std::uint8_t* at) {
    Texel texel;
    std::copy_n(at, 4, &texel[0]);
    return texel;
}

/// Gives the rule each texel and what is stamped on it, and keeps its answer.
template <class Rule> void TextureUpdater::Each(std::span<const std::uint8_t> stamp, const Block& block, const Rule& rule) {
    std::uint8_t* const pixels = TexturePixels.data();
    const std::uint8_t* from = stamp.data();
    for (int y = block.posY; y < block.posY + block.height; ++y) {
        // Index of the row's first byte. In a picture 100 texels wide, posX 3 in row 2 gives (200
        // + 3) * 4 = 812. The stamp's pointer needs no such jump, as its rows are just as wide as
        // the block.
        std::size_t at = (std::size_t(y) * std::size_t(_textureWidth) + std::size_t(block.posX)) * 4;
        for (const std::size_t end = at + std::size_t(block.width) * 4; at < end; at += 4, from += 4) {
            // The rule also gets the byte index, by which Restore finds the same texel in the
            // copy.
            const Texel after = rule(Load(pixels + at), Load(from), at);
            std::memcpy(pixels + at, &after, sizeof after);
        }
    }
}

template <class Rule> void TextureUpdater::EachCounted(std::span<const std::uint8_t> stamp, const Block& block, const Rule& rule) {
    IDrawOverStatistic* counts = DrawOverStatistic.Get();
    if (!counts) return Each(stamp, block, rule);
    counts->StartDrawCall();
    // The statistic hears of the old texel before the rule runs and of the new one after it, so
    // the two calls for a texel come as a pair.
    Each(stamp, block, [&](Texel now, Texel stamp, std::size_t at) {
        counts->RecordPixel(now, stamp);
        const Texel after = rule(now, stamp, at);
        counts->UpdatePixel(after);
        return after;
    });
}

// The fraction is cut off, not rounded: 200 over 100 at a share of 128/255 is about 150.2 and
// becomes 150. At share 0 or 1 one of the two values comes out unchanged.
static std::uint8_t Mix(float share, std::uint8_t over, std::uint8_t under) { return std::uint8_t(share * float(over) + (1 - share) * float(under)); }

void TextureUpdater::DrawOver(std::span<const std::uint8_t> stamp, const Block& block, const PaintProperties& brush) {
    const Texel custom = brush.CustomTexel();
    const bool usesCustom = brush.UseCustomColor(), blends = brush.alphaBlend, onEmpty = brush.drawOnEmpty, drawsAlpha = brush.Draws(ChannelMask::A);
    const bool draws[] = {brush.Draws(ChannelMask::R), brush.Draws(ChannelMask::G), brush.Draws(ChannelMask::B)};
    EachCounted(stamp, block, [&](Texel now, Texel stamp, std::size_t) {
        // Without blending, clear texels stay clear unless the brush draws on empty ones. With
        // blending they go on, and their colour may change unseen.
        if (stamp.a == 0 || (!blends && !onEmpty && now.a == 0)) return now;
        // With a custom colour the stamp gives only its shape, through its opacity.
        const Texel color = usesCustom ? custom : stamp;
        const float share = float(stamp.a) / 255;
        Texel after = now;
        for (int k = 0; k < 3; ++k)
            if (draws[k]) after[k] = blends ? Mix(share, color[k], now[k]) : color[k];
        // Unblended paint is fully opaque. Blended paint adds up if it may draw on empty texels,
        // 200 and 100 giving 255 at the limit; otherwise the old opacity stays.
        if (drawsAlpha) after.a = !blends ? 255 : onEmpty ? Utils::ClampByte(now.a + stamp.a) : now.a;
        return after;
    });
    if (DrawOverStatistic) DrawOverStatistic->FinishDrawCall();
}

void TextureUpdater::CutOut(std::span<const std::uint8_t> stamp, const Block& block, const PaintProperties& brush) {
    EachCounted(stamp, block, [blends = brush.alphaBlend](Texel now, Texel stamp, std::size_t) {
        // Takes away opacity alone and leaves the colour bytes. Blended, 30 less 100 stops at 0
        // rather than wrapping round.
        if (stamp.a != 0) now.a = blends ? Utils::ClampByte(now.a - stamp.a) : 0;
        return now;
    });
}

void TextureUpdater::Restore(std::span<const std::uint8_t> stamp, const Block& block, const PaintProperties& brush) {
    Each(stamp, block, [&](Texel now, Texel stamp, std::size_t at) {
        if (stamp.a == 0) return now;
        const Texel first = Load(&_originalTexturePixels[at]);
        const float share = float(stamp.a) / 255;
        for (int k = 0; k < 3; ++k) now[k] = Mix(share, first[k], now[k]);
        // Blending decides only about the opacity; the colours move towards the first picture by
        // the stamp's share either way.
        now.a = brush.alphaBlend ? Mix(share, first.a, now.a) : first.a;
        return now;
    });
}

void TextureUpdater::Rainbow(std::span<const std::uint8_t> stamp, const Block& block, const PaintProperties& brush) {
    // Taken once a call, so a whole stamp has one colour; each call moves the rainbow on by the
    // frame's time.
    const ::Color next = _rainbowColorProvider.GetRainbowColors(float(World::Get().time.delta));
    // The channels are whole steps of 1/255. Times 256 they land a little above their byte, so
    // cutting off cannot lose one: 127/255 gives 127.5 and becomes 127. Full 1 gives 256 and is
    // clamped to 255.
    const Texel color{Utils::ClampByte(next.r * 256), Utils::ClampByte(next.g * 256), Utils::ClampByte(next.b * 256), 255};
    const bool blends = brush.alphaBlend, onEmpty = brush.drawOnEmpty;
    Each(stamp, block, [&](Texel now, Texel stamp, std::size_t) {
        // The blended way below needs no test for a clear stamp: a share of 0 changes nothing.
        if (!blends) return stamp.a != 0 && (now.a != 0 || onEmpty) ? color : now;
        const float share = float(stamp.a) / 255;
        for (int k = 0; k < 3; ++k) now[k] = Mix(share, color[k], now[k]);
        if (onEmpty) now.a = Utils::ClampByte(now.a + stamp.a);
        return now;
    });
}

// The custom colour's own opacity is the share when blending. Unblended, it is written into the
// texel along with the colour.
void TextureUpdater::Fill(const PaintProperties& brush) {
    const Texel color = brush.CustomTexel();
    const float share = float(color.a) / 255;
    for (std::size_t at = 0; at < TexturePixels.size(); at += 4) {
        std::uint8_t* texel = &TexturePixels[at];
        if (!brush.alphaBlend) {
            if (texel[3] != 0 || brush.drawOnEmpty)
                for (int k = 0; k < 4; ++k) texel[k] = color[k];
            continue;
        }
        for (int k = 0; k < 3; ++k) texel[k] = Mix(share, color[k], texel[k]);
        if (brush.drawOnEmpty && brush.Draws(ChannelMask::A)) texel[3] = Utils::ClampByte(texel[3] + color.a);
    }
}

}
