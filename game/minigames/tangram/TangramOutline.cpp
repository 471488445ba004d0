/*
 * Draws the closed line round a picture each time the component is enabled, reusing the Line that
 * is already there. Long edges get further points before the corners are handed over.
 */
#include "TangramOutline.h"
#include "Tangram.h"
#include "engine/data/Describe.h"
#include "engine/draw/Line.h"

namespace KivoWorld::Playables::CategoryGames::Tangram {

COMPONENT(TangramOutline);

void TangramOutline::ApplyVertexs() {
    const auto level = Object().GetAbove<TangramLevel>();
    const float scale = level && level->ShapeScale() != 0 ? level->ShapeScale() : 1;
    // Divided by the level's scale so that scaling the level up doesn't thicken the line: 0.2 at
    // scale 2 becomes 0.1. A special width is taken as it is.
    const float width = _useSpecialWidth ? _specialWidth : _configuration->OutlineWidth / scale;
    const auto line = Object().GetOrAdd<Line>();
    line->points = PointsAlong(_vertexs, width);
    line->isClosed = true;
    line->widths = {width};
    line->color = _configuration->OutlineColor;
    line->order = _configuration->InnerLineSortingOrder;
    line->material = _configuration->OutLineMaterial;
}

std::vector<Vec3> TangramOutline::PointsAlong(const std::vector<Vec3>& corners, float width) {
    if (corners.empty() || width <= 0) return corners;
    const float step = 2 * width, farthest = std::sqrt(2.0f) * step;
    std::vector<Vec3> points;
    // Starts from the last corner because the line is closed, so the edge back to the first corner
    // is divided too.
    Vec3 last = corners.back();
    for (const Vec3& corner : corners) {
        Vec2 at = last;
        if (distance(at, Vec2(corner)) < step) points.emplace_back(Vec2(corner), last.z == 0 ? -step : 0);     // bends this near don't lie in one plane
        else {
            // With width 0.5 the step is 1 and the limit about 1.41: an edge from 0 to 3 gets
            // points at 1 and 2, then the corner.
            const Vec2 way = normalize(Vec2(corner) - at) * step;
            while (distance(at, Vec2(corner)) > farthest) points.emplace_back(at += way, 0);
            points.push_back(corner);
        }
        last = points.back();
    }
    return points;
}

}
