/*
 * Lets particles out, moves them and paints them. Play() resets the emitters below the object and
 * starts them, save those that others name in atBirth or atEnd, which are fed through EmitAt(). A
 * late update ages and moves the living, removes the ended, passes their places to atEnd, and then
 * lets new ones out for the time passed. Places are kept in the world if isLeftBehind and in the
 * object's space otherwise, so emitting, measuring and painting must agree on that.
 */
#include "Particles.h"
#include "Spread.h"
#include "Studio.h"
#include "View.h"
#include "engine/data/Describe.h"

COMPONENT(Particles);

static constexpr float SHORTEST = 0.01f;                    // seconds of an outflow

void Read(const Value& value, Particles::Range& range) {
    if (!value.IsList()) {
        Read(value, range.from);
        range.to = range.from;
        return;
    }
    if (value.Size() != 2) value.Fail("one number or two expected");
    Read(value[0], range.from);
    Read(value[1], range.to);
}

void Write(Writer& writer, const Particles::Range& range) {
    if (range.from == range.to) writer.Number(range.from);
    else Write(writer, Vec2(range.from, range.to));
}

void Particles::Play() {
    const auto all = Object().GetAllBelow<Particles>();
    std::vector<Ref<Particles>> led;                        // sub-effects wait for their particles
    for (const Ref<Particles>& one : all)
        for (const auto* others : {&one->atBirth, &one->atEnd}) led.insert(led.end(), others->begin(), others->end());
    for (const Ref<Particles>& one : all) {
        // The emitter that was asked plays even if another one leads it.
        one->_isPlaying = one.Get() == this || std::find(led.begin(), led.end(), one) == led.end();
        one->_time = one->_owed = 0;
        // Emitters of the same name that start in the same frame draw the same random numbers.
        one->_random.Seed(std::uint64_t(World::Get().time.frame) * 977 + std::hash<std::string>()(one->Object().name));     // the game's own chance is not touched
    }
}

void Particles::Stop() {
    for (const Ref<Particles>& one : Object().GetAllBelow<Particles>(true)) one->_isPlaying = false;
}

bool Particles::IsAlive() const {
    const auto all = Object().GetAllBelow<Particles>();
    return std::any_of(all.begin(), all.end(), [](const auto& one) { return one->_isPlaying || !one->_all.empty(); });
}

void Particles::OnDisable() {
    _isPlaying = false;
    _all.clear();
}

void Particles::EmitAt(int count, const Vec3& worldPoint) {
    const Matrix toWorld = isLeftBehind ? Object().ToWorld() : Matrix(1);
    const Vec3 start = isLeftBehind ? worldPoint : Object().FromWorld() * worldPoint;
    for (; count > 0 && int(_all.size()) < most; --count) {
        Vec2 from(0);
        // For a disc, places are drawn from a unit square until one lies within radius 0.5; area
        // stretches it afterwards.
        if (source != Source::Point) do {
            from = Vec2(_random.Between(-0.5f, 0.5f), _random.Between(-0.5f, 0.5f));
        } while (source == Source::Disc && dot(from, from) > 0.25f);
        from *= area;
        const float way = isOutward && from != Vec2(0) ? std::atan2(from.y, from.x) : glm::radians(Between(direction));
        const Vec2 speed = Vec2(std::cos(way), std::sin(way)) * Between(this->speed);
        const auto turned = [&](Vec2 side) { return Vec3(toWorld * Vec4(side, 0, 0)); };
        // The least life of 0.01 keeps age / life in Paint() from dividing by zero.
        _all.push_back({start + turned(from), Vec2(turned(speed)), 0, std::max(Between(life), 0.01f), Between(size) * glm::length(Vec3(toWorld[0])), Between(turn),
                        Between(spin), otherColor ? Blend(color, *otherColor, _random.Between(0.0f, 1.0f)) : color, art.empty() ? 0 : _random.Next() % std::uint32_t(art.size())});
        const Vec3 place = isLeftBehind ? _all.back().place : Object().ToWorld() * _all.back().place;
        for (const Ref<Particles>& other : atBirth)
            if (other) other->EmitAt(other->bursts.empty() ? 1 : other->bursts[0].count, place);
    }
}

