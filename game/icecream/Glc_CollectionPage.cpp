/*
 * Builds a scrolling page of everything that can be won, one phase for each kind, with one icon
 * for what is unlocked and another for what is missing. Phases are stacked downwards by the
 * heights that ResortItems returns, and dragging moves the whole within _yLimit.
 */
#include "Glc_CollectionPage.h"
#include "Glacimo.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(Glc_CollectionItem);
COMPONENT(Glc_CollectionPhase);
COMPONENT(Glc_CollectionPage);

void Glc_CollectionPhase::AddItem(const VectorImage& icon) {
    _items.push_back(_itemPrefab->Instantiate(&*_itemParent)->Get<Glc_CollectionItem>());
    _items.back()->SetIcon(icon);
}

float Glc_CollectionPhase::ResortItems() {
    const int count = int(_items.size());
    // With 3 columns, item 4 goes to column 1 of row 1, both counted from 0.
    for (int i = 0; i < count; ++i) _items[std::size_t(i)]->Object().position = {_itemSpan.x * float(i % _columnNum), -_itemSpan.y * float(i / _columnNum), 0};
    // Rounds up to whole rows: 7 items in 3 columns give (7 + 2) / 3 = 3.
    return _variableHeight->SetContentHeight(_itemSpan.y * float((count + _columnNum - 1) / _columnNum));
}

void Glc_CollectionPage::OnCreate() {
    _dragCaster->OnTouch.Add(this, &Glc_CollectionPage::BeginDrag);
    _dragCaster->OnTouching.Add(this, &Glc_CollectionPage::Drag);
    InitPage();
}

void Glc_CollectionPage::InitPage() {
    // The order must match _phases, which may not be longer than this list.
    static constexpr IceCreamRewardType KINDS[] = {IceCreamRewardType::Cone, IceCreamRewardType::Ingredient, IceCreamRewardType::Addon, IceCreamRewardType::Garnish, IceCreamRewardType::Pattern};
    const auto config = Glacimo::Configuration();
    float height = 0;
    for (std::size_t phase = 0; phase < _phases.size(); ++phase) {
        const auto entries = config->EntriesOf(KINDS[phase]);
        for (int i = 0; i < int(entries.size()); ++i) {
            const auto entry = entries[std::size_t(i)];
            const VectorImage& icon = config->IsUnlocked(KINDS[phase], i) ? entry->CollectionGotIcon : entry->CollectionMissIcon;
            // An entry without an icon is left out and leaves no gap.
            if (!icon.empty()) _phases[phase]->AddItem(icon);
        }
        _phases[phase]->Object().position.y = -height;
        height += _phases[phase]->ResortItems();
    }
}

void Glc_CollectionPage::Drag(KivRaycastHit hit) {
    if (hit.touch->raycastReceiver != _dragCaster) return;             // it began elsewhere
    // World distance becomes local: at scale 2, a finger moving 1 shifts the node by 0.5.
    const float way = (hit.worldPosition.y - std::exchange(_lastDragY, hit.worldPosition.y)) / Object().WorldScale().y;
    float& y = _dragNode->position.y;
    y = std::clamp(y + way, _yLimit.start, _yLimit.end);
}

}
