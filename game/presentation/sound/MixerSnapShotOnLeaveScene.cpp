/*
 * Blends the mixer between three snapshots: normal, loading and speaking. The messages that lead
 * elsewhere start a routine that holds the loading blend until the change is over, while the
 * update of each frame follows whether somebody speaks. Both go through _isLeaving, so a voice
 * that begins or ends during a departure cannot pull the mix away from loading.
 */
#include "MixerSnapShotOnLeaveScene.h"
#include "engine/data/Describe.h"
#include "engine/sound/AudioMixer.h"
#include "engine/sound/Turns.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/scenes/KwLoader.h"

namespace KivoWorld::Presentation {

COMPONENT(MixerSnapShotOnLeaveScene);

using namespace Core::Messaging;

static constexpr double UNTIL_LOADING = 4;                  // seconds: clouds may close first
static constexpr double STEP_BACK = 0.15;                   // seconds

void MixerSnapShotOnLeaveScene::OnStart() {
    Arrive();
    MessageCenter& center = MessageCenter::Instance();
    center.AddUniqueEventListener(MessageID::Common_GotoMenu, this, &MixerSnapShotOnLeaveScene::Leave);
    center.AddUniqueEventListener(MessageID::Common_GotoHouse, this, &MixerSnapShotOnLeaveScene::LeaveFor);
    center.AddUniqueEventListener(MessageID::Common_GoToSplashScreen, this, &MixerSnapShotOnLeaveScene::Leave);
    center.AddUniqueEventListener(MessageID::House_Confirm_GotoPlayables, this, &MixerSnapShotOnLeaveScene::LeaveFor);
    center.AddEventListener(MessageID::SplashScreen_CompletedMoveDownCamera, this, &MixerSnapShotOnLeaveScene::Arrive);
}

void MixerSnapShotOnLeaveScene::OnUpdate() {
    // The comparison lets only a change of speaker state through, so a blend is begun once per
    // change and not anew in each frame.
    if (_isLeaving || !_speakingSnapshot || bool(The<Turns>().Speaker()) == _isSpeaking) return;
    _isSpeaking = !_isSpeaking;
    The<AudioMixer>().BlendTo(_isSpeaking ? *_speakingSnapshot : *_normalSnapShot, _isSpeaking ? STEP_BACK : TRANSITION_TIME);
}

void MixerSnapShotOnLeaveScene::Arrive() {
    // With _isSpeaking cleared, a voice that still talks counts as a change in the next update,
    // and the mix steps back for it again.
    _isLeaving = _isSpeaking = false;
    The<AudioMixer>().BlendTo(*_normalSnapShot, TRANSITION_TIME);
}

Routine MixerSnapShotOnLeaveScene::SoftenUntilGone() {
    _isLeaving = true;
    The<AudioMixer>().BlendTo(*_loadingSnapshot, TRANSITION_TIME);
    // Asked straight away, IsLoading could still be false, and the mix would come back up before
    // the change had begun.
    AWAIT(Seconds(UNTIL_LOADING));
    AWAIT(Until([] { return !Core::SceneManagment::KwLoader::IsLoading(); }));
    Arrive();                                               // still here: the other scene could not be brought
}

}
