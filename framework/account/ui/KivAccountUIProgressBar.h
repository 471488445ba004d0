#pragma once
#include "engine/canvas/Picture.h"

/// A bar that fills, for games that have something to wait for.
class KivAccountUIProgressBar : public Component {
public:
    void ResetProgressBar() { _foregroundImage->filled = 0; }
    void ApplyProgress(float fillAmount, Color targetColor) {
        _foregroundImage->filled = fillAmount;
        _foregroundImage->color = targetColor;
    }

private:
    Ref<Picture> _foregroundImage;

    BOOST_DESCRIBE_CLASS(KivAccountUIProgressBar, (Component), (ResetProgressBar, ApplyProgress), (), (_foregroundImage))
};
