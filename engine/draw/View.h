#pragma once
#include "DrawingLayer.h"
#include "Region.h"
#include "engine/core/SceneObject.h"

class Camera;
namespace draw { class DrawList; }

/// How an object is seen while a camera goes through the scene, from behind to its own rectangle. What a component changes in
/// OnShade holds for its object and all below it. Pixels of the target count from the lower left corner.
struct View {
    Camera* camera = nullptr;               ///< null while the canvases that fill the screen are drawn, after all cameras
    Matrix lens{1};                         ///< from the world to pixels
    Matrix place{1};                        ///< from the object to pixels: fingers find it there
    Matrix look{1};                         ///< the same for the eye, which may see it pressed or shaken
    Box clip;                               ///< pixels
    std::uint8_t mask = 0;                  ///< a shape that cuts what is drawn; 0: none
    draw::SortKey sort{.layer = std::int8_t(DrawingLayer().index)};
    bool isFlat = false;                    ///< what is below keeps this distance, so the tree alone orders it: canvases
    float alpha = 1;
    bool isTouchable = true;
    bool isHidden = false;                  ///< set in OnShade: neither the object nor what is below is drawn or touched
    draw::DrawList* list = nullptr;
    std::uint32_t group = 0;                ///< of things sorted among themselves

    /// How many pixels a unit of the object takes; 0 when it can't be seen.
    float PixelsPerUnit() const;
    Vec2 ToPixels(const Vec3& point) const;
    /// Whether some of this box of the object is in the picture. Whoever draws asks first: so objects know that they are seen,
    /// also where no pictures are made.
    bool Sees(const Box& where) const;
    /// Leaves only what lies inside this box of the object, for the eye and for fingers.
    void Cut(const Box& where);
    /// Cuts what is drawn to the shape of a picture that fills this box of the object.
    void Mask(const draw::Region& shape, const Box& where);
    /// Cuts to a shape that stands elsewhere; 'there' leads from its object to pixels.
    void Mask(const draw::Region& shape, const Box& where, const Matrix& there);
    /// Sorts all that is drawn from here on among itself, and places it outside as one thing. Call it in OnShade.
    void Group();
    /// The same, and paints it as one thing too: with this opacity nothing shows through its parts.
    void Fade(float opacity);
    /// Fingers in this box of the object touch it.
    void Catch(SceneObject& object, const Box& where) const;
    /// A plain area.
    void Fill(const Box& where, draw::Tint tint) const;
    /// Draws a part of a picture (shares, y upwards) into a box of the object.
    void Draw(const draw::Region& picture, const Box& where, draw::Tint tint, const Box& part = {{0, 0}, {1, 1}}) const;
    /// Corners: top left, top right, bottom left, bottom right. 'at' is shares of the texture, as in Region.
    void Quad(const draw::Region& picture, const Vec3 (&corners)[4], const Vec2 (&at)[4], draw::Tint tint) const;

private:
    void Add(const Vec3 (&corners)[4], const Vec2 (&at)[4], draw::Tint tint, const draw::Region& picture) const;
};
