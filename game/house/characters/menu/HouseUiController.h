#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::House {

/// What comes by itself when the child can see the house: news of a newer app, and the game menu. That one opens once in a run, for who
/// has come from the menu and has seen the heroes; a present for a new account comes before it.
class HouseUiController : public Component {
    void OnCreate() override;
    void OnDestroy() override;
    void ShowHouseUI();
    void MarkUIAsOpened();
    Routine ShowUIForFirstTime();

    Ref<SceneObject> _updateAppPopUp;
    double _heroesFirst = 4;                        // seconds

    BOOST_DESCRIBE_CLASS(HouseUiController, (Component), (), (), (_updateAppPopUp, _heroesFirst))
};

}
