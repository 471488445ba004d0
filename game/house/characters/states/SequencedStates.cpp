/*
 * Plays a state's steps one after another in a coroutine and activates a trigger after the last.
 * _currentStep points to the step being played and is null otherwise, which lets WearOutfit end
 * that step early. The untouchable kind also keeps input disabled from entering to leaving.
 */
#include "SequencedStates.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/characters/triggers/SignalTriggers.h"
#include "game/shell/data/DataManager.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using Data::RewardDatas, Data::RewardType;
COMPONENT(SequencedStepsState);
COMPONENT(UntouchableStepsState);
COMPONENT(CatchHatState);
COMPONENT(WearOutfitState);

void SequencedStepsState::TryStopCoroutine() {
    _stepsCoroutine.Stop();
    _currentStep = nullptr;
}

void SequencedStepsState::OnEnter() {
    TryStopCoroutine();
    _stepsCoroutine = Start(PlaySteps());
}

Routine SequencedStepsState::PlaySteps() {
    for (StateStep& step : _steps) {
        // Set before Step runs, so that whatever the step calls can already reach it.
        _currentStep = &step;
        step.Step();
        // A step without duration is asked each frame whether it is done, first at once, so one
        // that finishes within Step costs no frame. A duration of 0 also goes straight on.
        if (!step.UseDuration) {
            while (!step.Done) AWAIT(NextFrame());
        } else if (step.Duration > 0) AWAIT(Seconds(step.Duration));
    }
    _currentStep = nullptr;
    if (_finishedTrigger) _finishedTrigger->Activate();
}

void UntouchableStepsState::OnEnter() {
    SequencedStepsState::OnEnter();
    KivInput::Instance()->DisableInput(Ref<Tracked>(*this));
}

void UntouchableStepsState::OnExit() {
    SequencedStepsState::OnExit();
    // Enabled under the same reference that disabled it. The input itself may be gone by now.
    if (const auto input = KivInput::Instance()) input->EnableInput(Ref<Tracked>(*this));
}

void CatchHatState::NotifyCatchingAnimationDone() { MessageCenter::Instance().TriggerEvent(MessageID::House_CaughtHatFromSplashScreen); }

void WearOutfitState::WearOutfit() {
    bool isDressed = false;
    Data::Manager::DataManager::Instance().CachedGameData().GetRewardDatas(Actor()->Bridge()->ActorId()).ForEachEquipped([&](RewardType type, int id) {
        isDressed |= id != RewardDatas::NULL_REWARD_ID && (type == RewardType::Hat || type == RewardType::Clothes);
    });
    // With a hat or clothes on, the step keeps its own length. Otherwise it is marked done;
    // PlaySteps reads UseDuration once, after Step returns, so a change made within Step takes
    // effect.
    if (isDressed || !_currentStep) return;
    _currentStep->UseDuration = false;
    _currentStep->SetDone();
}

void WearOutfitState::TriggerWelcomeBack() {
    // Addressed by the actor's id: PeriodicEventController listens for KIVO's, so another
    // character's message starts no greeting there.
    MessageCenter::Instance().TriggerEvent(MessageID::House_TriggerOnEnterHouseEvent, Core::Messaging::MessageReceiverID{Actor()->Bridge()->ActorId()});
}

}
