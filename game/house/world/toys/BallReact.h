#pragma once
#include "engine/core/World.h"

namespace KivoWorld::House {

/// Lets a character say something when a fast ball hits it.
class BallReact : public Component {
    void OnContactEnter(const Contact& contact) override;

    std::vector<int> _barkIDs;                      // places in their database
    int _actorToReact = -1;                         // its actor id
    float _tooFast = 4;                             // the square of units a second
    double _coolDown = 2;                           // seconds
    std::optional<double> _lastHitTime;

    BOOST_DESCRIBE_CLASS(BallReact, (Component), (), (), (_barkIDs, _actorToReact, _tooFast, _coolDown))
};

}
