/*
 * Picks one guest for the level and plays that guest's reactions. CharacterRandomize chooses the
 * guest and keeps its TriggerSelector; the intro, eat and no actions fetch their trigger through
 * it without a check, so it must have run with at least one guest before them. The intro also
 * reads the sum from the slot to ask for it aloud.
 */
#include "Guests.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "BcSlotCalculate.h"
#include "game/playables/blocks/TimedInvokables.h"
#include "game/presentation/sound/GameSoundsHandler.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::DumplingDash {

using Presentation::GameSoundsBaseHandler;

COMPONENT(TriggerSelector);
COMPONENT(CharacterRandomize);
COMPONENT(InvokeIntro);
COMPONENT(InvokeEat);
COMPONENT(InvokeNo);

static constexpr float BEFORE_ASKING = 2;           // seconds

void CharacterRandomize::InvokeAction() {
    InvokableGroup::InvokeAction();
    if (_characterAnimators.empty()) return;
    _charIndex = Core::Helpers::Extensions::ListExtensions::RandomInt(int(_characterAnimators.size()));
    const auto& guest = _characterAnimators[std::size_t(_charIndex)];
    _triggerSelector = guest->Object().GetBelow<TriggerSelector>(true);
    // Also switches off the guest of an earlier run, so one at most of those listed stays active.
    for (const auto& one : _characterAnimators) one->Object().SetActive(one == guest);
}

Routine InvokeIntro::Ask() {
    _characterRandomize->GetTriggerSelector()->PlayTriggerIntro()->InvokeAction();
    AWAIT(Seconds(BEFORE_ASKING));
    while (GameSoundsBaseHandler::Instance() && GameSoundsBaseHandler::IsFirstLevel()) AWAIT(NextFrame());
    if (_slotCalcul->IsMatch()) co_return;              // it was served already
    const auto total = std::size_t(_slotCalcul->SlotCountValue());
    // The sum is the index: 5 plays the sixth entry, as the list starts at 0. A sum past the end
    // of the list, or an empty entry, stays silent.
    if (total < _numbersList.size() && _numbersList[total]) Presentation::SoundManagerGame::PlayVoSingleMode(_numbersList[total], -1);
}

void InvokeEat::InvokeAction() { _characterRandomize->GetTriggerSelector()->PlayTriggerEat()->InvokeAction(); }
void InvokeNo::InvokeAction() { _characterRandomize->GetTriggerSelector()->PlayTriggerNo()->InvokeAction(); }

}
