#pragma once
#include "common/input/KivTouch.h"
#include "engine/core/SceneObject.h"

namespace KivoWorld::House {

/// What comes by itself when the child can see the house: news of a newer app, else of something new in this one, and the game menu. That
/// opens once in a run, for who has come from the menu and has seen the heroes; presents come before it. Whoever touches something plays already,
/// and finds the menu when it wants it.
class HouseUiController : public Component {
public:
    static constexpr char FEATURE_POP_UP[] = "FeaturePopUp";        ///< the setting that tells that it has been seen

private:
    void OnCreate() override;
    void ShowHouseUI();
    void MarkUIAsOpened();
    void OnTouchDown(KivTouch&) { _wasTouched = true; }
    Routine ShowUIForFirstTime();

    Ref<SceneObject> _updateAppPopUp, _featurePopUp;
    bool _isFirstFeaturePopUp = false;              // this version has something to present
    double _heroesFirst = 4;                        // seconds
    bool _wasTouched = false;

    BOOST_DESCRIBE_CLASS(HouseUiController, (Component), (), (), (_updateAppPopUp, _featurePopUp, _isFirstFeaturePopUp, _heroesFirst))
};

}
