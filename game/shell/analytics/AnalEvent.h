/*
 * Defines the events and parameters that a report can carry, the services it can be routed to, and
 * when collected values go out. The two lists at the top are macros that take another macro, so
 * number and name of an entry stand in one place and both enums are made from them. Routing works
 * on bits: services are joined with | and taken out with -. The numbers of events and parameters
 * have nothing to do with those bits.
 */
#pragma once
#include "engine/data/Enum.h"
#include <boost/describe/enum.hpp>

/// What the game reports. The services receive the names.
#define ANALYTICS_EVENTS(EVENT) \
    EVENT(Unassigned, -1) EVENT(GameSession_Minigame, 0) EVENT(Time_Total_Minigame_Difficulty, 1) EVENT(ClothesChanged_Kivo, 2) \
    EVENT(ClothesChanged_Mibu, 3) EVENT(House_Interaction, 4) EVENT(Suggestion_Action, 5) EVENT(Dock_Opened, 6) \
    EVENT(GameSession_Minigame_Completed, 7) EVENT(GameSession_Minigame_Aborted, 8) EVENT(GameSession_Total_Minigame, 9) \
    EVENT(HatChanged_Kivo, 10) EVENT(HatChanged_Mibu, 11) EVENT(Session_Summary, 12) EVENT(GameSession_Minigame_Guide, 13) \
    EVENT(GameSession_Minigame_Level, 14) EVENT(GameSession_Minigame_Start, 15) EVENT(Scene, 16) EVENT(Toys, 17) EVENT(Actor_Behavior, 18) \
    EVENT(GameSession_Job_Step, 21) EVENT(GameSession_Job, 22) EVENT(GameSession_Job_Completed, 23) EVENT(GameSession_Job_Aborted, 24) \
    EVENT(GameSession_Total_Job, 25) EVENT(UpdatePopup, 26) EVENT(GameSession_Adventure, 27) EVENT(GameSession_Adventure_Step, 28) \
    EVENT(GameSession_Adventure_Completed, 29) EVENT(GameSession_Adventure_Aborted, 30) EVENT(Session_Unlock_Items_Percentage, 31) \
    EVENT(Notification, 32) EVENT(ArrivedTo_ConnectionScreen, 33) EVENT(ArrivedTo_SplashScreen, 34) EVENT(ArrivedTo_MainScreen, 35) \
    EVENT(ArrivedTo_Adventure, 36) EVENT(ArrivedFrom_Notification, 37) EVENT(Notifications_Allowed, 38) EVENT(MainMenuTap_PromotedActivity, 39) \
    EVENT(MainMenuTap_Home, 40) EVENT(MainMenuTap_LifeSkills, 41) EVENT(MainMenuTap_Emotional, 42) EVENT(MainMenuTap_BrainTraining, 43) \
    EVENT(Category_LifeSkills_Tap, 44) EVENT(Category_Emotional_Tap, 45) EVENT(Category_BrainTraining_Tap, 46) EVENT(Chinese_Video_Start, 47) \
    EVENT(Chinese_Video_Completed, 48) EVENT(Chinese_Video_Aborted, 49) EVENT(Book_Start, 50) EVENT(Book_Completed, 51) EVENT(Book_Aborted, 52) \
    EVENT(TV_MibuTime_Start, 53) EVENT(TV_MibuTime_Completed, 54) EVENT(TV_MibuTime_Aborted, 55) EVENT(MainMenuTap_Adventure, 56) \
    EVENT(MainMenuTap_Chinese_Video, 57) EVENT(MainMenuTap_Chinese_Sub_Video, 58) EVENT(MenuBarTap, 59) EVENT(Glacimo_Step, 61) \
    EVENT(Glacimo_Aborted, 62)

