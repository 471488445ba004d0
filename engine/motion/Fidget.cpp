/*
 * OnEnable draws the moment of the next trigger; OnAnimate, once that is reached, sends one and
 * calls OnEnable to draw again.
 */
#include "Fidget.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"

COMPONENT(Fidget, -1);                              // before the machine

void Fidget::OnEnable() { _next = World::Get().time.now + The<Whim>().Between(_from, _to); }

void Fidget::OnAnimate() {
    if (_triggers.empty() || World::Get().time.now < _next) return;
    Get<StateMachine>()->On(_triggers[std::size_t(The<Whim>().Between(0, int(_triggers.size())))]);
    OnEnable();
}
