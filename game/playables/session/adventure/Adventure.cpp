/*
 * Carries the adventure's map from one scene to the next and starts the games behind it. `Appear`
 * shows the map, starts the music and listens for the message that Kivo has arrived.
 * `GotoRandomPlayables` answers it: it prepares the session for the chosen game and then switches
 * the scene. Once that scene reports ready, `_onGameBehind` is raised.
 */
#include "Adventure.h"
#include "AdventureDatabase.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/rewards/Dressed.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"

namespace KivoWorld::Playables {

using namespace Core::SceneManagment;
using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using Data::Manager::GameSession, KivCommon::SoundPlayer;
COMPONENT(Adventure);

static constexpr float MUSIC_FADES = 0.5f;              // seconds

void Adventure::OnCreate() {
    Object().SetParent(World::Get().Root());
    House::Dressed::TriedOn().clear();
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_Playables_Ready, this, &Adventure::Uncover);
}

void Adventure::OnDestroy() {
    _appearTween.Cancel();
    GameSession::LastCategoryEntered() = GameMenuCategoryType::Main;        // back to where the journey began
}

void Adventure::Appear() {
    ShowMap(true);
    Presentation::SoundManagerGame::PlayMusic(_music);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_AdventureGotoPlayables, this, &Adventure::GotoRandomPlayables);
    _onAppearAnimation();
    // A second `Appear` may come before the first wait is over; without this, `_onGameReady` could
    // be raised twice.
    _appearTween.Cancel();
    _appearTween = After(_appearAnimationTime, this, &Adventure::BeReady, Clock::Real);
}

void Adventure::GotoRandomPlayables() {
    // Each `Appear` listens anew, so one showing of the map starts one game by message, however
    // often that is sent.
    MessageCenter::Instance().RemoveEventListener(MessageID::Common_AdventureGotoPlayables, this, &Adventure::GotoRandomPlayables);
    Data::MinigameEntry game;
    Catalogue::World::TryFindMinigameEntry(AdventureDatabase::GetRandomMinigame(), game);
    KwLoader::UseLoaderType() = LoaderType::From_Adventure_To_Game;
    GameSession::LastCategoryEntered() = game.MenuCategory;
    // The session has to hold the path before the scene is switched, since the new scene is to
    // play this game.
    GameSession::Instance().StartSession(game.Path, "");
    Presentation::SoundManagerGame::StopCurrentMusic();
    SceneSwitcher::AdditionalFadeTime() = MUSIC_FADES;
    SceneSwitcher::SwitchScene(Core::SceneManagment::SceneID::Playables);
    SoundPlayer::ToggleMusicMute(false);

    using namespace Analytics;
    // Nothing here has moved the step, so it still counts the stops before this game: 0 is logged
    // for the first.
    AnalHelper::Log(AnalEvent::GameSession_Adventure_Step, AnalParam::StepName, std::to_string(AdventureDatabase::CurrentStep()));
    ZoomInAndZoomOut();
}

}
