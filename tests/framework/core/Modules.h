/*
 * Supplies modules that only record calls and behave as a test tells them to. A module's state
 * lives in a shared map under its key, not in the object, so a test can set it without holding an
 * instance. Loading and showing publish the framework's events, which is how the launch and screen
 * code learns of them.
 */
#pragma once
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/modules/IKivBaseModuleProxy.h"

/// What a module of the tests does, by its key.
struct Behaviour {
    bool isSilent = false;                              ///< never says that it is ready
    bool isOnScreen = false, isInTheBackground = false, stays = false, staysAway = false;
};
// Looking up a key that is not there yet adds it with all flags false, which is a module that
// reports at once and moves when asked.
struct Behaviours { std::map<std::string, Behaviour> all; std::string heard; };

/// A module that writes down what it is asked.
template <const char* Key> class TestModule : public Kiv::Base::IKivBaseModuleProxy {
public:
    void LoadAndInitializeModule() override {
        The<Behaviours>().heard += "load " + GetModuleKey() + "; ";
        // The report is published from within the load, so listeners run before this call returns.
        if (!My().isSilent) Kiv::Base::EventAggregator::KivBaseEventAggregator::GetEvent<Kiv::Base::EventAggregator::OnModuleInitializedEvent>().Publish(Key);
    }
    std::string GetModuleKey() const override { return Key; }
    bool IsModuleOnScreen() const override { return My().isOnScreen; }
    bool IsModuleInTheBackground() const override { return My().isInTheBackground; }
    bool TryMoveModuleToScreen() override {
        // A refusal comes before any change, so flags stay as they were and no event is published.
        if (My().staysAway) return false;
        My().isInTheBackground = false;
        Show(true);
        return true;
    }
    bool TryMoveModuleToBackground() override {
        if (My().stays) return false;
        // Set before Show publishes, so a listener that asks during the event already finds the
        // module in the background.
        My().isInTheBackground = true;
        Show(false);
        return true;
    }
    static void Show(bool isOnScreen) {
        // The flag changes first for the same reason. The background flag is left alone, as only
        // the two moves above set it.
        My().isOnScreen = isOnScreen;
        Kiv::Base::EventAggregator::KivBaseEventAggregator::GetEvent<Kiv::Base::EventAggregator::OnModuleOnScreenEvent>().Publish(Key, isOnScreen);
    }
    // Returns a reference into the map, so a test's changes hold for the instances with this key.
    static Behaviour& My() { return The<Behaviours>().all[Key]; }
};
