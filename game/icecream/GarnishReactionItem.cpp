/*
 * Plays particles together with a fade-in event. Fadeout works once: it stops the particles, and
 * OnUpdate destroys the object as soon as none of them is alive.
 */
#include "GarnishReactionItem.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(GarnishReactionItem);

void GarnishReactionItem::FadeIn() {
    for (const auto& particle : _particles) particle->Play();
    _fadeIn();
}

void GarnishReactionItem::Fadeout() {
    if (std::exchange(_isFadingOut, true)) return;
    for (const auto& particle : _particles) particle->Stop();
    _fadeOut();
}

void GarnishReactionItem::OnUpdate() {
    if (_isFadingOut && std::ranges::none_of(_particles, [](const auto& particle) { return particle->IsAlive(); })) Object().Destroy();
}

}
