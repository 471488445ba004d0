#pragma once
#include "DraggableBase.h"
#include "game/playables/blocks/TweenerHelper.h"

/// How items come to their places: as everything that is dropped in the game does.
namespace KivoWorld::House::ItemTweens {

using ItemTweenerCallback = std::function<void(DraggableBase&)>;
using Playables::TweenerHelper::GetMoveTime, Playables::TweenerHelper::GetBounceStrength;

/// Hops where it is.
Tween PlaceItemDraggable(DraggableBase& item, ItemTweenerCallback callback = {});
/// Flies to a place beside its parent's other children, and unless it goes smoothly lands with a bounce.
Tween MoveItemDraggable(DraggableBase& item, Vec2 targetLocalPosition, bool moveSmoothly, ItemTweenerCallback callback = {}, std::optional<float> duration = {});

}
