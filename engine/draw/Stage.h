#pragma once
#include "Image.h"
#include "View.h"

namespace draw { class DrawList; class Offscreen; struct Studio; }

/// Shows the scenes: The<Stage>(). Once a frame it arranges all rectangles, lets each camera draw, and notes where fingers can touch
/// what. Without a studio nothing is drawn and all else works.
class Stage : public Tracked {
public:
    struct Area { Ref<SceneObject> object; Vec2 corners[4]; Box clip; };

    Stage();
    ~Stage();
    /// Works out the sizes and places below an object at once, even while it is inactive; returns its size.
    static Vec2 Measure(SceneObject& object);

    Vec2 size{1280, 720};                   ///< pixels of the window
    bool IsHigh() const { return size.y > size.x; }
    Box safe{{0, 0}, {1, 1}};               ///< the share of the screen without notches and round corners
    std::vector<Ref<Camera>> cameras;       ///< the enabled ones
    /// Pictures, letters and the renderer; null on a machine or in a test that draws nothing.
    draw::Studio* Studio() const { return _studio.get(); }
    /// Draws on the window of the OpenGL ES context that is current, which must live until the studio is closed or the world ends.
    void OpenStudio();
    /// Draws without a window; the pictures are there all the same.
    void OpenHiddenStudio();
    void CloseStudio();

    /// Nobody watches: then pictures are only made when somebody asks for one, and the first opens a hidden studio.
    bool isUnwatched = false;

    void Show();
    /// Drawings that are covered now come little by little; true until all are there, also those of a scene that has just been opened.
    bool IsWaiting() const;
    /// Paints the drawings of an object beside the game, also those that are not shown yet.
    void PaintAhead(const SceneObject& object);
    /// The same for a drawing that will cover the whole screen.
    void PaintAhead(const std::string& art);
    /// Lets a camera draw into its target now.
    void DrawTarget(Camera& camera);
    /// The last picture shown, or in a window one like it; clear without a studio.
    draw::Image Picture();

    /// Returns the area's number.
    std::uint32_t AddArea(const Area& area);
    /// The front-most thing that catches touches, as the child sees it: by the last picture shown.
    Ref<SceneObject> At(Vec2 pixel) const;
    /// Where a point of the object is seen, by the front-most camera that shows it; nothing if none does.
    std::optional<Vec2> ToPixels(const SceneObject& object, const Vec3& point) const;

private:
    /// The cameras of the screen; null, for the canvases that fill it, comes last.
    std::vector<Camera*> FarToNear() const;
    View Begin(Camera* camera, draw::DrawList& list) const;
    /// What these cameras see, one over the other.
    draw::DrawList& Collect(const std::vector<Camera*>& cameras);
    void DrawScreen(draw::DrawList& list);
    glm::ivec2 Pixels() const { return glm::max(glm::ivec2(size), 1); }
    void Look(SceneObject& object, View view);
    void TellSeen();
    void Prepare(SceneObject& scene);
    void ReadDrawings(const SceneObject& object);
    void Forget(const std::string& scene);

    std::unique_ptr<draw::Offscreen> _context;
    std::unique_ptr<draw::Studio> _studio;
    std::unique_ptr<draw::DrawList> _list;
    bool _isNew = false;                    // a scene that was not shown yet
    std::vector<Area> _areas;               // back to front
    std::vector<Ref<SceneObject>> _seen, _wereSeen;         // those that want to know
};
