/*
 * Passes cheers and puzzlement on to a row of state machines, and switches them between running
 * and standing as levels change. The static calls look up the present instance and hand its
 * friends one trigger apiece. The controller's setup and start events turn running on and off;
 * they are hooked up only when a controller was found, so Travel can use _game unchecked.
 */
#include "Onlookers.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/motion/Steps.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Playables {

COMPONENT(Onlookers);
COMPONENT(OnlookersAnswer);

void Onlookers::OnCreate() {
    Present<Onlookers>::Is(*this);
    _game = Object().GetAbove<MinigameController>();
    if (!_game || !_runsAlong) return;
    _game->OnSetupLevelAction.Add(this, &Onlookers::Travel);
    _game->OnStartLevelAction.Add(this, &Onlookers::Arrive);
}

void Onlookers::Cheer() { Answer(&Onlookers::_cheers); }
void Onlookers::Wonder() { Answer(&Onlookers::_wonders); }

void Onlookers::Answer(std::vector<std::string> Onlookers::* triggers) {
    const auto here = Present<Onlookers>::Get();
    if (!here) return;
    const auto& all = (*here).*triggers;
    if (all.empty()) return;
    const int first = The<Whim>().Between(0, int(all.size()));              // each in a way of its own
    // The modulo wraps round the list: with three triggers and first at 2, four friends get 2, 0,
    // 1, 2.
    for (std::size_t i = 0; i < here->_friends.size(); ++i) here->_friends[i]->On(all[(std::size_t(first) + i) % all.size()]);
}

void Onlookers::Travel() {
    if (!_game->IsNewMiniGame()) Run(true);
}

/// In place, while the ground passes below; then they turn to the middle again.
void Onlookers::Run(bool isRunning) {
    for (const auto& machine : _friends) {
        SceneObject& hero = machine->Object();
        const float size = std::abs(hero.scale.x);
        // Built from the absolute size, so repeated calls don't flip back and forth: standing at x
        // = 3 with size 0.8 gives -0.8, running gives 0.8.
        hero.scale.x = !isRunning && hero.position.x > 0 ? -size : size;
        if (const auto steps = hero.Get<Steps>()) steps->SetEnabled(!isRunning);
        machine->Set("walking", isRunning);
        machine->Set("running", isRunning);
        machine->Set("pace", _pace);
    }
}

}
