#include "Sheet.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Books {

COMPONENT(Sheet);

void Sheet::Put(Place place) {
    Object().position.y = place == LYING ? 0 : _elsewhere;
    _eye->SetEnabled(place == TURNING);
    if (place != TURNING) return;
    const auto screen = Camera::Main();
    const Vec2 half = Vec2(screen->ToScreen({_eye->width, _eye->size, 0}) - screen->ToScreen(Vec3(0)));
    const glm::ivec2 pixels = max(glm::ivec2(round(2.0f * half)), 1);               // as sharp as it lies
    if (_picture && _picture->Width() == pixels.x && _picture->Height() == pixels.y) return;
    _picture = std::make_unique<Texture>(pixels.x, pixels.y);
    _eye->target = *_picture;
}

void Sheet::Show(Ref<SceneObject> page) {
    if (_page == page) return;
    if (_shown) _shown->Destroy();
    _page = page;
    _shown = page ? page->Instantiate(_paper.Get()) : nullptr;
}

void Sheet::Exchange(Sheet& other) {
    std::swap(_page, other._page);
    std::swap(_shown, other._shown);
    for (const Sheet* sheet : {this, &other})
        if (sheet->_shown) sheet->_shown->SetParent(*sheet->_paper);
}

}
