/*
 * Moves fields of an object and of its puppet's parts by clips. Each number, text or flag that is
 * moved has one channel, found by its address and so shared by the clips that move it. Bind turns
 * a clip into curves over channels, once. Ground blends the channels marked as ground at once, so
 * Own has to mark a clip's fields before; Layer and Add only queue. The Desk then calls Write in
 * the World::MOTION phase, which lays the layers over the ground, adds what was added or shifted,
 * and stores the result in the fields.
 */
#include "Motion.h"
#include "Puppet.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"

COMPONENT(Motion);

/// What clips add to the channels of the Motion beside it.
class Shifts : public Component {
public:
    std::map<std::size_t, float> by;

private:
    /// Whoever places things that are put away finds them where they belong.
    void OnDisable() override {
        // An empty clip has no tracks, so sampling it merely runs Write, which takes the shifts
        // off the fields. It is static because Bind keeps clips by their address.
        static const Clip NOTHING;
        Motion::Of(Object()).Sample(NOTHING, 0);                // asleep, it adds nothing
        // Otherwise the old amounts would be added again on waking, before a clip has set new
        // ones.
        for (auto& [channel, amount] : by) amount = 0;
    }
    BOOST_DESCRIBE_CLASS(Shifts, (Component), (), (), ())
};
COMPONENT(Shifts);

constexpr float LOOKS_LEAD = 0.4f;                  // a face changes on the way to a pose, not when the body has arrived

/// Texts run through the same channels as numbers: each has one.
static std::vector<const std::string*> TEXTS;
static float NumberOf(const std::string& text) {
    // The first text gets 0, the next 1, and so on; none is ever removed. TEXTS can point at the
    // keys because an unordered_map does not move its elements when it grows.
    static std::unordered_map<std::string, float> numbers;
    const auto [at, isNew] = numbers.try_emplace(text, float(TEXTS.size()));
    if (isNew) TEXTS.push_back(&at->first);
    return at->second;
}

Motion& Motion::Of(SceneObject& object) { return *object.GetOrAdd<Motion>(); }

float Motion::Bound::Time(double time) const {
    if (!clip->loop || length <= 0) return float(std::clamp(time, 0.0, length));
    // Rounding down wraps times below 0 as well, which a lag brings about: with length 2, time 0.1
    // and a lag of 0.3, -0.2 becomes 1.8, the end of the pass before.
    return float(time - std::floor(time / length) * length);
}

// Binding

std::size_t Motion::ChannelAt(const Ref<Tracked>& owner, Channel::Place place) {
    const void* address = std::visit([](auto at) -> const void* { return at; }, place);
    const auto [at, isNew] = _byPlace.try_emplace(address, _channels.size());
    if (isNew) {
        Channel& channel = _channels.emplace_back(Channel{owner, place});
        // What stands in the field at its first binding is its rest. For ground channels Write
        // does not read it anew, so bind them before something else moves the field.
        channel.rest = channel.value = channel.Stored();
    }
    return at->second;
}

