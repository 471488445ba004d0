/*
 * Turns touches into holds: Take seizes the hat or hero under a finger that has just come down,
 * Carry moves it along, and Drop decides what letting go means. Each hold remembers its finger, so
 * several things can be carried at once. A hero that was never lifted is tickled and a lifted one
 * falls to the floor, while a hat goes to a head nearby or falls too.
 */
#include "Playroom.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/StateMachine.h"

COMPONENT(Playroom);

constexpr float LIFTS = 0.25f;                      // units that a finger moves before it carries a hero instead of tickling it
constexpr float NEAR = 1.1f;                        // units from the top of a head
constexpr float FALL_SECONDS = 0.4f;                // for one unit

static Vec3 PointUnder(Vec2 pixel) {
    const Camera& camera = *Camera::Main();
    // The depth is the camera's distance from the plane z = 0, in which the touched point is
    // sought: 10 for a camera at z = -10.
    return camera.ToWorld(pixel, -camera.Object().WorldPosition().z);
}

static bool IsUnder(const SceneObject& thing, const Vec3& point) {
    const auto sprites = thing.GetAllBelow<Sprite>();
    // The point is brought into each sprite's own space, so turned and scaled parts are tested
    // correctly.
    return std::any_of(sprites.begin(), sprites.end(), [&](const auto& sprite) { return sprite->Area().Has(Vec2(sprite->Object().FromWorld() * point)); });
}

static void Tell(const SceneObject& hero, const char* parameter, bool isOn) { hero.Get<StateMachine>()->Set(parameter, isOn); }

void Playroom::OnUpdate() {
    for (const Touch& touch : The<Fingers>().Touches()) {
        if (touch.phase == TouchPhase::Began) Take(touch);
        const auto hold = std::find_if(_holds.begin(), _holds.end(), [&](const Hold& one) { return one.finger == touch.finger; });
        // A finger that came down beside everything has no hold and is passed over until it lifts.
        if (hold == _holds.end()) continue;
        Carry(*hold, PointUnder(touch.position));
        if (touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Canceled) continue;
        // Copied first, because the erase destroys the element and Drop still needs it.
        const Hold ended = *hold;
        _holds.erase(hold);
        Drop(ended);
    }
}

void Playroom::Take(const Touch& touch) {
    const Vec3 point = PointUnder(touch.position);
    // The grip keeps the thing from jumping to the finger: a thing at x = 3 seized at x = 2.5
    // stays 0.5 to the right of it.
    const auto take = [&](SceneObject& thing) { _holds.push_back({touch.finger, thing, thing.WorldPosition() - point, false}); };
    // Hats come first, since one that is worn lies over its hero and could otherwise hardly be
    // taken off.
    for (const auto& hat : _hats)
        if (IsUnder(*hat, point)) return take(*hat);
    for (const auto& hero : _heroes)
        if (IsUnder(hero->Object(), point)) return take(hero->Object());
}

void Playroom::Carry(Hold& hold, const Vec3& finger) {
    SceneObject& thing = *hold.thing;
    const Vec3 place = finger + hold.grip;
    const bool isHero = bool(thing.Get<Puppet>());
    if (!hold.isLifted) {
        if (isHero && distance(place, thing.WorldPosition()) < LIFTS) return;
        hold.isLifted = true;
        KillTweens(thing);
        if (isHero) {
            for (const auto& director : World::Get().All<Director>()) Stop(*director);
            Tell(thing, "sitting", false);
            Tell(thing, "dragged", true);
        } else thing.SetParent(Object(), Keep::WorldPlace);     // off the head that wore it
    }
    thing.SetWorldPosition(place);
    if (isHero) return;
    // Heads get ready within 2.2 units, twice the distance at which Drop lets them catch, so they
    // react before the hat is close enough.
    for (const auto& hero : _heroes) Tell(hero->Object(), "ready", distance(hero->Slot("hat").WorldPosition(), place) < 2 * NEAR);
}

void Playroom::Stop(Director& director) {
    if (!director.IsPlaying()) return;
    director.Stop();
    for (const auto& hero : _heroes)                // one may be in the air
        if (!hero->Get<StateMachine>()->Number("sitting")) Fall(hero->Object(), Ease::InQuad);
}

void Playroom::Drop(const Hold& hold) {
    SceneObject& thing = *hold.thing;
    if (const auto hero = thing.Get<Puppet>()) {
        if (!hold.isLifted) return Tickle(*hero);
        return Fall(thing, Ease::InQuad, [&thing] { Tell(thing, "dragged", false); });
    }
    for (const auto& hero : _heroes) Tell(hero->Object(), "ready", false);
    // Being near is not enough: if Catch declines, the next hero is tried, and without a taker the
    // hat falls.
    for (const auto& hero : _heroes)
        if (distance(hero->Slot("hat").WorldPosition(), thing.WorldPosition()) < NEAR && hero->Catch(thing)) return;
    Fall(thing, Ease::OutBounce);
}

void Playroom::Tickle(Puppet& hero) {
    if (!_answers.empty()) hero.Get<StateMachine>()->On(_answers[std::size_t(The<Random>().Between(0, int(_answers.size())))]);
}

void Playroom::Fall(SceneObject& thing, Ease ease, std::function<void()> landed) {
    // Time grows with the root of the height, as in free fall: 1 unit takes 0.4 seconds, 4 units
    // take 0.8. A thing below the floor counts as height 0, which keeps the root valid.
    const float seconds = FALL_SECONDS * std::sqrt(std::max(0.0f, thing.WorldPosition().y - _floor));
    MoveTo(thing, Vec3(thing.WorldPosition().x, _floor, thing.WorldPosition().z), seconds).Ease(ease).OnDone(std::move(landed));
    TurnTo(thing, 0, seconds);
}
