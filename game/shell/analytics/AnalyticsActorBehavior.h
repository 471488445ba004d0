#pragma once
#include "AnalHelper.h"

namespace KivoWorld::Analytics {

enum class ActorInteractiveBehavior { Tap = 0, Feed = 1, Dialogue = 2 };
BOOST_DESCRIBE_ENUM(ActorInteractiveBehavior, Tap, Feed, Dialogue)

/// Reports what the child does with a character. Whoever has no record in the actor database is no character.
class AnalyticsActorBehavior {
public:
    static void LogTap(int actorId) { Log(actorId, ActorInteractiveBehavior::Tap, {}); }
    static void LogFeed(int actorId, const std::string& foodName) { Log(actorId, ActorInteractiveBehavior::Feed, {{AnalParam::ActorBehaviorFood, foodName}}); }
    static void LogDialogue(int actorId, const std::string& leftAnswer, const std::string& rightAnswer, const std::string& result) {
        Log(actorId, ActorInteractiveBehavior::Dialogue, {{AnalParam::BubbleLeftAction, leftAnswer}, {AnalParam::BubbleRightAction, rightAnswer}, {AnalParam::BubbleClick, result}});
    }

private:
    static void Log(int actorId, ActorInteractiveBehavior behavior, const AnalHelper::Parameters& more);
};

}
