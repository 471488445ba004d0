#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Jobs {

/// Where lips can be pushed to.
enum class MouthShapeState { UP = 0, Down = 1, Left = 2, Right = 3, LeftUp = 4, LeftDown = 5, RightUp = 6, RightDown = 7 };
BOOST_DESCRIBE_ENUM(MouthShapeState, UP, Down, Left, Right, LeftUp, LeftDown, RightUp, RightDown)

/// A mouth with soft lips. Its shapes begin where they are when they are pushed out, at 100; at 0 they lie in its middle.
class ModeBlendShape : public Component {
public:
    static constexpr float MAX_WEIGHT = 100;
    /// Their names, by number.
    std::vector<std::string> GetBlendShapes() const;
    void SetBlendShapeWeight(int index, float weight);
    void OpenOneAndCloseOther(int index, float weight = MAX_WEIGHT);

private:
    void OnCreate() override;

    std::vector<Ref<SceneObject>> _blendShapes;             // by MouthShapeState
    std::vector<Vec3> _pushedOut;

    BOOST_DESCRIBE_CLASS(ModeBlendShape, (Component), (), (), (_blendShapes))
};

/// One place of the lips, and the shape that belongs to it.
class CheckShapeWeightPoint : public Component {
public:
    void Initialized(Ref<ModeBlendShape> mouthShape) { _mouthShape = mouthShape; }
    void SetMouthShapeByWeight(float weight) { _mouthShape->SetBlendShapeWeight(int(_mouthShapeState), weight); }

private:
    MouthShapeState _mouthShapeState{};
    Ref<ModeBlendShape> _mouthShape;

    BOOST_DESCRIBE_CLASS(CheckShapeWeightPoint, (Component), (), (), (_mouthShapeState))
};

/// The lips give way to the brush, wherever it is in this area.
class CheckShapeWeight : public Component {
    void OnCreate() override;
    void OnContactEnter(const Contact& contact) override;
    void OnContactStay(const Contact& contact) override;

    Ref<ModeBlendShape> _mouthShape;
    std::vector<Ref<CheckShapeWeightPoint>> _mouthShapePoint;
    float _moveSpeed = 2;
    Vec3 _followPoint{0};                                   // comes after the brush

    BOOST_DESCRIBE_CLASS(CheckShapeWeight, (Component), (), (), (_mouthShape, _mouthShapePoint, _moveSpeed))
};

}
