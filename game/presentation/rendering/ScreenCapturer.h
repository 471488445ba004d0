#pragma once
#include "engine/draw/Camera.h"

namespace KivoWorld::Presentation {

/// Takes pictures of what its camera sees of some layers. It is found by its name while it is switched on.
class ScreenCapturer : public Component {
public:
    using Shot = std::unique_ptr<Texture>;

    /// By the first of that name; null if there is none.
    static Shot Capture(std::string_view name);
    static std::vector<Shot> CaptureAll();
    Shot DoCapture();

private:
    static std::vector<Ref<ScreenCapturer>>& Captures();
    void OnEnable() override { Captures().push_back(this); }
    void OnDisable() override { std::erase(Captures(), Ref(this)); }

    std::string _capturerName = "No Name";
    Layers _cullingMask{0};
    Event<> _willCapture, _didCapture;                      // for what hides or shows itself for the picture

    BOOST_DESCRIBE_CLASS(ScreenCapturer, (Component), (), (), (_capturerName, _cullingMask, _willCapture, _didCapture))
};

}
