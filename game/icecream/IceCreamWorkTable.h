#pragma once
#include "EraserPainter.h"
#include "IceCreamBall.h"
#include "common/input/KivInput.h"
#include "common/sound/SoundInfo.h"

namespace KivoWorld::IceCream {

/// A bucket that is filled with a flavour. A finger that goes through it scoops a ball, which grows as long as there is ice cream in its way.
class IceCreamWorkTable : public Component {
public:
    Event<IceCreamBall&> OnFinishBall;
    Event<> OnApplyIngredient, OnCreateNewBall;

    /// With any pattern. A ball that is not finished is lost.
    void ApplyBaseLayer(int flavour);
    void SetCanMakeBall(bool canMakeBall) { _canMakeBall = canMakeBall; }

private:
    void OnCreate() override;
    void OnDestroy() override;
    void StartBall(KivRaycastHit hit);
    void Dragging(KivTouch& touch);
    void Release(KivTouch& touch);
    void ScoopTo(const Vec3& place);

    Ref<KivRaycastReceiver> _dragBallPlane;
    Ref<EraserPainter> _eraserPainter;
    Ref<SceneObject> _makingBallDrag;                       // the scoop; the ball is below it
    Ref<KivCommon::SoundInfo> _makingBallSound;
    int _flavour = -1, _makingSoundID = -1;
    const IceCreamPatternConfig* _pattern = nullptr;
    bool _canMakeBall = true;
    std::optional<int> _finger;
    Ref<IceCreamBall> _currentDragBall;

    BOOST_DESCRIBE_CLASS(IceCreamWorkTable, (Component), (OnApplyIngredient, OnCreateNewBall, ApplyBaseLayer), (), (_dragBallPlane, _eraserPainter, _makingBallDrag, _makingBallSound))
};

}
