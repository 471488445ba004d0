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
/// to 100 % of what is kept of it, a large one at 89 %. What is missing is painted on all cores at once.
class VectorArt {
public:
    /// 'pixels': how long its longer side is on the screen. What is missing becomes a wish, and comes back with a texture that is none, by
    /// which the wish is known.
    const Drawing& Get(const std::string& name, float pixels);
    /// Begins to paint what will be needed soon, beside the game.
    void Prepare(const std::string& name, float pixels);
    /// The drawing's own box; also known where nothing is drawn.
    static Box BoxOf(const std::string& name);

    /// Begins a picture. In those that others follow, a drawing that grows or shrinks may be shown for a moment from what is kept of another size.
    void CollectWishes(bool isMoving = false) {
        _wishes.clear();
        _isMoving = isMoving;
        _hasCome = false;
        _unseen = 0;
    }
    /// Brings what was missing; true if there is something new to show, which may wish for more. Where only some textures are seen, the
    /// rest comes little by little, picture by picture.
    bool FulfilWishes(const std::set<std::uint32_t>* seen = nullptr);
    bool HasWishes() const { return !_wishes.empty(); }
    /// A scene has ended: what is not shown in the next pictures is forgotten.
    void Tidy();

private:
    /// A drawing that is being painted, by whoever takes it first.
    struct Order {
        enum State { ASKED, TAKEN, DONE };
        std::string name;
        DrawingFiles::File file;
        glm::ivec2 size;                    ///< that was asked for
        std::optional<Cutout> picture;      ///< none of a broken drawing; may be smaller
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
    void Bring(Kept& place);
    /// One that was painted ahead, while nothing else comes.
    void BringPrepared();
    /// True if drawings have moved.
    bool Sweep();

    Atlas _atlas;
    std::unordered_map<std::string, std::map<int, Kept>> _drawings;         // by name and size step
    std::vector<Kept*> _wishes;             // placed in the atlas in their order, so that pictures come out the same every time
    bool _isMoving = false, _hasCome = false, _hasOrders = false;
    int _unseen = 0;                        // pixels that came though nobody sees them
    std::int64_t _tidySince = -1;
};

}
