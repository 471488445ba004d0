/*
 * Cuts bordered areas into convex pieces in two stages: the GLU tessellator makes triangles, then
 * neighbours are joined as long as the result stays convex and small enough. The Cutting travels
 * through GLU as user data; corners go in as pointers and come back through TakeVertex() as
 * indices. Pieces stay lists of indices until the end, because Merge() knows a common side by
 * equal indices.
 */
#include "Convex.h"
#include <GL/glu.h>

namespace {

struct Corner { Vec2 at; std::size_t index; };
using Loop = std::vector<std::size_t>;

struct Cutting {
    std::deque<Corner> corners;                             // stays in place: the tessellator keeps pointers
    std::vector<Loop> pieces;
    std::size_t seen = 0;

    Corner* Add(Vec2 at) { return &corners.emplace_back(Corner{at, corners.size()}); }
    void Take(std::size_t corner) {                         // three make a triangle
        // Corners arrive one at a time, and this count alone parts them into triangles, so GLU
        // must send nothing but separate ones.
        if (seen++ % 3 == 0) pieces.emplace_back();
        pieces.back().push_back(corner);
    }
    bool IsConvex(const Loop& loop) const {
        for (std::size_t i = 0, count = loop.size(); i < count; ++i) {
            const Vec2 a = corners[loop[i]].at, b = corners[loop[(i + 1) % count]].at, c = corners[loop[(i + 2) % count]].at;
            // A straight run gives 0 and passes; its middle corner stays and counts towards the
            // limit.
            if (Cross(b - a, c - b) < 0) return false;
        }
        return true;
    }
    /// Joins b to a over a common side if the result is one piece still.
    bool Merge(Loop& a, const Loop& b) const {
        const std::size_t n = a.size(), m = b.size();
        // The two corners of the common side are in both loops but needed once: two triangles make
        // 3 + 3 - 2 = 4.
        if (n + m - 2 > Convex::MOST) return false;
        for (std::size_t i = 0; i < n; ++i)
            for (std::size_t j = 0; j < m; ++j) {
                // Both loops turn the same way, so they run along their common side in opposite
                // directions.
                if (a[i] != b[(j + 1) % m] || a[(i + 1) % n] != b[j]) continue;
                Loop joined;
                // Starts behind the common side and goes once around a, then adds what b has
                // besides. From 0 1 2 and 0 2 3, which share 2-0, comes 0 1 2 3.
                for (std::size_t k = 0; k < n; ++k) joined.push_back(a[(i + 1 + k) % n]);
                for (std::size_t k = 2; k < m; ++k) joined.push_back(b[(j + k) % m]);
                if (!IsConvex(joined)) return false;
                a = joined;
                return true;
            }
        return false;
    }
};

void TakeVertex(void* corner, void* cutting) { static_cast<Cutting*>(cutting)->Take(static_cast<Corner*>(corner)->index); }
// GLU calls this where it needs a corner that no border has, as where two borders cross. The new
// one must last until the polygon ends, so it joins the others in the deque.
void CrossBorders(GLdouble at[3], void**, GLfloat*, void** corner, void* cutting) {
    *corner = static_cast<Cutting*>(cutting)->Add({at[0], at[1]});
}
void AskForTriangles(GLboolean) {}                          // listening to edges rules out strips and fans

}

std::vector<Path> CutConvex(const std::vector<Path>& borders) {
    Cutting cutting;
    const std::unique_ptr<GLUtesselator, decltype(&gluDeleteTess)> tessellator(gluNewTess(), gluDeleteTess);
    gluTessCallback(tessellator.get(), GLU_TESS_VERTEX_DATA, reinterpret_cast<_GLUfuncptr>(TakeVertex));
    gluTessCallback(tessellator.get(), GLU_TESS_COMBINE_DATA, reinterpret_cast<_GLUfuncptr>(CrossBorders));
    gluTessCallback(tessellator.get(), GLU_TESS_EDGE_FLAG, reinterpret_cast<_GLUfuncptr>(AskForTriangles));
    // Fixes the side from which the area is seen, so that triangles come out counter-clockwise, as
    // IsConvex() expects. The winding rule stays at GLU's default, odd: a border within another is
    // a hole whichever way it runs.
    gluTessNormal(tessellator.get(), 0, 0, 1);
    gluTessBeginPolygon(tessellator.get(), &cutting);
    for (const Path& border : borders) {
        gluTessBeginContour(tessellator.get());
        for (const Vec2& corner : border) {
            GLdouble at[3] = {corner.x, corner.y, 0};
            gluTessVertex(tessellator.get(), at, cutting.Add(corner));
        }
        gluTessEndContour(tessellator.get());
    }
    gluTessEndPolygon(tessellator.get());

    auto& pieces = cutting.pieces;
    for (std::size_t i = 0; i < pieces.size(); ++i)
        for (std::size_t j = i + 1; j < pieces.size();) {
            if (!cutting.Merge(pieces[i], pieces[j])) { ++j; continue; }
            pieces.erase(pieces.begin() + std::ptrdiff_t(j));
            // The grown piece may now fit with one that it could not join before, so the search
            // starts over.
            j = i + 1;
        }
    std::vector<Path> result;
    for (const Loop& piece : pieces) {
        Path& path = result.emplace_back();
        for (const std::size_t corner : piece) path.push_back(cutting.corners[corner].at);
    }
    return result;
}
