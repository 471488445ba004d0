/*
 * Sets the picture to the fade's starting opacity at once, then moves it to the other end over the
 * given time.
 */
#include "KivStarterFader.h"
#include "engine/data/Describe.h"

COMPONENT(KivStarterFader);

void KivStarterFader::Fade(bool isFadeIn, float time, std::function<void()> callback) {
    image->Fade(isFadeIn ? 0 : 1, 0);
    image->Fade(isFadeIn ? 1 : 0, time);
    if (callback) After(time, this, std::move(callback));
}
