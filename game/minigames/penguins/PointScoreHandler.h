/*
 * Holds the penguins of a level and starts the routine that watches them.
 */
#pragma once
#include "Pinguin.h"

namespace KivoWorld::Playables { class BcUpdateGoal; }

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

/// The goal of a level: that all penguins are full.
class PointScoreHandler : public Component {
public:
    void AddPinguin(Pinguin& penguin) { _pinguinToTrack.push_back(penguin); }
    // Add the penguins before the wait in Check ends: an empty list counts as finished.
    void StartChecking() { Start(Check()); }
    bool IsFinished() const;

private:
    Routine Check();

    std::vector<Ref<Pinguin>> _pinguinToTrack;
    Ref<BcUpdateGoal> _goal;

    BOOST_DESCRIBE_CLASS(PointScoreHandler, (Component), (), (), (_pinguinToTrack, _goal))
};

}
