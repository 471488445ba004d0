/*
 * Lets a lamp drive germs out of an ear, and gives the ear's cells random pictures. Germs still to
 * be found are the children of one root object; touching one moves it out of there, so the root's
 * children serve as the count of what is left.
 */
#include "Ear.h"
#include "engine/data/Describe.h"
#include "engine/motion/StateMachine.h"
#include "engine/physics/Contact.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/jobs/runner/ReturningItem.h"
#include "game/jobs/runner/SceneHelpers.h"

namespace KivoWorld::Jobs {

COMPONENT(FindBacteria);
COMPONENT(EarRandomCell);

static constexpr char TAG_MOB[] = "Mob";
static constexpr double DELAY_DESTROY = 1;

void FindBacteria::StartFinding() {
    _startFinding = true;
    ShowWay();
}

/// To the next germ.
void FindBacteria::ShowWay() {
    const auto lamp = Object().GetAbove<ReturningItem>();
    // The hint goes to the first germ remaining, and is left out if no ReturningItem is above this
    // object.
    if (lamp && !_bacteriaRoot->Children().empty()) lamp->AddHint(*_bacteriaRoot->Children().front());
}

void FindBacteria::OnContactStay(const Contact& contact) {
    const Ref<SceneObject> germ = contact.other.Object();
    if (!_startFinding || germ->tag != TAG_MOB || germ->Parent() != _bacteriaRoot) return;
    // Leaving the root first keeps a dying germ from being hit again, as contacts go on while it
    // fades.
    germ->SetParent(*_bacteriaRoot->Parent(), Keep::WorldPlace);
    germ->Get<StateMachine>()->On("Death");
    After(DELAY_DESTROY, this, [germ] {
        if (const auto end = germ->Get<ActiveSateChange>()) end->OnSpecialTrigger();
        germ->Destroy();
    }, Clock::Real);
    // The task ends with the last touch and does not wait the second until that germ is destroyed.
    if (!_bacteriaRoot->Children().empty()) return ShowWay();
    _startFinding = false;
    _findBacteriaTask->EndTask();
}

void EarRandomCell::SetCells() {
    for (const auto& cell : cells) cell->art = Core::Helpers::Extensions::ListExtensions::RandomEntry(cellsAssets);
}

}
