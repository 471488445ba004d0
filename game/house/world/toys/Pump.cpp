/*
 * Counts strokes and turns them into a balloon that swells on the port, then bursts, whirls away
 * unfilled or is let go full. A stroke that DoPump accepts either enlarges the port and restarts a
 * countdown or, as the last one, ends the balloon. Both endings run ResetPump, which puts the port
 * back and draws the next colour, type and facade. A released balloon must therefore be given the
 * present ones before the reset.
 */
#include "Pump.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House {

COMPONENT(BalloonActivity);
COMPONENT(Pump);

static constexpr float STROKE = 0.08f, GROWS = 0.3f, TILTS = 0.2f, SPINS = 0.35f, SHRINKS = 2;         // seconds
static constexpr float GROWTH = 0.2f, TILT = 8, UPRIGHT = 10, PUSH = 0.1f;

// The at() throws on an empty list, so the colours and both lists of facades need entries.
template <class T> static const T& Any(const std::vector<T>& all) { return all.at(std::size_t(The<Random>().Between(0, int(all.size())))); }

void Pump::OnCreate() {
    _activity = Object().GetAbove<BalloonActivity>();
    // The port's size and turn are saved before ResetPump, which writes them back to the port.
    _portScale = _port->scale;
    _portRotation = _port->rotation;
    _handleHeight = _pump->position.y;
    ResetPump();
}

void Pump::ResetPump() {
    // A tween still running would go on changing the port after it is put back. The handle's tween
    // is left alone, so the handle finishes its stroke.
    for (const Tween& tween : {_portScaleTween, _portRotationTween}) tween.Kill();
    _release.Cancel();
    _port->scale = _portScale;
    _port->rotation = _portRotation;
    tapCount = 0;
    balloonColor = Any(_balloonColors);
    balloonType = The<Random>().Chance(0.5f) ? Balloon::BalloonType::Normal : Balloon::BalloonType::Reshapable;
    facade = Any(balloonType == Balloon::BalloonType::Normal ? _normalFacades : _reshapableFacades);
    _svgRender->art = facade.Graphic;
    _svgRender->color = balloonColor;
}

void Pump::DoPump() {
    // A stroke goes down and back in 2 * 0.08 = 0.16 seconds, and touches in that time do not
    // count. Five strokes thus need at least 0.64 seconds between first and last, which leaves
    // room to be too fast.
    if (_handleTween.Running()) return;
    _release.Cancel();
    const double now = World::Get().time.now;
    if (++tapCount == 1) _firstStroke = now;
    _handleTween = To(*_pump, _pump->position.y, _handleHeight - _handleWay, STROKE).Ease(Ease::InOutSine).Loop(2, Tween::BACK_AND_FORTH);
    if (tapCount >= MAX_TAP_COUNT) {
        // Strokes 0.2 seconds apart put the fifth at 0.8 after the first, and the balloon bursts.
        // At 0.3 apart it is 1.2, and the balloon is released full.
        if (now - _firstStroke <= MAX_PUMP_TIME) BreakBalloon();
        else ReleaseBalloon(Balloon::BalloonState::Full, Vec3(1), _port->rotation);
        return;
    }
    _balloonInflatSound.Play();
    _release = After(MAX_TAP_GAP_TIME, this, &Pump::ReleaseBalloonNotFull);
    _portScaleTween.Kill();
    // Growth starts from the size reached so far, as the last tween may have been cut short. Width
    // and height gain 0.2 up to 1, so 0.9 becomes 1; depth stays.
    const Vec3 size = _port->scale;
    _portScaleTween = To(*_port, _port->scale, Scale(Vec3(min(Vec2(size) + GROWTH, Vec2(1)), size.z)), GROWS).Ease(Ease::OutSine);
    if (balloonType != Balloon::BalloonType::Normal) return;
    _portRotationTween.Kill();
    const float tilted = _port->rotation.z + TILT;
    // Near upright it snaps to 0: 345 + 8 = 353 is above 350 and gives 0, while 335 + 8 stays 343.
    // From 0 it would get 8, so it remains upright.
    _portRotationTween = TurnTo(*_port, tilted < UPRIGHT || tilted > 360 - UPRIGHT ? 0 : tilted, TILTS).Ease(Ease::InSine);
}

void Pump::BreakBalloon() {
    _breakBalloonSound.Play();
    if (_animator) Balloon::PlayExplosion(*_animator, balloonColor);
    _onBurst();
    ResetPump();
}

void Pump::ReleaseBalloonNotFull() {
    _balloonDeflatSound.Play();
    ReleaseBalloon(Balloon::BalloonState::NotFull, _port->scale, {});
}

void Pump::ReleaseBalloon(Balloon::BalloonState state, Vec3 scale, Angles rotation) {
    SceneObject& holder = _activity ? _activity->Object() : Object();
    const auto balloon = _balloonPrefab->Object().Instantiate(&holder)->Get<Balloon>();
    SceneObject& object = balloon->Object();
    object.scale = scale;
    object.SetWorldPosition(_balloonSpawer->WorldPosition());
    if (balloonType == Balloon::BalloonType::Reshapable) object.rotation = rotation;
    balloon->Initialized(*this, state, balloonType, facade, balloonColor);
    if (state == Balloon::BalloonState::NotFull) {
        balloon->PlayeWave();
        // Five half turns of 0.35 seconds take 1.75, so the spin ends before the 2 seconds of
        // shrinking do.
        To(object, object.rotation.z, The<Random>().Chance(0.5f) ? 180 : -180, SPINS).Ease(Ease::OutSine).Loop(5, Tween::ADD_UP);
        To(object, object.scale, Scale(0), SHRINKS);
    } else {
        if (_activity) _activity->AddElement(balloon->RoundRenderer());
        const float push = The<Random>().Between(0.0f, PUSH);
        // Squaring keeps most pushes weak and the sign keeps them to one side: 0.05 gives -0.0025,
        // and the strongest is about -0.01.
        balloon->AddHorizontalForce(-push * push);
    }
    ResetPump();
    _releaseBalloonSound.Play();
}

void Pump::OnBalloonDestroyed(Balloon& balloon) {
    if (_activity) _activity->RemoveElement(balloon.RoundRenderer());
}

}
