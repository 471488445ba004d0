/*
 * Shifts list items by a whole ring length when the scroll view moves, so that they stay around
 * the middle of the view.
 */
#include "UiInfiniteScroll.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(UiInfiniteScroll);

void UiInfiniteScroll::Initialize(int) {
    Get<ScrollView>()->elastic = false;
    // Removing first keeps a repeated Initialize from adding the listener twice.
    Get<ScrollView>()->moved.Remove(this, &UiInfiniteScroll::Wrap);
    Get<ScrollView>()->moved.Add(this, &UiInfiniteScroll::Wrap);
}

void UiInfiniteScroll::Reset(bool on) { _isEnableScroll = on; }

void UiInfiniteScroll::Wrap() {
    SceneObject& content = *Get<ScrollView>()->Content();
    const float view = Object().Extent().x, ring = content.size.x;
    for (const auto& item : content.Children()) {
        const float left = content.position.x + item->position.x, right = left + item->Extent().x;
        // Measured from the view's middle: with a ring of 1000, an item at 600 goes to -400.
        const float middle = (left + right) / 2 - view / 2;
        if (middle > ring / 2) item->position.x -= ring;
        else if (middle < -ring / 2) item->position.x += ring;
    }
}

}
