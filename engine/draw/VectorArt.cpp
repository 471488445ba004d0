/*
 * Paints vector drawings on worker threads and keeps them in an atlas by name and size step. Get
 * and Prepare go through Place, which hands an order to the workers if the size is missing; Get
 * then returns a placeholder and lists a wish. After CollectWishes and the Gets of a picture,
 * FulfilWishes moves finished orders into the atlas, and the picture has to ask again for the real
 * regions. An entry without an order is in the atlas.
 */
#include "VectorArt.h"
#include "engine/core/Workers.h"
#include "engine/core/World.h"
#include <malloc.h>

namespace draw {

static constexpr int SMALLEST = 16, LARGEST = 4092;         // what the smallest graphics chips take, with the gutter
static constexpr int SHAPE = 1024;                          // from here on a shape is enlarged
static constexpr std::uint32_t WISH = 1u << 31;              // and its number: in place of a texture that is not there yet
static constexpr int A_FRAME = 1 << 20;                     // pixels that may come while nobody sees them
static constexpr int PROBE = 19;                            // pixels, a number that no pattern is likely to have
static constexpr int LARGE = 256 * 256;                     // pixels from which on it is worth a look whether a drawing is plain

/// The nearest step above: each 1.41 times the one before, and 1.12 times where drawings are large and take long.
static int StepFor(float pixels) {
    // For 100 pixels the steps run 16, 23, 32, 45, 64, 91, 128. The unrounded value is carried on,
    // and "SHAPE - 1" allows for a 1024 that comes out slightly too small.
    double step = SMALLEST;
    while (std::lround(step) < pixels && step < LARGEST) step *= std::exp2(step < SHAPE - 1 ? 1 / 2.0 : 1 / 6.0);
    // The last step would be 4096, hence the cap.
    return std::min(int(std::lround(step)), LARGEST);
}

Box VectorArt::BoxOf(const std::string& name) { return The<DrawingFiles>().Get(name).box; }

/// Whether it is one colour from edge to edge, and so as good when it is small.
static bool IsPlain(const DrawingFiles::File& file) {
    const auto pixels = DrawingFiles::Paint(file, glm::ivec2(PROBE));
    // Compares each byte with the same channel of the pixel before. A drawing that can't be
    // painted gives no pixels and doesn't count as plain.
    for (std::size_t i = 4; i < pixels.size(); ++i)
        if (pixels[i] != pixels[i - 4]) return false;
    return !pixels.empty();
}

void VectorArt::Order::Paint() {
    State asked = ASKED;
    // One thread wins the change from ASKED to TAKEN and paints; others wait here, or return at
    // once if it is DONE.
    if (!state.compare_exchange_strong(asked, TAKEN)) return state.wait(TAKEN);
    const glm::ivec2 needed = size.x * size.y > LARGE && IsPlain(file) ? glm::ivec2(SMALLEST) : size;
    if (auto pixels = DrawingFiles::Paint(file, needed, Cutout::RIM); !pixels.empty()) picture.emplace(std::move(pixels), needed.x, needed.y);
    // Set after the picture is stored, since whoever sees DONE reads it without a lock. A broken
    // drawing gets here too, or its waiters would hang.
    state = DONE;
    state.notify_all();
}

VectorArt::Kept& VectorArt::Place(const std::string& name, float pixels, std::int64_t used) {
    int step = StepFor(pixels);
    if (step > SHAPE && The<DrawingFiles>().Get(name).isShape) step = SHAPE;
    Kept& place = _drawings[name][step];
    place.used = used;
    if (place.region.texture || place.order) return place;
    _hasOrders = true;
    place.order = std::make_shared<Order>();
    place.order->name = name;
    place.order->file = The<DrawingFiles>().Get(name);
    place.order->size = DrawingFiles::SizeOf(place.order->file, step);
    place.box = place.order->file.box;
    place.isShape = place.order->file.isShape;
    // The worker shares the order, so it may finish even if Sweep has dropped the entry meanwhile.
    The<Workers>().Ask([order = place.order] { order->Paint(); });
    return place;
}

VectorArt::Kept* VectorArt::OtherSize(const std::string& name, float pixels) {
    Kept* best = nullptr;
    for (auto& [step, kept] : _drawings[name]) {
        if (!kept.order) best = &kept;
        if (best && float(step) >= pixels) break;
    }
    return best;
}

const Drawing& VectorArt::Get(const std::string& name, float pixels) {
    Kept& place = Place(name, pixels, World::Get().time.frame);
    if (!place.order) return place;
    if (_isMoving && place.order->state != Order::DONE)
        if (Kept* const other = OtherSize(name, pixels)) {
            // Counts as used, so that Sweep keeps the size that stands in.
            other->used = place.used;
            return *other;
        }
    if (std::find(_wishes.begin(), _wishes.end(), &place) == _wishes.end()) {
        place.region = {.texture = WISH + std::uint32_t(_wishes.size()), .width = place.order->size.x, .height = place.order->size.y};
        _wishes.push_back(&place);
    }
    return place;
}

// Dated one frame ahead, so that a Tidy in this same frame doesn't discard it.
void VectorArt::Prepare(const std::string& name, float pixels) { Place(name, pixels, World::Get().time.frame + 1); }

bool VectorArt::FulfilWishes(const std::set<std::uint32_t>* seen) {
    const bool haveMoved = Sweep();
    if (haveMoved) _unseen = A_FRAME;                       // enough for one picture
    std::vector<Kept*> later;
    for (Kept* place : _wishes) {
        Order& order = *place->order;
        if (seen && !seen->contains(place->region.texture)) {
            const bool isPainted = order.state == Order::DONE;
            const int pixels = isPainted && order.picture ? order.picture->full.x * order.picture->full.y : 0;
            // What is seen is waited for; the unseen must be painted already and fit the
            // allowance. The first unseen one passes at any size, or a drawing above 1 << 20
            // pixels would never come.
            if (!isPainted || (_unseen && _unseen + pixels > A_FRAME)) {
                later.push_back(place);
                continue;
            }
            _unseen += pixels;
        }
        Bring(*place);
    }
    const bool hasNew = later.size() < _wishes.size();
    _hasCome |= hasNew;
    if (_isMoving && !_hasCome && !haveMoved) BringPrepared();
    _wishes = std::move(later);
    return hasNew || haveMoved;
}

void VectorArt::Bring(Kept& place) {
    Order& order = *place.order;
    // Paints here if no worker has begun, else waits for the one that has.
    order.Paint();
    if (!order.picture) {
        Log::Error("the drawing is broken", "art/" + order.name + ".svg");
        order.picture.emplace(DrawingFiles::Paint(DrawingFiles::StandIn(), order.size, Cutout::RIM), order.size.x, order.size.y);
    }
    place.region = _atlas.Add(*order.picture);
    // Comes last, because 'order' refers to what this may destroy.
    place.order = nullptr;
}

void VectorArt::BringPrepared() {
    if (!_hasOrders) return;
    _hasOrders = false;
    for (auto& [name, steps] : _drawings)
        for (auto& [step, kept] : steps) {
            if (!kept.order) continue;
            // Stays true while any order is left; otherwise the next calls skip the walk.
            _hasOrders = true;
            if (kept.order->state != Order::DONE || !kept.order->picture) continue;
            Bring(kept);
            return;
        }
}

void VectorArt::Tidy() { _tidySince = World::Get().time.frame; }

bool VectorArt::Sweep() {
    // After a Tidy in frame 100 this waits for frame 102, so that frame 101 can show what is still
    // in use.
    if (_tidySince < 0 || World::Get().time.frame < _tidySince + 2) return false;
    std::vector<Region*> shown;
    for (auto& [name, steps] : _drawings)
        for (auto& [step, kept] : steps)
            if (kept.used > _tidySince && !kept.order) shown.push_back(&kept.region);
    const auto untouched = _atlas.Keep(shown);
    // Old entries stay if the atlas left their texture untouched, since their regions still hold.
    const auto isOver = [&](const auto& step) { return step.second.used <= _tidySince && !untouched.contains(step.second.region.texture); };
    for (auto& [name, steps] : _drawings) std::erase_if(steps, isOver);
    std::erase_if(_drawings, [](const auto& one) { return one.second.empty(); });
    _tidySince = -1;
    The<Workers>().Ask([] { malloc_trim(0); });             // also what the rest of the scene has left
    return true;
}

}
