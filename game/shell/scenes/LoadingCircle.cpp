/*
 * Passes opacities round a ring of pictures, one step per interval, while it plays.
 */
#include "LoadingCircle.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Core::SceneManagment {

COMPONENT(LoadingCircle);

void LoadingCircle::Play() {
    if (std::exchange(_playing, true)) return;
    // Zero makes the first step due at the next update.
    _nextStep = 0;
    Object().SetActive(true);
}

void LoadingCircle::Stop() {
    if (std::exchange(_playing, false)) Object().SetActive(false);
}

void LoadingCircle::OnUpdate() {
    const double now = World::Get().time.now;
    if (!_playing || now < _nextStep || _images.empty()) return;
    _nextStep = now + Framerate - World::MOMENT;
    float opacity = _images.back()->color.a;
    // Each picture takes the opacity of the one before it, and the first takes the last's: 1, 0.6,
    // 0.2 become 0.2, 1, 0.6.
    for (const auto& image : _images) {
        std::swap(opacity, image->color.a);
        image->color = {Color.r, Color.g, Color.b, image->color.a};
    }
}

}
