/*
 * Keeps the visible part of a page switched off until it is shown, and offers its subclasses a
 * default width, a sorting value and the scroll progress.
 */
#include "MenuCategoryBase.h"
#include "FreeGridLayoutGroup.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Menu {

BASE(MenuCategoryBase);
COMPONENT(FreeGridLayoutGroup);

void MenuCategoryBase::Initialize() {
    if (!BeginInitialize()) return;
    _canvas->SetActive(false);
}

void MenuCategoryBase::Show() {
    // The exchange makes repeated calls harmless: the canvas is switched on a change alone.
    if (!std::exchange(_isAppear, true)) _canvas->SetActive(true);
}

void MenuCategoryBase::Hide() {
    if (std::exchange(_isAppear, false)) _canvas->SetActive(false);
}

void MenuCategoryBase::CalculateViewSize(Vec2 view) { Object().size.x = view.x; }

int MenuCategoryBase::GetSortingValue(const BaseTileEntry& entry) {
    const bool isVideo = entry.StageCategory == StageCategory::Tv || entry.StageCategory == StageCategory::TVMenu;
    // A film with index 3 counts as 1003, behind all else with an index below 1000.
    return entry.SortingIndex + (isVideo ? SORTING_INDEX_VIDEO : 0);
}

float MenuCategoryBase::Progress(const ScrollView& view) const {
    const Box page = Object().ToWorld() * Object().Bounds(), window = view.Object().ToWorld() * view.Object().Bounds();
    const float way = page.Size().x - window.Size().x;
    // A page of 3000 in a window of 1000, pushed by 500, gives 0.25. Without a way to go the
    // division would fail.
    return way < 0.001f ? 0 : (window.from.x - page.from.x) / way;
}

}
