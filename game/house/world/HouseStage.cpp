#include "HouseStage.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::House {

using namespace Core::Messaging;

COMPONENT(HouseStage);

void HouseStage::StartScene() {
    Playables::StartScene();
    _soundManager->Initialize();
    Presentation::SoundManagerGame::PlayMusic(_music);
}

void HouseStage::InitializeUI() {
    _gameReady = true;
    MessageCenter::Instance().TriggerEvent(MessageID::House_TriggerOnEnterHouseEvent);
}

}