std::vector<std::size_t> Motion::ChannelsOf(const std::string& key) {
    const bool isAdding = key.starts_with('+');
    const std::string path = key.substr(isAdding);
    const auto puppet = Get<Puppet>();
    const auto slash = path.find('/');
    // "+head/rotation.z" loses its plus and is looked up as "rotation.z" on the puppet's part
    // "head". If there is no puppet, slash or such part, the object itself is searched for the
    // whole path.
    const auto part = puppet && slash != path.npos ? puppet->Part(path.substr(0, slash)) : nullptr;
    const FoundField field = part ? FindField(*part, path.substr(slash + 1)) : FindField(Object(), path);
    std::vector<std::size_t> channels;
    const auto add = [&](auto... at) { (channels.push_back(ChannelAt(field.owner, at)), ...); };
    std::visit([&](auto at) {
        using T = decltype(at);
        if constexpr (std::is_same_v<T, std::monostate>) throw DataError("a clip moves '" + path + "', which '" + Object().Path() + "' does not have");
        else if constexpr (std::is_same_v<T, Vec2*>) add(&at->x, &at->y);
        else if constexpr (std::is_same_v<T, Vec3*>) add(&at->x, &at->y, &at->z);
        else if constexpr (std::is_same_v<T, Color*>) add(&at->r, &at->g, &at->b, &at->a);
        else add(at);
    }, field.slot);
    // Remembered for Store, which must not simply overwrite such a flag.
    _channels[channels[0]].isSwitch = path.ends_with("active") || path.ends_with(".enabled");
    if (isAdding) for (std::size_t& channel : channels) {
        if (!_channels[channel].CanBlend()) throw DataError("nothing can be added to '" + path + "'");
        const auto shifts = Object().GetOrAdd<Shifts>();
        // The caller gets the channel of the shift in place of the field's own, so its curve moves
        // the amount in the map. A std::map keeps its elements in place, so the address stays
        // good.
        channel = ChannelAt(shifts, &shifts->by[channel]);
        // As ground it goes back to its rest, an amount of 0, when the clip given to Ground does
        // not move it.
        _channels[channel].isGround = true;
    }
    return channels;
}

/// Faults in a clip name its file.
template <class Work> static void InFile(const Clip& clip, const Work& work) {
    try {
        work();
    } catch (const DataError& error) {
        throw DataError((clip.Path().empty() ? "" : clip.Path() + ".json: ") + error.what());
    }
}

const Motion::Bound& Motion::Bind(const Clip& clip) {
    Bound& kept = _clips[&clip];
    if (kept.clip) return kept;                                 // else it is new, or another clip was there before
    // Built aside and kept only when complete: if a track throws, the entry stays without this
    // clip and the next call tries again.
    Bound bound{clip, clip.Length(), {}};
    InFile(clip, [&] {
        for (const auto& [path, keys] : clip.tracks) BindTrack(bound, path, keys);
        if (!clip.poses.empty()) BindPoses(bound);
    });
    return kept = std::move(bound);
}

void Motion::BindTrack(Bound& bound, const std::string& path, const std::vector<Clip::Key>& keys) {
    const auto channels = ChannelsOf(path);
    const Channel first = _channels[channels[0]];
    const auto puppet = Get<Puppet>();
    const auto read = [&](const Value& value) {
        std::vector<float> to;
        // Beginning with the rests lets a list be shorter than the field: [1, 2] for a Vec3 leaves
        // z at rest. A single number fills all axes, those of a colour included.
        for (const std::size_t channel : channels) to.push_back(_channels[channel].rest);
        if (std::holds_alternative<std::string*>(first.place)) {
            const auto* sprite = dynamic_cast<const Sprite*>(first.owner.Get());
            // On a sprite of a puppet's part, a text without a slash is a look, which the rig
            // translates into a drawing; other texts are taken as they are.
            const bool isLook = sprite && puppet && puppet->Part(sprite->Object().name) && value.Text().find('/') == std::string::npos;
            to[0] = NumberOf(isLook ? puppet->Frame().Drawing(sprite->Object().name, value.Text()) : value.Text());
        } else if (std::holds_alternative<bool*>(first.place)) to[0] = value.Flag();
        else if (value.IsNumber()) std::fill(to.begin(), to.end(), float(value.Number()));
        else if (to.size() == 4) {
            Color color;
            Read(value, color);
            to = {color.r, color.g, color.b, color.a};
        } else {
            if (!value.IsList() || value.Size() > to.size()) value.Fail("this is no value of the field");
            for (std::size_t axis = 0; axis < value.Size(); ++axis) Read(value[axis], to[axis]);
        }
        return to;
    };
    const std::size_t begin = bound.tracks.size();
    for (const std::size_t channel : channels) bound.tracks.push_back({channel, {}, 0});
    for (const Clip::Key& key : keys)
        key.value.For(Object(), [&](const Value& value) {
            const auto to = read(value);
            for (std::size_t i = 0; i < to.size(); ++i) {
                Curve& curve = bound.tracks[begin + i].curve;
                if (!curve.keys.empty() && curve.keys.back().at > key.at) value.Fail("keys stand in the order of their times");
                // Hold keeps the earlier value until the next key is reached, so a text or flag
                // never gets a number between two.
                curve.keys.push_back({key.at, to[i], first.CanBlend() ? key.ease : Ease::Hold});
            }
        });
}

