/*
 * Takes pictures through cameras that are listed while switched on. Capture and CaptureAll choose
 * from that one shared list, and both leave the work to DoCapture.
 */
#include "ScreenCapturer.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(ScreenCapturer);

struct Capturers { std::vector<Ref<ScreenCapturer>> all; };
std::vector<Ref<ScreenCapturer>>& ScreenCapturer::Captures() { return The<Capturers>().all; }

ScreenCapturer::Shot ScreenCapturer::Capture(std::string_view name) {
    const auto found = std::ranges::find_if(Captures(), [&](const auto& one) { return one->_capturerName == name; });
    // Holds a reference of its own, because listeners of the capture may change the list that the
    // found entry lies in.
    return found == Captures().end() ? nullptr : Ref(*found)->DoCapture();
}

std::vector<ScreenCapturer::Shot> ScreenCapturer::CaptureAll() {
    std::vector<Shot> shots;
    for (const auto& one : std::vector(Captures()))
        if (one) shots.push_back(one->DoCapture());
    return shots;
}

ScreenCapturer::Shot ScreenCapturer::DoCapture() {
    _willCapture();
    const auto camera = Get<Camera>();
    // The other layers are in force for the picture alone, and the camera has its usual ones back
    // before _didCapture is raised.
    const Layers usual = std::exchange(camera->layers, _cullingMask);
    Shot shot = camera->Picture();
    camera->layers = usual;
    _didCapture();
    return shot;
}

}
