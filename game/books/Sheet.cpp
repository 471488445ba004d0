/*
 * Moves a side of a book between its place and one out of sight, and has its camera paint it when
 * needed. Put may be called every frame: it keeps the texture as long as the size in pixels stays
 * the same.
 */
#include "Sheet.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Books {

COMPONENT(Sheet);

void Sheet::Put(Place place) {
    Object().position.y = place == LYING ? 0 : _elsewhere;
    const bool isNew = std::exchange(_isNew, false);                                // painted once while it rests, it turns without delay
    _eye->SetEnabled(place == TURNING || isNew);
    if (place != TURNING && !isNew) return;
    const auto screen = Camera::Main();
    // Measured from the middle to a corner, hence doubled: 640 by 360 gives a texture of 1280 by
    // 720.
    const Vec2 half = Vec2(screen->ToScreen({_eye->width, _eye->size, 0}) - screen->ToScreen(Vec3(0)));
    const glm::ivec2 pixels = max(glm::ivec2(round(2.0f * half)), 1);               // as sharp as it lies
    if (_picture && _picture->Width() == pixels.x && _picture->Height() == pixels.y) return;
    draw::Image unread;                                     // only the camera paints it, so no pixels are kept here
    unread.width = pixels.x;
    unread.height = pixels.y;
    _picture = std::make_unique<Texture>(std::move(unread));
    _eye->target = *_picture;
}

void Sheet::Show(Ref<SceneObject> page) {
    if (_page == page) return;
    if (_shown) _shown->Destroy();
    _page = page;
    _isNew = true;
    _shown = page ? page->Instantiate(_paper.Get()) : nullptr;
}

// Only template and copy change hands; each sheet keeps its paper, camera and texture, so the
// copies must move to their new paper.
void Sheet::Exchange(Sheet& other) {
    std::swap(_page, other._page);
    std::swap(_shown, other._shown);
    for (const Sheet* sheet : {this, &other})
        if (sheet->_shown) sheet->_shown->SetParent(*sheet->_paper);
}

}
