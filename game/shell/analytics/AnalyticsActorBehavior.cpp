/*
 * Reports a tap, a meal or an answer as one Actor_Behavior event routed to Dividi, with the
 * character's name taken from the actor database.
 */
#include "AnalyticsActorBehavior.h"
#include "game/shell/databases/ActorDatabase.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::Analytics {

void AnalyticsActorBehavior::Log(int actorId, ActorInteractiveBehavior behavior, const AnalHelper::Parameters& more) {
    const auto* actor = House::Database::Resource::ActorDatabase()->Get(actorId);
    if (!actor) return;
    AnalHelper::Parameters parameters{{AnalParam::ActorName, actor->Name}, {AnalParam::ActorBehaviorType, ToText(behavior)}};
    // Assignment overwrites, so a caller's value wins over the two set above.
    for (const auto& [parameter, value] : more) parameters[parameter] = value;
    AnalHelper::Log(AnalEvent::Actor_Behavior, parameters, AnalyticsType::Dividi);
}

}
