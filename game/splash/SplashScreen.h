#pragma once
#include "SplashScreenLoaderHelper.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/sound/AudioSource.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "game/icecream/IceCreamIntroScreen.h"
#include "game/shell/scenes/Scene.h"

namespace KivoWorld::Splash {

/// The title screen, where the game begins and where the child comes back to. The start button leads to the scene that opens under its
/// closed clouds.
class SplashScreen : public Core::SceneManagment::Scene {
public:
    void StartScene() override;

private:
    using Setting = Kiv::Base::GameSettings::KivGameSettingsProxySetting;

    void OnCreate() override;
    void OnDestroy() override;
    void OnFrameworkReady();
    void OnIntroFinished();
    void ShowPanels();
    void OnGotoGame();
    void GotoGame();
    Routine WatchSwitch();
    void OnCompletedLoadMenu();
    void Leave();
    void OnSettingChanged(Setting setting, bool state);
    void TuneMusic();
    void HandleBackKey();
    void HandleExitAnswer(bool isRight);

    Ref<SplashScreenLoaderHelper> _loaderHelper;
    Ref<IceCream::IceCreamIntroScreen> _introScreen;
    Core::SceneManagment::SceneID _game = Core::SceneManagment::SceneID::Glacimo;
    Ref<SceneObject> _startButtonNode;              // what stands round the intro's own button
    Ref<SceneObject> _updateAppPopUp;
    Ref<AudioSource> _bgMusicAudio;
    Ref<ClipPlayer> _clouds;                        // closed by the intro's end
    Event<> _frameworkReady;                        // and its first screen, if it has one, is gone
    Tween _musicFade;
    bool _leavingSplashScreen = false;              // since the start button was tapped
    bool _isFollowed = false;                       // by the scene that it leads to

    BOOST_DESCRIBE_CLASS(SplashScreen, (Scene), (HandleBackKey), (), (_loaderHelper, _introScreen, _game, _startButtonNode, _updateAppPopUp, _bgMusicAudio, _clouds,
        _frameworkReady))
};

}
