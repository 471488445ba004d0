#pragma once

/// The panel on the title that shows the maker's other apps. Without its module nothing happens.
class CP3Controller {
public:
    static void AnimateIn();
    static void AnimateInInstantly();
    static void AnimateOut();
    static void AnimateOutInstantly();
};
