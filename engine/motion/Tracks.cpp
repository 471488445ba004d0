// The kinds of track that every timeline knows.
#include "FlipBook.h"
#include "Motion.h"
#include "Speech.h"
#include "Timeline.h"
#include "engine/data/Describe.h"
#include "engine/draw/Particles.h"
#include "engine/sound/AudioSource.h"

// Their names are short, and may be those of components elsewhere.
namespace track {

/// 'in' and 'out' are seconds of fading.
struct PlacedClip { double at = 0, length = 0, in = 0, out = 0, start = 0, speed = 1; AnyClip clip; };
BOOST_DESCRIBE_STRUCT(PlacedClip, (), (at, length, in, out, start, speed, clip))

/// Clips laid over what the role does anyway.
class Clips : public TimelineTrack {
    std::vector<PlacedClip> _clips;

    void Read(const Value& value) override {
        ::Read(value, _clips);
        for (PlacedClip& one : _clips) {
            if (!one.clip) value.Fail("an entry has no clip");
            if (one.length <= 0) one.length = one.clip->Length() / std::abs(one.speed);
        }
    }
    double Length() const override {
        double end = 0;
        for (const PlacedClip& one : _clips) end = std::max(end, one.at + one.length);
        return end;
    }
    void Show(SceneObject& role) const override {
        for (const PlacedClip& one : _clips)
            if (one.at <= 0 && one.in <= 0) Motion::Of(role).Sample(*one.clip, one.start);
    }
    void Run(SceneObject& role, double from, double to) const override {
        Motion& motion = Motion::Of(role);
        for (const PlacedClip& one : _clips) {
            const double end = one.at + one.length, now = std::min(to, end);        // one that ended on the way still shows its last moment
            if (to < one.at || (from >= end && to > end)) continue;
            const auto inside = [&](double time) { return one.start + (time - one.at) * one.speed; };
            const double weight = std::min({1.0, one.in > 0 ? (now - one.at) / one.in : 1, one.out > 0 ? (end - now) / one.out : 1});
            const auto& clip = motion.Bind(*one.clip);
            motion.Layer(clip, inside(now), float(weight));
            one.clip->events.Call(role, inside(std::max(from, Cues::Before(one.at))), inside(now), one.clip->loop ? clip.length : 0);
        }
    }
};
TIMELINE_TRACK(Clips);

/// Calls, each once a play.
class Events : public TimelineTrack {
    Cues _cues;
    void Read(const Value& value) override { ::Read(value, _cues); }
    double Length() const override { return _cues.all.empty() ? 0 : _cues.all.back().at; }
    void Run(SceneObject& role, double from, double to) const override { _cues.Call(role, from, to); }
};
TIMELINE_TRACK(Events);

/// The role is there from … to, and away the rest of the time.
class Active : public TimelineTrack {
    std::vector<std::pair<double, double>> _spans;
    void Read(const Value& value) override {
        for (std::size_t i = 0; i < value.Size(); ++i) _spans.emplace_back(value[i][0].Number() - World::MOMENT, value[i][1].Number() - World::MOMENT);
    }
    double Length() const override { return _spans.empty() ? 0 : _spans.back().second; }
    void Run(SceneObject& role, double, double to) const override { role.SetActive(IsOn(to)); }

protected:
    bool IsOn(double time) const {
        return std::any_of(_spans.begin(), _spans.end(), [time](const auto& span) { return span.first <= time && time < span.second; });
    }
};
TIMELINE_TRACK(Active);

/// The role's particles play from … to. What flies then lives on.
class Particles : public Active {
    void Run(SceneObject& role, double, double to) const override {
        const auto particles = role.Get<::Particles>();
        if (!particles || particles->IsPlaying() == IsOn(to)) return;
        if (IsOn(to)) particles->Play();
        else particles->Stop();
    }
    void Stop(SceneObject& role) const override {
        if (const auto particles = role.Get<::Particles>()) particles->Stop();
    }
};
TIMELINE_TRACK(Particles);

/// What begins at a time and runs on by itself: [[0.5, "sounds/pop"]].
template <class T> struct Begun { double at = 0; T what; };

template <class T> static void ReadBegun(const Value& value, std::vector<Begun<T>>& all) {
    for (std::size_t i = 0; i < value.Size(); ++i) {
        if (value[i].Size() != 2) value[i].Fail("a time and a name expected");
        Begun<T>& one = all.emplace_back();
        Read(value[i][0], one.at);
        Read(value[i][1], one.what);
    }
}
/// The last that has begun at this time; null if there is none.
template <class T> static const Begun<T>* LastOf(const std::vector<Begun<T>>& all, double time) {
    const Begun<T>* last = nullptr;
    for (const Begun<T>& one : all)
        if (one.at <= time + World::MOMENT) last = &one;
    return last;
}

/// Sounds from the role's AudioSource; they end with the timeline.
class Sound : public TimelineTrack {
protected:
    std::vector<Begun<Ref<AudioClip>>> _sounds;

    void Read(const Value& value) override { ReadBegun(value, _sounds); }
    double Length() const override { return _sounds.empty() ? 0 : _sounds.back().at + _sounds.back().what->Length(); }
    bool IsSound() const override { return true; }
    /// The second track of the kind has the role's second source.
    virtual AudioSource& Source(SceneObject& role) const {
        while (role.GetAll<AudioSource>().size() <= index) role.Add<AudioSource>();
        return *role.GetAll<AudioSource>()[index];
    }
    void Run(SceneObject& role, double from, double to) const override {
        const auto* sound = LastOf(_sounds, to);
        if (sound && sound->at > from + World::MOMENT) Play(role, *sound, to);
    }
    /// What sounds at this time; null if that is over.
    const Begun<Ref<AudioClip>>* At(double time) const {
        const auto* sound = LastOf(_sounds, time);
        return sound && time < sound->at + sound->what->Length() ? sound : nullptr;
    }
    void Jump(SceneObject& role, double to) const override {
        if (const auto* sound = At(to)) Play(role, *sound, to);
        else Stop(role);
    }
    void Play(SceneObject& role, const Begun<Ref<AudioClip>>& sound, double now) const {
        AudioSource& source = Source(role);
        source.Stop();
        source.clip = sound.what;
        source.Play();
        if (now > sound.at + World::LONGEST_FRAME) source.SetTime(now - sound.at);
    }
    void Pause(SceneObject& role) const override { Source(role).Pause(); }
    void Resume(SceneObject& role, double now) const override {
        if (At(now)) Source(role).Play();
    }
    void Stop(SceneObject& role) const override { Source(role).Stop(); }
};
TIMELINE_TRACK(Sound);

/// What the role says: its mouth moves.
class Voice : public Sound {
    AudioSource& Source(SceneObject& role) const override { return role.GetOrAdd<Speech>()->Source(); }
};
TIMELINE_TRACK(Voice);

}
