/*
 * Moves the squid with two tweens: one goes to a place, the other changes the height alone. Two
 * flags, at the easel and away, tell Return where it belongs when the line has moved. The place in
 * the line must be set first, as heights are reckoned from it.
 */
#include "SquidController.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

COMPONENT(SquidController);

static constexpr float CROSS_FADE = 0.1f, POPS = 1, SINKS = 1;                  // seconds
static constexpr float SINKS_BY = 2;

void SquidController::Select() {
    _isSelected = true;
    _isAway = false;
    _poppingTween.Kill();                                   // it may just be coming up
    Go(SelectedPosition->WorldPosition(), _selectedSquidTween, "Select");
}

void SquidController::Deselect() {
    _isSelected = _isAway = false;
    Go(LevelOriginalPosition + Vec3(0, _popoutHeight, 0), _deselectedSquidTween, "Idle");
}

void SquidController::Popout() {
    _isAway = false;
    // A selected squid is at the easel and must not be pulled to the height of the line.
    if (!_isSelected) PopTo(LevelOriginalPosition.y + _popoutHeight);
}

void SquidController::Popoff() {
    _isAway = true;
    // With the place at 0 and a height of 3, a squid rises to 3 and sinks to -3.
    PopTo(LevelOriginalPosition.y - _popoutHeight);
}

void SquidController::Return() {
    // An old pop would still aim at the former height.
    _poppingTween.Kill();
    if (_isAway) Object().SetWorldPosition(LevelOriginalPosition);
    else _isSelected ? Select() : Deselect();
}

void SquidController::Go(const Vec3& place, const TweenAnimation& how, const char* state) {
    if (_animator) _animator->CrossFade(state, CROSS_FADE);
    _otherTweens.Kill();
    _otherTweens = MoveTo(Object(), place, how.duration).Ease(how.ease);
}

void SquidController::PopTo(float height) {
    _poppingTween.Kill();
    _poppingTween = To<float>(*this, Object().WorldPosition().y, height, POPS, [this](float y) {
        // Read anew at each step, so a tween that moves it sideways keeps its effect.
        const Vec3 place = Object().WorldPosition();
        Object().SetWorldPosition({place.x, y, place.z});
    });
}

void SquidController::PlayWrongAnimation() {
    _otherTweens.Kill();
    const TweenAnimation& how = _wrongSquidAnimation;
    _otherTweens = Sequence(*this).Append(Shake(*this, Object().position, Vec3(1, 1, 0), how.duration, how.vibrato, how.randomness).Ease(how.ease))
                                  .Append(To(*this, Object().position.y, Object().position.y - SINKS_BY, SINKS));
}

}
