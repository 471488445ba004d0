/*
 * Runs the main menu's button for the adventure, which either bounces to invite a tap or rests
 * under a cover with a countdown. UpdateAdventureState decides which: it asks AdventureDatabase,
 * sets _isLockAdventure, renews or drops the one-second timer and lets CheckAdventureMode match
 * the scale. Initialize, the menu-switch message, the timer's last minute and the return from a
 * pause all lead there, so the flag is derived afresh each time. OnClick reads the flag to choose
 * between a wobble and the way in.
 */
#include "AdventureButton.h"
#include "common/sound/SoundPlayer.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "engine/text/Text.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/playables/session/adventure/AdventureDatabase.h"
#include "game/shell/languages/LanguageManager.h"

namespace KivoWorld::Menu {

using namespace std::chrono;
using Core::Localization::LocalizeStringManager;
using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using Playables::AdventureDatabase;
COMPONENT(AdventureButton);

static constexpr float BOUNCES = 0.4f;              // seconds, each way
static constexpr char NAME[] = "Adventure", RESTS[] = "resting";

void AdventureButton::Initialize() {
    MainMenuTile::Initialize();
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_HideGameMenu, this, &AdventureButton::HideGameMenu);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_Switch_Menu, this, &AdventureButton::UpdateAdventureState);
    // The resting scale has to be taken before UpdateAdventureState, whose endless tween changes
    // it.
    _cacheScale = _bounceTrans->scale;
    // With this category the entry passes the filter in UpdateAdventureState, so the timer and
    // OnPause can use it to force a refresh.
    _mainMinigameEntry.MenuCategory = GameMenuCategoryType::Main;
    UpdateAdventureState(_mainMinigameEntry);
    _block->SetActive(!AdventureDatabase::FirstClickButton());
    if (_lockObj) _lockObj->SetActive(false);
}

void AdventureButton::Dispose() {
    MainMenuTile::Dispose();
    _countdown.Cancel();
    MessageCenter::Instance().RemoveEventListener(MessageID::House_HideGameMenu, this, &AdventureButton::HideGameMenu);
    MessageCenter::Instance().RemoveEventListener(MessageID::Common_Switch_Menu, this, &AdventureButton::UpdateAdventureState);
}

void AdventureButton::UpdateAdventureState(Data::MinigameEntry entry) {
    // Cancelled before the category is tested: a switch to another page stops the timer, and a
    // return to this one never leaves two running.
    _countdown.Cancel();
    if (entry.MenuCategory != GameMenuCategoryType::Main) return;
    _isLockAdventure = AdventureDatabase::FinishOnceAdventure() && AdventureDatabase::IsLockAdventure();
    _lockCoverObj->SetActive(_isLockAdventure);
    if (_isLockAdventure) _countdown = Every(1, 0, this, &AdventureButton::UpdateTimer, Clock::Real);
    CheckAdventureMode();
}

void AdventureButton::CheckAdventureMode() {
    if (!_bounceAnimation) return;
    _bounceTween.Kill();
    // A killed tween leaves the scale wherever the bounce had got to, so it is set anew before the
    // next tween takes it as its start.
    _bounceTrans->scale = _isLockAdventure ? Scale() : _cacheScale;
    if (!_isLockAdventure)
        _bounceTween = To<Vec3>(*_bounceTrans, _bounceTrans->scale, _cacheScale * ADVENTURE_BOUNCE_SCALE, BOUNCES).Loop(Tween::ENDLESS, Tween::BACK_AND_FORTH);
}

void AdventureButton::UpdateTimer() {
    const TimeSpan remaining = AdventureDatabase::NextUnlockTime() - DateTime::Now();
    _cooldownText->Set(Countdown(remaining));
    // In the last minute the state is read again on each tick; while the database still reports
    // the lock, a new timer takes over.
    if (remaining < seconds(SECONDS_AT_ONE_MIUTES)) UpdateAdventureState(_mainMinigameEntry);
}

std::string AdventureButton::Countdown(TimeSpan remaining) {
    if (remaining < seconds(SECONDS_AT_ONE_MIUTES)) return "0";
    const auto wholeHours = duration_cast<hours>(remaining);
    const bool isLong = wholeHours.count() > 0;
    std::string text = LocalizeStringManager::Translate(COOLDOWN_FORMAT);
    // Values are cut, not rounded: 2 h 35 min gives 2 with the word for hours, 35 min 20 s gives
    // 35 with the word for minutes. A translation that lacks a placeholder simply goes without
    // that value.
    for (const auto& [place, value] : {std::pair{"{0}", std::to_string(isLong ? wholeHours.count() : duration_cast<minutes>(remaining).count())},
                                       std::pair{"{1}", LocalizeStringManager::Translate(isLong ? COOLDOWN_FORMAT_HOURS : COOLDOWN_FORMAT_MINTUES)}})
        if (const auto at = text.find(place); at != text.npos) text.replace(at, 3, value);
    return text;
}

void AdventureButton::Invite() {
    const auto place = The<Stage>().ToPixels(Object(), Vec3(0));
    const bool isInReach = place && The<Stage>().At(*place) == &Object();       // no present lies over it
    if (!isInReach || !CheckClick()) return;
    Wobble();
    Say({NAME});
}

bool AdventureButton::OnClick() {
    // Noted before the lock is looked at, so a tap on a resting adventure counts as the first one
    // too.
    if (!AdventureDatabase::FirstClickButton()) AdventureDatabase::SetFirstClickButton(true);
    _block->SetActive(false);
    if (_isLockAdventure) {
        _onClickLockButton();
        Wobble();
        Say({NAME, RESTS});
        return false;
    }
    if (!MainMenuTile::OnClick()) return false;
    Say({NAME});
    KivCommon::SoundPlayer::ToggleMusicMute(true);
    return true;
}

void AdventureButton::Release() {
    // A press replaced the endless bounce, as both use _bounceTween; after the base has let go, it
    // must be started again.
    MainMenuTile::Release();
    CheckAdventureMode();
}

void AdventureButton::OnPause(bool isPaused) {
    MainMenuTile::OnPause(isPaused);
    if (!isPaused) UpdateAdventureState(_mainMinigameEntry);
}

}
