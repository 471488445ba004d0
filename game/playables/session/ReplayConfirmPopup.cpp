/*
 * Asks whether to play the last game again, and can cover the screen while the next one comes.
 * `SetAndStartCountdown` arms the question; a tap, the going-back message or the full ring ends it
 * through `Answer`, which lets just one of them through. `_startCountdown` both runs the clock and
 * marks the question as still open. The switch fades are separate calls, whose callbacks wait for
 * the length of their films.
 */
#include "ReplayConfirmPopup.h"
#include "common/sound/SoundPlayer.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/UnlockableDatabase.h"

namespace KivoWorld::Playables {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using Data::Manager::GameSession, House::Database::Resource;
COMPONENT(ReplayConfirmPopup);

void ReplayConfirmPopup::OnCreate() {
    Present<ReplayConfirmPopup>::Is(*this);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_GoingBack, this, &ReplayConfirmPopup::OnReject);
    Reset();
}

// The question

void ReplayConfirmPopup::SetAndStartCountdown(const Handler<>& onAccept, const Handler<>& onReject, const Handler<>& onTimeout) {
    // Must come before the handlers are added: it clears those of the last question, which would
    // otherwise answer along with the new ones.
    Reset();
    _replayMiniGameSessionArgs = GameSession::SessionArgs();
    const auto played = GameSession::LastMiniGamePlayed().value_or(Data::MinigameData());
    _replayMiniGamePath = played.MinigamePath;
    const auto* item = Resource::UnlockableDatabase()->FindByContentType(played.Type);
    _gamePicture->art = item ? item->Icon : "";
    _onAcceptAction.Add(onAccept);
    _onRejectAction.Add(onReject);
    _onTimeoutAction.Add(onTimeout);
    _uiScaleNode->SetActive(true);
    // `PlayScaleFadeout` leaves the object 40 times as wide and high, and `Reset` does not undo
    // that.
    Object().scale = Vec3(1);
    Show(true);
    StartCountdown();
}

void ReplayConfirmPopup::Play(const Ref<Timeline>& timeline) {
    timeline->isMuted = !KivCommon::SoundPlayer::SfxGameSettingsState();    // anew each time: the setting may have changed
    _director->Play(timeline);
}

void ReplayConfirmPopup::StartCountdown() {
    Play(_timeLine);
    _duration = _progressImage->filled = 0;
    _startCountdown = true;
}

void ReplayConfirmPopup::OnUpdate() {
    if (!_startCountdown) return;
    _duration += float(World::Get().time.delta);
    _progressImage->filled = std::min(1.0f, _duration / _countDownDuration);
    if (_duration >= _countDownDuration) OnTimeout();
}

// The flag is cleared first, so a second answer, even one given from inside a handler, returns
// false. `action` is a copy because a handler may call `Reset`, which clears the member events
// while this one still runs.
bool ReplayConfirmPopup::Answer(const Event<>& more, Event<> action) {
    if (!std::exchange(_startCountdown, false)) return false;
    more();
    action();
    return true;
}

void ReplayConfirmPopup::OnAccept() { Answer(_onAccept, _onAcceptAction); }
void ReplayConfirmPopup::OnTimeout() { Answer(_onTimeout, _onTimeoutAction); }

// Going back also arrives here when nothing is asked. `Reset` must not run then, or it would
// cancel a switch in progress.
void ReplayConfirmPopup::OnReject() {
    if (Answer(_onReject, _onRejectAction)) Reset();
}

void ReplayConfirmPopup::Reset() {
    _startCountdown = _isInSwitchFadein = false;
    _switching.Cancel();
    _director->Stop();
    _uiScaleNode->SetActive(false);
    _coverMaskNode->SetActive(false);
    ShowCycles(false);
    for (Event<>* answer : {&_onAcceptAction, &_onRejectAction, &_onTimeoutAction}) answer->Clear();
    Show(false);
}

void ReplayConfirmPopup::ShowCycles(bool isShown) {
    for (const auto& node : {_whiteCycleNode, _orangeCycleNode})
        if (node) node->SetActive(isShown);
}

void ReplayConfirmPopup::Show(bool isShown) {
    if (_camera) _camera->Object().SetActive(isShown);
    if (std::exchange(_isShown, isShown) != isShown) MessageCenter::Instance().TriggerEvent(MessageID::GamePlay_OnReplayPopup, isShown);
}

// The way into the new game

void ReplayConfirmPopup::PlaySwitchFadein(const Handler<>& covered) {
    _coverMaskNode->SetActive(true);
    ShowCycles(true);
    _isInSwitchFadein = true;
    Play(_switchFadein);
    _switching = After(_switchFadein->Length(), this, covered);
}

void ReplayConfirmPopup::PlaySwitchFadeout(const Handler<>& uncovered) {
    _uiScaleNode->SetActive(false);
    _isInSwitchFadein = false;
    Play(_switchFadeout);
    _switching = After(_switchFadeout->Length(), this, [this, uncovered] {
        uncovered();
        Show(false);
    });
}

// Width and height grow from 1 to 40, slowly at first: half way through the time the quartic ease
// has done 1/16, a scale of about 3.4.
void ReplayConfirmPopup::PlayScaleFadeout(const Handler<>& covered) {
    KillTweener();
    To<Vec3>(Object(), Object().scale, FADEOUT_TARGET_SCALE, FADEOUT_DURATION).Ease(Ease::InQuart).OnDone([this, covered] {
        covered();
        KillTweener();
    });
}

}
