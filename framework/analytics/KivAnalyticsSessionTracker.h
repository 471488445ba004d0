#pragma once
#include "engine/core/World.h"

/// Measures how long the app is played without a break. After a look at something else, half a minute must pass before it counts again.
class KivAnalyticsSessionTracker : public Component {
public:
    static constexpr double minTimeDifferenceFromLastSessionTime = 30;
    Event<int> OnSessionInterrupted;                ///< whole seconds

private:
    void OnCreate() override { _currentPlayTime = World::Get().clock(); }
    void OnPause(bool isPaused) override;

    double _currentPlayTime = 0;                    // when the present stretch began
    std::optional<double> _lastSessionTime;         // the last return

    BOOST_DESCRIBE_CLASS(KivAnalyticsSessionTracker, (Component), (), (), ())
};