/// What may come with a report, by name too.
#define ANALYTICS_PARAMETERS(PARAM) \
    PARAM(Percentage, 0) PARAM(MinigameName, 1) PARAM(DifficultyLevel, 2) PARAM(OutfitID, 3) PARAM(Time, 4) PARAM(SceneObjectName, 5) \
    PARAM(FloorNumber, 6) PARAM(BubbleLeftAction, 7) PARAM(BubbleRightAction, 8) PARAM(BubbleClick, 9) PARAM(Count, 10) PARAM(LevelName, 11) \
    PARAM(MinigameCount, 12) PARAM(MinigameTime, 13) PARAM(BookCount, 14) PARAM(BookTime, 15) PARAM(VideoCount, 16) PARAM(VideoTime, 17) \
    PARAM(EntrySource, 19) PARAM(StageCategory, 20) PARAM(SceneName, 21) PARAM(ToysName, 22) PARAM(ActorName, 23) PARAM(ActorBehaviorType, 24) \
    PARAM(ActorBehaviorFood, 25) PARAM(JobName, 27) PARAM(JobCount, 28) PARAM(JobTime, 29) PARAM(StepName, 30) PARAM(BookName, 31) \
    PARAM(BookCompleted, 32) PARAM(JobAbort, 33) PARAM(JobCompleted, 34) PARAM(VideoName, 35) PARAM(VideoCompleted, 36) \
    PARAM(MinigameCompleted, 37) PARAM(MinigameAborted, 38) PARAM(HouseInteractionNumber, 39) PARAM(HouseInteractionName, 40) \
    PARAM(AdventureCompleteCount, 41) PARAM(AdventureTime, 42) PARAM(AdventureAbortCount, 43) PARAM(UnlockItemCountInOneSession, 44) \
    PARAM(UnlockItemCount, 45) PARAM(AllItemCount, 46) PARAM(NotificationID, 47) PARAM(ActivityName, 49) PARAM(ActionCount, 50) \
    PARAM(LockedState, 51) PARAM(GlacimoStepName, 52)

namespace KivoWorld::Analytics {

// The numbers have gaps: 19, 20 and 60 are free among the events, 18, 26 and 48 among the
// parameters. Don't use them as indexes or take the last one for a count. The ending of a
// parameter's name matters too: AnalHelper puts values into steps when it ends with Time or
// Percentage, so a new name can change how its value is sent.
ENUM_TABLE(AnalEvent, ANALYTICS_EVENTS)
ENUM_TABLE(AnalParam, ANALYTICS_PARAMETERS)

/// Which services a report goes to: one, or several joined by |.
enum class AnalyticsType : std::uint32_t {
    // Each of these has a bit of its own, so any mixture can be told apart again: Dividi and
    // EngineAnalytics together are 4 + 8 = 12.
    Flurry = 1, Localytics = 2, Dividi = 4, EngineAnalytics = 8, Appsflyer = 16,
    // The lower 28 bits, including those that no service has yet, so a new single bit below the
    // top four is covered at once. To reach Mixpanel as well, it has to be joined on.
    All = 0x0FFFFFFF,                               ///< but for Mixpanel
    Mixpanel = 0xF0000000
};
// A scoped enum has no bit operators of its own, hence the casts. All - EngineAnalytics clears the
// bit of 8 and gives 0x0FFFFFF7; taking out a service that is not in changes nothing.
constexpr AnalyticsType operator|(AnalyticsType some, AnalyticsType others) { return AnalyticsType(std::uint32_t(some) | std::uint32_t(others)); }
/// All but some.
constexpr AnalyticsType operator-(AnalyticsType all, AnalyticsType some) { return AnalyticsType(std::uint32_t(all) & ~std::uint32_t(some)); }

/// When an accumulated value is reported.
enum class CumulativeDataType { DataForNextSession = 0, DataForTheFuture = 1, DataForMixPanel = 2 };
// The names are listed a second time for reflection; an enumerator that is missing here stays
// unknown to code that reads the description.
BOOST_DESCRIBE_ENUM(CumulativeDataType, DataForNextSession, DataForTheFuture, DataForMixPanel)

}
