/*
 * Moves the listed panels by the notch when one side of the stage has the known short edge, else
 * gives them the whole screen.
 */
#include "KivSetCanvasBoundsIPhoneX.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

COMPONENT(KivSetCanvasBoundsIPhoneX);

static constexpr float NOTCH = 88;

void KivSetCanvasBoundsIPhoneX::OnCreate() { Log::Warning("This class is obsolote. Please, use KivSafeAreaScaler instead."); }

void KivSetCanvasBoundsIPhoneX::OnResize() {
    const Vec2 screen = The<Stage>().size, place = screen.x == iPhoneXShortEdge ? Vec2(0, -NOTCH) : screen.y == iPhoneXShortEdge ? Vec2(NOTCH, 0) : Vec2(0);
    // Anchors are shares of the screen: 1125 by 2000 gives y from -0.044 to 0.956.
    const Box currentsafeArea{place / screen, (place + screen) / screen};
    if (currentsafeArea == lastSafeArea) return;
    for (const auto& panel : panelList)
        if (panel) panel->anchor = currentsafeArea;
    lastSafeArea = currentsafeArea;
}
