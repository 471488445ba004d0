#pragma once
#include "framework/core/base/KivBaseReflectionHelper.h"

namespace Kiv::Base {

/// How a module of the framework, or the game itself, takes part in it. It tells of its screen by publishing OnModuleOnScreenEvent, and
/// asks for the screen by OnModuleScreenRequestEvent.
class IKivBaseModuleProxy {
public:
    virtual ~IKivBaseModuleProxy() = default;
    /// Publishes OnModuleInitializedEvent when the module is ready, now or later: each time it is called, also when it was ready before.
    virtual void LoadAndInitializeModule() = 0;
    /// One of KivBaseModuleKeys.
    virtual std::string GetModuleKey() const = 0;
    virtual bool IsModuleOnScreen() const = 0;
    /// Moved aside for another module, and not yet back.
    virtual bool IsModuleInTheBackground() const = 0;
    /// Comes back from the background, if it will.
    virtual bool TryMoveModuleToScreen() = 0;
    /// Makes room for another module, if it will.
    virtual bool TryMoveModuleToBackground() = 0;
};
std::vector<Implementer<IKivBaseModuleProxy>> ImplementersOf(IKivBaseModuleProxy*);

}
