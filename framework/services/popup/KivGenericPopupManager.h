#pragma once
#include "KivGenericPopupUI.h"

/// The one message box of the framework and the game. It outlives scenes; another one takes its place, and then nobody is told.
class KivGenericPopupManager {
public:
    static constexpr char GenericPopupResourcePath[] = "KivGenericPopup", GenericPopupFixedSizeResourcePath[] = "KivGenericPopupFixedSize";

    static Ref<KivGenericPopupUI> ShowPopup(const KivGenericPopupBaseConfiguration& configuration) { return Open(configuration); }
    /// Tells whether the right button closed it, not the left one or the back key.
    static Ref<KivGenericPopupUI> ShowPopup(const KivGenericPopupBaseConfiguration& configuration, const Handler<bool>& callback) {
        const auto popup = ShowPopup(configuration);
        popup->OnPopupButtonOneTapped.Add(callback);
        return popup;
    }
    /// Only tells that it is closed.
    static Ref<KivGenericPopupUI> ShowPopup(const KivGenericPopupBaseConfiguration& configuration, const Handler<>& callback) {
        const auto popup = ShowPopup(configuration);
        popup->OnClosed.Add(callback);
        return popup;
    }
    static bool IsShowing();

private:
    static KivGenericPopupUI& Open(const KivGenericPopupBaseConfiguration& configuration);
    Ref<KivGenericPopupUI> _genericPopupUI;
};
