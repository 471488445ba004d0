#pragma once
#include "common/input/KivRaycastReceiver.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Collider.h"
#include "game/core/base/IInitializable.h"
#include "game/playables/loop/SpriteLibrary.h"

namespace KivoWorld::Playables { class BcAssetRenderer; }
namespace KivoWorld::Presentation { class EffectController; class EffectDataLibrary; }

namespace KivoWorld::Playables::CategoryGames::SwipeMaze {

class SwipeMazeBorderController;
using Core::Base::Initializable;
using GridIndex = glm::ivec2;                       // x is the row, which goes to the right; y the line, upwards

enum class CellStateEnum {
    Disable = 0,                                    ///< there is no cell
    Available = 1, Insect = 2,
    Occupied = 3,                                   ///< a way passes here
    Blocker = 4
};
BOOST_DESCRIBE_ENUM(CellStateEnum, Disable, Available, Insect, Occupied, Blocker)

struct CellBasicProperty {
    GridIndex CellIndex{-1, -1};
    CellStateEnum CellState = CellStateEnum::Available;
    int ClueId = -1;                                ///< the kind of the insect that is here, or whose way passes here
    int InsectId = -1;                              ///< 0: the male; the others are female
    int ObstacleId = -1;
    BOOST_DESCRIBE_CLASS(CellBasicProperty, (), (CellState, ClueId, InsectId, ObstacleId), (), ())
};

/// A place of the maze: tells what fingers do on it, and shows what is in the way.
class Cell : public Component, public Initializable {
public:
    Event<KivTouch&, GridIndex> OnCellTouch;
    Event<KivTouch&, GridIndex, Vec2> OnCellTouching;       ///< with the finger's place, as seen from the cell
    Event<KivTouch&> OnCellRelease;                         ///< any finger, wherever it is

    void Initialize() override;
    void Setup(const CellBasicProperty& property);
    const CellBasicProperty& Property() const { return _property; }
    Ref<Collider> CellCollider2d() const { return _collider2d; }
    /// The sides on which there are others.
    void RecordValidNeighbours(int mask);
    void FadeBorder(bool fadeIn);
    /// Insects and obstacles stay what they are.
    void UpdateCell(CellStateEnum state, int clueId, int insectId);
    void PlayEffects();
    void StopEffects();
    void PlayBounce();
    void ToggleInteraction(bool isOn) { _collider2d->SetEnabled(isOn); }

private:
    void OnDestroy() override;
    void SetupContentAsset();
    void OnRaycastReceiverTouch(KivRaycastHit hit);
    void OnRaycastReceiverTouching(KivRaycastHit hit);
    void OnRaycastReceiverRelease(KivTouch& touch) { OnCellRelease(touch); }

    Ref<KivRaycastReceiver> _raycastReceiver;
    Ref<SwipeMazeBorderController> _bordersController;
    Ref<Presentation::EffectController> _effectControllr;
    Ref<BcAssetRenderer> _contentAssetRenderer;
    Ref<SpriteLibrary> _contentAsetLib;
    Ref<Presentation::EffectDataLibrary> _effectDataLibrary;        // one for each kind of insect
    Ref<Collider> _collider2d;
    Vec3 _cachedLocalScale{1};
    Tween _bounceSequence;
    CellBasicProperty _property;

    BOOST_DESCRIBE_CLASS(Cell, (Component), (), (), (_raycastReceiver, _bordersController, _effectControllr, _contentAssetRenderer, _contentAsetLib, _effectDataLibrary))
};

}
