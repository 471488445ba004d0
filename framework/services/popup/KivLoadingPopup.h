#pragma once
#include "engine/core/World.h"

/// The wait that covers everything. Several may ask for it, each by a name of its own; it goes when the last one has released it.
class KivLoadingPopup {
public:
    static constexpr char KivLoadingPopupResourcePath[] = "KivLoadingPopup";

    static void ShowPopup(const std::string& accessPoint);
    static void ClosePopup(const std::string& accessPoint);
    static bool IsShowing() { return bool(The<KivLoadingPopup>()._loadingPopup); }

private:
    Ref<SceneObject> _loadingPopup;
    std::set<std::string> _currentAccessPointList;
};
