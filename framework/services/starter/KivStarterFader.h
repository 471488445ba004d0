#pragma once
#include "engine/canvas/Picture.h"

/// A picture of the boot scene that comes and goes softly.
class KivStarterFader : public Component {
public:
    void Show() { image->SetEnabled(true); }
    void Hide() { image->SetEnabled(false); }
    /// The callback comes when the time is over.
    void Fade(bool isFadeIn, float time, std::function<void()> callback = {});
    void FadeIn(float time, std::function<void()> callback = {}) { Fade(true, time, std::move(callback)); }
    void FadeOut(float time, std::function<void()> callback = {}) { Fade(false, time, std::move(callback)); }

private:
    Ref<Picture> image;

    BOOST_DESCRIBE_CLASS(KivStarterFader, (Component), (), (), (image))
};