/// What a pose does to one field of a part, counted from where that rests; a look goes by the number of its drawing.
using NumberOfLook = std::function<float(const std::string& look)>;
struct Change { const char* field; std::optional<float> (*to)(const Pose::Part& part, float rest, const NumberOfLook& number); bool lags = true; };
// Turn and move.y run against the field: a rest of 10 and a turn of 30 give -20. Scale multiplies
// the rest; order and art replace it. A field the pose does not mention gives nullopt.
static constexpr Change CHANGES[] = {
    {"rotation.z", [](const Pose::Part& part, float rest, const NumberOfLook&) { return part.turn ? std::optional(rest - *part.turn) : std::nullopt; }},
    {"position.x", [](const Pose::Part& part, float rest, const NumberOfLook&) { return part.move ? std::optional(rest + part.move->x / Sprite::UNITS) : std::nullopt; }},
    {"position.y", [](const Pose::Part& part, float rest, const NumberOfLook&) { return part.move ? std::optional(rest - part.move->y / Sprite::UNITS) : std::nullopt; }},
    {"scale.x", [](const Pose::Part& part, float rest, const NumberOfLook&) { return part.scale ? std::optional(rest * part.scale->x) : std::nullopt; }},
    {"scale.y", [](const Pose::Part& part, float rest, const NumberOfLook&) { return part.scale ? std::optional(rest * part.scale->y) : std::nullopt; }},
    {"Sprite.order", [](const Pose::Part& part, float, const NumberOfLook&) { return part.order ? std::optional(float(*part.order)) : std::nullopt; }},
    {"Sprite.art", [](const Pose::Part& part, float, const NumberOfLook& number) { return part.art ? std::optional(number(*part.art)) : std::nullopt; }, false},
};

const Rig& Motion::Poser() const {
    if (const auto puppet = Get<Puppet>()) return puppet->Frame();
    throw DataError("only a puppet has poses; '" + Object().Path() + "' is none");
}

/// What a key says of the parts of a puppet; of two words on one the later counts.
static void EachPart(const Clip::PoseKey& key, const Rig& rig, const std::function<void(const std::string& name, const Pose::Part& part)>& visit) {
    const auto known = [&](const std::string& name, const Pose::Part& part) {
        if (!rig.parts.contains(name)) throw DataError("a pose moves '" + name + "', which '" + rig.name + "' does not have");
        visit(name, part);
    };
    // The key's own words come last, so they override its named poses.
    for (const std::string& name : key.names) rig.poses->Named(name).Each(rig.name, known);
    key.own.Each(rig.name, known);
}

