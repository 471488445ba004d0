/*
 * Changes values over time, driven once a frame by a clockwork that lists the running states.
 * Copies of a tween share one State, which is either a leaf with a setter or a sequence of
 * elements. Advance hands a state its age through Seek; a leaf turns that into a share for its
 * setter, while a sequence passes it on through Play, which makes the calls of its elements in
 * order. Look and Show set values without any calls, for ways back and for rewinding. A call may
 * change the tween that makes it, so the loops that make calls count by index and copy what they
 * work on.
 */
#include "Tween.h"
#include "engine/core/Random.h"
#include "engine/core/Weed.h"
#include <numbers>

constexpr int SAMPLES = 10;                         // a piece of a path, to measure its length

struct Tween::State {
    struct Element { double at; std::shared_ptr<State> state; };
    using Calls = std::vector<std::function<void()>>;

    Ref<Tracked> target;
    // Runs at the first Seek after the delay and is emptied there, so a restart goes on with the
    // setter and the start values it has read.
    std::function<Setter()> begin;
    Setter set;
    std::vector<Element> elements;                  // of a sequence
    double length = 0, delay = 0, lastAt = 0;
    double born = 0, held = 0;                      // 'held': how old it was when it was paused
    double played = -1;                             // how far the present round of a sequence has come
    std::int64_t bornIn = 0;
    int times = 1, round = 0;
    Loops how = RESTART;
    ::Ease ease = USUAL_EASE;
    Curve curve;
    // isOver alone means that the end was reached; a killed one has isKilled too, and Revive
    // leaves such an element over.
    bool isUnscaled = false, isElement = false, isListed = false, isPaused = false, hasBegun = false, isOver = false, isKilled = false;
    Calls begun, done, killed;

    double Now() const { return isUnscaled ? World::Get().time.real : World::Get().time.now; }
    // An endless one counts to the end of its present round, which gives Complete and Put a finite
    // number: delay 1 and length 2 in round 3 make 1 + 2 * 4 = 9.
    double Total() const { return delay + length * (times == ENDLESS ? round + 1 : std::max(times, 1)); }
    /// How many rounds lie before a time after the delay.
    double Rounds(double time) const {
        const double all = times == ENDLESS ? HUGE_VAL : std::max(times, 1);
        // Without a length all rounds are past as soon as the delay is, which is how a call in a
        // sequence comes due; an endless one stays at 0 instead.
        if (length <= 0) return time < 0 || times == ENDLESS ? 0 : all;
        return std::clamp(time / length, 0.0, all);
    }
    // The very end belongs to the last round: 3 rounds of 3 give round 2, whose share is then 1.
    int RoundAt(double rounds) const { return times == ENDLESS ? int(rounds) : std::min(int(rounds), std::max(times, 1) - 1); }
    bool IsWayBack() const { return how == BACK_AND_FORTH && round % 2; }

    /// A call may add others, restart the tween or let go of it.
    static void Run(const Calls& calls) {
        for (std::size_t i = 0; i < calls.size(); ++i) {
            const auto call = calls[i];
            call();
        }
    }

    /// Brings everything to this age; what lies on the way happens in order.
    void Seek(double time) {
        if (isOver) return;
        if (!target) { End(); return; }
        if ((time -= delay) < 0) return;
        if (!std::exchange(hasBegun, true)) {
            Run(begun);
            if (isOver) return;
            if (begin) set = std::exchange(begin, nullptr)();
        }
        const double rounds = Rounds(time);
        const int at = RoundAt(rounds);
        // A leaf may leap over rounds, since only its latest value shows; a sequence plays each
        // one to its end, so that the calls on the way are made.
        if (set) {
            round = at;
            Set(rounds - at);
        } else {
            while (round < at && !isOver) {
                Play(length);
                if (how != BACK_AND_FORTH) Show(0);
                Revive();
                ++round;
            }
            Play((rounds - at) * length);
        }
        if (isOver || times == ENDLESS || rounds < std::max(times, 1)) return;
        // Set before the calls, because one of them may restart the tween and that must not be
        // undone.
        isOver = true;
        Run(done);
    }

    void Set(double share) {
        const float time = float(IsWayBack() ? 1 - share : share);
        set((curve.keys.empty() ? Eased(ease, time) : curve.At(time)) + (how == ADD_UP ? float(round) : 0));
    }

