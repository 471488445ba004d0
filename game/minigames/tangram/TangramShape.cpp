/*
 * Handles a piece in the hand: picking it up turns it upright and plays a short swell, and
 * dropping it looks for a near place that fits. TangramShape remembers the spot where the piece
 * hangs when loose, while TangramDraggable does the dragging and asks the places whether they take
 * it.
 */
#include "TangramShape.h"
#include "TangramSlotLoader.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"
#include "game/actions/InvokeExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/playables/blocks/BcDraggableEvent.h"
#include "game/playables/blocks/BcSlot.h"
#include "game/playables/loop/PrefabComponentsCache.h"

namespace KivoWorld::Playables::CategoryGames::Tangram {

using namespace Core::Messaging;

COMPONENT(TangramShape);
COMPONENT(TangramDraggable);

void TangramShape::OnCreate() {
    // Kept from the start, because the piece hangs elsewhere once it lies in a place, and
    // ComeLoose must find the way back.
    _spot = Object().Parent();
    if (const auto piece = Get<BcDraggable>()) piece->OnItemDragStart.Add(this, &TangramShape::LieOnTop);
}

void TangramShape::ChangeMaterial(Ref<Material> material) {
    if (const auto sprite = Object().GetBelow<Sprite>()) sprite->material = material;
}

void TangramShape::ComeLoose() { Get<BcDraggable>()->HangOn(*_spot); }

// Held, and dropped

static void Tell(MessageID message, TangramDraggable& piece) {
    MessageCenter::Instance().TriggerEvent(message, Ref<TangramDraggable>(piece), MessageReceiverID::MINIGAME_TANGRAM);
}

void TangramDraggable::HandleOnDragStartSpecificActions() {
    SceneObject& object = Object();
    object.SetWorldRotation(Quat(1, 0, 0, 0));
    TryKillScaleSequence();
    InvokeExtensions::InvokeArray(_actionsOnStartDrag);
    if (_dragEvent) _dragEvent->OnDragStart();
    // A swell from an earlier grab may still run. It is stopped and the size set to 1, so that two
    // sequences don't pull at the same scale.
    _liftSequence.Kill();
    object.scale = Vec3(1);
    _liftSequence = Sequence(this).Append(To<Vec3>(object, object.scale, Vec3(1.2f), 0.2f).Ease(Ease::OutSine)).Interval(0.2f)
                                  .Append(To<Vec3>(object, object.scale, Vec3(1), 0.2f).Ease(Ease::InSine));
    Tell(MessageID::GamePlay_Tangram_Piece_PickUp, *this);
}

void TangramDraggable::HandleOnDragEndSpecificActions() {
    // Sent before a place is sought, so listeners hear of the drop before they hear whether it was
    // right.
    Tell(MessageID::GamePlay_Tangram_Piece_PutDown, *this);
    _liftSequence.Kill();
    Object().scale = Vec3(1);
    if (!SlipIntoPlace()) TryToAttach();
    TryKillScaleSequence();
    if (_dragEvent) _dragEvent->OnDragEnd();
}

// Takes the nearest fitting place closer than REACH. With fitting places at 0.5 and 0.3 and one at
// 0.2 that doesn't fit, the one at 0.3 wins. If none is found or the slot refuses, false sends the
// caller on to TryToAttach.
bool TangramDraggable::SlipIntoPlace() {
    const auto shape = Get<TangramShape>();
    const auto level = Object().GetAbove<PrefabComponentsCache>();
    if (!shape || !level) return false;
    Ref<TangramSlotLoader> nearest;
    float least = REACH;
    for (const auto& place : level->Object().GetAllBelow<TangramSlotLoader>()) {
        const float away = distance(Vec2(place->Object().WorldPosition()), Vec2(Object().WorldPosition()));
        if (away >= least || !place->Fits(*shape)) continue;
        nearest = place;
        least = away;
    }
    const auto slot = nearest ? nearest->Get<BcSlot>() : nullptr;
    if (!slot || !slot->TriggerAction(*this, true, {})) return false;
    OnStartAttached();
    return true;
}

void TangramDraggable::OnDestroy() {
    // The sequence animates this object, so it must end before the object does.
    _liftSequence.Kill();
    BcDraggable::OnDestroy();
}

}
