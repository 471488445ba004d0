#pragma once
#include "Region.h"
#include "Ring.h"
#include <set>
#include <vector>

namespace draw {

/// A corner as the graphics chip takes it. Place: pixels, and how far it lies behind the eye (1 for flat views).
struct Vertex {
    Vec3 place;
    std::uint16_t u, v;
    std::uint32_t color;                    ///< premultiplied
    std::uint32_t mask;                     ///< the lowest byte; above it the renderer notes the place in the order
};

/// What all quads of one call have in common.
struct Surface {
    std::uint32_t texture = 0;
    bool isOpaque = false, isRepeated = false;
    const Material* material = nullptr;     ///< one with a look: then corners carry shares of the whole picture, and the rest says where it lies
    Vec4 area{0}, trim{0};
    bool operator==(const Surface&) const = default;
};

/// A shape that cuts what is drawn, as the graphics chip takes it: two rows that lead from pixels to places of the texture, and the part of
/// the texture that holds the shape, with its clear edge.
struct MaskShape {
    Vec4 across, down, part;
    bool operator==(const MaskShape&) const = default;
};

/// All that one picture shows, collected in the order of the tree and then put into the order of drawing. Knows no graphics chip.
class DrawList {
public:
    static constexpr std::size_t MOST_MASKS = 255;
    enum Kind : std::uint8_t { QUADS, CLEAR, TOUCH, LAYER, LAYER_END };
    struct Step { Kind kind; std::uint32_t index; };
    /// The part of a surface through which nothing shows.
    struct Solid {
        Box part{};                         ///< of the texture
        std::uint32_t paint = 0;            ///< as in Region
        Corner first{}, last{};             ///< of the whole surface: the upper left one and the lower right
        Vec2 across{0}, down{0};            ///< its sides
        Box edge{};                         ///< it is only seen in here
        float Size() const;                 ///< pixels, in so far as it is seen
        Ring Shape() const;
    };
    struct Quads {
        std::uint32_t first, count;         ///< vertices, four to a quad: as in View::Quad
        Surface surface;
        Solid solid{};                      ///< has no size if there is none
    };
    struct Clearing { Box where; Color color; };
    struct Layer { float alpha; std::uint8_t mask; Box where; };

    explicit DrawList(bool isForEyes) : isForEyes(isForEyes) {}
    /// Empties it for the next picture, which finds room that is already made.
    void Clear();
    bool isForEyes;                         ///< somebody will see the picture: only then quads are kept; touches always are
    bool wasSeen = false;                   ///< set by all that shows itself

    /// Things that are sorted among themselves, and stand outside as one.
    std::uint32_t AddGroup(std::uint32_t outside, const SortKey& key);
    /// The same, painted on a sheet of its own that is then laid down with an opacity and a mask.
    std::uint32_t AddLayer(std::uint32_t outside, const SortKey& key, const Layer& layer);
    Vertex* AddQuads(std::uint32_t group, const SortKey& key, const Surface& surface, int count);
    void AddClearing(std::uint32_t group, const Clearing& clearing);
    /// A place for fingers; the caller keeps what it means under this number.
    void AddTouch(std::uint32_t group, const SortKey& key, std::uint32_t index);
    /// 'where' is the upright box, in pixels, beyond which nothing of it lies.
    std::uint8_t AddMask(const MaskShape& mask, std::uint32_t texture, const Box& where);

    /// In the order of drawing. Nothing may be added after this.
    const std::vector<Step>& Sorted();
    /// The first of the sorted steps that is seen: what lies before it is covered by something opaque that fills this box.
    std::size_t FirstSeen(const Box& whole);
    /// Of all that is seen.
    std::set<std::uint32_t> Textures(const Box& whole);
    std::vector<Vertex> vertices;
    std::vector<Quads> quads;
    std::vector<Clearing> clearings;
    std::vector<Layer> layers;
    std::vector<MaskShape> masks{1};        ///< the first is none
    std::vector<std::uint32_t> maskTextures{0};
    std::vector<Box> maskBoxes{1};

private:
    static constexpr std::uint32_t NO_LAYER = ~0u;
    struct Entry { std::uint64_t key; std::uint32_t index; Kind kind; bool isGroup; };
    struct Group { std::vector<Entry> entries; std::uint32_t layer = NO_LAYER; };
    void Flatten(Group& group);
    std::vector<Group> _groups{1};
    std::uint32_t _groupCount = 1;
    std::vector<Step> _sorted;
};

}
