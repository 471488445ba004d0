#pragma once
#include "engine/core/Component.h"

namespace KivoWorld::House {

/// Lies over a tile whose game has yet to be won. Tapped, it lets somebody tell so: the message that goes by this name in the game's data.
class LockedTile : public Component {
    void OnPointerClick(Touch&) override;

    Event<> _onClick;

    BOOST_DESCRIBE_CLASS(LockedTile, (Component), (), (), (_onClick))
};

/// A line for Kivo, which he says whatever he does.
class KivoSays : public Component {
public:
    void Say();

private:
    std::string _line, _gesture;

    BOOST_DESCRIBE_CLASS(KivoSays, (Component), (Say), (), (_line, _gesture))
};

}
