#pragma once
#include "Atlas.h"
#include <unordered_map>

namespace draw {

/// A drawing as pixels.
struct Drawing {
    Region region;
    Box box;                                ///< the file's own, in its units, y downwards: the same at every size
};

/// Vector drawings by name ("pictures/red-apple"), as sharp as the screen shows them. A missing or broken one is said once in the
/// log, and a stand-in is shown.
class VectorArt {
public:
    VectorArt();
    ~VectorArt();
    /// 'pixels': how long its longer side is on the screen. Sizes grow in steps, so it is drawn at 71 to 100 % of what is kept.
    const Drawing& Get(const std::string& name, float pixels);
    /// The drawing's own box; also known where nothing is drawn.
    static Box BoxOf(const std::string& name);

private:
    Atlas _atlas;
    std::unordered_map<std::string, std::unordered_map<int, Drawing>> _drawings;        // by name and size step
};

}
