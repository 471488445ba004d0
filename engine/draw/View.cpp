/*
 * Turns boxes and quads of an object into cut, tinted quads of a draw list, and into areas for
 * fingers. What is drawn goes through look: Fill leads to Draw, and Draw and Quad end in Add,
 * which cuts to clip and mask. Touch areas go through place instead. Cut, Mask, Group and Fade
 * change the view itself, so they have to come before the drawing they are meant for. Without eyes
 * the list gets no quads or masks, but clips, groups and touches are still worked out.
 */
#include "View.h"
#include "DrawList.h"
#include "Material.h"
#include "Stage.h"
#include "Studio.h"
#include "engine/core/World.h"

/// A point in pixels, with its distance along the view in w; w is 1 for flat views.
static Vec4 Project(const Matrix& look, const Vec3& point) {
    const Vec4 seen = look * Vec4(point, 1);
    return {Vec2(seen) / seen.w, seen.z, seen.w};
}

/// The upright box in pixels round a box of the object; empty if some of it lies behind the eye.
static Box Around(const Matrix& look, const Box& where) {
    Box around{Vec2(INFINITY), Vec2(-INFINITY)};
    for (const Vec2& share : {Vec2(0, 0), Vec2(1, 0), Vec2(0, 1), Vec2(1, 1)}) {
        const Vec4 corner = Project(look, Vec3(where.At(share), 0));
        if (corner.w <= 0) return {};
        around = around.Join({Vec2(corner), Vec2(corner)});
    }
    return around;
}

float View::PixelsPerUnit() const {
    // The fourth column is where the object's origin lands. A step along an axis may also change
    // w, so what that does to middle is taken off. An axis (2, 0) that leaves w alone gives 2
    // pixels at a middle.w of 1 and 0.5 at 4.
    const Vec4 middle = look[3];
    if (middle.w <= 0) return 0;
    const auto length = [&](const Vec4& axis) { return glm::length(Vec2(axis) - Vec2(middle) * axis.w / middle.w) / middle.w; };
    return std::max(length(look[0]), length(look[1]));
}

Vec2 View::ToPixels(const Vec3& point) const { return Vec2(Project(place, point)); }

bool View::Sees(const Box& where) const {
    const Box seen = Around(look, where).Cut(clip);
    // Edges that just meet count, so a box without width can be seen; an empty clip therefore
    // needs a test of its own.
    const bool isSeen = seen.from.x <= seen.to.x && seen.from.y <= seen.to.y && !clip.IsEmpty();
    list->wasSeen |= isSeen;
    return isSeen;
}

void View::Cut(const Box& where) { clip = clip.Cut(Around(look, where)); }

void View::Mask(const draw::Region& shape, const Box& where) { Mask(shape, where, look); }

void View::Mask(const draw::Region& shape, const Box& where, const Matrix& there) {
    // Done without eyes too, because Catch passes the clip on to the touch areas.
    clip = clip.Cut(Around(there, where));
    if (!list->isForEyes) return;
    if (mask) Fade(1);                                      // a shape inside a shape: the inner things get a sheet of their own
    // From the box's upper left corner and two sides back to shares of the kept part of the picture, downwards.
    const Vec2 origin = Vec2(Project(there, Vec3(where.At({0, 1}), 0))), right = Vec2(Project(there, Vec3(where.to, 0))) - origin,
               down = Vec2(Project(there, Vec3(where.from, 0))) - origin;
    // The area in pixels is the divisor below; a box seen edge-on empties the clip instead.
    const float area = right.x * down.y - right.y * down.x;
    if (std::abs(area) < 1e-6f) {
        clip = {};
        return;
    }
    // trimAt counts downwards, shares of a box upwards: trimAt.y 0.1 and trimSize.y 0.6 put the
    // lower edge at 0.3.
    const Vec2 corner{shape.trimAt.x, 1 - shape.trimAt.y - shape.trimSize.y};               // of the part that is not empty
    // Span and start of the whole picture, rim included: from 0.2 to 0.5 with trimSize 0.6 gives a
    // size of 0.5, and trimAt 0.1 then a start of 0.15.
    const Vec2 size = (shape.to - shape.from) / shape.trimSize, start = shape.from - shape.trimAt * size;
    // A row times a pixel (x, y, 0, 1) is a texture coordinate. Each way gives 1 along its own
    // side and 0 along the other, which undoes turning and slanting.
    const auto row = [&](Vec2 way, float size, float start) { return Vec4(way * size, 0, start - dot(way, origin) * size); };
    mask = list->AddMask({row(Vec2(down.y, -down.x) / area, size.x, start.x), row(Vec2(-right.y, right.x) / area, size.y, start.y),
                          Vec4(min(shape.from, shape.to) - shape.texel, max(shape.from, shape.to) + shape.texel)}, shape.texture, Around(there, {where.At(corner), where.At(corner + shape.trimSize)}));
}

