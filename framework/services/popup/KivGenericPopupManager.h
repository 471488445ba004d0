#pragma once
#include "KivGenericPopupUI.h"

/// The one message box of the framework and the game. It outlives scenes; another one takes its place, and then nobody is told.
class KivGenericPopupManager {
public:
    static constexpr char GenericPopupResourcePath[] = "KivGenericPopup", GenericPopupFixedSizeResourcePath[] = "KivGenericPopupFixedSize";

    static void ShowPopup(const KivGenericPopupBaseConfiguration& configuration) { Open(configuration); }
    /// Tells whether the right button closed it, not the left one or the back key.
    static void ShowPopup(const KivGenericPopupBaseConfiguration& configuration, const Handler<bool>& callback) {
        Open(configuration).OnPopupButtonOneTapped.Add(callback);
    }
    /// Only tells that it is closed.
    static void ShowPopup(const KivGenericPopupBaseConfiguration& configuration, const Handler<>& callback) { Open(configuration).OnClosed.Add(callback); }
    static bool IsShowing();

private:
    static KivGenericPopupUI& Open(const KivGenericPopupBaseConfiguration& configuration);
    Ref<KivGenericPopupUI> _genericPopupUI;
};
