#pragma once
#include "engine/motion/ClipPlayer.h"
#include "game/core/steps/StepNavigator.h"
#include "game/shell/scenes/KwLoader.h"

namespace KivoWorld::Playables {

/// The root of the scene in which sessions are played. It knows the way home: from the exit button, the back key, or whoever asks.
class Playables : public Core::SceneManagment::Scene, public Core::StepManagement::IStepNavigatorListener {
public:
    Event<> OnGameReady;                            ///< the scene is seen

    void InitializeUI() override;
    /// Ends the session. Waits if a scene is still being loaded.
    void GoBackToMenu();
    /// Clouds are closing over the scene: what ends now counts no more.
    static bool IsLeaving();
    void DoStepForward(Ref<Core::StepManagement::Step>, Ref<Core::StepManagement::Step>) override {}
    void DoStepBackward(Ref<Core::StepManagement::Step>, Ref<Core::StepManagement::Step>) override {}

    /// Brings a scene as soon as the loader is free. Goes on only if it could not be brought.
    static Routine SwitchScene(Core::SceneManagment::SceneID scene, Core::SceneManagment::LoaderType type);

protected:
    void OnCreate() override;

    bool _gameReady = false;                        // can be left

private:
    void OnStart() override;
    void HandleBackKey();
    Routine Leave();
    void ReplayPopupChanged(bool isOnScreen) { _replayPopupOnScreen = isOnScreen; }
    void CartoonChanged(bool isOnScreen) { _cartoonOnScreen = isOnScreen; }

    Ref<ClipPlayer> _clouds;                        // they close over the scene before it ends
    bool _replayPopupOnScreen = false, _cartoonOnScreen = false, _leavingPlayables = false;

    BOOST_DESCRIBE_CLASS(Playables, (Scene), (OnGameReady, GoBackToMenu, HandleBackKey), (), (_clouds))
};

}
