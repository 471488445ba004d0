// What the timelines of the house can do beside moving, speaking and calling.
#include "engine/data/Describe.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/FlipBook.h"
#include "engine/motion/Timeline.h"
#include "game/actions/Invokable.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::House {

/// A piece of a track's time. Who gives no length gets as long as what happens in it.
struct TrackClip {
    double at = 0, length = 0;
    double Duration() const { return 1; }
    bool Has(double time) const { return time >= at - World::MOMENT && time < at + length; }
    /// The time has come into it: also from the middle of nowhere.
    bool Begins(double from, double to) const { return Has(to) && !Has(from); }
};
BOOST_DESCRIBE_STRUCT(TrackClip, (), (at, length))

template <class Clip> class ClipTrack : public TimelineTrack {
protected:
    std::vector<Clip> _clips;

private:
    void Read(const Value& value) override {
        ::Read(value, _clips);
        for (Clip& clip : _clips)
            if (clip.length <= 0) clip.length = clip.Duration();
    }
    double Length() const override {
        double end = 0;
        for (const Clip& clip : _clips) end = std::max(end, clip.at + clip.length);
        return end;
    }
};

struct InvokableTriggerClip : TrackClip {
    bool donotInvokeWhenDisable = false;
};
BOOST_DESCRIBE_STRUCT(InvokableTriggerClip, (TrackClip), (donotInvokeWhenDisable))

/// Fires the role's action when a clip begins.
class InvokableTriggerTrack : public ClipTrack<InvokableTriggerClip> {
    void Run(SceneObject& role, double from, double to) const override {
        for (const auto& clip : _clips)
            if (clip.Begins(from, to))
                if (const auto action = role.Get<Playables::Invokable>(); action && (!clip.donotInvokeWhenDisable || action->IsAwake())) action->InvokeAction();
    }
};
TIMELINE_TRACK(InvokableTriggerTrack);

/// 'in' and 'out' are seconds of blending.
struct ParticlePlayerClip : TrackClip {
    double in = 0, out = 0;
    double Weight(double time) const {
        return Has(time) ? std::min({1.0, in > 0 ? (time - at) / in : 1, out > 0 ? (at + length - time) / out : 1}) : 0;
    }
};
BOOST_DESCRIBE_STRUCT(ParticlePlayerClip, (TrackClip), (in, out))

/// The role's particles fly while there are clips.
class ParticlePlayerTrack : public ClipTrack<ParticlePlayerClip> {
    void Run(SceneObject& role, double, double to) const override {
        const auto particles = role.Get<Particles>();
        if (!particles) return;
        double weight = 0;
        for (const auto& clip : _clips) weight += clip.Weight(to);
        if (particles->IsPlaying() && weight < 0.5) particles->Stop();
        else if (!particles->IsPlaying() && weight > 0.5) particles->Play();
    }
    void Stop(SceneObject& role) const override {
        if (const auto particles = role.Get<Particles>()) particles->Stop();
    }
};
TIMELINE_TRACK(ParticlePlayerTrack);

struct PlayKivSoundClip : TrackClip {
    Ref<KivCommon::SoundInfo> soundInfo;
    bool donotInvokeWhenDisable = false;
};
BOOST_DESCRIBE_STRUCT(PlayKivSoundClip, (TrackClip), (soundInfo, donotInvokeWhenDisable))

/// What timelines have let a role sound, by their tracks.
class SoundsOfTracks : public Component {
public:
    std::multimap<const TimelineTrack*, int> ids;

private:
    BOOST_DESCRIBE_CLASS(SoundsOfTracks, (Component), (), (), ())
};
COMPONENT(SoundsOfTracks);

/// Plays a sound of the game at the role when a clip begins. It goes on after the clip, and ends with the timeline.
class PlayKivSoundTrack : public ClipTrack<PlayKivSoundClip> {
    bool IsSound() const override { return true; }
    void Run(SceneObject& role, double from, double to) const override {
        for (const auto& clip : _clips)
            if (clip.Begins(from, to) && (!clip.donotInvokeWhenDisable || role.IsActiveItself()))
                role.GetOrAdd<SoundsOfTracks>()->ids.emplace(this, Presentation::SoundManagerGame::PlaySfx(clip.soundInfo, Ref(role)));
    }
    void Stop(SceneObject& role) const override {
        const auto sounds = role.Get<SoundsOfTracks>();
        if (!sounds || !Presentation::SoundManagerGame::Instance()) return;         // the scene ends, and all its sounds
        const auto [first, last] = sounds->ids.equal_range(this);
        for (auto one = first; one != last; ++one) Presentation::SoundManagerGame::StopSfx(one->second, -1);
        sounds->ids.erase(first, last);
    }
};
TIMELINE_TRACK(PlayKivSoundTrack);

struct SVGFrameAnimationClip : TrackClip {
    Playables::WrapMode mode = Playables::WrapMode::ONCE;
    std::vector<VectorImage> frames;
    bool direction = true;                          // forwards; of PING_PONG the second pass
    int loops = -1;                                 // below 0: endless
    bool isFrameDuration = false;                   // the duration is that of one frame, else of one pass
    double duration = 1;

    double OnceDuration() const { return isFrameDuration && !frames.empty() ? duration * double(frames.size()) : duration; }
    double Duration() const {
        const double all = OnceDuration() * (mode == Playables::WrapMode::ONCE ? 1 : loops);
        return all > 0 ? all : TrackClip::Duration();
    }
    /// From 0 to 1.
    double Share(double time) const {
        const double passes = time / OnceDuration(), pass = std::ceil(passes);
        const bool isOnce = mode == Playables::WrapMode::ONCE;
        if (isOnce ? pass > 1 : loops != -1 && pass > loops) return 1;
        const double share = isOnce ? passes : passes - std::floor(passes);
        const bool isBackwards = mode == Playables::WrapMode::PING_PONG && std::fmod(pass, 2) == 1 ? direction : !direction;
        return isBackwards ? 1 - share : share;
    }
};
BOOST_DESCRIBE_STRUCT(SVGFrameAnimationClip, (TrackClip), (mode, frames, direction, loops, isFrameDuration, duration))

/// Shows a row of drawings on the role, one after the other.
class SVGFrameAnimationTrack : public ClipTrack<SVGFrameAnimationClip> {
    void Run(SceneObject& role, double, double to) const override {
        const auto sprite = role.Get<Sprite>();
        for (const auto& clip : _clips) {
            if (!sprite || !clip.Has(to)) continue;
            if (clip.OnceDuration() == 0) sprite->art.clear();
            else if (!clip.frames.empty()) sprite->art = clip.frames[std::size_t(FlipRow::At(int(clip.frames.size()), clip.Share(to - clip.at)))];
        }
    }
};
TIMELINE_TRACK(SVGFrameAnimationTrack);

}
