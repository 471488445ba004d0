/*
 * Averages the frame rate over an interval and shows it as text beside the component or in a small
 * ImGui window. Both displays feed a FrameCount once a frame and change when it returns a value.
 */
#include "FPSReadOut.h"
#include "engine/console/Console.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"
#include <imgui.h>

namespace KivCommon {

COMPONENT(FPSReadOut);
COMPONENT(FramesPerSecond);

static constexpr float INTERVAL = 0.5f;                     // seconds
static constexpr double SMOOTH = 30, USABLE = 10;           // frames a second

std::optional<double> FrameCount::Next(float interval) {
    const Time& time = World::Get().time;
    if (time.delta <= 0) return {};                         // the game's time stands still
    _time += time.delta;
    // Dividing by the scale's share keeps slow motion out of the rate: a delta of 0.01 at scale
    // 0.5 counts as 50 frames a second.
    _sum += time.scale / time.delta;
    ++_frames;
    if (_time < interval) return {};
    // The mean is of the rates, not frames by time: frames of 0.01 and 0.03 seconds give about
    // 66.7, not 50.
    const double mean = _sum / _frames;
    *this = {};
    return mean;
}

void FPSReadOut::OnStart() {
    World& world = World::Get();
    // The search finds this component too, so a second one means that another is there.
    if (world.All<FPSReadOut>().size() > 1) return Object().Destroy();
    Object().SetParent(world.Root(), Keep::WorldPlace);
}

void FPSReadOut::OnUpdate() {
    const auto fps = _count.Next(updateInterval);
    if (!fps) return;
    char text[32];
    std::snprintf(text, sizeof text, "%.2f", *fps);
    Get<Text>()->source = text;
}

void FramesPerSecond::OnEnable() { The<Console>().drawing.Add(this, &FramesPerSecond::Draw); }
void FramesPerSecond::OnDisable() { The<Console>().drawing.Remove(this, &FramesPerSecond::Draw); }
// Between intervals the last value stays.
void FramesPerSecond::OnUpdate() { _fps = _count.Next(INTERVAL).value_or(_fps); }

void FramesPerSecond::Draw() {
    if (_fps <= 0) return;                                  // not known yet
    const ImVec4 color = _fps >= SMOOTH ? ImVec4{0.5f, 1, 0.5f, 1} : _fps > USABLE ? ImVec4{1, 0.9f, 0.3f, 1} : ImVec4{1, 0.4f, 0.4f, 1};
    ImGui::SetNextWindowPos({10, 10}, ImGuiCond_FirstUseEver);
    ImGui::Begin("FPS", nullptr, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_AlwaysAutoResize);
    ImGui::TextColored(color, "%.2f FPS", _fps);
    ImGui::End();
}

}
