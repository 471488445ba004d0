#pragma once
#include "engine/text/Text.h"

/// Slides the toast in, lets it rest, and slides it out again.
class KivAccountWelcomeBackToastUIAnimation : public Component {
public:
    static constexpr float HideDelay = 1.2f, TransitionDuration = 1.2f;
    Event<> OnToastAnimationDone;
    void Show() { Start(Animate()); }

private:
    Routine Animate();

    Ref<SceneObject> _animationTarget;
    Vec2 _startPosition{0, 90}, _targetPosition{0, -24};

    BOOST_DESCRIBE_CLASS(KivAccountWelcomeBackToastUIAnimation, (Component), (), (), (_animationTarget, _startPosition, _targetPosition))
};

/// A word at the edge of the screen, which goes by itself.
class KivAccountWelcomeBackToastUI : public Component {
public:
    void Show(const std::string& welcomeBackText);

private:
    void Done() { Object().Destroy(); }

    Ref<Text> _welcomeBackText;

    BOOST_DESCRIBE_CLASS(KivAccountWelcomeBackToastUI, (Component), (), (), (_welcomeBackText))
};

/// Greets the child who plays.
struct KivAccountWelcomeBackToast {
    /// One at a time.
    static void ShowToast(const std::string& name);
};