    /// Goes on within the present round, from one beginning or end of an element to the next, so that calls keep their order however
    /// long a frame is.
    void Play(double time) {
        if (IsWayBack()) return Show(length - time);
        time += World::MOMENT;                      // what ends with the round ends in it
        // Each pass goes to the nearest edge after 'played', or to 'time' if there is none before
        // it. With elements at 0 and 2, each a second long, a frame that takes the whole round
        // stops at 0, just after 1, at 2 and at the end.
        for (double next = -1; next < time && !isOver; played = next) {
            next = time;
            for (const auto& [at, element] : elements)
                if (!element->isOver)
                    for (const double edge : {at, at + element->Total() + World::MOMENT})
                        if (edge > played && edge < next) next = edge;
            for (std::size_t i = 0; i < elements.size() && !isOver; ++i) {
                const auto [at, element] = elements[i];
                if (at <= next) element->Seek(next - at);
            }
        }
    }
    /// Looks as it did at this time of the round, without calls: what has not begun gives way to what came before it.
    void Show(double time) {
        const auto hasBegun = [time](const Element& one) { return one.at + one.state->delay <= time; };
        // What is still to come goes backwards, so where two change one field the earlier one
        // writes its start value last. Then those that have begun write over it, the latest last.
        for (auto one = elements.rbegin(); one != elements.rend(); ++one)
            if (!hasBegun(*one)) one->state->Look(time - one->at);
        for (const Element& one : elements)
            if (hasBegun(one)) one.state->Look(time - one.at);
    }
    void Look(double time) {
        if (isKilled || !target) return;
        const double rounds = Rounds(time - delay);
        // Rounds is cut off at 0, so a time before the delay shows the beginning. On a way back,
        // 1.25 rounds give 1 - 1.25 + 1 = 0.75 of the length.
        round = RoundAt(rounds);
        if (set) Set(rounds - round);
        else Show(IsWayBack() ? length * (1 - rounds + round) : length * (rounds - round));
    }
    /// Ready to be played again.
    void Revive() {
        // The state's own round is left alone: Seek counts it on after this, and Rewind has set it
        // through Look.
        played = -1;
        for (const auto& [at, element] : elements) {
            element->isOver = element->isKilled;
            element->hasBegun = false;
            element->round = 0;
            element->Revive();
        }
    }

    void End() { isOver = isKilled = true; }
    void Kill() {
        if (isOver) return;
        End();
        Run(killed);
    }
    void Complete() {
        if (times == ENDLESS) times = round + 1;
        Seek(Total() + World::MOMENT);
    }
    const SceneObject* Object() const {
        if (const auto* part = dynamic_cast<const Component*>(target.Get())) return &part->Object();
        return dynamic_cast<const SceneObject*>(target.Get());
    }
    bool Changes(const Tracked& thing) const { return target.Get() == &thing || static_cast<const Tracked*>(Object()) == &thing; }
    /// Does something to this, or to those elements, that change a thing.
    void OnThing(const Tracked& thing, void (State::*act)()) {
        // The elements are asked even if the state itself does not match, as a sequence may belong
        // to another thing than they change.
        if (Changes(thing)) (this->*act)();
        for (std::size_t i = 0; i < elements.size(); ++i) {
            const auto element = elements[i].state;
            element->OnThing(thing, act);
        }
    }
};

/// All tweens that run; moves them once a frame.
struct Tween::Clockwork {
    std::vector<std::shared_ptr<State>> all;

    Clockwork() { World::Get().During(World::TWEENS, [this] { Advance(); }); }

    void List(const std::shared_ptr<State>& state) {
        state->born = state->Now();
        state->bornIn = World::Get().time.frame;
        if (!std::exchange(state->isListed, true)) all.push_back(state);
    }
    void Advance() {
        for (std::size_t i = 0, count = all.size(); i < count; ++i) {       // what begins meanwhile has its turn in the next frame
            const auto state = all[i];
            if (state->isElement || state->isPaused || state->bornIn == World::Get().time.frame) continue;
            try {
                state->Seek(state->Now() - state->born + World::MOMENT);
            } catch (const std::exception& error) {
                const SceneObject* object = state->Object();
                // Ended, so that it does not fail again in every frame; the other tweens go on.
                state->End();
                Log::Error(error.what(), "a tween" + (object ? " of " + object->Path() : ""));
            }
        }
        // The condition also clears isListed of what it picks, so that Rewind can list it again;
        // the negated assignment is always true.
        Weed(all, [](const auto& state) { return (state->isElement || state->isOver || !state->target) && !(state->isListed = false); });
    }
    void OnThing(const Tracked& thing, void (State::*act)()) {
        for (std::size_t i = 0; i < all.size(); ++i) {
            const auto state = all[i];
            state->OnThing(thing, act);
        }
    }
};

Tween::Tween(Ref<Tracked> target, float seconds, std::function<Setter()> begin) : _state(std::make_shared<State>()) {
    _state->target = target;
    _state->length = seconds;
    _state->begin = std::move(begin);
    // Listed at once, so nothing has to start it. The clockwork passes it over in this frame, so
    // Delay, Loop and the like still come in time.
    The<Clockwork>().List(_state);
}

