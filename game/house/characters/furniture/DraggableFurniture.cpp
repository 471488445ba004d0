/*
 * Carries a piece of furniture out of its menu and brings it back. OnCreate notes its parent and
 * place; a drag hangs it under the container on top, and letting go returns it to the parent and
 * glides it to the noted place. Only a piece that was really moved reports a drop.
 */
#include "DraggableFurniture.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include "game/house/world/items/DragPlanes.h"
#include "game/playables/blocks/BcTappable.h"

namespace KivoWorld::House {

COMPONENT(DraggableFurniture);

static constexpr float RETURNS = 0.25f;             // seconds

void DraggableFurniture::OnCreate() {
    if (!_onTopContainer) throw std::logic_error("The reference to the OnTopContainer should be assigned on the " + Object().name + " game object");
    _home = Object().Parent();
    _start = Object().position;
    const auto drag = Get<KivCommon::KivDrag2D>();
    drag->DragAreaController().dragOnPlane = true;
    drag->OnDragStart.Add(this, &DraggableFurniture::OnDragStart);
    drag->OnDragEnd.Add(this, &DraggableFurniture::OnDragEnd);
}

void DraggableFurniture::OnDragStart(KivCommon::KivDrag& drag) {
    // A piece caught on its way back would otherwise be pulled out of the finger by the running
    // tween.
    KillTweens(Object());
    Object().SetParent(*_onTopContainer, Keep::WorldPlace);
    drag.DragAreaController().fallbackPlane = World::Get().First<DefaultKivPlane>();
}

void DraggableFurniture::OnDragEnd(KivCommon::KivDrag&) {
    // Has to come first: _start is a position within _home, so distance and tween only make sense
    // under that parent.
    Object().SetParent(*_home, Keep::WorldPlace);
    const bool isCarried = distance(Object().position, _start) > Playables::BcTappable::MAX_TOUCH_OFFSET;        // else it was a tap
    To(Object(), Object().position, _start, RETURNS).Ease(Ease::OutQuad);
    // Sent while the piece is still on its way back, not when it arrives.
    if (isCarried) _onDraggableDropped();
}

}