void Motion::BindPoses(Bound& bound) {
    const Rig& rig = Poser();
    const std::vector<Clip::PoseKey>& keys = bound.clip->poses;
    // Names and parts are only views and pointers into the poses, which must stay as they are
    // until the tracks are built.
    std::map<std::string_view, std::vector<const Pose::Part*>> parts;           // what each key says of them, if it does
    for (std::size_t i = 0; i < keys.size(); ++i)
        EachPart(keys[i], rig, [&](const std::string& name, const Pose::Part& part) {
            auto& said = parts[name];
            said.resize(keys.size());
            said[i] = &part;
        });
    const std::size_t tracks = bound.tracks.size();
    for (const auto& [part, said] : parts) {
        const std::string name(part);
        const NumberOfLook number = [&](const std::string& look) { return NumberOf(rig.Drawing(name, look)); };
        for (const Change& change : CHANGES) {
            // Only whether a key mentions the field matters here, so 0 serves as the rest. Fields
            // that no key mentions get no channel.
            if (std::none_of(said.begin(), said.end(), [&](const Pose::Part* one) { return one && change.to(*one, 0, number); })) continue;
            const std::size_t channel = ChannelsOf(name + "/" + change.field)[0];
            const auto isSame = [&](const Bound::Track& track) { return track.channel == channel; };
            if (std::any_of(bound.tracks.begin(), bound.tracks.begin() + std::ptrdiff_t(tracks), isSame)) continue;        // a track counts more
            const float rest = _channels[channel].rest;
            Curve curve;
            curve.keys.reserve(keys.size());
            for (std::size_t i = 0; i < keys.size(); ++i) {
                // A key that does not mention the field leads it back to rest: with rest 10, a
                // turn of 30 and then a key without one give -20 and 10.
                const float value = said[i] ? change.to(*said[i], rest, number).value_or(rest) : rest;
                // Looks switch ahead of their key: between keys at 1 and 1.5 seconds the new one
                // appears at 1.2. The first has none before it and keeps its time.
                if (_channels[channel].CanBlend()) curve.keys.push_back({keys[i].at, value, keys[i].ease});
                else curve.keys.push_back({i ? Blend(keys[i - 1].at, keys[i].at, LOOKS_LEAD) : keys[i].at, value, Ease::Hold});
            }
            bound.tracks.push_back({channel, std::move(curve), change.lags ? rig.parts.at(name).lag : 0});
        }
    }
}

// Blending

void Motion::Channel::Blend(float weight) {
    // From 10 towards 20 with weight 0.25 gives 12.5. What cannot blend jumps to the aim from
    // weight 0.5 on.
    value = CanBlend() ? value + (aim - value) * weight : weight < 0.5f ? value : aim;
    touched = World::Get().time.frame;
}

void Motion::Aim(const Bound& clip, double time) {
    for (const auto& track : clip.tracks) _channels[track.channel].aim = track.curve.At(clip.Time(time - track.lag));
}

void Motion::Own(const Clip& clip) {
    const auto own = [&](const std::string& path) { for (const std::size_t channel : ChannelsOf(path)) _channels[channel].isGround = true; };
    InFile(clip, [&] {
        for (const auto& [path, keys] : clip.tracks) own(path);
        if (clip.poses.empty()) return;
        const NumberOfLook none = [](const std::string&) { return 0.0f; };
        EachPart(clip.Together(), Poser(), [&](const std::string& name, const Pose::Part& part) {
            auto& fields = _owned[name];
            // Ticks off each field in _owned, so later clips with the same part do not look its
            // channels up again.
            for (std::size_t i = 0; i < std::size(CHANGES); ++i)
                if (!fields[i] && CHANGES[i].to(part, 0, none)) fields[i] = true, own(name + "/" + CHANGES[i].field);
        });
    });
}

void Motion::Ground(const Bound& clip, double time, float weight) {
    WantWriting();
    // Fields the clip does not move aim at their rest, so what an earlier clip left there fades
    // out: a value of 10 over rest 0 becomes 7.5 with weight 0.25.
    for (Channel& channel : _channels) channel.aim = channel.rest;
    Aim(clip, time);
    for (Channel& channel : _channels)
        if (channel.isGround) channel.Blend(weight);
}

void Motion::Layer(const Bound& clip, double time, float weight) {
    WantWriting();
    // Waits for Write, so a layer lies above the ground even if Ground is called after it in the
    // frame. Only the address of the Bound is kept; it must stay in place until then.
    _layers.push_back({&clip, time, weight});
}

void Motion::Add(std::size_t field, float amount) {
    WantWriting();
    _channels[field].added += amount;
}

/// Everything that wants to be written in this frame.
struct Motion::Desk {
    std::vector<Ref<Motion>> all;
    Desk() {
        World::Get().During(World::MOTION, [this] {
            // List and mark are cleared before Write because Write may list its Motion again, for
            // the next round. Motions that are gone are skipped.
            for (const auto& motion : std::exchange(all, {}))
                if (motion) motion->_isListed = false, motion->Write();
        });
    }
};

