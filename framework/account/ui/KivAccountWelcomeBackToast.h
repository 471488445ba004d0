#pragma once
#include "engine/text/Text.h"

/// Slides in at the top and greets the child who plays. One at a time.
class KivAccountWelcomeBackToast : public Component {
public:
    static constexpr float HideDelay = 1.2f, TransitionDuration = 1.2f;
    static void ShowToast(const std::string& name);

private:
    Routine Animate();

    Ref<Text> _welcomeBackText;
    Ref<SceneObject> _animationTarget;
    Vec2 _startPosition{0, 90}, _targetPosition{0, -24};

    BOOST_DESCRIBE_CLASS(KivAccountWelcomeBackToast, (Component), (), (), (_welcomeBackText, _animationTarget, _startPosition, _targetPosition))
};
