/*
 * A drag moves the content at once and gathers speed; OnUpdate then lets it roll, spring back or
 * glide. Each of them works on distances from the present place, so outside moves do no harm.
 * Inside gives the content's box in window coordinates, on which the ends and shares rest.
 * OnLateUpdate comes after and reports whatever has changed since the last frame.
 */
#include "ScrollView.h"
#include "Fingers.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

COMPONENT(ScrollView);

static constexpr float FRICTION = 2.2f, SPRING = 11, SMOOTHING = 20;        // per second
static constexpr float LEAST = 0.3f;                                        // units that no eye sees
static constexpr float NOTHING = 0.01f;                                     // what rounding leaves; else a list at rest would move for ever
static constexpr float ROLLS = 100;                                         // units a second: slower ones take taps

/// Beyond an end the content follows the finger less and less; Pull is the way back, from what is seen to what was pulled.
static Vec2 Seen(Vec2 pull, Vec2 room) { return room * pull / (room + abs(pull)); }
// With a room of 100, a pull of 100 is seen as 50, and 50 seen leads back to 100. The least
// divisor of 1 keeps the result finite when what is seen reaches the room.
static Vec2 Pull(Vec2 seen, Vec2 room) { return room * seen / max(room - abs(seen), Vec2(1)); }

void ScrollView::OnEnable() { The<Fingers>().touched.Add(this, &ScrollView::Touched); }

void ScrollView::OnDisable() {
    The<Fingers>().touched.Remove(this, &ScrollView::Touched);
    _finger = NONE;
    Stop();
}

Box ScrollView::Inside() const {
    Stage::Measure(*_content);                              // it may have grown since the last picture
    const Vec2 corner = Object().Bounds().from;
    const Box box = _content->ToParent() * _content->Bounds();
    return {box.from - corner, box.to - corner};
}

Vec2 ScrollView::Excess() const { return _content ? Excess({0, 0}) : Vec2(0); }

// Positive is a gap at the left or bottom, negative one at the right or top; taking it off the
// position closes the gap. In a window of 100, content from 20 to 320 gives 20, and from -230 to
// 70 gives -30. Content of 60 with pivot 1 has 40 to spare and rests from 40 to 100.
Vec2 ScrollView::Excess(Vec2 shift) const {
    const Box content = Inside();
    const Vec2 window = Object().Extent(), spare = max(window - content.Size(), Vec2(0));   // a short content rests at the end of its pivot
    const Vec2 low = content.from + shift - spare * _content->pivot, high = content.to + shift + spare * (1.0f - _content->pivot) - window;
    const Vec2 excess = (max(low, Vec2(0)) + min(high, Vec2(0))) * Vec2(horizontal, vertical);
    return excess * Vec2(greaterThan(abs(excess), Vec2(NOTHING)));
}

Vec2 ScrollView::Share() const {
    if (!_content) return {0, 0};
    const Box content = Inside();
    const Vec2 hidden = content.Size() - Object().Extent();
    return {hidden.x > NOTHING ? -content.from.x / hidden.x : 0, hidden.y > NOTHING ? -content.from.y / hidden.y : 0};
}

void ScrollView::SetShare(Vec2 share) {
    if (!_content) return;
    Stop();
    const Box content = Inside();
    const Vec2 hidden = content.Size() - Object().Extent();
    // The content should begin at minus share times hidden. With 200 hidden and a beginning at
    // -50, a share of 0.75 moves it by -100, to -150.
    for (int i = 0; i < 2; ++i)
        if (hidden[i] > NOTHING && (i ? vertical : horizontal)) _content->position[i] -= share[i] * hidden[i] + content.from[i];
}

void ScrollView::Centre(const SceneObject& part) {
    if (!_content) return;
    Stop();
    Stage::Measure(*_content);
    const Vec2 way = Object().Bounds().Middle() - Object().FromWorld() * part.ToWorld() * part.Bounds().Middle();
    const Vec2 free = way * Vec2(horizontal, vertical);
    // Whatever gap the full shift would open is taken off it beforehand.
    _content->position += Vec3(free - Excess(free), 0);
}

// Leaves _finger alone, so a drag under way goes on.
void ScrollView::Stop() {
    _velocity = _pushed = _way = {0, 0};
    _isGliding = false;
}

