/*
 * Measures each stretch of play when the app is paused and reports it in whole seconds, unless the
 * player had returned less than 30 seconds before. Each return starts a new stretch.
 */
#include "KivAnalyticsSessionTracker.h"
#include "KivAnalyticsRuntimeUtils.h"
#include "engine/data/Describe.h"

COMPONENT(KivAnalyticsSessionTracker);

static std::string Duration(int seconds) { return std::to_string(seconds) + (seconds < 2 ? " second" : " seconds"); }

void KivAnalyticsSessionTracker::OnPause(bool isPaused) {
    const double now = World::Get().clock();
    if (!isPaused) {
        _currentPlayTime = now;
        _lastSessionTime = now;
        return;
    }
    // A begun second counts as a whole one, but a surplus no larger than MOMENT is ignored.
    const auto whole = [](double seconds) { return int(std::ceil(seconds - World::MOMENT)); };
    const char* const name = "KivAnalyticsSessionTracker";
    // The first stretch has no return before it and is reported however short. After a return at
    // 100, a pause at 120 is skipped and one at 130 is reported.
    if (_lastSessionTime && now - *_lastSessionTime < minTimeDifferenceFromLastSessionTime)
        return KivAnalyticsLogger::Log(name, "Won't record session since time between the last session is too short (" + Duration(whole(now - *_lastSessionTime)) + ")");
    const int seconds = whole(now - _currentPlayTime);
    KivAnalyticsLogger::Log(name, "Session Ended. Uninterrupted play time: " + Duration(seconds));
    OnSessionInterrupted(seconds);
}
