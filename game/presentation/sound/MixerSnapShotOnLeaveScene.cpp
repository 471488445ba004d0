#include "MixerSnapShotOnLeaveScene.h"
#include "engine/data/Describe.h"
#include "engine/sound/AudioMixer.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Presentation {

COMPONENT(MixerSnapShotOnLeaveScene);

using namespace Core::Messaging;

void MixerSnapShotOnLeaveScene::OnStart() {
    Arrive();
    MessageCenter& center = MessageCenter::Instance();
    center.AddUniqueEventListener(MessageID::Common_GotoMenu, this, &MixerSnapShotOnLeaveScene::Leave);
    center.AddUniqueEventListener(MessageID::Common_GotoHouse, this, &MixerSnapShotOnLeaveScene::LeaveFor);
    center.AddUniqueEventListener(MessageID::Common_GoToSplashScreen, this, &MixerSnapShotOnLeaveScene::Leave);
    center.AddUniqueEventListener(MessageID::House_Confirm_GotoPlayables, this, &MixerSnapShotOnLeaveScene::LeaveFor);
    center.AddEventListener(MessageID::SplashScreen_CompletedMoveDownCamera, this, &MixerSnapShotOnLeaveScene::Arrive);
}

void MixerSnapShotOnLeaveScene::Leave() { The<AudioMixer>().BlendTo(*_loadingSnapshot, TRANSITION_TIME); }
void MixerSnapShotOnLeaveScene::Arrive() { The<AudioMixer>().BlendTo(*_normalSnapShot, TRANSITION_TIME); }

}
