#pragma once
#include "StateMachine.h"

/// A state's behaviour: after a while it sets one of some triggers by chance, so that idling never looks the same.
class Fidget : public Component {
    void OnEnable() override;
    void OnAnimate() override;

    float _from = 4, _to = 9;                       // seconds
    std::vector<std::string> _triggers;

    double _next = 0;

    BOOST_DESCRIBE_CLASS(Fidget, (Component), (), (), (_from, _to, _triggers))
};