Tween& Tween::Ease(::Ease ease) { _state->ease = ease; return *this; }
// A curve with keys wins over an ease, whichever was set last, since Set asks for it first.
Tween& Tween::Ease(Curve curve) { _state->curve = std::move(curve); return *this; }
Tween& Tween::Delay(float seconds) { _state->delay = seconds; return *this; }
Tween& Tween::Loop(int times, Loops how) { _state->times = times; _state->how = how; return *this; }
// The birth is read again because it must come from the same clock as the age.
Tween& Tween::Unscaled() { _state->isUnscaled = true; _state->born = _state->Now(); return *this; }
Tween& Tween::Add(std::vector<std::function<void()>>& calls, std::function<void()> call) {
    if (call) calls.push_back(std::move(call));
    return *this;
}
Tween& Tween::OnBegin(std::function<void()> call) { return Add(_state->begun, std::move(call)); }
Tween& Tween::OnDone(std::function<void()> call) { return Add(_state->done, std::move(call)); }
Tween& Tween::OnKill(std::function<void()> call) { return Add(_state->killed, std::move(call)); }

bool Tween::Running() const { return _state && !_state->isOver && _state->target; }
Wait Tween::Over() const { return Until([tween = *this] { return !tween.Running(); }); }

void Tween::Kill() const {
    if (const auto state = _state; Running()) state->Kill();    // a call may drop the last handle
}
void Tween::Complete() const {
    if (const auto state = _state; Running()) state->Complete();
}

void Tween::Pause() const {
    // Keeps the age, and Resume moves the birth to fit it: held 1.5 and resumed at 20 gives 18.5.
    if (Running() && !std::exchange(_state->isPaused, true)) _state->held = _state->Now() - _state->born;
}
void Tween::Resume() const {
    if (Running() && std::exchange(_state->isPaused, false)) _state->born = _state->Now() - _state->held;
}

void Tween::Rewind() const {
    if (!_state || !_state->target) return;
    // Cleared first, since Look passes over a killed tween.
    _state->isKilled = _state->isOver = _state->hasBegun = false;
    _state->Look(0);
    _state->Revive();
    // One that is over may have left the list and needs a new entry.
    The<Clockwork>().List(_state);
    _state->isPaused = true;
    _state->held = 0;
}
void Tween::Restart() const {
    Rewind();
    Resume();
}

void KillTweens(const Tracked& target) { The<Tween::Clockwork>().OnThing(target, &Tween::State::Kill); }
void CompleteTweens(const Tracked& target) { The<Tween::Clockwork>().OnThing(target, &Tween::State::Complete); }

// Sequence

Sequence& Sequence::Put(double at, const Tween& tween) {
    if (!tween._state) return *this;
    tween._state->isElement = true;
    _state->elements.push_back({at, tween._state});
    _state->lastAt = at;
    // The total is taken now, so delay and rounds have to be set before the tween is put in. At 1,
    // with delay 0.5, length 2 and two rounds, it reaches to 5.5.
    _state->length = std::max(_state->length, at + tween._state->Total());
    return *this;
}
// Goes after the longest, not the last: 2 seconds joined by 5 put the next element at 5.
Sequence& Sequence::Append(const Tween& tween) { return Put(_state->length, tween); }
Sequence& Sequence::Join(const Tween& tween) { return Put(_state->lastAt, tween); }
Sequence& Sequence::Insert(float at, const Tween& tween) {
    const double lastAt = _state->lastAt;
    Put(at, tween);
    // Put has moved lastAt; it goes back so that Join still stands beside what was appended.
    _state->lastAt = lastAt;
    return *this;
}
Sequence& Sequence::Interval(float seconds) { return Append(Tween(_state->target, seconds, nullptr)); }
// Having no length, it is over and makes its call at the first Seek that reaches it; Revive
// readies it for the next round.
Sequence& Sequence::Call(std::function<void()> call) { return Append(Tween(_state->target, 0, nullptr).OnDone(std::move(call))); }

// Kinds that are more than a field on its way

Tween MoveTo(SceneObject& object, const Vec3& place, float seconds) {
    return {object, seconds, [&object, place] {
        return [&object, from = object.WorldPosition(), place](float share) { object.SetWorldPosition(Blend(from, place, share)); };
    }};
}

Tween GlideTo(SceneObject& object, const Vec3& place, float seconds) {
    // The point is taken into the parent's space when this is called, but the start is read after
    // the delay.
    return To<Vec3>(object, object.position, object.Parent() ? Vec3(object.Parent()->FromWorld() * place) : place, seconds);
}

