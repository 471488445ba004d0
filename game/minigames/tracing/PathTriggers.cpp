/*
 * Fires each trigger once as the progress of a line passes it. Several may fire in one call, in
 * list order, if the progress jumps.
 */
#include "PathTriggers.h"
#include "DotTransit.h"
#include "engine/data/Describe.h"
#include "game/presentation/effects/EffectController.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

COMPONENT(PathTriggers);

static constexpr double END = 99;                           // percent: where the last dots run to

void PathTriggers::SetPercent(double percent) {
    for (auto trigger = _triggers.begin(); trigger != _triggers.end(); ++trigger) {
        if (trigger->IsTriggered || trigger->TriggerValue > percent * 100) continue;
        trigger->IsTriggered = true;
        // The list must be sorted by value: triggers at 20 and 60 give dots from 20 to 60, then
        // from 60 to 99.
        const double next = trigger + 1 == _triggers.end() ? END : trigger[1].TriggerValue;
        for (const auto& object : trigger->ToEnable) {
            // Set up before activation, so the dots are in place when the object wakes.
            if (const auto dots = object->Get<DotTransit>()) dots->Setup(float(trigger->TriggerValue), float(next));
            object->SetActive(true);
        }
        for (const auto& object : trigger->ToDisable) object->SetActive(false);
        for (const auto& effect : trigger->_fx) effect->Play();
    }
}

}
