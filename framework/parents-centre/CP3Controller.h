#pragma once
#include "engine/core/World.h"

/// The panel that shows the maker's other apps. So far it only knows whether it would be seen.
class CP3Controller {
public:
    static void AnimateIn() { The<CP3Controller>()._isShown = true; }
    static void AnimateOut() { The<CP3Controller>()._isShown = false; }
    static void AnimateOutInstantly() { The<CP3Controller>()._isShown = false; }
    static bool IsShown() { return The<CP3Controller>()._isShown; }

private:
    bool _isShown = false;
};
