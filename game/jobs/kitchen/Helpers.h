#pragma once
#include "game/house/world/items/DraggableBase.h"
#include "game/jobs/runner/JobSequence.h"
#include "game/shell/databases/VectorImage.h"

class Sprite;
class Text;

/// Small things that jobs use in their scenes.
namespace KivoWorld::Jobs {

/// Fingers will be able to carry it over the plane of its block. Until then its drag is off.
Ref<KivCommon::KivDrag2D> MakeDraggable(SceneObject& object);

/// What comes later lies on top.
class IncreaseSortingOrder : public Component {
public:
    void Increase(Ref<House::DraggableBase> item);

private:
    int _startSortingOrder = 0;

    BOOST_DESCRIBE_CLASS(IncreaseSortingOrder, (Component), (Increase), (), (_startSortingOrder))
};

/// Turns something a little with each tap.
class TapToRotate : public Component {
    void OnEnable() override;
    void OnDisable() override;
    void Turn(KivRaycastHit hit);

    Ref<KivRaycastReceiver> _receiver;
    Ref<SceneObject> _transformToRotate;
    float _rotStep = 20, _rotDuration = 0.2f;

    BOOST_DESCRIBE_CLASS(TapToRotate, (Component), (), (), (_receiver, _transformToRotate, _rotStep, _rotDuration))
};

/// Shows how many are left.
class TextCounter : public Component {
public:
    Event<> onDisappear, onChange;
    void SetInitialValue(int value) { Show(value); }
    void AddCount(int count) { Show(_count + count); }
    void SubtractCount(int count) { Show(_count - count); }

private:
    void OnCreate() override;
    void Show(int count);

    Ref<Text> _content;
    int _initialValue = 0, _count = 0;

    BOOST_DESCRIBE_CLASS(TextCounter, (Component), (onDisappear, onChange, SetInitialValue, AddCount, SubtractCount), (), (_content, _initialValue))
};

/// A drawing that takes other pictures and colours; at first any of its own.
class ChangeItemSVG : public Component {
public:
    void SetRender(const VectorImage& picture);
    /// Its opacity stays its own.
    void SetColor(Color color);
    void MakeDeepColor();

private:
    void OnCreate() override;

    Ref<Sprite> _svg;
    std::vector<VectorImage> _cacheAessts;
    float _alpha = 1;
    Color _deepColor;

    BOOST_DESCRIBE_CLASS(ChangeItemSVG, (Component), (MakeDeepColor), (), (_svg, _cacheAessts, _alpha, _deepColor))
};

/// The cook goes from block to block, and plays his role in the films of each. When the camera has followed him, what he has left is switched off.
class SpawnActor : public Component {
    void OnCreate() override;
    void OnUpdate() override;
    void LaunchBlock(Ref<BlockHasKivoTimeline> block);
    void LeaveLastBlock();
    void OnBindTimelineTracks(Ref<Director> director, Ref<Timeline> timeline);

    Ref<SceneObject> _kivoPrefab, _kivo;
    Ref<BlockHasKivoTimeline> _lastJobBlock, _leftBlock;

    BOOST_DESCRIBE_CLASS(SpawnActor, (Component), (), (), (_kivoPrefab))
};

}
