#pragma once
#include "engine/core/Present.h"
#include "PlayablesBuilder.h"
#include "common/sound/SoundInfo.h"
#include "game/core/helpers/Attributes.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Presentation { class SoundManagerGame; }

namespace KivoWorld::Playables {

class PlayablesTransitionController;
class PlayablesUI;

/// Plays a session: its mini-games one after the other, then the stamp, then the offer to play again. Without a session it begins one
/// itself, so that the scene can be opened alone.
class PlayablesController : public Component {
public:
    static constexpr float WAIT_GAME_COMPLETE = 0.5f;       ///< seconds before the map of the adventure returns

    Event<Ref<SceneObject>> OnBuiltGame;

    /// Null outside the scene.
    static Ref<PlayablesController> Instance() { return Present<PlayablesController>::Get(); }
    /// Null while a game is being built.
    Ref<MinigameController> CurrentMinigame() const { return _currentMinigame; }

    /// In place of the present game. One that can't be built leads back to the menu.
    void BuildGame(const std::string& path, const std::string& args);
    /// Plays the last game again, without asking.
    void OnPlayablesReplay();
    void EndPlayableAndBacktoMenu();
    /// To the menu, too: the way to the house begins there.
    void EndPlayableAndBacktoHouse() { EndPlayableAndBacktoMenu(); }

private:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;
    std::string FirstGame();

    void SetupMinigame(Ref<MinigameController> game);
    void StartMiniGame();
    Routine StartWhenSeen();
    void ShowExitButton();
    void ClearPreviousMiniGame();

    void OnFinishedAllLevels();
    void BuildNextGame();
    void EndPlayable(bool hasReward);
    Routine ReturnToAdventure();

    void ReplayConfirmSceneLoaded();
    void ReplayMinigame();
    void HandleReplayConfirmSwitchFadeinFinish();
    void HandleReplayConfirmSwitchFadeoutFinish();
    Routine Replay(std::string path, std::string args);
    void ForgetReplay();

    void FinishedAllLevels();
    void AbortGame();
    /// Seconds of the present game; 0 if it has ended before.
    float StopChronometers();

    GameMenuCategoryType _fallbackCategory{};
    MinigameAttribute() std::string _fallbackMinigamePath;
    Ref<PlayablesUI> _playablesUI;
    Ref<SceneObject> _gameRootTransform, _exitButton;
    Ref<Presentation::SoundManagerGame> _soundBoatManager;
    Ref<PlayablesTransitionController> _playablesTransitionController;
    Event<> _onCompleteInAdventure;
    Ref<KivCommon::SoundInfo> _partyMusic;          // for the question whether to play again, if no film has begun its own

    std::optional<PlayablesBuilder> _gameBuilder;
    Ref<SceneObject> _currentGame;
    Ref<MinigameController> _currentMinigame;
    bool _isLoadGameFromMainPage = true;            // this is the scene's first game
    bool _isTimed = false;                          // from its beginning to its end

    BOOST_DESCRIBE_CLASS(PlayablesController, (Component), (EndPlayableAndBacktoMenu, EndPlayableAndBacktoHouse), (),
        (_fallbackCategory, _fallbackMinigamePath, _playablesUI, _gameRootTransform, _exitButton, _soundBoatManager,
         _playablesTransitionController, _onCompleteInAdventure, _partyMusic))
};

}
