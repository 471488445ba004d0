#pragma once
#include "engine/draw/Sprite.h"
#include "engine/motion/SplineFollower.h"
#include "game/core/base/IInitializable.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

/// Guide dots that stream along a stretch of a path, and so show where it goes.
class DotTransit : public Component {
public:
    /// The stretch, in percent.
    void Setup(float startPercentage, float endPercentage);
    void SpawnDots();

private:
    Ref<Spline> _splineComputer;
    Ref<SceneObject> _dotObject;                            // the template of one, with a DotFollower
    int _dotCount = 3;
    float _startPercent = 0, _endPercent = 0;               // shares of the path

    BOOST_DESCRIBE_CLASS(DotTransit, (Component), (), (), (_splineComputer, _dotObject, _dotCount))
};

/// One of them. It fades in where its stretch begins, and out where that ends.
class DotFollower : public Component, public Core::Base::Initializable {
public:
    void Initialize() override;
    void Setup(Spline& spline, int index, int count, float startPercent, float endPercent);

private:
    void OnUpdate() override;

    Ref<SplineFollower> _follower;
    Ref<Sprite> _renderer;
    float _opaqueNormalizedMin = 0.3f, _opaqueNormalizedMax = 0.7f;     // shares of the stretch between which it is not faded

    BOOST_DESCRIBE_CLASS(DotFollower, (Component), (), (), (_opaqueNormalizedMin, _opaqueNormalizedMax))
};

/// Shows its drawings one after the other whenever it becomes active.
class DotSequence : public Component {
    void OnEnable() override;
    Routine ShowChilds();

    static constexpr double Delay = 0.2;                    // seconds
    std::vector<Ref<Drawable>> _childs;

    BOOST_DESCRIBE_CLASS(DotSequence, (Component), (), (), ())
};

}
