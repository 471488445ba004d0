/*
 * Triggers random entries of the periodic event database: from one list when the house is entered,
 * and from weighted lists whenever an idle countdown runs out. Nothing starts before the main
 * character is idle for the first time. From then on one coroutine counts down; dragging stops it
 * and the end of a drag starts it afresh, as other handlers stop it on the way to a playable.
 */
#include "PeriodicEventController.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/dialogue/RuntimeDialoguePlayer.h"
#include "game/house/world/items/DraggingItemManager.h"
#include "game/house/world/toys/BaseActivity.h"
#include "game/shell/data/HouseTypes.h"
#include "game/shell/databases/PeriodicEventDatabase.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(PeriodicEventController);

static constexpr Core::Messaging::MessageReceiverID KIVO{int(Actors::KIVO)};         // he greets when he has dressed; others only dress

void PeriodicEventController::OnStart() {
    if (_kivoActor->Bridge()->IsIdleState()) return StartController();
    _kivoActor->OnBecomeIdle.Add(this, &PeriodicEventController::StartController);
}

void PeriodicEventController::StartController() {
    After(_onEnterHouseDelay, this, &PeriodicEventController::TriggerEnterHouse);
    ResetTimer();
    // Added after ResetTimer, which overwrites the timer. With the default values the first
    // countdown is 11 to 21 seconds instead of 10 to 20, which leaves room for the entering event.
    _currentTimer += _onEnterHouseDelay;
    auto& drags = DraggingItemManager::Instance();
    drags.OnItemDragStart.Add(this, &PeriodicEventController::PauseTimer);
    drags.OnItemDragEnd.Add(this, &PeriodicEventController::ResetTimer);
    MessageCenter::Instance().AddEventListener(MessageID::House_Start_GotoPlayables, this, &PeriodicEventController::OnGoToPlayable);
    MessageCenter::Instance().AddEventListener(MessageID::House_TriggerOnEnterHouseEvent, this, &PeriodicEventController::TriggerEnterHouse, KIVO);
}

void PeriodicEventController::ResetTimer() {
    // The old loop must end first, or two would count down the same timer and it would run twice
    // as fast.
    _idleCoroutine.Stop();
    _currentTimer = _idleCheckTime.GetRandomValue();
    _idleCoroutine = Start(Idle());
}

Routine PeriodicEventController::Idle() {
    for (;;) {
        AWAIT(NextFrame());
        // Talk, a running activity or a busy character only holds the countdown: with 4 seconds
        // left, 4 are left when all is quiet again.
        if (Dialogue::RuntimeDialoguePlayer::CurrentActor() || ActivityManager::Instance().ActivityIsRunning() || !_kivoActor->Bridge()->IsIdleState()) continue;
        _currentTimer -= float(World::Get().time.delta);
        if (_currentTimer > 0) continue;
        TriggerIdle();
        _currentTimer = _idleCheckTime.GetRandomValue();
    }
}

std::map<int, int> PeriodicEventController::CacheWeightedCategories() const {
    std::map<int, int> weights;
    // A category without a condition takes part. If an id is listed twice, the later weight
    // replaces the earlier one.
    for (const auto& category : WeightedCategories)
        if (!category.Condition || category.Condition->Value()) weights[category.CategoryId] = category.Weight;
    return weights;
}

void PeriodicEventController::TriggerIdle() {
    const auto weights = CacheWeightedCategories();
    // With each list left out by its condition there is nothing to draw from, and this turn passes
    // without an event.
    if (!weights.empty()) TriggerFrom(Core::Helpers::WeightedRandomizer<int>(weights).TakeOne());
}

void PeriodicEventController::TriggerFrom(int category) const {
    // A category without a list, or a list that yields no entry, triggers nothing.
    auto* list = Database::Resource::PeriodicEventDatabase()->Get(category);
    if (const auto* event = list ? list->GetRandomEntry() : nullptr) event->TriggerEvent();
}

}
