/*
 * Decides whether the adventure rests and records its finish, both by the time since
 * LastFinishTime, which FinishAdventure sets.
 */
#include "AdventureData.h"
#include "DataManager.h"

namespace KivoWorld::Data {

static constexpr TimeSpan INTERVAL_UNLOCK = std::chrono::hours(AdventureData::INTERVAL_TIME_HOUR) + std::chrono::minutes(1);

bool AdventureData::IsLock(const DateTime&, const DateTime&) const { return IsFinishOnce(DateTime::Now()) || CurrentStep > MAX_STEP; }

bool AdventureData::IsFinishOnce(const DateTime& now) const {
    // The distance counts both ways, so a clock set back two hours still finds it at rest.
    return std::chrono::abs(LastFinishTime - now) < std::chrono::hours(INTERVAL_TIME_HOUR);
}

bool AdventureData::FinishAdventure() {
    const DateTime now = DateTime::Now();
    if (CurrentStep < MAX_STEP) return false;
    if (IsFinishOnce(now)) return true;
    RewardDays.push_back(now);
    // A finish at 12:00 gives 18:01, a minute after IsFinishOnce turns false.
    NextUnlockTime = now + INTERVAL_UNLOCK;
    LastFinishTime = now;
    AbortCount = 0;
    Manager::DataManager::Instance().SaveData();
    return true;
}

}
