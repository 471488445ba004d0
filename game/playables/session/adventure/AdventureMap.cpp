/*
 * Moves Kivo along a curve through the stops and decides what waits at each. `_way` is the only
 * record of his place: `Travel` changes it, and `OnUpdate` turns it into a position and a facing.
 * `ReachGoalAnimation` starts `Travel`, which celebrates, invites a tap, moves him one stop on and
 * ends in `CheckReward`. That either sends the message that starts a game, or gives the reward and
 * leads to the menu. `Report` logs the outcome when the map is destroyed.
 */
#include "AdventureMap.h"
#include "AdventureDatabase.h"
#include "StageAdventure.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/rewards/RewardSystem.h"
#include "game/shell/analytics/AnalHelper.h"
#include <glm/gtx/spline.hpp>

namespace KivoWorld::Playables {

using namespace Analytics;
using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(AdventureMap);

void AdventureMap::Initialize() {
    if (!BeginInitialize()) return;
    const int step = AdventureDatabase::CurrentStep();
    _way = float(step);
    PlaceKivo();
    // The last path gets no flag, as the present stands there: 11 paths make flags 0 to 9. Index 0
    // is the beginning, so it counts as reached even at step 0.
    for (int i = 0; i + 1 < int(_paths.size()); ++i) {
        const auto flag = _adventureFlag->Object().Instantiate(_paths[std::size_t(i)].Get())->Get<AdventureFlag>();
        flag->Initialized(i, i <= step);
        _allAdventureFlags.push_back(flag);
    }
    _present->SetActive(House::RewardSystem::IsAnythingLeft(Data::GameRewardPointType::DevNormalAdventure));
    AnalHelper::StartChronometer(AnalEvent::GameSession_Adventure, AnalParam::Time);
}

// The chronometer that `Report` stops is started only in `Initialize`.
void AdventureMap::OnDestroy() { if (IsInitialized()) Report(); }

// On the road

Vec3 AdventureMap::RoadAt(float way) const {
    // The curve passes through the stops themselves. At 1.5 it lies between stops 1 and 2, with 0
    // and 3 shaping it; at either end the missing neighbour is replaced by the end stop. `_paths`
    // must not be empty.
    const int last = int(_paths.size()) - 1, from = std::clamp(int(way), 0, last);
    const auto stop = [&](int index) { return _paths[std::size_t(std::clamp(index, 0, last))]->WorldPosition(); };
    return glm::catmullRom(stop(from - 1), stop(from), stop(from + 1), stop(from + 2), way - float(from));
}

void AdventureMap::PlaceKivo() {
    static constexpr float AHEAD = 0.1f;
    const Vec3 place = RoadAt(_way);
    _targetKivo->SetWorldPosition(place);
    // Only the sign of the scale changes, towards a point a tenth of a stop ahead. With 11 paths
    // this ends at 9.9, and he keeps his last facing.
    if (_way + AHEAD < float(_paths.size() - 1)) _targetKivo->scale.x = std::copysign(_targetKivo->scale.x, RoadAt(_way + AHEAD).x - place.x);
}

void AdventureMap::ReachGoalAnimation() { Start(Travel(AdventureDatabase::CurrentStep())); }

Routine AdventureMap::Travel(int step) {
    // False on the first journey after the map was made, so `_onWin` waits for the second.
    // `_onCompleteTheLevel` needs only a step above 0, and so also greets progress from an earlier
    // run.
    const bool hasWon = std::exchange(_hasPlayed, true);
    if (step > 0) {
        _onCompleteTheLevel();
        if (hasWon) _onWin();
        _celebrationEffect->Object().SetWorldPosition(RoadAt(_way));
        _celebrationEffect->Play();
        AWAIT(Seconds(_celebrationTime));
    }
    // Cleared only after the feast, so a tap made during it does not send Kivo on at once.
    _isCalled = false;
    const auto& next = _paths.at(std::size_t(step) + 1);
    for (const auto& sign : next->GetAllBelow<Picture>()) sign->touchable = false;
    _invitation->SetParent(*next);
    _invitation->SetIndex(0);                               // behind the sign, and yet it takes the taps
    // With 11 paths the choice below invites to the reward at step 9, if the present is shown;
    // otherwise it is the plain invitation.
    _invitation->SetActive(true);
    (step + 2 < int(_paths.size()) || !_present->IsActiveItself() ? _onInvite : _onInviteToReward)();
    const double end = World::Get().time.now + _patience;
    AWAIT(Until([this, end] { return _isCalled || World::Get().time.now >= end; }));
    _invitation->SetActive(false);

    AWAIT(To(*this, _way, float(step + 1), _moveToTargetTime).Ease(Ease::InOutSine).Over());
    AWAIT(Until([] { return KivInput::Instance()->IsEnableInput(); }));             // else the child is on the way home
    CheckReward();
}

void AdventureMap::CheckReward() {
    // Kept in a field because `AdventureReward` sets the step back to 0, and `Report` must still
    // tell a finished journey from an aborted one.
    _hasReward = AdventureDatabase::IsFinishAdventure();
    if (_hasReward) {
        _onGetReward();
        After(_delaySwitchSceneTime, this, &AdventureMap::DelaySwitchScene, Clock::Real);
        AdventureDatabase::AdventureReward();
        return;
    }
    // Marks the stop he has just reached, without raising the step. The last stop has no flag, so
    // it must have taken the branch above, or `at` would throw.
    _allAdventureFlags.at(std::size_t(AdventureDatabase::CurrentStep()) + 1)->ReachTheGoal();
    MessageCenter::Instance().TriggerEvent(MessageID::Common_AdventureGotoPlayables);
}

/// The stage knows the way.
void AdventureMap::DelaySwitchScene() { MessageCenter::Instance().TriggerEvent(MessageID::Common_GotoMenu); }

// When it goes

void AdventureMap::Report() {
    const auto summarise = [](AnalParam parameter, const AccumulatedValue& value) {
        AnalHelper::Summarise(parameter, CumulativeDataType::DataForNextSession, value);
    };
    const float seconds = AnalHelper::StopAndRemoveChronometer(AnalEvent::GameSession_Adventure, AnalParam::Time);
    if (!_hasReward) {
        AdventureDatabase::SetAbortCount(AdventureDatabase::AbortCount() + 1);
        AnalHelper::Log(AnalEvent::GameSession_Adventure_Aborted, {{AnalParam::MinigameName, ToText(AdventureDatabase::LastAbortMinigameType())},
            {AnalParam::StepName, std::to_string(AdventureDatabase::CurrentStep())}, {AnalParam::Time, Writer::ToText(seconds)}});
        summarise(AnalParam::AdventureAbortCount, 1);
        return;
    }
    AnalHelper::Log(AnalEvent::GameSession_Adventure_Completed,
                    {{AnalParam::AdventureAbortCount, std::to_string(AdventureDatabase::AbortCount())}, {AnalParam::Time, Writer::ToText(seconds)}});
    summarise(AnalParam::AdventureCompleteCount, 1);
    summarise(AnalParam::AdventureTime, seconds);
    if (The<Settings>().Number(StageAdventure::ARRIVED_TO_ADVENTURE_SCREEN_KEY) < StageAdventure::ADVENTURE_COMPLETED)
        AnalHelper::LogIfFirstSession(AnalEvent::ArrivedTo_Adventure, AnalParam::Count, std::to_string(StageAdventure::ADVENTURE_COMPLETED), AnalyticsType::Mixpanel);
}

}