void Motion::WantWriting() {
    if (!std::exchange(_isListed, true)) The<Desk>().all.push_back(this);
}

void Motion::Write() {
    const std::int64_t frame = World::Get().time.frame;
    for (const auto& [clip, time, weight] : std::exchange(_layers, {})) {
        // A channel has a single aim, so each layer must be aimed and blended before the next one.
        Aim(*clip, time);
        for (const auto& track : clip->tracks) {
            Channel& channel = _channels[track.channel];
            // Only if it was moved neither in this frame nor in the last; otherwise motion's own
            // result would be taken for the rest.
            if (channel.touched < frame - 1 && !channel.isGround) channel.rest = channel.Stored();     // what stood there when motion took hold
            // The first layer of a frame starts from rest unless Ground has set the value. Two
            // layers of weight 0.5 with aims 10 and 20 over rest 0 give 5, then 12.5, in each
            // frame anew instead of creeping on.
            if (channel.touched < frame) channel.value = channel.rest;
            channel.Blend(weight);
        }
    }
    const auto shifts = Get<Shifts>();
    // If channel 7 holds the shift of channel 3, it must be stored first, so that 3 finds the new
    // amount in this frame and not the old one.
    for (std::size_t i = _channels.size(); i-- > 0;) {          // shifts lie behind what they shift
        Channel& channel = _channels[i];
        float added = std::exchange(channel.added, 0.0f);
        if (added != 0) WantWriting();                          // to take it off again
        if (shifts && shifts->IsAwake())
            if (const auto shift = shifts->by.find(i); shift != shifts->by.end()) added += shift->second;
        // A field that was not moved and whose addition is unchanged is left alone, so other code
        // can write to it.
        if (!channel.owner || (channel.touched < frame && added == channel.kept)) continue;
        // Must come before kept changes, since Stored takes the old addition off: a field of 12
        // with kept 2 is 10 of its own, and with 5 added now it becomes 15, without piling up.
        const float own = channel.touched < frame ? channel.Stored() : channel.value;
        channel.kept = added;
        channel.Store(own);
    }
}

void Motion::Sample(const Clip& clip, double time) {
    // Writes at once instead of waiting for the Desk, so the fields show the clip on return;
    // layers and additions already queued are written along with it.
    Layer(Bind(clip), time);
    Write();
}

void Motion::Reset() {
    for (Channel& channel : _channels)
        if (channel.isGround && channel.owner) channel.Store(channel.value = channel.rest);
}

// Fields

float Motion::Channel::Stored() const {
    return std::visit([this](auto at) -> float {
        if constexpr (std::is_same_v<decltype(at), std::string*>) return NumberOf(*at);
        else return float(*at) - kept;
    }, place);
}

void Motion::Channel::Store(float to) {
    std::visit([&](auto at) {
        using T = std::remove_pointer_t<decltype(at)>;
        if constexpr (std::is_same_v<T, std::string>) {
            // The number must be one that NumberOf gave out, as it is used as an index; a blend of
            // two would pick an unrelated text.
            if (const std::string& text = *TEXTS[std::size_t(to)]; *at != text) *at = text;
        } else if constexpr (std::is_same_v<T, bool>) {
            if (*at == (to > 0.5f)) return;
            // The line above has let only a real change through, so flipping is the same as
            // setting. Switches go through SetActive or SetEnabled instead of the bare flag.
            if (!isSwitch) *at = !*at;
            else if (auto* object = dynamic_cast<SceneObject*>(owner.Get())) object->SetActive(to > 0.5f);
            else dynamic_cast<Component&>(*owner).SetEnabled(to > 0.5f);
        } else if constexpr (std::is_same_v<T, int>) *at = int(std::lround(to));
        else *at = T(to + kept);
    }, place);
}
