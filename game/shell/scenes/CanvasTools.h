#pragma once
#include "engine/canvas/Canvas.h"

// For canvases that stand in the world.

namespace KivoWorld::Core::SceneManagment {

/// None: both sides of the rectangle fill the screen. Otherwise it keeps its proportions, and the one side that is not named may be cut.
enum class AspectRatioType { None, OriginalHeight, OriginalWidth };
BOOST_DESCRIBE_ENUM(AspectRatioType, None, OriginalHeight, OriginalWidth)

/// Scales its rectangle, on demand, so that it fills what the main camera sees at its distance.
class FitWorldSpaceCanvasIntoCameraFrustum : public Component {
public:
    void Fit();

private:
    AspectRatioType _preserve = AspectRatioType::OriginalHeight;

    BOOST_DESCRIBE_CLASS(FitWorldSpaceCanvasIntoCameraFrustum, (Component), (Fit), (), (_preserve))
};

/// Puts a canvas into the world when it is created.
class MakeCanvasWorldSpace : public Component {
    void OnCreate() override { _canvas->surface = Surface::World; }
    Ref<Canvas> _canvas;

    BOOST_DESCRIBE_CLASS(MakeCanvasWorldSpace, (Component), (), (), (_canvas))
};

}
