/*
 * Takes Mibu from one level to the next and decides, when a level is complete, whether everybody
 * hides once more. SetCurrentLevel swaps the levels and starts the new one after a wait. Its
 * completion comes back through a callback, which rolls for another round and otherwise reports
 * the goal.
 */
#include "HideAndSeek.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Playables::CategoryGames::HideAndSeek {

COMPONENT(HideAndSeek);

static constexpr float FIRST_WAIT = 1, WAIT = 2;    // seconds before somebody hides; in later levels Mibu comes running first

void HideAndSeek::OnCreate() {
    if (!_mibu) {
        _mibu = _configuration->Mibu.Prefab->Object().Instantiate(&*_rolesParent)->Get<HideAndSeekRole>();
        _mibu->InitParam(-1, _configuration->RunSpeed, *_configuration);
    }
    _reHideChance = _configuration->BaseRehideChance;
}

void HideAndSeek::SetCurrentLevel(HideAndSeekLevel& level) {
    const bool needMove = bool(_level);
    if (_level) _level->Uninitialize();
    _level = level;
    level.SetMibu(*_mibu, needMove);
    level.SetCompleteCallback([this](HideAndSeekLevel& completed) { HandleLevelComplete(completed); });
    Start(StartLevel(needMove ? WAIT : FIRST_WAIT));
}

Routine HideAndSeek::StartLevel(float introTime) {
    const auto level = _level;
    AWAIT(Seconds(introTime));
    // Another level may have been set during the wait; then this start is dropped.
    if (level && level == _level) level->StartGame();
}

void HideAndSeek::HandleLevelComplete(HideAndSeekLevel& level) {
    if (_level == Ref(level)) EndLevel();
}

void HideAndSeek::EndLevel() {
    if (The<Random>().Between(0, 100) < _reHideChance) return ReHide();
    _reHideTimes = 0;
    // Comes before the goal is reported, so that Mibu no longer hangs on the finished level by
    // then.
    _mibu->Object().SetParent(*_rolesParent, Keep::WorldPlace);
    _reHideChance += _configuration->IncreaseRehideChance;
    if (const auto game = MinigameController::Instance()) game->ReachedLevelGoal();
}

void HideAndSeek::ReHide() {
    _level->ReHide();
    const bool isLast = ++_reHideTimes >= _configuration->MaxRehideTimesInLevel;
    // With a maximum of 3, the third round sets the chance to 0, so the next completion ends the
    // level.
    _reHideChance = isLast ? 0 : _configuration->BaseRehideChance;
    if (isLast) _reHideTimes = 0;
}

}
