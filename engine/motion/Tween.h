#pragma once
#include "Ease.h"
#include "engine/core/World.h"

/// A change that takes some time, counted from the frame after the one it was made in. Copies are handles to the same change; it
/// ends silently with the thing it changes. An empty handle can be asked and stopped like one that is over.
class Tween {
public:
    using Setter = std::function<void(float share)>;
    enum Loops { RESTART, BACK_AND_FORTH, ADD_UP };
    static constexpr int ENDLESS = -1;

    Tween() = default;
    /// 'begin' runs when the change really begins, after the delay: it reads the start values and returns what sets a share of the way.
    Tween(Ref<Tracked> target, float seconds, std::function<Setter()> begin);

    Tween& Ease(::Ease ease);
    Tween& Ease(Curve curve);
    Tween& Delay(float seconds);
    /// What is called on the way is called anew in each round, but not on a way back.
    Tween& Loop(int times, Loops how = RESTART);
    /// On real time: goes on while the game's time stands still.
    Tween& Unscaled();
    /// Empty calls are passed over.
    Tween& OnBegin(std::function<void()> call);
    Tween& OnDone(std::function<void()> call);
    Tween& OnKill(std::function<void()> call);
    template <class T, std::derived_from<T> U> Tween& OnBegin(U* target, void (T::*operation)()) { return OnBegin(Handler<>(target, operation)); }
    template <class T, std::derived_from<T> U> Tween& OnDone(U* target, void (T::*operation)()) { return OnDone(Handler<>(target, operation)); }
    template <class T, std::derived_from<T> U> Tween& OnKill(U* target, void (T::*operation)()) { return OnKill(Handler<>(target, operation)); }

    /// Neither over nor killed; also while it is delayed or paused.
    bool Running() const;
    /// For routines: AWAIT(tween.Over()).
    Wait Over() const;
    /// Ends it where it is; only OnKill is called.
    void Kill() const;
    /// Jumps to the end; what lies on the way is called. An endless one ends its present round.
    void Complete() const;
    void Pause() const;
    void Resume() const;
    /// Shows its beginning again and waits there for Resume.
    void Rewind() const;
    /// From the beginning, with the start values read the first time.
    void Restart() const;

private:
    friend class Sequence;
    friend void KillTweens(const Tracked& target);
    friend void CompleteTweens(const Tracked& target);
    struct State;
    struct Clockwork;
    Tween& Add(std::vector<std::function<void()>>& calls, std::function<void()> call);

    std::shared_ptr<State> _state;
};
/// All that change an object and its components, or one component alone.
void KillTweens(const Tracked& target);
void CompleteTweens(const Tracked& target);

/// Tweens, calls and pauses after or beside each other. A sequence is a tween itself, and can stand in another.
class Sequence : public Tween {
public:
    explicit Sequence(Ref<Tracked> owner) : Tween(owner, 0, nullptr) {}
    /// At the end of what stands there.
    Sequence& Append(const Tween& tween);
    /// Where the element appended last begins; calls and intervals count as elements.
    Sequence& Join(const Tween& tween);
    Sequence& Insert(float at, const Tween& tween);
    Sequence& Interval(float seconds);
    Sequence& Call(std::function<void()> call);
    template <class T, std::derived_from<T> U> Sequence& Call(U* target, void (T::*operation)()) { return Call(Handler<>(target, operation)); }

private:
    Sequence& Put(double at, const Tween& tween);
};

/// Any field of a thing: To(*bear, bear->position, {3, 0, 0}, 0.5f), To(*lamp, lamp->color.a, 0, 1).
template <class T> Tween To(Tracked& owner, T& field, std::type_identity_t<T> to, float seconds) {
    return {owner, seconds, [&field, to] { return [&field, from = field, to](float share) { field = Blend(from, to, share); }; }};
}
/// What only a call can change: To<float>(*this, 0, 1, 2, [this](float light) { ... }).
template <class T> Tween To(Tracked& owner, std::type_identity_t<T> from, std::type_identity_t<T> to, float seconds, std::function<void(T)> set) {
    return {owner, seconds, [=] { return [=](float share) { set(Blend(from, to, share)); }; }};
}
/// To a point of the world, wherever the parent goes meanwhile.
Tween MoveTo(SceneObject& object, const Vec3& place, float seconds);
/// To what is at that point now and goes with the parent, as in a window that is turned.
Tween GlideTo(SceneObject& object, const Vec3& place, float seconds);
/// The short way round; To(*wheel, wheel->rotation.z, 720, 1) goes past a full turn.
Tween TurnTo(SceneObject& object, const Angles& angles, float seconds);
/// From where it stands through points of the world, smoothly and at an even pace.
Tween Along(SceneObject& object, std::vector<Vec3> points, float seconds);
/// Springs out by 'strength' and swings back to where it was.
Tween Punch(Tracked& owner, Vec3& field, const Vec3& strength, float seconds, int swings = 5);
/// Trembles: 'vibrato' jolts a second; 'randomness', 0 to 180, makes them uneven.
Tween Shake(Tracked& owner, Vec3& field, const Vec3& strength, float seconds, int vibrato = 10, float randomness = 90, bool fadesOut = true);
