/*
 * Moves the picture of a card with two damped springs, one for stretch and one for tilt, and a
 * simple ballistic hop. Each frame it compares the card's state with the last one it saw, turns a
 * change into a push on the springs, advances the motion in small steps and writes the result to
 * its own scale, position and rotation. Cards also push each other: one that turns up adds speed
 * to the tilt of its neighbours.
 */
#include "MemoryCellBody.h"
#include "common/input/KivInput.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::Memory {

COMPONENT(MemoryCellBody);

static constexpr float PRESSED = -0.13f;            // of its height
static constexpr float PUSH = 2.6f, JOY = 1.9f, FALL = 11;                  // heights a second, and a second more
static constexpr float SHAKE = 150, WAVE = 60;      // degrees a second
static constexpr float BOB = 0.018f, ROLL = 2.5f;   // heights and degrees to each side
static constexpr float STEP = 1 / 120.0f;           // springs of this strength need small steps

// Speed changes first and the new speed moves the place, which keeps a stiff spring steadier than
// the other order.
void MemoryCellBody::Spring::Move(float rest, float pull, float drag, float passed) {
    speed += (pull * (rest - at) - drag * speed) * passed;
    at += speed * passed;
}

void MemoryCellBody::OnStart() {
    _card = Object().GetAbove<MemoryCell>();
    _phase = The<Whim>().Between(0.0f, 6.28f);
    Object().GetAbove<KivRaycastReceiver>()->OnTouch.Add(this, &MemoryCellBody::Press);
    KivInput::Instance()->OnTouchUp.Add(this, &MemoryCellBody::LetGo);
}

void MemoryCellBody::Answer(MemoryCellState state) {
    // Exchange hands back the old state, so only a change gives a push, though this is called each
    // frame.
    if (std::exchange(_state, state) == state) return;
    if (state == MemoryCellState::Normal) return;
    if (state == MemoryCellState::FilpDown) _tilt.speed += SHAKE;
    else _stretch.speed += PUSH;
    if (state == MemoryCellState::Correct) _rise = JOY;
    if (state == MemoryCellState::FilpUp && _leaf->IsActive()) RockOthers();
}

void MemoryCellBody::RockOthers() const {
    const Vec3 here = _card->Object().position;
    for (const auto& other : _card->Object().Parent()->GetAllBelow<MemoryCellBody>()) {
        const Vec3 way = other->_card ? other->_card->Object().position - here : Vec3(0);
        // The push fades with distance: 30 degrees a second at one unit, 15 at three. Cards to the
        // left rock the other way.
        if (other != Ref(this)) other->_tilt.speed += std::copysign(WAVE, way.x) / (1 + length(way));
    }
}

void MemoryCellBody::OnUpdate() {
    Answer(_card->CellState);
    for (float left = float(World::Get().time.delta); left > 0; left -= STEP) {
        const float passed = std::min(left, STEP);
        _stretch.Move(_isPressed ? PRESSED : 0, 300, 12, passed);
        _tilt.Move(0, 130, 6, passed);
        _height += _rise * passed;
        _rise -= FALL * passed;
        if (_height > 0 || _rise > 0) continue;
        // A card at rest gains only FALL * STEP of downward speed in a step, half this limit, so
        // only a real hop squashes it on landing.
        if (_rise < -FALL * 2 * STEP) _stretch.speed += _rise;              // it lands softly
        _height = _rise = 0;
    }
    const float time = float(World::Get().time.now) + _phase, floating = _leaf->IsActive() ? 1 : 0;
    Object().scale = Vec3(1 - 0.7f * _stretch.at, 1 + _stretch.at, 1);
    Object().position.y = _height + floating * BOB * std::sin(1.7f * time);
    Object().rotation.z = _tilt.at + floating * ROLL * std::sin(1.1f * time);
}

}
