/*
 * Keeps those who have begun apart from a queue of those who must wait. A source's Play asks for
 * the turn; Next, run in the world's sound step, tidies both lists and lets the front of the queue
 * begin after a short pause.
 */
#include "Turns.h"
#include "engine/core/World.h"

static constexpr double BREATH = 0.15;                      // seconds between two speakers
static constexpr double WORTH_WAITING = 3;                  // times its own length: a name comes soon or not at all, a sentence has time

Turns::Turns() { World::Get().During(World::SOUND, [this] { Next(); }); }

Ref<AudioSource> Turns::Speaker() const {
    const auto found = std::ranges::find_if(_speakers, [](const auto& source) { return source && source->pitch > 0 && source->IsPlaying() && source->Gain() > 0; });
    return found == _speakers.end() ? nullptr : *found;
}

bool Turns::Ask(AudioSource& source) {
    const auto speaker = Speaker();
    // A newcomer queues behind the others even in the silence between two speakers.
    if (source.mute || speaker == &source || (!speaker && _waiting.empty())) {
        if (std::ranges::find(_speakers, Ref(source)) == _speakers.end()) _speakers.push_back(source);
        return true;
    }
    // Who asks again goes to the back, and its waiting time starts anew.
    std::erase_if(_waiting, [&](const Waiting& one) { return one.source == &source; });
    _waiting.push_back({source});
    return false;
}

void Turns::Next() {
    const auto& time = World::Get().time;
    std::erase_if(_speakers, [](const auto& source) { return !source || !source->IsPlaying(); });
    if (Speaker()) _lastHeard = time.real;
    for (Waiting& one : _waiting) one.waited += time.realDelta;
    std::erase_if(_waiting, [](const Waiting& one) {
        if (!one.source || !one.source->IsWaiting()) return true;
        // A name of 0.5 s is dropped once it has waited more than 1.5 s; without a clip there is
        // no limit.
        if (!one.source->clip || one.waited <= WORTH_WAITING * one.source->clip->Length()) return false;
        one.source->Stop();
        return true;
    });
    if (_waiting.empty() || time.real - _lastHeard < BREATH) return;
    const Ref<AudioSource> next = _waiting.front().source;
    _waiting.pop_front();
    _speakers.push_back(next);
    next->Begin();
}
