#pragma once
#include "engine/canvas/Picture.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Playables {

/// A stop on the road of the adventure: its sign stands there until Kivo has come by.
class AdventureFlag : public Component {
public:
    void Initialized(int pathIndex, bool isReached);
    void ReachTheGoal();
    void OriginalState();
    int PathIndex() const { return _pathIndex; }

private:
    Ref<Picture> _dot, _flag;
    VectorImage _dotGreenAsset, _dotYellowAsset;    // where he has been, and where not yet
    std::vector<VectorImage> _flagAssets;           // one for each stop
    Event<> _onReachTheGoal;

    int _pathIndex = 0;

    BOOST_DESCRIBE_CLASS(AdventureFlag, (Component), (), (), (_dot, _flag, _dotGreenAsset, _dotYellowAsset, _flagAssets, _onReachTheGoal))
};

}
