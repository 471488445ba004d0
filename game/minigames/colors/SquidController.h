#pragma once
#include "TweenAnimation.h"
#include "engine/motion/StateMachine.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

/// Moves a squid between its place in the line and the easel.
class SquidController : public Component {
public:
    Vec3 LevelOriginalPosition{0};                          ///< in the world: from where it pops up into the line
    Ref<SceneObject> SelectedPosition;                      ///< at the easel

    void Select();
    void Deselect();
    /// To where it belongs now: in the line, at the easel or out of sight.
    void Return();
    void Popout();
    void Popoff();
    /// Trembles and sinks.
    void PlayWrongAnimation();

private:
    void Go(const Vec3& place, const TweenAnimation& how, const char* state);
    void PopTo(float height);

    Ref<StateMachine> _animator;
    TweenAnimation _selectedSquidTween, _deselectedSquidTween, _wrongSquidAnimation;
    float _popoutHeight = 3;
    bool _isSelected = false, _isAway = false;
    Tween _otherTweens, _poppingTween;                      // may run at once

    BOOST_DESCRIBE_CLASS(SquidController, (Component), (PlayWrongAnimation), (),
                         (_animator, _selectedSquidTween, _deselectedSquidTween, _wrongSquidAnimation, _popoutHeight))
};

}
