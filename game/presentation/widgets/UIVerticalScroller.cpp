/*
 * Sizes and colours the items of a wheel by their height between two markers, and rolls the
 * content until one item stands at the central marker. Initialize has to run first: it fills
 * _items and _texts, which share their indexes with _selected. During a drag Adjust restyles the
 * items and notes the middle one. Once the drag has ended, each update waits for the view to slow
 * down, chooses a line that is no filler and moves the content one step towards it.
 */
#include "UIVerticalScroller.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Presentation {

COMPONENT(UIVerticalScroller);

static constexpr char EMPTY[] = "-";
static constexpr float LARGEST = 0.5f, SMALLEST = 0.4f;
static constexpr float SLOW = 120;                          // units a second: now it may settle

void UIVerticalScroller::Initialize() {
    if (!_scrollingPanel) _scrollingPanel = Get<ScrollView>()->Content();
    _items = _scrollingPanel->Children();
    _texts.clear();
    // An item without a text still gets a null entry, or the indexes of the two lists would drift
    // apart.
    for (const auto& item : _items) _texts.push_back(item->GetBelow<Text>(true));
    _selected = -1;
    if (_items.empty()) return Log::Error("No child content found, exiting..", Object().Path());
    for (const auto& [marker, name] : {std::pair{_top, "top"}, {_bottom, "bottom"}, {_centralPoint, "central"}})
        if (!marker) Log::Error("You have to assign the " + std::string(name) + " point from inspector", Object().Path());
    _startScrollAlignment = _top && _bottom && _centralPoint;
}

// Of several equal lines the first is taken. If none matches, _selected keeps its value.
bool UIVerticalScroller::InitializeElementToCenter(const std::string& itemText) {
    const auto found = std::ranges::find(_texts, itemText, [](const Ref<Text>& text) { return text ? text->source : ""; });
    if (found == _texts.end()) return false;
    _selected = int(found - _texts.begin());
    return true;
}

void UIVerticalScroller::OnStart() {
    if (!std::exchange(_hasElementToCenterOnStart, false) || !_centralPoint) return;
    Stage::Measure(Object());
    Align(_selected, 0);
}

float UIVerticalScroller::HeightOf(const SceneObject& object) const { return (Object().FromWorld() * object.WorldPosition()).y; }

void UIVerticalScroller::OnBeginDrag(Touch&) {
    if (!Get<ScrollView>()->IsDragged()) return;            // the view passed it on, so its end is not heard here
    _startScrollAlignment = _isCentralItemFinalised = false;
    _wasPushed = true;
}

void UIVerticalScroller::OnUpdate() {
    if (_startScrollAlignment) Adjust();
}

void UIVerticalScroller::Adjust() {
    if (_items.empty() || !_top || !_bottom || !_centralPoint) return;
    // Until the first push _selected decides, so a line chosen in code stays chosen before it has
    // reached the middle. After that the positions decide.
    if (_wasPushed) FindCentralItem();
    else
        for (std::size_t i = 0; i < _items.size(); ++i) int(i) == _selected ? Raise(i, 0) : ToneDown(i);
    const auto view = Get<ScrollView>();
    if (!_startScrollAlignment || std::abs(view->Velocity().y) >= SLOW || _selected < 0) return;
    view->Stop();                                           // else it could roll on to another line
    const int filled = NearestFilled(_selected);
    // After a push a filler in the middle is found again on each update, so the fast speed lasts
    // until a filled line is the nearest.
    Align(filled, std::exchange(_selected, filled) == filled ? _offsetForSnapValid : _offsetForSnapInvalid);
    // Listeners hear the choice with the first step of the settling, not on arrival.
    if (!std::exchange(_isCentralItemFinalised, true)) OnScrollStopElementSelected(filled);
}

void UIVerticalScroller::FindCentralItem() {
    const float top = HeightOf(*_top), bottom = HeightOf(*_bottom), middle = HeightOf(*_centralPoint);
    float nearest = std::numeric_limits<float>::max();
    for (std::size_t i = 0; i < _items.size(); ++i) {
        const float height = HeightOf(*_items[i]), distance = std::abs(middle - height);
        if (height <= bottom || height >= top) {
            ToneDown(i);
            continue;
        }
        Raise(i, distance);
        if (distance >= nearest) continue;
        nearest = distance;
        _selected = int(i);
    }
}

void UIVerticalScroller::Raise(std::size_t item, float distance) {
    // With a shrink offset of 100, a distance of 10 gives 0.5 / 1.1, about 0.45, and from 25 on
    // the lower limit of 0.4 holds.
    _items[item]->scale = Vec3(Vec2(std::clamp(LARGEST / (distance / _offsetForShrink + 1), SMALLEST, LARGEST)), 1);
    if (_texts[item]) _texts[item]->color = _selectedItemColor;
}

void UIVerticalScroller::ToneDown(std::size_t item) {
    _items[item]->scale = Vec3(_shrunkItemSize, 1);
    if (_texts[item]) _texts[item]->color = _shrunkItemColor;
}

int UIVerticalScroller::NearestFilled(int index) const {
    const int all = int(_texts.size());
    const auto isFilled = [&](int i) { return i >= 0 && i < all && (!_texts[std::size_t(i)] || _texts[std::size_t(i)]->source != EMPTY); };
    // Looks outwards, the higher index first: from 2 it tries 2, 3, 1, 4, 0. If all are fillers,
    // the index comes back unchanged.
    for (int distance = 0; distance < all; ++distance) {
        if (isFilled(index + distance)) return index + distance;
        if (isFilled(index - distance)) return index - distance;
    }
    return index;
}

void UIVerticalScroller::Align(int index, float speed) {
    const float way = HeightOf(*_centralPoint) - HeightOf(*_items[std::size_t(index)]);
    // At 60 units a second a frame of 0.02 seconds moves the content by 1.2 at most. The clamp
    // also ends the way exactly at the middle, so it can't swing past.
    const float step = speed <= 0 ? std::abs(way) : speed * float(World::Get().time.realDelta);
    _scrollingPanel->position.y += std::clamp(way, -step, step);
}

}
