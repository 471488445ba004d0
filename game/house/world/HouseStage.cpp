/*
 * Starts the house scene: after the base class's start it sets where leaving leads and which menu
 * category counts as last entered, then begins the music. InitializeUI later reports that the
 * interface is ready.
 */
#include "HouseStage.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/playables/session/Departure.h"
#include "game/shell/catalogue/GameSession.h"

namespace KivoWorld::House {

using namespace Core::Messaging;
using Core::SceneManagment::SceneID;
COMPONENT(HouseStage);

void HouseStage::StartScene() {
    Playables::StartScene();
    ::KivoWorld::Playables::Departure::Home() = SceneID::Menu;
    Data::Manager::GameSession::LastCategoryEntered() = GameMenuCategoryType::Main;         // there it stands, whatever was played before
    if (_soundManager) _soundManager->Initialize();
    Presentation::SoundManagerGame::PlayMusic(_music);
}

void HouseStage::InitializeUI() {
    // Set before the message goes out, so its listeners already find the game ready.
    _gameReady = true;
    MessageCenter::Instance().TriggerEvent(MessageID::House_UI_Initialized);
}

}