void View::Group() {
    group = list->AddGroup(group, sort);
    sort = View().sort;
}

// The layer takes over alpha and mask, so both go back to neutral, or they would act twice: with
// alpha 0.5, Fade(0.5) makes a layer of 0.25 whose things are drawn at 1.
void View::Fade(float opacity) {
    group = list->AddLayer(group, sort, {opacity * alpha, mask, clip});
    sort = View().sort;
    alpha = 1;
    mask = 0;
}

// Uses place, so an object drawn pressed or shaken keeps its touch area still. One corner behind
// the eye drops the whole area, and a mask narrows it by its box, not by its shape.
void View::Catch(SceneObject& object, const Box& where) const {
    if (!isTouchable || isHidden) return;
    Stage::Area area{object, {}, clip};
    const Vec2 shares[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    for (int i = 0; i < 4; ++i) {
        const Vec4 corner = Project(place, Vec3(where.At(shares[i]), 0));
        if (corner.w <= 0) return;
        area.corners[i] = Vec2(corner);
    }
    list->AddTouch(group, sort, The<Stage>().AddArea(area));
}

void View::Fill(const Box& where, draw::Tint tint) const {
    if (list->isForEyes) Draw(The<Stage>().Studio()->white, where, tint);
}

// A material without a look leaves no trace here; Add applies its tint and band. One with a look
// needs area and trim, since its coordinates are shares of the whole picture, not of the texture.
static draw::Surface SurfaceOf(const draw::Region& picture, const draw::Tint& tint) {
    draw::Surface surface{.texture = picture.texture, .isOpaque = picture.isOpaque};
    if (!tint.material || !tint.material->HasLook()) return surface;
    surface = {.texture = picture.texture, .isRepeated = picture.isRepeated, .material = tint.material};
    surface.area = Vec4(picture.from, picture.to);
    surface.trim = Vec4(picture.trimAt, picture.trimSize);
    return surface;
}

void View::Draw(const draw::Region& own, const Box& where, draw::Tint tint, const Box& part) const {
    if (!list->isForEyes || part.IsEmpty()) return;
    const draw::Region picture = tint.material ? tint.material->Picture(own) : own;
    const auto corners = [](const Box& box) { return std::array{Vec3(box.from.x, box.to.y, 0), Vec3(box.to, 0), Vec3(box.from, 0), Vec3(box.to.x, box.from.y, 0)}; };
    if (tint.material && tint.material->HasLook()) {        // a look may also colour where the picture is empty
        const auto at = corners(part);
        const auto down = [](const Vec3& share) { return Vec2(share.x, 1 - share.y); };
        const auto place = corners(where);
        return Add({place[0], place[1], place[2], place[3]}, {down(at[0]), down(at[1]), down(at[2]), down(at[3])}, tint, picture);
    }
    const Vec2 corner{picture.trimAt.x, 1 - picture.trimAt.y - picture.trimSize.y};
    const Box kept{corner, corner + picture.trimSize}, drawn = part.Cut(kept);              // the empty rim of a picture is not in the atlas
    if (drawn.IsEmpty()) return;
    // The box shrinks as the part did: with kept from 0.25 to 0.75 across, a whole picture in a
    // box 100 wide is drawn from 25 to 75.
    const auto place = corners({where.At((drawn.from - part.from) / part.Size()), where.At((drawn.to - part.from) / part.Size())});
    const Vec2 from = (drawn.from - kept.from) / kept.Size(), to = (drawn.to - kept.from) / kept.Size();
    const auto at = [&](float x, float y) { return glm::mix(picture.from, picture.to, Vec2(x, 1 - y)); };
    Add({place[0], place[1], place[2], place[3]}, {at(from.x, to.y), at(to.x, to.y), at(from.x, from.y), at(to.x, from.y)}, tint, picture);
}

void View::Quad(const draw::Region& picture, const Vec3 (&corners)[4], const Vec2 (&at)[4], draw::Tint tint) const {
    if (!list->isForEyes) return;
    if (!tint.material || !tint.material->HasLook()) return Add(corners, at, tint, picture);
    const auto share = [&](Vec2 there) {                    // of the whole picture
        // Undoes the atlas: from 0.2 to 0.6, trimAt 0.1 and trimSize 0.8 turn 0.4 into 0.5. The
        // sign keeps this right for regions that run backwards.
        return picture.trimAt + (there - picture.from) / max(abs(picture.to - picture.from), 1e-6f) * sign(picture.to - picture.from) * picture.trimSize;
    };
    Add(corners, {share(at[0]), share(at[1]), share(at[2]), share(at[3])}, tint, picture);
}

void View::Add(const Vec3 (&corners)[4], const Vec2 (&at)[4], draw::Tint tint, const draw::Region& picture) const {
    draw::Surface surface = SurfaceOf(picture, tint);
    draw::SortKey key = sort;
    if (tint.material) {
        tint.color = tint.color * tint.material->Tint();
        key.band = std::int8_t(std::clamp(tint.material->band, -128, 127));
    }
    tint.color.a *= alpha;
    if (tint.color.a <= 0) return;
    draw::Corner seen[4];
    Box around{Vec2(INFINITY), Vec2(-INFINITY)};
    // From rows to a ring: top left, top right, bottom right, bottom left. Hence seen[3] is the
    // bottom left.
    constexpr int ROUND[] = {0, 1, 3, 2};
    for (int i = 0; i < 4; ++i) {
        const Vec4 there = Project(look, corners[ROUND[i]]);
        if (there.w <= 0) return;
        seen[i] = {{there.x, there.y, there.w}, at[ROUND[i]]};
        around = around.Join({Vec2(there), Vec2(there)});
    }
    const Box edge = mask ? clip.Cut(list->maskBoxes[mask]) : clip;
    if (around.Cut(edge).IsEmpty()) return;
    draw::Ring ring;
    for (const draw::Corner& corner : seen) ring.Add(corner);
    ring.Cut(edge);
    if (ring.count < 3) return;
    const Vec2 across(seen[1].place - seen[0].place), down(seen[3].place - seen[0].place);
    const bool isUpright = (across.x == 0 || across.y == 0) && (down.x == 0 || down.y == 0);
    surface.isOpaque &= isUpright && mask == 0 && tint.color.a >= 1 && tint.added == 0;
    const std::uint32_t color = tint.Packed();
    ring.Fill(list->AddQuads(group, key, surface, ring.Quads()), color, mask);
    // True if the texture part is upright, the corners form a parallelogram, and w, kept in
    // place.z, is the same for all: then position and texture go together without perspective.
    const bool isEven = at[0].x == at[2].x && at[0].y == at[1].y && at[0].x != at[3].x && at[0].y != at[3].y &&
                        glm::length(seen[0].place + seen[2].place - seen[1].place - seen[3].place) < 0.01f && seen[0].place.z == seen[1].place.z && seen[0].place.z == seen[3].place.z;
    // back() is meant to be the quad just added, so no other may be added in between.
    if (isEven && !mask && !surface.material && color >> 24 == 255 && !picture.solid.IsEmpty())
        list->quads.back().solid = {{glm::mix(picture.from, picture.to, picture.solid.from), glm::mix(picture.from, picture.to, picture.solid.to)},
                                    picture.paint, seen[0], seen[2], across, down, edge};
}
