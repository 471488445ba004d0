#pragma once
#include "FlipAnimation.h"
#include "MemoryCellData.h"
#include "common/input/KivRaycastReceiver.h"
#include "engine/physics/Collider.h"

namespace KivoWorld::Playables::CategoryGames::Memory {

enum class MemoryCellState { Normal = 0, FilpUp = 1, FilpDown = 2, Correct = 3 };

/// A card: a leaf, a tuft of grass or a stone, and the picture that it hides.
class MemoryCell : public Component {
public:
    static constexpr int DEFAULT_ID = -1;
    using Completion = std::function<void(MemoryCell&)>;

    /// A tap while it lies face down.
    Event<MemoryCell&> OnCellRelease;
    MemoryCellState CellState = MemoryCellState::Normal;

    void Initialize();
    bool IsInitialized() const { return _isInitialized; }
    void SetCellInfomarion(const MemoryCellData& data, int instanceId, MemoryCellAnimationType animationType);
    void SetCellFipState(MemoryCellState state);
    /// Up or down; other states move nothing.
    void PlayFilpAnimation(MemoryCellState state, Completion completion, bool playSound);
    bool MatchCell(int id) const { return id >= 0 && _cellId == id; }
    /// Without a picture, far away.
    void CleanCellData(float position);
    void Dispose();

    Ref<Collider> TapCollider() const { return _tapCollider; }
    int CellId() const { return _cellId; }
    int InstanceId() const { return _instanceId; }

private:
    void OnTouchAndRelease(KivRaycastHit hit);

    Ref<KivRaycastReceiver> _raycastReceiver;
    Ref<Presentation::EffectController> _effectControllr;       // of a found pair
    Ref<Sprite> _cellSVG, _correctMark;
    std::string _markOnLand;                                    // what blooms there in place of the mark's own drawing
    Ref<MemoryCellFilpAnimation> _flipAnimation;
    Ref<SVGResizeManager> _SVGResize;

    Ref<Collider> _tapCollider;
    int _cellId = DEFAULT_ID, _instanceId = DEFAULT_ID;
    MemoryCellAnimationType _animationType = MemoryCellAnimationType::LeafClip;
    Scale _originalSize;
    std::string _markOnPond;
    bool _isInitialized = false;

    BOOST_DESCRIBE_CLASS(MemoryCell, (Component), (), (), (_raycastReceiver, _effectControllr, _cellSVG, _correctMark, _markOnLand, _flipAnimation, _SVGResize))
};

}
