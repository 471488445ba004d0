#include "MixerSnapShotOnLeaveScene.h"
#include "engine/data/Describe.h"
#include "engine/sound/AudioMixer.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/scenes/KwLoader.h"

namespace KivoWorld::Presentation {

COMPONENT(MixerSnapShotOnLeaveScene);

using namespace Core::Messaging;

static constexpr double UNTIL_LOADING = 4;                  // seconds: clouds may close first

void MixerSnapShotOnLeaveScene::OnStart() {
    Arrive();
    MessageCenter& center = MessageCenter::Instance();
    center.AddUniqueEventListener(MessageID::Common_GotoMenu, this, &MixerSnapShotOnLeaveScene::Leave);
    center.AddUniqueEventListener(MessageID::Common_GotoHouse, this, &MixerSnapShotOnLeaveScene::LeaveFor);
    center.AddUniqueEventListener(MessageID::Common_GoToSplashScreen, this, &MixerSnapShotOnLeaveScene::Leave);
    center.AddUniqueEventListener(MessageID::House_Confirm_GotoPlayables, this, &MixerSnapShotOnLeaveScene::LeaveFor);
    center.AddEventListener(MessageID::SplashScreen_CompletedMoveDownCamera, this, &MixerSnapShotOnLeaveScene::Arrive);
}

void MixerSnapShotOnLeaveScene::Arrive() { The<AudioMixer>().BlendTo(*_normalSnapShot, TRANSITION_TIME); }

Routine MixerSnapShotOnLeaveScene::SoftenUntilGone() {
    The<AudioMixer>().BlendTo(*_loadingSnapshot, TRANSITION_TIME);
    AWAIT(Seconds(UNTIL_LOADING));
    AWAIT(Until([] { return !Core::SceneManagment::KwLoader::IsLoading(); }));
    Arrive();                                               // still here: the other scene could not be brought
}

}
