/*
 * Runs the scene in which games are played, and the way out of it. Wishes for the menu, from a
 * message or the back key, meet in GoBackToMenu, which ends the session and starts Leave; that
 * closes the clouds, waits for them and switches to the home scene. The ready, popup and cartoon
 * flags hold back the key alone, not the message, while _leavingPlayables keeps a second departure
 * from starting.
 */
#include "Playables.h"
#include "Departure.h"
#include "adventure/Adventure.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/scenes/SceneSwitcher.h"

namespace KivoWorld::Playables {

using namespace Core::SceneManagment;
using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using Data::Manager::GameSession;
COMPONENT(Playables);

void Playables::OnCreate() {                            // a game may ask for the menu before the loading screen has gone
    MessageCenter& messages = MessageCenter::Instance();
    messages.AddUniqueEventListener(MessageID::Common_GotoMenu, this, &Playables::GoBackToMenu);
    messages.AddUniqueEventListener(MessageID::GamePlay_OnReplayPopup, this, &Playables::ReplayPopupChanged);
    messages.AddUniqueEventListener(MessageID::GamePlay_RewardCartoonOnScreen, this, &Playables::CartoonChanged);
}

void Playables::OnStart() { Initialize(); }

void Playables::InitializeUI() {
    OnGameReady();
    _gameReady = true;
    MessageCenter::Instance().TriggerEvent(MessageID::Common_Playables_Ready);
}

void Playables::HandleBackKey() {
    if (_gameReady && !_replayPopupOnScreen && !_cartoonOnScreen) GoBackToMenu();
}

void Playables::GoBackToMenu() {
    if (_gameReady && KwLoader::IsLoading()) return;        // another scene has been asked for, and needs the session
    // Tests and sets in one step: the first request finds false and goes on, a second finds true
    // and returns, so the session is ended once per departure.
    if (std::exchange(_leavingPlayables, true)) return;
    GameSession::Instance().EndSession();
    Start(Leave());
}

bool Playables::IsLeaving() {
    const auto scene = World::Get().First<Playables>();
    return scene && scene->_leavingPlayables;
}

Routine Playables::Leave() {
    KivInput::Instance()->DisableInput(*this);
    if (_clouds) _clouds->Play("clouds-close");
    Presentation::SoundManagerGame::StopCurrentMusic();
    AWAIT(Until([this] {
        // Repeated at each check, as a pause page opened meanwhile could stop time and with it the
        // clouds this waits for.
        World::Get().time.scale = 1;                    // whatever page another finger has opened
        return !_clouds || !_clouds->IsPlaying();
    }));
    Adventure::DestroySingleton();
    AWAIT(SwitchScene(Departure::Home(), LoaderType::From_AnyTypeGames_To_Menu));

    if (_clouds) _clouds->Play("clouds-open");           // home could not be brought
    // Takes back what the start of Leave did, so that the child can touch again and another
    // request for the menu is accepted.
    KivInput::Instance()->EnableInput(*this);
    _leavingPlayables = false;
}

// The first wait lets a load already under way finish before its loader type is overwritten; the
// second holds the caller until the load asked for here is over.
Routine Playables::SwitchScene(Core::SceneManagment::SceneID scene, LoaderType type) {
    AWAIT(Until([] { return !KwLoader::IsLoading(); }));
    KwLoader::UseLoaderType() = type;
    SceneSwitcher::SwitchScene(scene);
    AWAIT(Until([] { return !KwLoader::IsLoading(); }));
}

}
