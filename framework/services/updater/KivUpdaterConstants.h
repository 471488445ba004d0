#pragma once

struct KivUpdaterConstants {
    static constexpr char ApiVersion[] = "2", EventSeen[] = "UpdatePopup_Seen", EventTap[] = "UpdatePopup_Tap", EventTapButtonParam[] = "Button";
};

/// Of all that the module writes to the log.
constexpr char KivUpdaterLogTag[] = "<color=magenta>KivUpdater</color>";