Tween TurnTo(SceneObject& object, const Angles& angles, float seconds) {
    return {object, seconds, [&object, angles] {
        const Angles from = object.rotation;
        Vec3 way;
        // The remainder lies between -180 and 180: from 350 to 10 it is 20, so the angle runs on
        // to 370.
        for (int axis = 0; axis < 3; ++axis) way[axis] = std::remainder(angles[axis] - from[axis], 360.0f);
        return [&object, from, way](float share) { object.rotation = from + way * share; };
    }};
}

/// Catmull-Rom: the point at a share of the piece between b and c.
static Vec3 Between(const Vec3& a, const Vec3& b, const Vec3& c, const Vec3& d, float t) {
    // t = 0 gives b and t = 1 gives c, so the pieces meet in their points; a and d only bend the
    // way.
    return b + t / 2 * (c - a + t * (2.0f * a - 5.0f * b + 4.0f * c - d + t * (3.0f * (b - c) + d - a)));
}

Tween Along(SceneObject& object, std::vector<Vec3> points, float seconds) {
    return {object, seconds, [&object, points]() mutable {
        points.insert(points.begin(), object.WorldPosition());
        const auto at = [points](float piece) {
            // The whole part of 'piece' picks the piece and the rest is the share of it. The last
            // point is share 1 of the last piece; neighbours missing at either end are replaced by
            // the end point.
            const int last = int(points.size()) - 1, index = std::clamp(int(piece), 0, std::max(last - 1, 0));
            const auto point = [&](int i) { return points[std::size_t(std::clamp(i, 0, last))]; };
            return Between(point(index - 1), point(index), point(index + 1), point(index + 2), piece - float(index));
        };
        std::vector<float> lengths{0};                          // from the start to each sample
        for (std::size_t i = 1; i <= SAMPLES * (points.size() - 1); ++i)
            lengths.push_back(lengths.back() + distance(at(float(i - 1) / SAMPLES), at(float(i) / SAMPLES)));
        return [&object, at, lengths](float share) {
            const float way = share * lengths.back();
            // The first and last lengths stay out of the search, so next[-1] and *next both exist
            // at shares 0 and 1. With lengths 0, 1 and 3, a share of 0.5 is way 1.5 and sample
            // 1.25. The test below keeps equal lengths from dividing by zero.
            const auto next = std::upper_bound(lengths.begin() + 1, lengths.end() - 1, way);
            const float from = next[-1], sample = float(next - lengths.begin() - 1) + (*next > from ? (way - from) / (*next - from) : 0);
            object.SetWorldPosition(at(sample / SAMPLES));
        };
    }};
}

Tween Punch(Tracked& owner, Vec3& field, const Vec3& strength, float seconds, int swings) {
    return Tween(owner, seconds, [=, &field] {
        return [=, &field, from = field](float share) {
            // A swing is half a wave, and the squared rest lets it die away: with 5 swings, a
            // share of 0.1 stands at 0.81 of the strength.
            field = from + strength * (std::sin(share * float(swings) * std::numbers::pi_v<float>) * (1 - share) * (1 - share));
        };
    }).Ease(Ease::Linear);
}

Tween Shake(Tracked& owner, Vec3& field, const Vec3& strength, float seconds, int vibrato, float randomness, bool fadesOut) {
    return Tween(owner, seconds, [=, &field] {
        // At least 2, so that one jolt lies between the two rests.
        const int count = std::max(2, int(std::lround(float(vibrato) * seconds)));
        std::vector<Vec3> jolts(std::size_t(count) + 1);        // the first and the last are rest
        for (int i = 1; i < count; ++i)
            for (int axis = 0; axis < 3; ++axis) {
                // x and z change sides at each jolt, y at every second one, so the jolts visit all
                // four corners of x and y instead of one line.
                const bool isBack = (axis == 1 ? i / 2 : i) % 2;
                // A randomness of 90 takes up to half the strength away; fading leaves the first
                // of 5 jolts 0.8.
                const float size = strength[axis] * (1 - The<Whim>().Between(0.0f, randomness / 180)) * (fadesOut ? 1 - float(i) / float(count) : 1);
                jolts[std::size_t(i)][axis] = isBack ? -size : size;
            }
        return [=, &field, from = field](float share) {
            const float at = std::clamp(share, 0.0f, 1.0f) * float(count);
            // Kept below count, so that last + 1 exists at share 1.
            const auto last = std::size_t(std::min(int(at), count - 1));
            field = from + Blend(jolts[last], jolts[last + 1], Eased(Ease::InOutSine, at - float(last)));
        };
    }).Ease(Ease::Linear);
}
