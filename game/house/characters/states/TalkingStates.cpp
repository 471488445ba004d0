/*
 * Lets a character speak, either a short bark or a whole dialogue. For a bark, the number in Args
 * finds the entry, its length goes to the wait trigger, and a timeline or one random line is
 * played. A dialogue passes its graph and the actor to the dialogue player, and leaves through it
 * again.
 */
#include "TalkingStates.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/characters/dialogue/RuntimeDialoguePlayer.h"
#include "game/house/characters/triggers/WaitTriggers.h"
#include "game/shell/databases/BarkDatabase.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::House {

using Database::Base::Bark, Dialogue::RuntimeDialoguePlayer;
COMPONENT(BarkState);
COMPONENT(DialogueState);

void BarkState::OnEnter() {
    ActorBridge& body = *Actor()->Bridge();
    // Out of the camera's zone nothing is looked up or played, and the wait trigger keeps the time
    // it already had.
    if (!body.IsIn(VisibilityZone::CAMERA)) return;
    body.SetMouthActive(false);
    Object().name += std::to_string(Args);
    if (!_wait) _wait = GetTrigger<WaitTrigger>();
    if (!_wait) throw std::runtime_error(Object().name + " is missing wait trigger");
    const Bark* bark = Database::Resource::BarkDatabase()->Get(Args);
    if (!bark) throw std::runtime_error("no bark " + std::to_string(Args));
    if (bark->Mode == Bark::AnimationType::Timeline) {
        const auto timeline = bark->LocalizedTimeline();
        _wait->UpdateTimeToWait(float(timeline.Asset->Length()));
        body.PlayBarkTimeline(timeline);
    } else {
        const auto& line = Core::Helpers::Extensions::ListExtensions::RandomEntry(bark->Animations);
        _wait->UpdateTimeToWait(line.Length);
        if (body.IsWalking()) _remark = Start(PlayWhenStanding(line));
        else body.PlayBark(line);
    }
}

// The line comes by value, so the coroutine has its own copy when it goes on after the walk.
Routine BarkState::PlayWhenStanding(Database::Base::BarkEntry line) {
    ActorBridge& body = *Actor()->Bridge();
    AWAIT(Until([&] { return !body.IsWalking(); }));
    body.PlayBark(line);
}

void BarkState::OnExit() {
    // A remark still waiting for the end of a walk would otherwise be played in the next state.
    _remark.Stop();
    Actor()->Bridge()->SetMouthActive(true);
}

/// Who comes back to it has said all.
void DialogueState::OnEnter() {
    // Reading Args empties it, so entering again without a new graph loads nothing.
    const auto graph = std::exchange(Args, nullptr);
    const auto player = RuntimeDialoguePlayer::Instance();
    if (graph && player) player->LoadDialogueGraph(graph, *Actor());
}

void DialogueState::OnExit() { RuntimeDialoguePlayer::ExitDialogue(*Actor()); }

}
