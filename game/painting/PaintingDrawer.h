#pragma once
#include "Painting.h"
#include "engine/draw/Camera.h"

namespace Kiv::Painting {

/// How far stamps reach over the edge of a picture onto its neighbours: not at all, over its sides, or over its corners too.
enum class MultiTextureQuality { Off = 0, Low = 1, High = 2 };
BOOST_DESCRIBE_ENUM(MultiTextureQuality, Off, Low, High)

/// Paints with its brush on the pictures that its rays hit. It draws strokes, each with an id: those of several fingers may go on at once.
class PaintingDrawer : public Component {
public:
    /// Once its settings are complete.
    virtual void Initialize();
    Ref<Kiv::Painting::PaintProperties> PaintProperties() const { return _paintProperties; }
    void SetPaintProperties(Ref<Kiv::Painting::PaintProperties> brush);
    /// Takes a new brush, on a child of its own.
    void AddNewPaintProperties();

    // The orientation says where the brush has its right and its upper side.
    void OnPaintingStart(int id, const SceneObject& orientation, const Ray& ray);
    void OnPainting(int id, const SceneObject& orientation, const Ray& ray);
    /// On every picture that the stroke is on, wherever the ray is now.
    void OnPaintingEnd(int id);

protected:
    void OnCreate() override { if (_initializeOnAwake) Initialize(); }

    Ref<Kiv::Painting::PaintProperties> _paintProperties;

private:
    struct Involved { Ref<Painting> painting; Vec2 texel; };
    std::vector<Involved> FindPaintings(const SceneObject& orientation, const Ray& ray) const;
    /// Adds what a ray hits. Without an orientation it is a side ray, that looks for neighbours.
    void Cast(const Ray& ray, Vec2 stampOffset, const SceneObject* orientation, std::vector<Involved>& all) const;
    /// Ends the stroke where it no longer is.
    void Leave(int id, const std::vector<Involved>& involved);
    void Begin(int id, const Involved& place);

    MultiTextureQuality _multiTextureQuality = MultiTextureQuality::Off;
    bool _drawOverlapingPaintings = false;                  // also on what lies behind the nearest thing
    Layers _raycastMask;
    bool _initializeOnAwake = false;
    std::map<int, std::vector<Ref<Painting>>> _lasttouchedPaintings;        // by stroke

    BOOST_DESCRIBE_CLASS(PaintingDrawer, (Component), (SetPaintProperties, AddNewPaintProperties), (_paintProperties), (_multiTextureQuality, _drawOverlapingPaintings, _raycastMask, _initializeOnAwake))
};

/// Where several drawers could paint the same stroke, only one does: the first of them in the picture's list.
namespace PaintingDrawerManager {
/// Whether the stroke is the drawer's from now on.
bool TryLockId(int id, PaintingDrawer& drawer, const Painting& target);
bool HasLockedId(int id, const PaintingDrawer& drawer);
bool IsLockedId(int id);
void TryUnlockId(int id, const PaintingDrawer& drawer);
/// All strokes that go on, and whose they are.
const std::map<int, Ref<PaintingDrawer>>& LockedIds();
}

}
