/*
 * Shows walls on the sides of a cell that have no neighbour, and fades them in and out. The
 * controller finds its borders in Initialize; before that, its other calls reach none.
 */
#include "SwipeMazeBorder.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::SwipeMaze {

COMPONENT(SwipeMazeBorder);
COMPONENT(SwipeMazeBorderController);

void SwipeMazeBorder::Initialize() {
    if (!BeginInitialize()) return;
    _renderer = Get<Sprite>();
    _renderer->color = Color{1, 1, 1, 0};
}

void SwipeMazeBorder::Fade(bool fadeIn) {
    // A repeated call leaves a running fade alone.
    if (!IsAwake() || std::exchange(_isFadedIn, fadeIn) == fadeIn) return;
    _fadeTween.Kill();
    _fadeTween = To(*_renderer, _renderer->color.a, fadeIn ? 1.0f : 0.0f, _fadeDuration);
}

void SwipeMazeBorderController::Initialize() {
    if (!BeginInitialize()) return;
    _swipeMazeBorders = Object().GetAllBelow<SwipeMazeBorder>(true);
    for (const auto& border : _swipeMazeBorders) border->Initialize();
}

void SwipeMazeBorderController::SetBorders(int mask) {
    // A mask of 5, left and up, leaves walls at the right and below.
    for (const auto& border : _swipeMazeBorders) border->Toggle((mask & int(border->Direction())) == 0);
}

void SwipeMazeBorderController::Fade(bool fadeIn) {
    for (const auto& border : _swipeMazeBorders) border->Fade(fadeIn);
}

}
