#pragma once
#include "engine/core/DateTime.h"
#include <boost/describe/class.hpp>
#include <vector>

namespace KivoWorld::Data {

/// How far the adventure has come. Once finished, it rests for some hours.
class AdventureData {
public:
    static constexpr int MAX_STEP = 9, INTERVAL_TIME_HOUR = 6;

    int CurrentStep = 0;
    int AbortCount = 0;
    std::vector<DateTime> RewardDays;
    DateTime LastFinishTime;
    bool FirstClickButton = false;
    DateTime NextUnlockTime = DateTime::Now().Midnight();

    /// The days of an event don't lock it.
    bool IsLock(const DateTime& startTime, const DateTime& endTime) const;
    bool IsFinishOnce(const DateTime& now) const;
    /// Records the day, once for each rest, and saves. False while steps are left.
    bool FinishAdventure();

    BOOST_DESCRIBE_CLASS(AdventureData, (), (CurrentStep, AbortCount, RewardDays, LastFinishTime, FirstClickButton, NextUnlockTime), (), ())
};

}
