/*
 * Supplies a DragScrollList with stickers on demand: the list asks Make for an index and hands
 * items back to be destroyed.
 */
#include "StickerRow.h"
#include "engine/canvas/Picture.h"
#include "engine/data/Describe.h"

using KivoWorld::IceCream::DragScrollList;
using KivoWorld::Presentation::DragScrollListItem;

COMPONENT(Sticker);
COMPONENT(StickerRow);

void StickerRow::OnStart() {
    const auto list = Get<DragScrollList>();
    // Indices end at _count - 1, so the place of _count is where the row ends.
    list->ParentNode().size.x = list->PlaceOf(_count).x;
    list->Initialize([this](int index) { return Make(index); }, [](const Ref<DragScrollListItem>& item) { item->Object().Destroy(); }, _count);
}

Ref<DragScrollListItem> StickerRow::Make(int index) {
    const auto list = Get<DragScrollList>();
    const auto sticker = _sticker->Instantiate(&list->ParentNode(), [&](SceneObject& copy) {
        copy.position = list->PlaceOf(index);
        // With 3 pictures, index 7 shows picture 1. There must be at least one.
        copy.Find("Thing")->Get<Picture>()->art = _pictures[std::size_t(index) % _pictures.size()];
    })->Get<Sticker>();
    sticker->Index = index;
    return sticker;
}
