#pragma once
#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Collider.h"

namespace KivoWorld::IceCream {

/// What a step is for. The flow does not depend on it.
enum class IceCreamStepType { Unassign = 0, Cone_Step = 1, MakeBall_Step = 2, MakeIcecream_Step = 3, Garnish_Step = 4, Decoration_Step = 5, Feeding_Step = 6, Reward_Step = 7 };
BOOST_DESCRIBE_ENUM(IceCreamStepType, Unassign, Cone_Step, MakeBall_Step, MakeIcecream_Step, Garnish_Step, Decoration_Step, Feeding_Step, Reward_Step)

/// A part of the game that the camera travels to. What goes on to the next one waits in the item collector, under these numbers.
class IceCreamStepBase : public Component {
public:
    static constexpr int ICECREAM_HOLD_CONE_ID = 1, ICECREAM_HOLD_ROLE_ID = 2, ICECREAM_HOLD_COIN_ID = 3, ICECREAM_HOLD_REWARD_ID = 4, ICECREAM_HOLD_BALL_ID_START = 1000;
    Event<IceCreamStepBase&> OnStepFinish;

    virtual IceCreamStepType IceCreamStep() const { return IceCreamStepType::Unassign; }

    /// The camera goes there, and then the step begins.
    void ApplyCamera(Camera& camera, const Handler<IceCreamStepBase&>& onCameraAlready);
    void FinishStep();
    /// The next customer comes at once, whatever steps are left.
    void FinishStepAndReStart() { _isRestart = true; FinishStep(); }
    bool IsRestart() const { return _isRestart; }
    bool IsFinished() const { return _isFinished; }

protected:
    void OnDestroy() override { _cameraMoveTweener.Kill(); }
    virtual void OnStepPrepare() {}
    virtual void OnStepReady() {}
    virtual void OnBeforeStepFinish() {}
    /// Stays in sight while the camera travels.
    static void HoldSceneObjectAndKeepPosition(int id, SceneObject& object);
    /// Null if nothing waits there.
    static Ref<SceneObject> TakeSceneObjectAndAttach(int id, SceneObject& parent, bool keepWorldPosition);
    /// What the hand shows to a child that waits, in place of what it showed before: a thing to tap, or to carry to a point of the world.
    static void ShowHint(Ref<Collider> thing, std::optional<Vec3> to = {});
    /// The same for the arrow that leads on; but a child that is still busy is not sent away.
    static void HintAtArrow(const SceneObject& arrow);
    /// From nothing to its size.
    static void Grow(SceneObject& object, float delay);

    float _convertTime = 0.5f;                              // seconds that the camera takes

private:
    void OnUpdate() override;
    void Ready();
    Vec3 CameraPlace() const;

    Ref<SceneObject> _cameraPosition;
    Event<> _onStepPrepare, _onStepReady;                   // the camera sets off, and is there
    Tween _cameraMoveTweener;
    std::optional<Handler<IceCreamStepBase&>> _onCameraAlready;
    bool _isReady = false, _isFinished = false, _isRestart = false;

    BOOST_DESCRIBE_CLASS(IceCreamStepBase, (Component), (OnStepFinish, FinishStep), (_convertTime), (_cameraPosition, _onStepPrepare, _onStepReady))
};

}
