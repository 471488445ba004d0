#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Presentation {

/// Blends several objects between two places, sizes and turns at once.
class TransformByFactor : public Component {
public:
    struct TransformByFactorData {
        Ref<SceneObject> Target;
        bool NeedScale = false;
        Vec3 StartScale{1}, EndScale{1};
        bool NeedMove = false;
        Vec3 StartPosition{0}, EndPosition{0};
        bool NeedRotate = false;
        Vec3 StartEulerAngle{0}, EndEulerAngle{0};
        BOOST_DESCRIBE_CLASS(TransformByFactorData, (), (Target, NeedScale, StartScale, EndScale, NeedMove, StartPosition, EndPosition, NeedRotate,
            StartEulerAngle, EndEulerAngle), (), ())
    };

    /// 0 is the start, 1 the end, and beyond them it goes on.
    float Factor() const { return _factor; }
    void SetFactor(float factor) { _factor = factor; }
    /// Goes there in 1 / speed seconds, from wherever it is.
    void UpdateToFactor(float targetFactor, std::function<void()> callback = {});
    /// Ends the way at once.
    void OnUpdateFinish();

private:
    void OnCreate() override { _factor = 0; }
    void OnUpdate() override;

    float _factor = 0;
    std::vector<TransformByFactorData> _datas;
    float _updateFactorSpeed = 1;                           // of the way, a second

    float _updateStartFactor = 0, _updateTargetFactor = 0, _updateProgress = 0;
    bool _isInUpdateFactor = false;
    std::function<void()> _updateFinish;

    BOOST_DESCRIBE_CLASS(TransformByFactor, (Component), (SetFactor), (), (_factor, _datas, _updateFactorSpeed))
};

}
