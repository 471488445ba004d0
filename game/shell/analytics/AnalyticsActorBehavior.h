#pragma once
#include "AnalHelper.h"

namespace KivoWorld::Analytics {

/// Reports what the child does with a character. Whoever has no record in the actor database is no character.
class AnalyticsActorBehavior {
public:
    static void LogTap(int actorId) { Log(actorId, "Tap", {}); }
    static void LogFeed(int actorId, const std::string& foodName) { Log(actorId, "Feed", {{AnalParam::ActorBehaviorFood, foodName}}); }
    static void LogDialogue(int actorId, const std::string& leftAnswer, const std::string& rightAnswer, const std::string& result) {
        Log(actorId, "Dialogue", {{AnalParam::BubbleLeftAction, leftAnswer}, {AnalParam::BubbleRightAction, rightAnswer}, {AnalParam::BubbleClick, result}});
    }

private:
    static void Log(int actorId, const std::string& behavior, const AnalHelper::Parameters& more);
};

}
