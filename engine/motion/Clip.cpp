/*
 * Reads clips and their timed calls from data, and answers what players ask of them: how long a
 * clip is, which parts its poses move, and which calls fall into a stretch of time.
 */
#include "Clip.h"
#include "engine/data/Ahead.h"
#include "engine/data/StandIn.h"

BOOST_DESCRIBE_STRUCT(Cues::Cue, (), (at, call))
BOOST_DESCRIBE_STRUCT(Cues, (), (all))
BOOST_DESCRIBE_STRUCT(Clip::PoseKey, (), (at, names, own, ease))
BOOST_DESCRIBE_STRUCT(Clip::Key, (), (at, value, ease))
ASSET(Clip);

[[maybe_unused]] static const bool ARE_MADE_AHEAD =
    Ahead::AlsoMake("clips/", [](const std::string& file) { World::Get().Load<Clip>(file.substr(0, file.rfind('.'))).Together(); });

// The latest of the given length, the poses and the tracks: a length of 1 with a track that ends
// at 1.2 gives 1.2. Poses may stand in any order, but a track's keys must be sorted, as only its
// last one is asked.
float Clip::Length() const {
    float end = length;
    for (const PoseKey& key : poses) end = std::max(end, key.at);
    for (const auto& [field, keys] : tracks)
        if (!keys.empty()) end = std::max(end, keys.back().at);
    return end;
}

// Nothing is added up: what a later pose says replaces what was there, and what it leaves unsaid
// stays.
static void Add(const Pose& pose, Pose& sum) {
    for (const auto& [name, part] : pose.parts) {
        Pose::Part& all = sum.parts[name];
        const auto add = [](const auto& said, auto& to) { if (said) to = said; };
        add(part.turn, all.turn);
        add(part.move, all.move);
        add(part.scale, all.scale);
        add(part.art, all.art);
        add(part.order, all.order);
    }
    for (const auto& [puppet, own] : pose.only) Add(own, sum.only[puppet]);
}

// Worked out at the first call and kept, so later changes to the poses do not show. Named poses
// remain names, each listed once; only the poses written in the keys are merged.
const Clip::PoseKey& Clip::Together() const {
    if (_together) return *_together;
    PoseKey sum;
    std::set<std::string> names;
    for (const PoseKey& key : poses) {
        names.insert(key.names.begin(), key.names.end());
        Add(key.own, sum.own);
    }
    sum.names.assign(names.begin(), names.end());
    return _together.emplace(std::move(sum));
}

void Cues::Call(SceneObject& object, double from, double to, double length) const {
    // Both ends move by a MOMENT, so a call that rounding puts just beside an end is made in one
    // of two adjoining stretches, not in both.
    const double first = std::min(from, to) + World::MOMENT, last = std::max(from, to) + World::MOMENT;
    for (std::size_t i = 0; i < all.size(); ++i) {
        // The first time at or after the start when the call is due. With a length of 1, a call at
        // 0.3 and a stretch from 2.1 to 2.4, ceil(1.8) = 2 rounds give 2.3, so it is made. A
        // stretch longer than a round still makes it once.
        const double next = length > 0 ? all[i].at + std::ceil((first - all[i].at) / length) * length : all[i].at;
        if (first < next && next <= last) all[i].call.Call(object);
    }
}

// Data

void Read(const Value& value, Cues& cues) {
    for (std::size_t i = 0; i < value.Size(); ++i) {
        if (value[i].Size() != 2) value[i].Fail("a time and a call expected");
        Cues::Cue& cue = cues.all.emplace_back();
        Read(value[i][0], cue.at);
        Read(value[i][1], cue.call);
    }
}

/// A key's time and ease, which stand around its value.
template <class Key> static void ReadKey(const Value& value, Key& key) {
    if (value.Size() < 2 || value.Size() > 3) value.Fail("a key is a time, a value and, if you like, an ease");
    Read(value[0], key.at);
    if (value.Size() > 2) Read(value[2], key.ease);
}

void Read(const Value& value, Clip::PoseKey& key) {
    ReadKey(value, key);
    const Value poses = value[1];
    // Poses written out in one key all go into the same 'own'.
    const auto add = [&](const Value& pose) {
        if (pose.IsText()) key.names.push_back(pose.Text());
        else Read(pose, key.own);
    };
    if (!poses.IsList()) add(poses);
    else for (std::size_t i = 0; i < poses.Size(); ++i) add(poses[i]);
}

void Read(const Value& value, Clip::Key& key) {
    ReadKey(value, key);
    Read(value[1], key.value);
}

/// A clip that moves nothing.
struct Resting : Clip {};

void Read(const Value& value, Ref<Clip>& clip) { ReadOrStandIn<Resting>(value, clip); }

void Read(const Value& value, AnyClip& clip) {
    if (value.IsText()) {
        Ref<Clip> shared;
        Read(value, shared);
        // This pointer owns nothing, so the clip must be kept alive elsewhere. A clip written in
        // place, below, belongs to its pointers.
        clip = {std::shared_ptr<void>(), shared.Get()};
        return;
    }
    auto own = std::make_shared<Clip>();
    Read(value, *own);
    clip = own;
}

void Write(Writer& writer, const AnyClip& clip) { WriteThing(writer, clip.get()); }
