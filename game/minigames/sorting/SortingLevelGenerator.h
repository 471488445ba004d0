#pragma once
#include "game/playables/loop/LevelGenerator.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

/// How much there is to do in a level.
struct SortingLevelParameters : IMinigameParameters {
    int TrashTypeNum = 0, MovingTrashNum = 0, TrashNum = 0;
    bool NeedHelper = false;                        ///< places show that a thing in the hand is theirs
};

/// Draws the numbers of a level. There is no end of levels, since the things are dealt anew.
class SortingLevelGenerator : public LevelGenerator {
public:
    int ConfigurationCount() const override { return std::numeric_limits<int>::max(); }
    bool AreSingleLevelGenerators() const override { return false; }

protected:
    void Draw(SortingLevelParameters& parameters) const;

private:
    std::vector<int> TrashTypeNums, MovingTrashNums, TrashNums;     // one of each is drawn
    bool NeedHelper = false;

    BOOST_DESCRIBE_CLASS(SortingLevelGenerator, (LevelGenerator), (), (), (TrashTypeNums, MovingTrashNums, TrashNums, NeedHelper))
};

}
