/*
 * Bends the share of time by an ease and reads values off a row of keys with it. Curve::At finds
 * the two keys around a time and lets Eased, by the ease of the later one, say how far the value
 * has come between them. Read insists on ascending times because the search in At needs sorted
 * keys.
 */
#include "Ease.h"
#include "engine/data/Describe.h"

constexpr float PI = 3.14159265f, OVERSHOOT = 1.70158f;

static float Bounced(float t) {                     // four hops: when each ends, where it touches the ground, how high it hangs
    constexpr float STEEPNESS = 7.5625f, HOPS[][3] = {{1, 0, 0}, {2, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}, {2.75f, 2.625f, 0.984375f}};
    // The second hop runs from t = 1/2.75 to 2/2.75 and reaches 1 at both ends: 7.5625 * (0.5 /
    // 2.75)^2 is 0.25, and 0.75 comes on top.
    for (const auto& [end, middle, height] : HOPS)
        if (const float away = t - middle / 2.75f; t * 2.75f <= end) return STEEPNESS * away * away + height;
    return 1;
}

/// The "in" half of each family; the rest follows by turning it round.
static float (*const FAMILIES[])(float) = {
    [](float t) { return 1 - std::cos(t * PI / 2); },
    [](float t) { return t * t; },
    [](float t) { return t * t * t; },
    [](float t) { return t * t * t * t; },
    [](float t) { return t * t * t * t * t; },
    [](float t) { return t <= 0 ? 0 : std::pow(2.f, 10 * t - 10); },
    [](float t) { return 1 - std::sqrt(std::max(0.f, 1 - t * t)); },
    [](float t) { return t * t * ((OVERSHOOT + 1) * t - OVERSHOOT); },
    [](float t) { return t <= 0 || t >= 1 ? t : -std::pow(2.f, 10 * t - 10) * std::sin((t * 10 - 10.75f) * 2 * PI / 3); },
    [](float t) { return 1 - Bounced(1 - t); },
};

float Eased(Ease ease, float t) {
    if (ease == Ease::Hold) return t < 1 ? 0.f : 1.f;
    if (ease < Ease::InSine || ease > Ease::InOutBounce) return t;
    // Relies on the enum listing In, Out and InOut of each family in the order of FAMILIES:
    // OutQuad has index 4, so family 1 and remainder 1, and at t = 0.5 gives 1 - 0.5 * 0.5 = 0.75.
    const int index = int(ease) - int(Ease::InSine);
    const auto in = FAMILIES[index / 3];
    switch (index % 3) {
        case 0: return in(t);
        case 1: return 1 - in(1 - t);
        default: return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
    }
}

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    // The first key later than time. Of keys at the same time the last one counts, and the span
    // divided by below is above 0.
    const auto next = std::upper_bound(keys.begin(), keys.end(), time, [](float time, const Key& key) { return time < key.at; });
    if (next == keys.begin()) return next->value;
    const Key& last = next[-1];
    if (next == keys.end()) return last.value;
    return Blend(last.value, next->value, Eased(next->ease, (time - last.at) / (next->at - last.at)));
}

void Read(const Value& value, Curve& curve) {
    curve.keys.clear();
    for (std::size_t i = 0; i < value.Size(); ++i) {
        const Value part = value[i];
        if (part.Size() < 2 || part.Size() > 3) part.Fail("a key is a time, a value and, if you like, an ease");
        Curve::Key& key = curve.keys.emplace_back();
        Read(part[0], key.at);
        Read(part[1], key.value);
        if (part.Size() > 2) Read(part[2], key.ease);
        if (i && key.at < curve.keys[i - 1].at) part.Fail("keys stand in the order of their times");
    }
}

void Write(Writer& writer, const Curve& curve) {
    writer.OpenList();
    for (const Curve::Key& key : curve.keys) {
        writer.OpenList();
        writer.Number(key.at);
        writer.Number(key.value);
        // Can be left out because Read leaves a key without an ease at Linear.
        if (key.ease != Ease::Linear) Write(writer, key.ease);
        writer.CloseList();
    }
    writer.CloseList();
}
