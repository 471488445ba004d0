#include "VectorArt.h"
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

VectorArt::Kept& VectorArt::Place(const std::string& name, float pixels, std::int64_t used) {
    const int step = StepFor(pixels);
    Kept& place = _drawings[name][step];
    place.used = used;
    if (!place.isAsked) Ask(place, name, step);
    return place;
}

void VectorArt::Ask(Kept& place, const std::string& name, int step) {
    const DrawingFiles::File& file = The<DrawingFiles>().Get(name);
    Order& order = _orders.emplace_back(Order{&place, name, DrawingFiles::SizeOf(file, step), {}});
    place.box = file.box;
    place.isAsked = true;
    _painters.Ask([&order, &file] { order.pixels = DrawingFiles::Paint(file, order.size); });
}

const Drawing& VectorArt::Get(const std::string& name, float pixels) {
    Kept& place = Place(name, pixels, World::Get().time.frame);
    if (place.isReady) return place;
    _isWishing = true;
    if (!_isCollecting) FulfilWishes();
    return place;
}

void VectorArt::Prepare(const std::string& name, float pixels) { Place(name, pixels, World::Get().time.frame + 1); }

bool VectorArt::FulfilWishes() {
    _isCollecting = false;
    Sweep();
    if (!std::exchange(_isWishing, false)) return false;
    _painters.Finish();
    for (Order& order : _orders) {
        if (order.pixels.empty()) {
            Log::Error("the drawing is broken", "art/" + order.name + ".svg");
            order.pixels = DrawingFiles::Paint(DrawingFiles::StandIn(), order.size);
        }
        order.place->region = _atlas.Add(order.pixels, order.size.x, order.size.y);
        order.place->isReady = true;
    }
    _orders.clear();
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
    for (auto& [name, steps] : _drawings) std::erase_if(steps, [&](const auto& one) { return one.second.isReady && !shown.contains(one.second.region.texture); });
    std::erase_if(_drawings, [](const auto& one) { return one.second.empty(); });
    _tidySince = -1;
}

}
