#pragma once
#include "engine/canvas/Group.h"
#include "engine/motion/Director.h"

// Small things that scenes of the house are made with.
namespace KivoWorld::House {

class CameraController;

/// Hides something for good once it has been seen.
class SaveDataByPlayerPref : public Component {
public:
    void InvokableSave();
    void UpdateState(bool isShown) { _target->SetActive(isShown); }

private:
    void OnCreate() override;

    std::string _dateKey;                           // of the stored settings
    Ref<SceneObject> _target;

    BOOST_DESCRIBE_CLASS(SaveDataByPlayerPref, (Component), (InvokableSave, UpdateState), (), (_dateKey, _target))
};

/// The camera has come to a floor from another one.
class OnFloorSequenceEventTrigger : public Component {
    void OnStart() override;
    void OnCameraMovingEnds(int floor);

    int _fromFloor = -1;                            // data files may hold it: with two floors it is the other one
    int _targetFloor = -1;
    Event<> _onChangedFloor;
    std::optional<int> _currentFloor;

    BOOST_DESCRIBE_CLASS(OnFloorSequenceEventTrigger, (Component), (), (), (_fromFloor, _targetFloor, _onChangedFloor))
};

/// What is on the group beside it catches touches only after a while.
class CanvasGroupBlockingRaycastAfterXSeconds : public Component {
    void OnCreate() override;
    void Block() { Get<Group>()->touchable = true; }

    bool _disableRaycastBlockingAtAwake = true;
    float _enableRaycastAfterXSeconds = 1;

    BOOST_DESCRIBE_CLASS(CanvasGroupBlockingRaycastAfterXSeconds, (Component), (), (), (_disableRaycastBlockingAtAwake, _enableRaycastAfterXSeconds))
};

/// Faces left, whatever it hangs on.
class FlipXInWorldSpace : public Component {
    void OnStart() override;

    bool flipX = true;

    BOOST_DESCRIBE_CLASS(FlipXInWorldSpace, (Component), (), (), (flipX))
};

/// Where the television would open a menu of its own: it shows its films by itself.
class TvMenuTrigger : public Component {
public:
    void Trigger() {}

private:
    BOOST_DESCRIBE_CLASS(TvMenuTrigger, (Component), (Trigger), (), ())
};

/// Whether a menu has to keep away from the notch of one telephone: where the game runs now, none has.
struct DeviceCheckHelper {
    static constexpr bool IsiPhoneX() { return false; }
};

/// For those who film the game: the space key plays the scene again.
class MarketingStartCutscene : public Component {
    void OnUpdate() override;

    Ref<Director> dir;

    BOOST_DESCRIBE_CLASS(MarketingStartCutscene, (Component), (), (), (dir))
};

}
