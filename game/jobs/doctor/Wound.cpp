/*
 * Handles the wound from thorns to plaster. Thorns shrink away once released, then the stick
 * slides in and cleans for as long as it hovers over the wound, and finally a plaster is accepted
 * there. The area itself starts the next task when the cleaning is done.
 */
#include "Wound.h"
#include "DoctorBlocks.h"
#include "engine/data/Describe.h"
#include "game/presentation/effects/EffectController.h"

namespace KivoWorld::Jobs {

using House::Interaction::ActionArea;
COMPONENT(ThornDragItem);
COMPONENT(EarStickDragItem);
COMPONENT(BandAidItem);
COMPONENT(WoundArea);

static constexpr float FALL = 1, SLIDE = 0.5f, HEAL_SPEED = 0.5f, RISE = 0.5f;

void ThornDragItem::OnDragEnd(KivCommon::KivDrag& drag) {
    DraggableItem::OnDragEnd(drag);
    // Any release counts as pulled out, however short the drag. Dragging and collider go off so
    // that one thorn is reported only once.
    EnableDraggable(false);
    EnableCollider(false);
    To<Vec3>(Object(), Object().scale, Vec3(0), FALL);
    OnPullOutThorn();
}

void EarStickDragItem::OnStart() {
    EnableDraggable(false);
    To<Vec3>(Object(), Object().position, Vec3(0), SLIDE).Ease(Ease::OutQuad).OnDone([this] {
        // The place is kept only after the slide, so that the stick returns to where it came to
        // rest and not to where it entered.
        KeepPlace();
        EnableDraggable(true);
    });
}

void EarStickDragItem::OnDragEnd(KivCommon::KivDrag& drag) {
    ReturningItem::OnDragEnd(drag);
    ReturnToOriginalPosition();
}

void BandAidItem::Appear(float delay, const VectorImage& picture) {
    _picture->art = picture;
    KeepPlace();
    EnableDraggable(false);
    Object().scale = Vec3(0);
    To<Vec3>(Object(), Object().scale, Vec3(1), RISE).Ease(Ease::OutBack).Delay(delay).OnDone([this] { EnableDraggable(true); });
}

void BandAidItem::OnTriggerAreaSuccessful(ActionArea& area) {
    ReturningItem::OnTriggerAreaSuccessful(area);
    ForceStopDragging();
    EnableDraggable(false);
}

bool WoundArea::CanItemTriggerArea(House::DraggableBase& item, bool ignoreActiveStatus) {
    // Only plasters can be dropped here. The stick works by hovering and goes back after each
    // drag.
    return item.Get<BandAidItem>() && ActionArea::CanItemTriggerArea(item, ignoreActiveStatus);
}

void WoundArea::OnItemHovering(House::SortedObject& item) {
    ActionArea::OnItemHovering(item);
    const auto stick = item.Get<EarStickDragItem>();
    if (!stick || _woundPercent <= 0) return;
    if (!std::exchange(_isBegun, true)) _OnStartClean();
    const auto foam = stick->Get<Presentation::EffectController>();
    if (!foam->IsPlaying()) foam->Play();
    // Falls by 0.5 for each second of hovering, so a drop from 1 to 0 would take two seconds.
    _woundPercent -= float(World::Get().time.delta) * HEAL_SPEED;
    // Mud goes from the last to the first. With four, a share is 0.25: at 0.6 the last two are
    // hidden, and below 0.25 all are gone and the cleaning ends.
    const float share = 1 / float(std::max<std::size_t>(1, _muds.size()));
    for (std::size_t i = 0; i < _muds.size(); ++i)
        if (_woundPercent < share * float(i + 1)) _muds[i]->Object().SetActive(false);
    if (_woundPercent >= share) return _OnCleaning();
    // Zero makes later hovering return early, so the end is announced once.
    _woundPercent = 0;
    foam->Stop();
    stick->EnableDraggable(false);
    MoveTo(stick->Object(), _moveOutPoint->WorldPosition(), SLIDE).OnDone([stick] { stick->Object().Destroy(); });
    _OnEndClean();
    _doctorBlock->NextTask();
}

}
