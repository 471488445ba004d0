#pragma once
#include "Atlas.h"
#include "DrawingFiles.h"
#include <atomic>
#include <map>

namespace draw {

/// A drawing as pixels.
struct Drawing {
    Region region;
    Box box;                                ///< the file's own, in its units, y downwards: the same at every size
    bool isShape = false;                   ///< one colour and its outline, which may have fewer pixels than were asked for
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

    /// For pictures that others follow, a drawing that grows or shrinks may be shown for a moment from what is kept of another size.
    void CollectWishes(bool isMoving = false) {
        _isCollecting = true;
        _isMoving = isMoving;
    }
    /// Brings all that was missing; false if nothing was.
    bool FulfilWishes();
    /// A scene has ended: what is not shown in the next pictures is forgotten.
    void Tidy();

private:
    /// A drawing that is being painted, by whoever takes it first.
    struct Order {
        enum State { ASKED, TAKEN, DONE };
        std::string name;
        DrawingFiles::File file;
        glm::ivec2 size;
        std::optional<Cutout> picture;      ///< none of a broken drawing
        std::atomic<State> state = ASKED;
        void Paint();
    };
    struct Kept : Drawing {
        std::int64_t used = 0;
        std::shared_ptr<Order> order;       ///< until the drawing is in the atlas
    };
    Kept& Place(const std::string& name, float pixels, std::int64_t used);
    /// The same drawing in the next larger size that is in the atlas, else in the largest; null if there is none.
    Kept* OtherSize(const std::string& name, float pixels);
    void Sweep();

    Atlas _atlas;
    std::unordered_map<std::string, std::map<int, Kept>> _drawings;         // by name and size step
    std::vector<Kept*> _wishes;             // placed in the atlas in their order, so that pictures come out the same every time
    bool _isCollecting = false, _isMoving = false;
    std::int64_t _tidySince = -1;
};

}
