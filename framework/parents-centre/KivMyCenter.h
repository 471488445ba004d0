#pragma once
#include "engine/core/World.h"

/// The parents' centre. So far it only knows whether its button would be seen.
class KivMyCenter {
public:
    static KivMyCenter& Instance() { return The<KivMyCenter>(); }
    void ShowMyCenter() { _isShown = true; }
    void HideMyCenter() { _isShown = false; }
    void HideMyCenterInstantly() { _isShown = false; }
    void UnloadMyCenter() { _isShown = false; }
    bool IsShown() const { return _isShown; }

private:
    bool _isShown = false;
};
