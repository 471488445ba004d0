/*
 * Plays the end of a level as one routine in a fixed order: the card goes, a checkmark plays, the
 * guest eats, and the goal is told last. Two of its waits take their length from the animators, so
 * a longer animation puts off what follows.
 */
#include "DumplingDashCompleteEvent.h"
#include "game/playables/blocks/BcDraggable.h"
#include "BcSlotCalculate.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokableGroup.h"
#include "game/presentation/effects/EffectController.h"

namespace KivoWorld::Playables {

COMPONENT(DumplingDashCompleteEvent);

static constexpr float BEFORE_EATING = 0.8f;        // seconds

Routine DumplingDashCompleteEvent::Complete() {
    _cardPanel->SetActive(false);
    _completeFx->Play(0);
    Ref<SingleSequenceAnimator> shown;
    const int numbers = _bcSlotCalculate->GetSlotValuesCount();
    for (const auto& [count, checkmark] : {std::pair(1, _checkmark1Animator), std::pair(2, _checkmark2Animator)}) {
        if (!checkmark) continue;
        checkmark->Object().SetActive(count == numbers);
        if (count == numbers) shown = checkmark;
    }
    if (shown) shown->Play();
    // With three numbers, say, neither checkmark fits: shown stays null and the wait is zero
    // seconds.
    AWAIT(Seconds(shown ? shown->Duration() : 0));

    _invokeEat->InvokeAction();
    AWAIT(Seconds(BEFORE_EATING));

    _eatingFx->Play(0);
    _bcSlotCalculate->MakeTheAttachedDraggablesDirty();
    _bcSlotCalculate->ScaleDownTheAttachedDraggables();
    AWAIT(Seconds(_frAnimator->Duration()));

    // The plates are locked before the goal is told, so that none can be dragged once the level
    // has reached it.
    for (const auto& item : _draggableItems) {
        item->SetColliderState(false);
        item->DisableDrag();
    }
    _goal->OnReceiveTap();
}

}
