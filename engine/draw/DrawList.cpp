/*
 * Collects quads, clearings, touches and nested groups, and turns them into one flat list of steps
 * in the order of drawing. The Add methods put entries with a packed key into a group; Sorted
 * unfolds the groups once, and FirstSeen and Textures work on its result. Numbers of groups, quads
 * and masks hold until Clear, which must come before the next picture.
 */
#include "DrawList.h"

namespace draw {

// One comparison sorts by band, layer, order and distance, in this sequence. The offsets make
// negative values sort first: order -1 becomes 32767, and 0 becomes 32768.
std::uint64_t SortKey::Packed() const {
    const auto bits = std::bit_cast<std::uint32_t>(distance + 0.0f);                        // no negative zero
    const std::uint32_t rising = bits & 0x80000000u ? ~bits : bits | 0x80000000u;           // floats in order as whole numbers
    // The distance is inverted so that what is far comes first: 1.0 ends as 0x407FFFFF, and -1.0
    // as 0xBF800000.
    return std::uint64_t(std::uint8_t(band + 128)) << 56 | std::uint64_t(std::uint8_t(layer + 128)) << 48 |
           std::uint64_t(std::uint16_t(order + 32768)) << 32 | std::uint32_t(~rising);
}

std::uint32_t Tint::Packed() const {
    const auto byte = [](float share) { return std::uint32_t(std::lround(std::clamp(share, 0.0f, 1.0f) * 255)); };
    const auto [r, g, b, a] = color;
    // White at alpha 0.5 gives 128 in all four bytes; with added at 1 the alpha byte is 0, so
    // premultiplied blending only adds light.
    return byte(r * a) | byte(g * a) << 8 | byte(b * a) << 16 | byte(a * (1 - added)) << 24;
}

void DrawList::Clear() {
    wasSeen = false;
    vertices.clear();
    quads.clear();
    clearings.clear();
    layers.clear();
    masks.resize(1);
    maskTextures.resize(1);
    maskBoxes.resize(1);
    _sorted.clear();
    _groups[0].entries.clear();
    _groupCount = 1;
}

std::uint32_t DrawList::AddGroup(std::uint32_t outside, const SortKey& key) {
    const std::uint32_t index = _groupCount++;
    _groups[outside].entries.push_back({key.Packed(), index, QUADS, true});
    // Groups of earlier pictures are used again, so their entries and layer must be reset.
    if (index == _groups.size()) _groups.emplace_back();
    _groups[index].entries.clear();
    _groups[index].layer = NO_LAYER;
    return index;
}

std::uint32_t DrawList::AddLayer(std::uint32_t outside, const SortKey& key, const Layer& layer) {
    const std::uint32_t group = AddGroup(outside, key);
    _groups[group].layer = std::uint32_t(layers.size());
    layers.push_back(layer);
    return group;
}

// The pointer holds only until the next call, which may move the vertices. Count must be at least
// 1.
Vertex* DrawList::AddQuads(std::uint32_t group, const SortKey& key, const Surface& surface, int count) {
    const std::size_t first = vertices.size();
    _groups[group].entries.push_back({key.Packed(), std::uint32_t(quads.size()), QUADS, false});
    quads.push_back({std::uint32_t(first), std::uint32_t(count * 4), surface});
    vertices.resize(first + std::size_t(count) * 4);
    return &vertices[first];
}

void DrawList::AddClearing(std::uint32_t group, const Clearing& clearing) {
    // No key is lower than 0, so a clearing goes before what its group draws.
    _groups[group].entries.push_back({0, std::uint32_t(clearings.size()), CLEAR, false});
    clearings.push_back(clearing);
}

void DrawList::AddTouch(std::uint32_t group, const SortKey& key, std::uint32_t index) {
    _groups[group].entries.push_back({key.Packed(), index, TOUCH, false});
}

std::uint8_t DrawList::AddMask(const MaskShape& mask, std::uint32_t texture, const Box& where) {
    for (std::size_t i = masks.size() - 1; i > 0; --i)      // several things may name one mask
        if (masks[i] == mask && maskTextures[i] == texture) return std::uint8_t(i);
    // A number must fit into a byte; once 255 masks exist, a new one gets 0 and cuts nothing.
    if (masks.size() > MOST_MASKS) return 0;
    masks.push_back(mask);
    maskTextures.push_back(texture);
    maskBoxes.push_back(where);
    return std::uint8_t(masks.size() - 1);
}

const std::vector<DrawList::Step>& DrawList::Sorted() {
    // Kept until Clear, so entries added later would not show up.
    if (_sorted.empty()) Flatten(_groups[0]);
    return _sorted;
}

std::size_t DrawList::FirstSeen(const Box& whole) {
    const auto fills = [&](const Box& box) { return box.from.x <= whole.from.x && box.from.y <= whole.from.y && box.to.x >= whole.to.x && box.to.y >= whole.to.y; };
    const auto covers = [&](const Step& step) {
        if (step.kind == CLEAR) return clearings[step.index].color.a >= 1 && fills(clearings[step.index].where);
        if (step.kind != QUADS) return false;
        const Quads& one = quads[step.index];
        const Vertex* corner = &vertices[one.first];        // the upper left one, and the last at the lower right, unless it is mirrored
        return one.count == 4 && one.surface.isOpaque && !one.surface.material &&
               fills({min(Vec2(corner[0].place), Vec2(corner[3].place)), max(Vec2(corner[0].place), Vec2(corner[3].place))});
    };
    int depth = 0;                                          // what lies on a sheet of its own covers nothing else
    const auto& all = Sorted();
    // Backwards, a LAYER_END comes before its LAYER. The step found lies outside all layers, so
    // drawing from it on never splits such a pair.
    for (std::size_t i = all.size(); i-- > 0;) {
        if (all[i].kind == LAYER_END) ++depth;
        else if (all[i].kind == LAYER) --depth;
        else if (!depth && covers(all[i])) return i;
    }
    return 0;
}

// An estimate from the surface's area, its solid share and the share of its upright box inside
// edge: 200 by 100 pixels, half solid and half seen, give 20000 * 0.5 * 0.5 = 5000.
float DrawList::Solid::Size() const {
    if (part.IsEmpty()) return 0;
    const Vec2 share = min(part.Size() / abs(last.at - first.at), 1.0f), a(first.place), b = a + across, c = a + down, d = b + down;
    const Box around{min(min(a, b), min(c, d)), max(max(a, b), max(c, d))}, seen = around.Cut(edge);
    if (seen.IsEmpty()) return 0;
    const Vec2 inside = seen.Size() / around.Size();
    return share.x * share.y * inside.x * inside.y * std::abs(across.x * down.y - across.y * down.x);
}

// Places are shares of the surface for the first cut and pixels for the second. A part from 0.2 to
// 0.6, on a surface that shows 0.4 to 0.8, runs from -0.5 to 0.5 and is cut to 0 to 0.5.
Ring DrawList::Solid::Shape() const {
    Ring ring;
    for (const Vec2& corner : {part.from, Vec2(part.to.x, part.from.y), part.to, Vec2(part.from.x, part.to.y)})
        ring.Add({Vec3((corner - first.at) / (last.at - first.at), 1), corner});
    ring.Cut({{0, 0}, {1, 1}});                             // a part of a picture may be shown
    for (int i = 0; i < ring.count; ++i) {
        const Vec2 share(ring.corners[i].place);
        ring.corners[i].place = Vec3(Vec2(first.place) + share.x * across + share.y * down, first.place.z);
    }
    ring.Cut(edge);
    return ring;
}

std::set<std::uint32_t> DrawList::Textures(const Box& whole) {
    std::set<std::uint32_t> found;
    const auto& all = Sorted();
    for (std::size_t i = FirstSeen(whole); i < all.size(); ++i) {
        if (all[i].kind == LAYER) found.insert(maskTextures[layers[all[i].index].mask]);
        if (all[i].kind != QUADS) continue;
        const Quads& one = quads[all[i].index];
        // Takes the whole mask field as a number, so this must run before the renderer notes the
        // order above the lowest byte.
        found.insert({one.surface.texture, maskTextures[vertices[one.first].mask]});
    }
    return found;
}

// A group unfolds where its own key puts it, so its content never mixes with what stands outside.
// The stable sort leaves equal keys in the order of adding.
void DrawList::Flatten(Group& group) {
    if (group.layer != NO_LAYER) _sorted.push_back({LAYER, group.layer});
    std::stable_sort(group.entries.begin(), group.entries.end(), [](const Entry& a, const Entry& b) { return a.key < b.key; });
    for (const Entry& entry : group.entries) {
        if (entry.isGroup) Flatten(_groups[entry.index]);
        else _sorted.push_back({entry.kind, entry.index});
    }
    if (group.layer != NO_LAYER) _sorted.push_back({LAYER_END, group.layer});
}

}
