#pragma once
#include "IKivBaseModuleProxy.h"

namespace Kiv::Base {

/// The game as a module. While it says that it is on the screen, no other module gets there: it never steps aside.
class KivBaseGameProxy : public IKivBaseModuleProxy {
public:
    static void SetIsModuleOnScreen(bool isOnScreen);

    void LoadAndInitializeModule() override;
    std::string GetModuleKey() const final;
    bool IsModuleOnScreen() const override { return The<Screen>().isModuleOnScreen; }
    bool IsModuleInTheBackground() const override { return false; }
    bool TryMoveModuleToScreen() final { return false; }
    bool TryMoveModuleToBackground() final { return false; }

protected:
    KivBaseGameProxy() = default;

private:
    struct Screen { bool isModuleOnScreen = false; };
};

}
