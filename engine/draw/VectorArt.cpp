#include "VectorArt.h"
#include "engine/core/Workers.h"
#include "engine/core/World.h"

namespace draw {

static constexpr int SMALLEST = 16, LARGEST = 4092;         // what the smallest graphics chips take, with the gutter

/// The nearest step above, each 1.41 times the one before.
static int StepFor(float pixels) {
    int step = SMALLEST;
    for (int i = 1; float(step) < pixels && step < LARGEST; ++i) step = int(std::lround(SMALLEST * std::exp2(float(i) / 2)));
    return std::min(step, LARGEST);
}

Box VectorArt::BoxOf(const std::string& name) { return The<DrawingFiles>().Get(name).box; }

void VectorArt::Order::Paint() {
    State asked = ASKED;
    if (!state.compare_exchange_strong(asked, TAKEN)) return state.wait(TAKEN);
    pixels = DrawingFiles::Paint(file, size);
    state = DONE;
    state.notify_all();
}

VectorArt::Kept& VectorArt::Place(const std::string& name, float pixels, std::int64_t used) {
    const int step = StepFor(pixels);
    Kept& place = _drawings[name][step];
    place.used = used;
    if (place.region.texture || place.order) return place;
    place.order = std::make_shared<Order>();
    place.order->name = name;
    place.order->file = The<DrawingFiles>().Get(name);
    place.order->size = DrawingFiles::SizeOf(place.order->file, step);
    place.box = place.order->file.box;
    The<Workers>().Ask([order = place.order] { order->Paint(); });
    return place;
}

const Drawing& VectorArt::Get(const std::string& name, float pixels) {
    Kept& place = Place(name, pixels, World::Get().time.frame);
    if (!place.order) return place;
    if (std::find(_wishes.begin(), _wishes.end(), &place) == _wishes.end()) _wishes.push_back(&place);
    if (!_isCollecting) FulfilWishes();
    return place;
}

void VectorArt::Prepare(const std::string& name, float pixels) { Place(name, pixels, World::Get().time.frame + 1); }

bool VectorArt::FulfilWishes() {
    _isCollecting = false;
    Sweep();
    if (_wishes.empty()) return false;
    for (Kept* place : std::exchange(_wishes, {})) {
        Order& order = *place->order;
        order.Paint();
        if (order.pixels.empty()) {
            Log::Error("the drawing is broken", "art/" + order.name + ".svg");
            order.pixels = DrawingFiles::Paint(DrawingFiles::StandIn(), order.size);
        }
        place->region = _atlas.Add(order.pixels, order.size.x, order.size.y);
        place->order = nullptr;
    }
    return true;
}

void VectorArt::Tidy() { _tidySince = World::Get().time.frame; }

void VectorArt::Sweep() {
    if (_tidySince < 0 || World::Get().time.frame < _tidySince + 2) return;
    std::set<std::uint32_t> shown;
    for (const auto& [name, steps] : _drawings)
        for (const auto& [step, kept] : steps)
            if (kept.used > _tidySince) shown.insert(kept.region.texture);
    _atlas.Keep(shown);
    for (auto& [name, steps] : _drawings) std::erase_if(steps, [&](const auto& one) { return !one.second.order && !shown.contains(one.second.region.texture); });
    std::erase_if(_drawings, [](const auto& one) { return one.second.empty(); });
    _tidySince = -1;
}

}
