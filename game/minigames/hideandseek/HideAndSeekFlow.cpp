/*
 * Runs a hunt from the opening pause through hiding and seeking to the final cheer. The hiding
 * step keeps two lists of the same roles: one empties as they reach their shelters, the other as
 * they are found. Shelters become touchable on the last arrival and are locked again on the last
 * find, so nobody is sought while others still run. Runners only pass by and are in neither list.
 */
#include "HideAndSeekFlow.h"
#include "game/playables/loop/HintSystem.h"
#include "game/playables/loop/LevelGoalTracker.h"

namespace KivoWorld::Playables::CategoryGames::HideAndSeek::Flow {

static constexpr float CHEERING = 1;                // seconds

void HideAndSeekStep_Intro::StartStepImplementation() {
    if (const auto tracker = LevelGoalTracker::Instance()) tracker->IncreaseGoal();
    After(_level->Configuration().IntroTime, _level, [this] { FinishStep(); });
}

void HideAndSeekStep_Hide::StartStepImplementation() {
    for (const auto& runner : _level->Runners()) SendRunner(*runner);
    _level->SetSheltersTouchable(false);
    if (_level->Runners().empty()) return HideAllRole();
    After(_level->Configuration().WaitRunnerTime, _level, [this] { HideAllRole(); });
}

void HideAndSeekStep_Hide::SendRunner(HideAndSeekRole& runner) {
    runner.Object().position = _level->GetRunnerRandomStartEndPoint();
    // A chance of 100 always passes, so the runner goes by one shelter if there is any. Path
    // points are in the world, so the end point, drawn in the level's space, is converted.
    auto path = _level->GetRandomPath(100, 1);
    path.push_back(_level->Object().ToWorld() * Vec2(_level->GetRunnerRandomStartEndPoint()));
    runner.SetVisible(true);
    runner.RunByPath(std::move(path), [&runner] { runner.SetVisible(false); });
}

void HideAndSeekStep_Hide::HideAllRole() {
    _hidingRoles.clear();
    _hiddenRoles.clear();
    Roles all = _level->Roles();
    all.push_back(_level->Mibu());
    _level->ResetRandomShelters();
    std::vector<Ref<HideAndSeekShelter>> shelters;
    // All shelters are drawn before anybody sets off, because HideRole draws its detours from the
    // same turn and could use up shelters that others need.
    for (std::size_t i = 0; i < all.size(); ++i) shelters.push_back(_level->GetRandomShelter());
    if (!shelters.front()) return FinishStep();     // nowhere to hide, which the level has told
    for (std::size_t i = 0; i < all.size(); ++i) HideRole(*all[i], *shelters[i]);
}

void HideAndSeekStep_Hide::HideRole(HideAndSeekRole& role, HideAndSeekShelter& shelter) {
    _hidingRoles.push_back(role);
    _hiddenRoles.push_back(role);
    role.SetBeenFindAction([this](HideAndSeekRole& found) { HandleRoleBeenFind(found); });
    const auto& parameter = _level->LevelParameter();
    role.HideToShelter(shelter, _level->GetRandomPath(parameter.AdditionPathChance, parameter.MaxAdditionPathNum),
                       [this](HideAndSeekRole& hidden) { HandleRoleHideFinished(hidden); });
}

void HideAndSeekStep_Hide::HandleRoleHideFinished(HideAndSeekRole& role) {
    // With four on the way, the first three arrivals return here and the fourth opens the
    // shelters.
    if (std::erase(_hidingRoles, Ref(role)) == 0 || !_hidingRoles.empty()) return;
    ResetHint();
    _level->SetSheltersTouchable(true);
}

void HideAndSeekStep_Hide::HandleRoleBeenFind(HideAndSeekRole& role) {
    if (std::erase(_hiddenRoles, Ref(role)) == 0) return;
    ResetHint();
    if (!_hiddenRoles.empty()) return;
    _level->SetSheltersTouchable(false);
    FinishStep();
}

void HideAndSeekStep_Hide::ResetHint() {
    const auto hints = HintSystem::Instance();
    if (!hints) return;
    hints->ClearHints();
    if (const auto shelter = _level->GetHiddenRoleShelter()) hints->AddHintTap(shelter->CacheCollider());
}

void HideAndSeekStep_Hide::FinishStepImplementation() {
    // A callback that comes after this finds nothing to erase, and so cannot finish the step
    // again.
    _hidingRoles.clear();
    _hiddenRoles.clear();
}

void HideAndSeekStep_Complete::StartStepImplementation() {
    for (const auto& role : _level->Roles()) role->Cheer();
    After(CHEERING, _level, [this] { _level->FinishLevel(); });
}

}
