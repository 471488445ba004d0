#pragma once
#include "common/input/KivTouch.h"
#include "engine/core/SceneObject.h"

namespace KivoWorld::House {

/// Who comes from a link finds the game menu open when the curtain does.
class HouseUiController : public Component {
    void OnCreate() override;
    void ShowHouseUI();

    BOOST_DESCRIBE_CLASS(HouseUiController, (Component), (), (), ())
};

/// Opens the game menu once in a run, for who has come from the menu and has seen the heroes; presents come before it. Whoever touches
/// something plays already, and finds the menu when it wants it.
class ShowUIFirstTimeOnHouse : public Component {
    void OnCreate() override;
    void MarkUIAsOpened();
    void OnTouchDown(KivTouch&) { _wasTouched = true; }
    void Begin();
    Routine ShowUIForFirstTime();

    double _heroesFirst = 4;                        // seconds
    bool _wasTouched = false;

    BOOST_DESCRIBE_CLASS(ShowUIFirstTimeOnHouse, (Component), (), (), (_heroesFirst))
};

}
