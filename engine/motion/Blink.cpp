/*
 * Lays a blink over its object's motion from time to time: _next is when a blink starts, and once
 * its clip is over, OnAnimate draws the next start.
 */
#include "Blink.h"
#include "Puppet.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"

COMPONENT(Blink, 5);                                // after the machines, whose lids it moves

// The chance of a second blink, and the seconds before it.
constexpr float TWICE = 0.15f, PAUSE = 0.1f;

void Blink::OnEnable() { _next = World::Get().time.now + The<Whim>().Between(0.0f, _to); }

void Blink::OnAnimate() {
    const double now = World::Get().time.now;
    if (!_clip || now < _next) return;
    Motion& motion = Motion::Of(Object());
    const auto& clip = motion.Bind(*_clip);
    // True only in the first frame of a blink. The lids are looked at just then, and the answer
    // holds until the blink is over.
    const bool isNew = now - World::Get().time.delta < _next;
    if (isNew) {
        const auto puppet = Get<Puppet>();
        const auto lids = puppet ? puppet->Part("lids") : nullptr;
        _isBusy = lids && !lids->Get<Sprite>()->art.empty();
    }
    if (!_isBusy) motion.Layer(clip, now - _next);
    if (now < _next + clip.length) return;
    Whim& whim = The<Whim>();
    _next = now + (whim.Chance(TWICE) ? PAUSE : whim.Between(_from, _to));
}
