/*
 * Declares the scene that holds the menu's manager, music and clouds, and passes the steps of the
 * arrival on as events. From the title screen these go out in order: _loadFromSplashScreen once
 * the pages are set up, _startSwitchscreen when the camera begins to move down,
 * _completelySwitchSplashScreen after Arrive.
 */
#pragma once
#include "MenuManager.h"
#include "common/sound/SoundInfo.h"
#include "engine/motion/ClipPlayer.h"
#include "game/core/steps/StepNavigator.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/scenes/Scene.h"

namespace KivoWorld::Menu {

/// The root of the menu. From the title screen it opens beside that, which then uncovers it and goes; until then touches are off.
class MenuStage : public Core::SceneManagment::Scene, public Core::StepManagement::IStepNavigatorListener {
public:
    // Under this key the settings hold 1 after the first arrival. With another text, devices that
    // have been here would count as new.
    static constexpr char ARRIVED_TO_MENU_SCREEN_KEY[] = "ArrivedToMenuScreenKey";

    void StartScene() override;
    void InitializeUI() override;
    void GoBackToSplashScreen();
    void DoStepForward(Ref<Core::StepManagement::Step>, Ref<Core::StepManagement::Step>) override {}
    void DoStepBackward(Ref<Core::StepManagement::Step>, Ref<Core::StepManagement::Step>) override {}

private:
    void OnStart() override;
    void StartMovingDownCamera() { _startSwitchscreen(); }
    void OnCompletedMoveDownCamera();
    Routine ArriveFromSplashScreen();
    void Arrive();
    void PlaySounds();
    void HandleBackKey();
    // The entry isn't needed: the routine only works the clouds and the music.
    void GotoAdventure(Data::MinigameEntry) { Start(LeaveForAdventure()); }
    Routine LeaveForAdventure();

    Ref<SceneObject> _updateAppPopUp;
    Ref<MenuManager> _menuManager;
    Ref<Presentation::SoundManagerGame> _soundManager;
    Ref<KivCommon::SoundInfo> _bgMusic;
    Ref<ClipPlayer> _clouds;                        // before the scene
    Event<> _loadFromSplashScreen, _startSwitchscreen, _completelySwitchSplashScreen;
    // Set by Arrive; until then the back key does nothing.
    bool _menuReady = false;

    BOOST_DESCRIBE_CLASS(MenuStage, (Scene), (HandleBackKey, GoBackToSplashScreen), (),
        (_updateAppPopUp, _menuManager, _soundManager, _bgMusic, _clouds, _loadFromSplashScreen, _startSwitchscreen, _completelySwitchSplashScreen))
};

}
