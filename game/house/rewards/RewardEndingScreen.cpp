/*
 * Plays up to three films in a row on one director: the intro for the number of stamps, the step
 * that adds the newest stamp, and the fade-out. Play is a routine that waits for each film through
 * Show, and it reports to its two callbacks on the way. A message tells others when the screen
 * comes and when it has gone.
 */
#include "RewardEndingScreen.h"
#include "common/sound/SoundPlayer.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(RewardEndingScreen);

void RewardEndingScreen::PlaySequence(int currentPoints, Callback onCompleteShow, Callback onCompleteEnd) {
    // Stamps count from 1 and films from 0: the third stamp plays the films at index 2.
    Start(Play(currentPoints - 1, std::move(onCompleteShow), std::move(onCompleteEnd)));
}

Wait RewardEndingScreen::Show(const Ref<Timeline>& film) {
    film->isMuted = !KivCommon::SoundPlayer::SfxGameSettingsState();        // anew each time: the setting may have changed
    director->Play(film);
    return Until([this, film] { return !director->IsPlaying(*film) || director->Time() >= film->Length(); });
}

Routine RewardEndingScreen::Play(int index, Callback onCompleteShow, Callback onCompleteEnd) {
    // With three stamp steps only index 2 gives true, as 2 + 1 == 3.
    const bool hasReward = index + 1 == int(stampSteps.size());
    MessageCenter::Instance().TriggerEvent(MessageID::GamePlay_RewardCartoonOnScreen, true);
    Presentation::SoundManagerGame::PlayMusic(_music);
    AWAIT(Show(intros.at(std::size_t(index))));
    AWAIT(Show(stampSteps.at(std::size_t(index))));
    // Started but not yet awaited, so that the first callback can run while the screen fades.
    const Wait leaving = Show(fadeOut);
    if (_onCompleteWhenFadeOut && onCompleteShow) onCompleteShow(hasReward);
    AWAIT(Wait(leaving));
    if (!_onCompleteWhenFadeOut && onCompleteShow) onCompleteShow(hasReward);
    if (onCompleteEnd) onCompleteEnd(hasReward);
    MessageCenter::Instance().TriggerEvent(MessageID::GamePlay_RewardCartoonOnScreen, false);
}

}
