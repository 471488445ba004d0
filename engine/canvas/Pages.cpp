/*
 * Pages are numbered by their order at creation, kept in _pages, while Index() tells where one
 * stands in the row now; the two differ once a round view has moved pages about. Lay sets out the
 * row, the scroll view moves it, and Moved works out from its position which page is shown. Turn
 * and the end of a drag only start glides, so the shown page changes on the way.
 */
#include "Pages.h"
#include "engine/data/Describe.h"
#include "engine/draw/Graphic.h"

COMPONENT(Pages);

static constexpr float FLICK = 0.25f;                       // seconds of the finger's speed that count for the aim
static constexpr float DIM = 0.4f, DIMS = 0.2f;

void Pages::OnCreate() {
    const auto view = Get<ScrollView>();
    _pages = view->Content()->Children();
    view->moved.Add(this, &Pages::Moved);
    if (_dots) {
        const auto dot = _dots->Children().front();
        while (_dots->Children().size() < _pages.size()) dot->Instantiate(_dots.Get());
        for (int i = 0; const auto& one : _dots->Children()) one->Get<Graphic>()->Fade(i++ == _shown ? 1 : DIM, 0);
    }
    Lay();
}

/// By anchors, so that they fit whatever the window does.
void Pages::Lay() {
    // The row begins at the window's left edge and is one window wide for each page, so a position
    // of minus index times width shows that page whole.
    SceneObject& row = *Get<ScrollView>()->Content();
    const auto all = row.Children();
    row.anchor = {{0, 0}, {float(all.size()), 1}};
    row.pivot = {0, 0.5f};
    row.size = {0, 0};
    for (std::size_t i = 0; i < all.size(); ++i) {
        const float count = float(all.size());
        all[i]->anchor = {{float(i) / count, 0}, {float(i + 1) / count, 1}};
        all[i]->position = Vec3(0);
        all[i]->size = {0, 0};
    }
}

void Pages::OnResize() {
    if (_pages.empty()) return;
    Get<ScrollView>()->Stop();
    Get<ScrollView>()->Content()->position.x = -Width() * float(_pages[std::size_t(_shown)]->Index());
}

void Pages::Moved() {
    SceneObject& row = *Get<ScrollView>()->Content();
    const float width = Width();
    if (width <= 0) return;
    // With width 300 and x at -460, the first page goes to the end and x becomes -160. The page
    // that stood at 600 now stands at 300, so it is still seen at 140 and nothing jumps.
    if (isRound && _pages.size() > 2 && std::abs(row.position.x + width) > width / 2) {     // the far page moves to where it is needed next
        const bool isBackwards = row.position.x > -width;
        row.Children()[isBackwards ? _pages.size() - 1 : 0]->SetIndex(isBackwards ? 0 : -1);
        row.position.x += isBackwards ? -width : width;
        Lay();
    }
    const auto all = row.Children();
    const auto seen = std::clamp(std::lround(-row.position.x / width), 0l, long(all.size()) - 1);
    const int shown = int(std::ranges::find(_pages, all[std::size_t(seen)]) - _pages.begin());
    // Stored before the event, so listeners already read the new page from Shown().
    if (std::exchange(_shown, shown) == shown) return;
    if (_dots)
        for (int i = 0; const auto& dot : _dots->Children()) dot->Get<Graphic>()->Fade(i++ == shown ? 1 : DIM, DIMS, Clock::Real);
    turned(shown);
}

void Pages::Turn(int page) {
    const auto view = Get<ScrollView>();
    view->GlideBy({-Width() * float(_pages.at(std::size_t(page))->Index()) - view->Content()->position.x, 0});
}

void Pages::OnEndDrag(Touch&) {
    const auto view = Get<ScrollView>();
    // Counted in pages: width 300, x -360 and speed -600 give 1.2 + 0.5, which rounds to 2. A
    // harder flick still gets no further than the neighbour, because the aim is held between the
    // whole pages around the present place.
    const float at = -view->Content()->position.x / Width(), aim = std::round(at - FLICK * view->Velocity().x / Width());
    const float next = std::clamp(std::clamp(aim, std::floor(at), std::ceil(at)), 0.0f, float(_pages.size()) - 1);
    view->GlideBy({(at - next) * Width(), 0});
}
