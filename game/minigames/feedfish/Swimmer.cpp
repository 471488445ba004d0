/*
 * Moves a fish's body and picks its face. OnUpdate measures how its parent moves, derives the
 * turn, lean and wag from that, and ends with Blink. Events of the draggable above it set a mood,
 * and a touch sets the end of a giggle; a mood takes precedence over giggling, and giggling over
 * blinking.
 */
#include "Swimmer.h"
#include "SlotToMatchLoader.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/BcDraggable.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::FeedFish {

COMPONENT(Swimmer);

static constexpr Vec2 DRIFT{0.14f, 0.1f};           // units to each side
static constexpr float QUIET_WAG = 4, WAG_BY_SPEED = 3, WAGS = 14;      // radians a second, the same for each unit a second, degrees
static constexpr float LEAN = 3.5f, MOST_LEAN = 28; // degrees for each unit a second
static constexpr float TURNS_AT = 1.2f;             // units a second
static constexpr float SOFT = 9;                    // how quickly it follows, a second
static constexpr float WRIGGLES = 30, WRIGGLE_PACE = 26;    // degrees, radians a second
static constexpr float SNUG = 0.25f;                // the share of its drift that is left in a net
static constexpr double BLINKS = 0.12, LONGS = 0.9, GIGGLES = 0.8;     // seconds

void Swimmer::OnStart() {
    // Up to about a full turn, so that fish don't drift in step.
    _phase = The<Whim>().Between(0.0f, 6.28f);
    _last = Object().WorldPosition();
    _glances = Object().GetBelow<SingleSequenceAnimator>();
    const auto fish = Object().GetAbove<BcDraggable>();
    // Without a draggable above it the fish still swims and blinks, but has no moods and no
    // giggle.
    if (!fish) return;
    fish->OnItemDragStart.Add(this, &Swimmer::Wonder);
    fish->OnItemDragEnd.Add(this, &Swimmer::Calm);
    fish->OnItemReachedDestinationSlotEvent.Add(this, &Swimmer::Enjoy);
    if (const auto touch = fish->Get<KivRaycastReceiver>()) touch->OnTouch.Add(this, &Swimmer::Giggle);
}

void Swimmer::Wonder(BcDraggable&) { Show("-wow"); }
void Swimmer::Calm(BcDraggable&) { Show(""); }
void Swimmer::Enjoy(BcDraggable&) {
    Show("-yum");
    // The sideways drift shrinks from 0.14 to 0.035 units.
    _reach = SNUG;
}

void Swimmer::Giggle(KivRaycastHit) {
    _giggles = World::Get().time.now + GIGGLES;
    Presentation::SoundManagerGame::PlaySfx("squeak", Object());
}

void Swimmer::Show(const std::string& mood) {
    _mood = mood;
    // An empty mood shows the plain face and lets Blink take over again.
    _face->art = _faces + mood;
}

void Swimmer::Blink() {
    const double now = World::Get().time.now, since = now - _nextBlink;
    if (!_mood.empty() || (_glances && _glances->IsPlaying())) return;
    if (now < _giggles) {
        _face->art = _faces + "-yum";
        // Set back by the length of a blink and a longing look, so that the first frame after the
        // giggle finds both over, shows the plain face and draws a new time.
        _nextBlink = _giggles - BLINKS - LONGS;
        return;
    }
    if (since < 0) return;
    // Up to 0.12 seconds the eyes are shut, until 1.02 the fish looks towards its net, then the
    // face is plain until the next blink, 1.5 to 4.5 seconds on.
    _face->art = _faces + (since < BLINKS ? "-blink" : since < BLINKS + LONGS ? Longing() : "");
    if (since >= BLINKS + LONGS) _nextBlink = now + The<Whim>().Between(1.5f, 4.5f);
}

// Pretends that a blink has just ended, so the longing look comes at once.
void Swimmer::LookAtFood() { _nextBlink = World::Get().time.now - BLINKS; }

const char* Swimmer::Longing() const {
    const auto fish = Object().GetAbove<DraggableToMatchLoader>();
    if (!fish) return "";
    const bool isRight = fish->SlotToMatch()->Object().WorldPosition().x > Object().WorldPosition().x;
    // A mirrored fish shows its drawings the other way round: to look right it needs the one for
    // left.
    return isRight == (Object().scale.x > 0) ? "-hungry-right" : "-hungry-left";
}

void Swimmer::OnUpdate() {
    const float passed = float(World::Get().time.delta);
    // A frame without any time would divide by zero below.
    if (passed <= 0) return;
    SceneObject& body = Object();
    const Vec3 place = body.Parent()->WorldPosition();
    // At 60 frames a second this is 0.15. The limit of 1 keeps a long frame from overshooting.
    const float follows = std::min(SOFT * passed, 1.0f);
    // Measured at the parent, so the fish's own drift doesn't count as speed.
    _speed += (Vec2(place - std::exchange(_last, place)) / passed - _speed) * follows;

    const float now = float(World::Get().time.now) + _phase;
    body.position = {DRIFT.x * _reach * std::sin(0.9f * now), DRIFT.y * _reach * std::sin(1.7f * now), 0};
    // Below 1.2 units a second it keeps its side, so slow movements don't make it flip to and fro.
    const float side = std::abs(_speed.x) > TURNS_AT && _turns ? std::copysign(1.0f, _speed.x) : body.scale.x < 0 ? -1.0f : 1.0f;
    body.scale.x = side * std::abs(body.scale.x);
    // A fish that turns leans by its vertical speed, mirrored with its side; one that doesn't
    // leans against its sideways speed. 4 units a second give 14 degrees, and from 8 on it stays
    // at 28.
    const float lean = std::clamp(_speed.y * LEAN * (_turns ? side : 0) - (_turns ? 0 : _speed.x * LEAN), -MOST_LEAN, MOST_LEAN);
    const float wriggle = World::Get().time.now < _giggles ? WRIGGLES * std::sin(WRIGGLE_PACE * now) : 0;
    body.rotation.z += (lean + wriggle - body.rotation.z) * follows;

    // Adds up the angle instead of multiplying time by the pace, so the tails don't jump when the
    // speed changes. The pace goes from 4 at rest to 22 at 6 units a second or more.
    _wag += passed * (QUIET_WAG + WAG_BY_SPEED * std::min(length(_speed), 6.0f));
    // Each tail is one radian ahead of the one before it.
    for (std::size_t i = 0; i < _tails.size(); ++i) _tails[i]->rotation.z = WAGS * std::sin(_wag + float(i));
    Blink();
}

}