// The speed is kept, so a glide begins as fast as the finger let go.
void ScrollView::GlideBy(Vec2 way) {
    _way = way;
    _isGliding = true;
}

void ScrollView::OnDraw(const View& view) { view.Catch(Object(), Object().Bounds()); }      // also between the things in it

void ScrollView::Touched(Touch& touch) {
    if (length(_velocity) > ROLLS && touch.target && touch.target->IsBelow(Object())) touch.Hush();
}

void ScrollView::OnBeginDrag(Touch& touch) {
    const Vec2 way = abs(touch.position - touch.start);
    // Drags mainly along a direction that is switched off are passed on, for instance to a list
    // around this one.
    if (!(way.x > way.y ? horizontal : vertical)) return touch.PassOn();
    if (IsDragged()) return;                                // the first finger leads
    Stop();
    _finger = touch.finger;
}

void ScrollView::OnDrag(Touch& touch) {
    if (touch.finger != _finger || !_content) return;
    const Vec2 way = touch.DeltaIn(Object()) * Vec2(horizontal, vertical);
    _pushed += way;
    Vec2 follows = way;
    if (elastic) {
        // Resistance is undone, the finger's way added, and resistance applied anew, so the result
        // does not depend on how the way is split into frames. In a window of 200, an excess of 50
        // means a pull of 100; 100 more make 200, seen as 66.7, so the content follows by 16.7.
        const Vec2 room = Object().Extent() / 2.0f, excess = Excess(), free = Pull(excess, room) - excess + way, beyond = Excess(free);
        follows = free - beyond + Seen(beyond, room);
    }
    _content->position += Vec3(follows, 0);
}

void ScrollView::OnEndDrag(Touch& touch) {
    if (touch.finger == _finger) _finger = NONE;
}

void ScrollView::OnUpdate() {
    const float time = float(World::Get().time.realDelta);  // a menu scrolls while the game is paused
    if (time <= 0 || !_content) return;
    if (IsDragged()) {
        // Smoothed over time, so a finger that rests before lifting throws nothing. At 60 frames a
        // second each new speed counts for about 28 percent.
        _velocity = mix(_velocity, std::exchange(_pushed, Vec2(0)) / time, 1 - std::exp(-SMOOTHING * time));
        return;
    }
    if (!inertia && !_isGliding) _velocity = {0, 0};
    if (The<Fingers>().Hold(Object())) {                    // a resting finger stops it; a glide goes on afterwards
        _velocity = {0, 0};
        return;
    }
    // The offset from the goal, which is why a glide's way is negated. A glide heads for its own
    // goal and heeds no ends.
    const Vec2 rest = _isGliding ? -_way : elastic ? Excess() : Vec2(0);
    Vec2 way{0, 0};
    for (int i = 0; i < 2; ++i) {                           // exact at any frame time
        if (rest[i] != 0 || _isGliding) {
            // A critically damped spring, which arrives without swinging. From rest, a glide of
            // 100 covers about 30 in its first tenth of a second.
            const float push = _velocity[i] + SPRING * rest[i], decay = std::exp(-SPRING * time), left = (rest[i] + push * time) * decay;
            // Slow as well as near, or it would be caught while passing through. The step is then
            // exactly what remains, which lets _way reach zero and the glide end.
            const bool isThere = std::abs(left) < LEAST && std::abs(_velocity[i]) < LEAST * SPRING;
            way[i] = (isThere ? 0 : left) - rest[i];
            _velocity[i] = isThere ? 0 : (_velocity[i] - SPRING * push * time) * decay;
        } else {
            const float decay = std::exp(-FRICTION * time);
            // Adds up the fading speed over the frame; left alone, 1100 units a second roll about
            // 500 units.
            way[i] = _velocity[i] * (1 - decay) / FRICTION;
            _velocity[i] = std::abs(_velocity[i]) < LEAST * SPRING ? 0 : _velocity[i] * decay;
        }
    }
    _way -= way;
    _isGliding &= _way != Vec2(0);
    _content->position += Vec3(way, 0);
}

void ScrollView::OnLateUpdate() {
    if (!_content) return;
    const std::pair now(Inside(), Object().Extent());
    if (std::exchange(_shown, now) == now) return;
    moved();
    // Listeners may move the content or take it away. Reading it again keeps their own moves from
    // raising the event in the next frame.
    if (_content) _shown.first = Inside();
}
