#pragma once
#include "engine/core/World.h"

/// What shows a picture or words in its object's rectangle on a canvas; in the world a Drawable does. Beside its colour it has a factor that
/// fades, so that neither spoils the other.
class Graphic : public Component {
public:
    Color color;
    bool touchable = true;                  ///< fingers touch it, in its whole rectangle, also where it is clear

    /// Softly brings the factor from where it stands to this one.
    void Fade(float to, double seconds, Clock clock = Clock::Game) { _fade = {FadeNow(), to, Now(clock), seconds, clock}; }
    float FadeNow() const {
        const double share = _fade.seconds > 0 ? (Now(_fade.clock) - _fade.begun) / _fade.seconds : 1;
        return Blend(_fade.from, _fade.to, float(std::clamp(share, 0.0, 1.0)));
    }
    /// The colour as it is seen now.
    Color Shown() const { return color.Faded(FadeNow()); }

private:
    struct Fading { float from = 1, to = 1; double begun = 0, seconds = 0; Clock clock = Clock::Game; };
    static double Now(Clock clock) { return clock == Clock::Game ? World::Get().time.now : World::Get().time.real; }
    Fading _fade;

    BOOST_DESCRIBE_CLASS(Graphic, (Component), (color, touchable), (), ())
};
