/*
 * Waits until no tracked penguin has food left or coming, then reports once to the goal.
 */
#include "PointScoreHandler.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/BcUpdateGoal.h"

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

COMPONENT(PointScoreHandler);

static constexpr float BEFORE_CHECKING = 2.2f;      // seconds: all have come by then

bool PointScoreHandler::IsFinished() const {
    // LoadingBatch covers the moment between the last bite and the arrival of the next batch.
    return std::ranges::none_of(_pinguinToTrack, [](const auto& penguin) { return penguin->HasPointsLeft() || penguin->HasNextBatch() || penguin->LoadingBatch; });
}

Routine PointScoreHandler::Check() {
    AWAIT(Seconds(BEFORE_CHECKING));
    while (IsEnabled() && !IsFinished()) AWAIT(NextFrame());
    _goal->OnCollectItem();
}

}
