/*
 * Adds an optional callback to the shared hop and move tweens, called with the item when the tween
 * is done.
 */
#include "ItemTweens.h"

namespace KivoWorld::House::ItemTweens {

using namespace Playables;

static Tween Tell(Tween tween, DraggableBase& item, ItemTweenerCallback callback) {
    // The lambda keeps its own copy of the callback, as the parameter is gone when this returns,
    // but holds the item only by reference.
    if (callback) tween.OnDone([&item, callback] { callback(item); });          // it ends with the item
    return tween;
}

Tween PlaceItemDraggable(DraggableBase& item, ItemTweenerCallback callback) { return Tell(TweenerHelper::HopItem(item), item, std::move(callback)); }

Tween MoveItemDraggable(DraggableBase& item, Vec2 targetLocalPosition, bool moveSmoothly, ItemTweenerCallback callback, std::optional<float> duration) {
    return Tell(TweenerHelper::MoveItem(item, targetLocalPosition, moveSmoothly, duration), item, std::move(callback));
}

}
