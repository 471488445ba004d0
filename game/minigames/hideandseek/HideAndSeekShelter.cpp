/*
 * Turns a tap on a hiding place into a find or a miss. The touch comes from the raycast receiver,
 * must pass the touchable flag and the cooldown, and then empties the list of hidden roles, if
 * there are any, sends them to a jump-out point and closes the shelter. A second component runs on
 * a timer that sets itself again after each try, and reads the same list and flag before it shows
 * a face.
 */
#include "HideAndSeekShelter.h"
#include "HideAndSeekConfiguration.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/loop/Difficulty.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Playables::CategoryGames::HideAndSeek {

using InvokeExtensions::InvokeArray;

COMPONENT(HideAndSeekShelter);
COMPONENT(HideAndSeekGiggle);

void HideAndSeekShelter::Initialize() {
    if (_raycastReceiver) _raycastReceiver->OnTouch.Add(this, &HideAndSeekShelter::HandleOnTouch);
}

void HideAndSeekShelter::FillShelterData(HideAndSeekShelterData& data) const {
    const SceneObject& object = Object();
    data = {_shelterID, object.position, object.scale, object.rotation, _jumpOutPositions};
}

void HideAndSeekShelter::SetTouchable(bool isTouchable) {
    if (const auto collider = CacheCollider()) collider->SetEnabled(isTouchable);
    _touchable = isTouchable;
}

void HideAndSeekShelter::HideRole(HideAndSeekRole& role) {
    _hiddingRoles.push_back(role);
    InvokeArray(_OnHideRole);
}

void HideAndSeekShelter::HandleOnTouch(KivRaycastHit) {
    const double now = World::Get().time.now;
    // A refused tap leaves _lastTapTime alone, so quick tapping can't prolong the pause. With a
    // cooldown of 1, a tap at 10.0 counts, one at 11.0 is still refused and one at 11.1 counts.
    if (!_touchable || now - _lastTapTime <= _tapCoolDown) return;
    _lastTapTime = now;
    OnTouch();
    FindOutRoles();
}

void HideAndSeekShelter::FindOutRoles() {
    const auto points = PlayerSkillPointsToAdd::Instance();
    if (!HasHiddenRole()) {
        if (points) points->OnWrongAction();
        return InvokeArray(_OnWrong);
    }
    if (points) points->OnCorrectAction();
    // The list is emptied before the first BeenFind, so whatever that sets off sees an empty
    // shelter and can't change the list this loop walks.
    for (const auto& role : std::exchange(_hiddingRoles, {})) role->BeenFind(GetNearestJumpoutPoint(Vec2(0)));
    InvokeArray(_OnCorrect);
    SetTouchable(false);
}

std::vector<Vec2> HideAndSeekShelter::JumpoutPoints() const {
    // The result has at least one point, as no minimum could be taken from an empty list. The flag
    // is static: the message comes once for all shelters together.
    if (_jumpOutPositions.empty()) {
        static bool isTold = false;
        if (!std::exchange(isTold, true)) Log::Error("a shelter needs points where they jump out", Object().Path());
        return {Object().WorldPosition()};
    }
    std::vector<Vec2> points;
    for (const Vec2& point : _jumpOutPositions) points.push_back(Object().ToWorld() * point);
    return points;
}

Vec2 HideAndSeekShelter::GetRandomJumpoutPoint() const { return Core::Helpers::Extensions::ListExtensions::RandomEntry(JumpoutPoints()); }

Vec2 HideAndSeekShelter::GetNearestJumpoutPoint(Vec2 place) const {
    return std::ranges::min(JumpoutPoints(), {}, [&](Vec2 point) { return distance(point, place); });
}

void HideAndSeekGiggle::Wait() { After(The<Whim>().Between(_from, _to), this, &HideAndSeekGiggle::Peek); }

void HideAndSeekGiggle::Peek() {
    const auto isWanted = [] {
        const auto game = MinigameController::Instance();
        const auto* level = game ? dynamic_cast<const HideAndSeekLevelGenerator*>(game->LevelGenerator().Get()) : nullptr;
        return level && level->DoHidersPeep();
    };
    if (_shelter->HasHiddenRole() && _shelter->IsTouchable() && isWanted()) {
        const auto& role = _shelter->HiddenRoles().front();
        if (_shown) _shown->Destroy();
        _shown = role->Face()->Instantiate(&*_place);
        role->Giggle();
        _peek->Play("");
    }
    // Runs whether or not somebody peeped; otherwise the first try at an empty shelter would end
    // the loop.
    Wait();
}

/// Who was found is not in there any more.
void HideAndSeekGiggle::OnUpdate() {
    if (_shown && !_shelter->HasHiddenRole()) _shown->Destroy();
}

}
