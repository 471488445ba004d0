#pragma once
#include "engine/core/SceneObject.h"
#include "engine/draw/DrawingLayer.h"
#include "engine/draw/Flat.h"

class Camera;

/// Screen: over all cameras' pictures. Camera: always before its camera, among the things of the world. World: where it was put.
enum class Surface { Screen, Camera, World };
BOOST_DESCRIBE_ENUM(Surface, Screen, Camera, World)

/// The top of screen elements. Fills the screen and lets them reckon in units of a reference size, whatever the window. All of it
/// may change while the game runs. A canvas in a canvas stays in its place, but has an order of its own.
class Canvas : public Component, public Flat {
public:
    static constexpr float WHOLE = -1;      ///< all of the reference is seen, and what the screen has beyond it

    Surface surface = Surface::Screen;
    Ref<Camera> camera;                     ///< that it hangs before, or that fingers look through; without one the main camera
    float distance = 10;                    ///< before the camera
    Vec2 reference{1280, 720};
    std::optional<Vec2> portrait;           ///< the reference while the screen is higher than wide
    float match = WHOLE;                    ///< the side that is as long as the reference: 0 width, 1 height, or between
    std::optional<DrawingLayer> layer;      ///< else that of the canvas above
    std::optional<int> order;               ///< higher is nearer; else that of the canvas above

    /// The point of an object's own rectangle that lies under a pixel, as the camera sees it; null: as the screen does.
    static Vec2 PointIn(const SceneObject& object, Vec2 pixel, const Camera* camera);
    /// The same through the camera that shows the canvas which the object stands on.
    static Vec2 PointIn(const SceneObject& object, Vec2 pixel);

private:
    void OnCreate() override { Fill(); }    // so that what is below can measure in its own OnCreate
    void OnUpdate() override { Fill(); }
    void OnArrange() override { Fill(); }   // the camera may have moved since
    void OnShade(View& view) override;
    /// None for one that fills the screen.
    Ref<Camera> Eye() const;
    Ref<Canvas> Above() const;
    void Fill();

    BOOST_DESCRIBE_CLASS(Canvas, (Component), (surface, camera, distance, reference, portrait, match, layer, order), (), ())
};
