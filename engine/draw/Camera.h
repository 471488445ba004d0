#pragma once
#include "Texture.h"
#include "engine/core/SceneObject.h"

struct Ray { Vec3 from{0}, direction{0, 0, 1}; };

/// Looks at the world along z. Cameras draw by depth, each over the ones before it.
class Camera : public Component {
public:
    float depth = 0;
    Layers layers;
    Box view{{0, 0}, {1, 1}};               ///< its part of the screen, as shares
    float size = 5;                         ///< flat: half the height that it sees, in units
    float width = 0;                        ///< flat: half the width that it sees at least; on a narrow screen that is more height too
    bool isPerspective = false;
    float angle = 60;                       ///< perspective: from the lower to the upper edge, in degrees
    float nearest = 0.3f;
    bool keepsPicture = false;              ///< draws over what is there instead of clearing it
    Color background;
    Ref<Texture> target;                    ///< where it draws instead of the screen

    /// The one tagged "MainCamera", else the first.
    static Ref<Camera> Main();
    /// A point of the world in pixels; z is its distance.
    Vec3 ToScreen(const Vec3& point) const;
    /// The point that lies so far before the camera under a pixel.
    Vec3 ToWorld(Vec2 pixel, float distance) const;
    /// Of a flat camera: x and y of the direction are exactly 0 unless the camera is turned.
    Ray RayAt(Vec2 pixel) const;
    /// From the world to pixels. What it gives is to be divided by w; z is the distance, and stays as it is.
    Matrix Lens() const;
    /// Its part of the screen or the target, in pixels.
    Box Frame() const;
    /// Draws once, now, also while it is disabled.
    void DrawInto(Texture& texture);
    void DrawOnce() { if (target) DrawInto(*target); }
    /// The same into a new texture of its size.
    std::unique_ptr<Texture> Picture();

private:
    void OnEnable() override;
    void OnDisable() override;
    /// Pixels to a unit; of a perspective camera at distance 1.
    float Zoom() const;
    /// Where it stands and how it is turned, whatever its scale.
    Matrix Stand() const;

    BOOST_DESCRIBE_CLASS(Camera, (Component), (depth, layers, view, size, width, isPerspective, angle, nearest, keepsPicture, background, target, DrawOnce), (), ())
};
