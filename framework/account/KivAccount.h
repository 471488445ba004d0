#pragma once
#include "engine/core/World.h"

/// The account module. There is none before somebody brings this component into the world.
class KivAccount : public Component {
public:
    /// Null without the module.
    static Ref<KivAccount> Instance() { return World::Get().First<KivAccount>(); }
    static bool IsInitialized() { return bool(Instance()); }
    static bool IsOnScreen() { return Instance() && Instance()->_isOnScreen; }
    /// Its first screen has been closed.
    bool IsInitialModuleOutOffScreen() const { return _isInitialModuleOutOffScreen; }
    Event<> OnInitialModuleIsOutOffScreen;

    /// As long as there are no screens to close.
    void CloseFirstScreen() {
        _isOnScreen = false;
        _isInitialModuleOutOffScreen = true;
        OnInitialModuleIsOutOffScreen();
    }

private:
    bool _isOnScreen = true, _isInitialModuleOutOffScreen = false;

    BOOST_DESCRIBE_CLASS(KivAccount, (Component), (CloseFirstScreen), (), ())
};
