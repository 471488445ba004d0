#pragma once
#include "engine/core/Ref.h"

/// Lets testers see the consent's questions again.
class KivPrivacyPolicyConsoleCommand : public Tracked {
public:
    /// There is one such command, however often this is called.
    static void Initialize();

private:
    static void ClearPrivacyPolicyPopupData();
    void QuitIfWanted(bool isOK);
};
