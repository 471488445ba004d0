#pragma once
#include "engine/motion/Spline.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

using Stroke = std::vector<SplinePoint>;

/// The ways of the pen in a drawing, "figures/B": its paths, in their order and direction, as its Sprite shows them. A path without length
/// is a dot. None, and an error in the log, if it holds anything but lines and curves (M, L, H, V, C).
std::vector<Stroke> ReadStrokes(const std::string& drawing);
inline bool IsDot(const Stroke& stroke) { return stroke.size() == 1; }

/// The point of all figures that stands at their object's place.
inline constexpr Vec2 MIDDLE{300, 360};

}
