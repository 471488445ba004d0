#pragma once
#include "game/core/input/UserInput.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/world/camera/CameraController.h"

namespace KivoWorld::House {

/// Lets the child furnish a room: the camera shows it whole, the heroes go out meanwhile, and arrows lead to the next one.
class IsolateHouseArea : public Component {
public:
    using Directions = Core::Input::Directions;

    /// The room nearest to the camera. Not while something is carried, or the camera is on its way.
    void Snap();
    void Exit();
    /// The back key leaves the rooms first, and only then the house.
    void GoBack();

private:
    void OnCreate() override;
    void OnDestroy() override;
    void Listen(bool isOn);
    void OnReachHouseArea(Ref<HouseArea> area) { if (area) _currentArea = area; }
    void OnGoingToArea(Ref<HouseArea> area);
    void OnGoingToDirection(Directions direction);
    void OnDraggingThrowables(bool isDragging) { _draggingThrowables = isDragging; }
    void OnDraggingActor(bool isDragging) { _draggingActor = isDragging; }
    void OnFrameworkModuleOnScreen(const std::string&, bool isOnScreen) { if (isOnScreen) Exit(); }
    Routine SendAway();
    void ShowOut(ActorBridge& body) const;
    static bool IsGone(const ActorBridge& body);
    void OnActorsOut(ActorBridge& body);
    void ComeBack(ActorBridge& body) const;

    std::vector<Ref<HouseArea>> _areas;
    Event<> _nothingToLeave;

    Ref<HouseArea> _currentArea;
    std::vector<Ref<ActorBridge>> _actorsOut;
    Routine _sendingAway;
    bool _houseCustomizationEnabled = false, _draggingThrowables = false, _draggingActor = false;

    BOOST_DESCRIBE_CLASS(IsolateHouseArea, (Component), (Snap, Exit, GoBack), (), (_areas, _nothingToLeave))
};

/// Asks for the room in a direction. Without one, the child has furnished enough.
class GoToHouseAreaBroadcaster : public Component {
public:
    void Broadcast();

private:
    Core::Input::Directions _direction{};

    BOOST_DESCRIBE_CLASS(GoToHouseAreaBroadcaster, (Component), (Broadcast), (), (_direction))
};

/// Is seen while there is a room in its direction.
class GoToHouseAreaArrow : public Component {
    void OnCreate() override;
    void Hide(Ref<HouseArea>) { _arrow->SetActive(false); }
    void Show(Ref<HouseArea> area);

    Ref<SceneObject> _arrow;
    Core::Input::Directions _direction{};

    BOOST_DESCRIBE_CLASS(GoToHouseAreaArrow, (Component), (), (), (_arrow, _direction))
};

/// Something else happens while the child furnishes rooms, or one of them.
class OnHouseAreaChanged : public Component {
    void OnCreate() override;
    void OnGoingToArea(Ref<HouseArea> area);

    HouseAreaType _houseAreaType{};
    Event<> _onGoingToThisHouseArea, _onGoingToDifferentHouseArea;

    BOOST_DESCRIBE_CLASS(OnHouseAreaChanged, (Component), (), (), (_houseAreaType, _onGoingToThisHouseArea, _onGoingToDifferentHouseArea))
};

}
