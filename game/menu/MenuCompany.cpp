#include "MenuCompany.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Menu {

COMPONENT(MenuCompany);

bool MenuCompany::HasRoom() const {
    const auto page = _menuScrollView->GetMenuCategoryByType(_menuScrollView->CurrentCategoryType());
    return page && page->FreeAtSides() >= _room;
}

void MenuCompany::OnUpdate() {
    // They sink as soon as a page without room comes, and rise when it is quiet.
    const bool comes = HasRoom() && (_isUp || _menuScrollView->IsAtRest());
    if (comes == std::exchange(_isUp, comes)) return;
    for (const auto& one : _friends) {
        KillTweens(*one);
        if (comes) To(*one, one->position.y, _height, RISE_DURATION).Ease(Ease::OutBack);
        else To(*one, one->position.y, 0, SINK_DURATION).Ease(Ease::InQuad);
    }
}

}