void Particles::LetOut(float from, float to) {
    // Fractions are carried over: rate 10 and frames of 0.016 s owe 0.16 each, so the seventh
    // reaches 1.12, lets one out and keeps 0.12.
    _owed += rate * (to - from);
    int count = int(_owed);
    _owed -= float(count);
    // A step includes its start but not its end, so a burst on the border of two steps goes off
    // once.
    for (const Burst& burst : bursts)
        if (burst.at >= from && burst.at < to) count += burst.count;
    if (count) Emit(count);
}

void Particles::OnLateUpdate() {
    const float passed = float(World::Get().time.delta);
    // Gathered first, because an emitter that names itself in atEnd would otherwise add to _all
    // while it is being walked.
    std::vector<Vec3> ended;
    for (Particle& one : _all) {
        one.age += passed;
        // Held at 0 so that a long frame can't reverse the flight: drag 5 over 0.3 s would give
        // -0.5.
        one.speed = (one.speed + gravity * passed) * std::max(0.0f, 1 - drag * passed);
        one.place += Vec3(one.speed * passed, 0);
        one.turn += one.spin * passed;
        if (one.age >= one.life && !atEnd.empty()) ended.push_back(isLeftBehind ? one.place : Object().ToWorld() * one.place);
    }
    std::erase_if(_all, [](const Particle& one) { return one.age >= one.life; });
    for (const Vec3& place : ended)
        for (const Ref<Particles>& other : atEnd)
            if (other) other->EmitAt(other->bursts.empty() ? 1 : other->bursts[0].count, place);

    // With a length of 0, a looping emitter would never leave the loop below.
    const float whole = std::max(duration, SHORTEST);
    // With duration 1, _time 0.9 and 0.25 s passed, this lets out 0.9 to 1 and then, if looping, 0
    // to 0.15.
    for (float left = passed; _isPlaying;) {
        const float step = std::min(left, whole - _time);
        LetOut(_time, _time + step);
        _time += step;
        left -= step;
        if (_time < whole) break;
        _time = 0;
        _isPlaying = isLooping;
    }
}

Box Particles::Area() const {
    if (_all.empty()) return {};
    const Matrix back = isLeftBehind ? Object().FromWorld() : Matrix(1);
    Box around{Vec2(INFINITY), Vec2(-INFINITY)};
    for (const Particle& one : _all) around = around.Join({Vec2(one.place) - one.size, Vec2(one.place) + one.size});
    return back * around;
}

void Particles::Paint(const View& view, draw::Studio& studio) {
    if (art.empty() || sizes.empty()) return;
    View own = view;
    // These places are already in the world, so the lens takes the place of the look.
    if (isLeftBehind && view.camera) own.look = view.lens;
    const float pixels = std::max(size.from, size.to) * view.PixelsPerUnit() * *std::max_element(sizes.begin(), sizes.end());
    std::vector<draw::Region> regions;
    for (const std::string& one : art) {
        const draw::Region region = studio.art.Get(one, pixels).region;
        regions.push_back(material.Get() ? material.Get()->Picture(region) : region);
    }
    draw::Tint tint = Tint();
    for (const Particle& one : _all) {
        const draw::Region& region = regions[one.art % regions.size()];
        const float share = one.age / one.life, turn = facesItsWay ? std::atan2(one.speed.y, one.speed.x) : glm::radians(one.turn);
        const Vec2 right = Vec2(std::cos(turn), std::sin(turn)) * one.size * Spread(sizes, share), up{-right.y, right.x};
        const float tall = region.width ? float(region.height) / float(region.width) : 1;
        const auto corner = [&](float x, float y) {
            // Measured from the middle of the untrimmed drawing, so that trimming doesn't shift
            // it; y counts downwards, hence the minus below.
            const Vec2 at = region.trimAt + region.trimSize * Vec2(x, y) - 0.5f;
            return one.place + Vec3(right * at.x - up * (at.y * tall), 0);
        };
        tint.color = one.color * Spread(colors, share);
        own.Quad(region, {corner(0, 0), corner(1, 0), corner(0, 1), corner(1, 1)}, {region.from, {region.to.x, region.from.y}, {region.from.x, region.to.y}, region.to}, tint);
    }
}
