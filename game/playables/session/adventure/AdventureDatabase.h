#pragma once
#include "common/tools/Pickers.h"
#include "engine/core/DateTime.h"
#include "engine/core/World.h"
#include "game/shell/data/ContentTypes.h"

namespace KivoWorld::Playables {

/// The journey of the adventure: how far it has come, and what is played at the next stop. How far stands in the save file, and so does
/// everything that is set here, at once.
class AdventureDatabase {
public:
    // The days of the event, which locks nothing any more.
    static constexpr int START_ADVENTURE_YEAR = 2019, START_ADVENTURE_MONTH = 11, START_ADVENTURE_DAY = 25;
    static constexpr int END_ADVENTURE_YEAR = 2020, END_ADVENTURE_MONTH = 1, END_ADVENTURE_DAY = 5;

    /// Once a run.
    static void Initilized();

    /// The games that were won, from 0 to 9: the marker stands at that point of the map.
    static int CurrentStep();
    /// From here on another game waits at the next stop.
    static void SetCurrentStep(int step);
    /// Of this run.
    static int AbortCount() { return The<AdventureDatabase>()._abortCount; }
    static void SetAbortCount(int count);
    /// Whether anybody has ever set out.
    static bool FirstClickButton();
    static void SetFirstClickButton(bool clicked);
    static bool FinishOnceAdventure();
    /// After its end the adventure rests for some hours.
    static bool IsLockAdventure();
    static DateTime NextUnlockTime();
    /// The last stop is reached; records the day.
    static bool IsFinishAdventure();

    /// The game of the next stop, the same until it is won.
    static Data::MinigameType GetRandomMinigame();
    static Data::MinigameType LastAbortMinigameType() { return The<AdventureDatabase>()._lastAbortMinigameType; }
    /// Back to the start, with a box for the child.
    static void AdventureReward();

private:
    int _abortCount = 0;
    Data::MinigameType _lastAbortMinigameType{};
    std::optional<KivCommon::RandomListInTurn<Data::MinigameType>> _randomMinigame;
};

}
