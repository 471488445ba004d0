#pragma once
#include "View.h"

namespace draw { struct Studio; }

/// Shows the scenes: The<Stage>(). Once a frame it arranges all rectangles, lets each camera draw, and notes where fingers can touch
/// what. Without a studio nothing is drawn and all else works.
class Stage {
public:
    struct Area { Ref<SceneObject> object; Vec2 corners[4]; Box clip; std::uint64_t order; };

    Stage();
    ~Stage();
    /// Works out the sizes and places below an object at once, even while it is inactive; returns its size.
    static Vec2 Measure(SceneObject& object);

    Vec2 size{1280, 720};                   ///< pixels of the window
    Box safe{{0, 0}, {1, 1}};               ///< the share of the screen without notches and round corners
    /// Pictures, letters and the renderer; null on a machine or in a test that draws nothing.
    draw::Studio* Studio() const { return _studio.get(); }
    /// Needs a current OpenGL ES context.
    void OpenStudio();

    void Show();
    void AddArea(const Area& area) { _areas.push_back(area); }
    /// The front-most thing that catches touches, as the child sees it: by the last picture shown.
    Ref<SceneObject> At(Vec2 pixel) const;

private:
    std::unique_ptr<draw::Studio> _studio;
    std::vector<Area> _areas;               // back to front
};
