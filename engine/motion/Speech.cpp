/*
 * Plays a line or pretends to speak for a while, and turns loudness into a mouth shape on each
 * animation step. Both ways of speaking first stop what went before, and share one flag that says
 * whether an end is still to be announced. The end is raised by Stop or, when the speech runs out,
 * by the next OnAnimate.
 */
#include "Speech.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"

COMPONENT(Speech, 5);                               // after the machines, whose mouths it moves

constexpr double SHAPE_SECONDS = 0.09;              // a mouth that changes faster only flickers
constexpr double A_MOMENT = 12;                     // seconds
constexpr float LOUD = 0.22f;                       // a voice at its loudest
constexpr float VARIETY = 0.25f;                    // of shapes at the same loudness

AudioSource& Speech::Source() {
    if (!_source) {
        SceneObject& voice = World::Get().MakeObject(Object(), "voice");
        _source = voice.Add<AudioSource>();
    }
    return *_source;
}

void Speech::Say(Ref<AudioClip> line) {
    Stop();
    Source().clip = line;
    Source().Play();
    _saidAt = World::Get().time.now;
    _isTalking = true;                              // also what makes no sound has an end
}

void Speech::Mumble(float seconds) {
    Stop();
    _mumblesUntil = World::Get().time.now + seconds;
    _isTalking = true;
}

void Speech::Stop() {
    if (_source) _source->Stop();
    _mumblesUntil = 0;
    // The flag is cleared before the event, so ended comes once, and a listener may start the next
    // line from within it.
    if (std::exchange(_isTalking, false)) ended();
}

bool Speech::IsTalking() const { return (_source && _source->IsPlaying()) || World::Get().time.now < _mumblesUntil; }

bool Speech::HasJustSaid(const Ref<AudioClip>& line) const { return _source && _source->clip == line && World::Get().time.now < _saidAt + A_MOMENT; }

void Speech::OnAnimate() {
    if (!IsTalking()) {
        if (std::exchange(_isTalking, false)) ended();
        return;
    }
    // Covers a voice that was started through Source() as well, so that its end is announced too.
    _isTalking = true;
    const double now = World::Get().time.now;
    if (now >= _nextShape) {
        _nextShape = now + SHAPE_SECONDS;
        Whim& whim = The<Whim>();
        const float loudness = now < _mumblesUntil ? whim.Between(0.0f, 1.0f) : _source->Loudness() / LOUD;
        // Below 0.08 the mouth is shut. Full loudness is capped at 0.75 and varied by 0.25 either
        // way, which gives 0.5 to 1; anything audible opens it by at least 0.1.
        _openness = loudness < 0.08f ? 0 : std::clamp(std::min(loudness, 1 - VARIETY) + whim.Between(-VARIETY, VARIETY), 0.1f, 1.0f);
    }
    if (!_mouth) return;
    Motion& motion = Motion::Of(Object());
    // A layer counts for one frame only, so a shape that is held must be laid again in each.
    motion.Layer(motion.Bind(*_mouth), _openness);
}
