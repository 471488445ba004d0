#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::House {

class ActorDecision;
class ActorState;

/// Two characters do something together: the guest comes as near as it needs, they turn to each other, and both do it at the same moment.
/// Whoever has something else to do is left alone.
class Meeting : public Component {
public:
    void Meet();

private:
    Routine Greet();

    Ref<ActorDecision> _host, _guest;
    Ref<ActorState> _hostWaits;
    float _distance = 2;
    std::string _gesture;                           // a trigger of their machines

    BOOST_DESCRIBE_CLASS(Meeting, (Component), (Meet), (), (_host, _guest, _hostWaits, _distance, _gesture))
};

}
