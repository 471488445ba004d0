#pragma once
#include "Atlas.h"
#include "DrawingFiles.h"
#include "engine/core/Workers.h"
#include <map>

namespace draw {

/// A drawing as pixels.
struct Drawing {
    Region region;
    Box box;                                ///< the file's own, in its units, y downwards: the same at every size
};

/// Vector drawings by name ("pictures/red-apple"), as sharp as the screen shows them. Sizes grow in steps, so a drawing is shown at 71
/// to 100 % of what is kept of it. What is missing is painted on all cores at once.
class VectorArt {
public:
    /// 'pixels': how long its longer side is on the screen. While wishes are collected, what is missing comes back empty.
    const Drawing& Get(const std::string& name, float pixels);
    /// Begins to paint what will be needed soon, beside the game.
    void Prepare(const std::string& name, float pixels);
    /// The drawing's own box; also known where nothing is drawn.
    static Box BoxOf(const std::string& name);

    void CollectWishes() { _isCollecting = true; }
    /// Brings all that was missing; false if nothing was.
    bool FulfilWishes();
    /// A scene has ended: what is not shown in the next pictures is forgotten.
    void Tidy();

private:
    struct Kept : Drawing { std::int64_t used = 0; bool isReady = false, isAsked = false; };
    struct Order { Kept* place; std::string name; glm::ivec2 size; std::vector<std::uint8_t> pixels; };
    Kept& Place(const std::string& name, float pixels, std::int64_t used);
    void Ask(Kept& place, const std::string& name, int step);
    void Sweep();

    Atlas _atlas;
    std::unordered_map<std::string, std::map<int, Kept>> _drawings;         // by name and size step
    std::deque<Order> _orders;              // placed in the atlas in their order, so that pictures come out the same every time
    bool _isCollecting = false, _isWishing = false;
    std::int64_t _tidySince = -1;
    Workers _painters;                      // ends before what it works on
};

}
