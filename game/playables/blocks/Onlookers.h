#pragma once
#include "engine/core/Present.h"
#include "engine/motion/StateMachine.h"
#include "game/actions/Invokable.h"

namespace KivoWorld::Playables {

class MinigameController;

/// Friends who watch the child play: they are glad or puzzled with it, and run along to the place of the next level.
class Onlookers : public Component {
public:
    // Those of the running game, if it has some.
    static void Cheer();
    static void Wonder();

private:
    void OnCreate() override;
    static void Answer(std::vector<std::string> Onlookers::* triggers);
    void Travel();
    void Arrive() { Run(false); }
    void Run(bool isRunning);

    std::vector<Ref<StateMachine>> _friends;
    std::vector<std::string> _cheers, _wonders;     // triggers; each friend answers with one of them
    bool _runsAlong = true;                         // else they stay where they are
    float _pace = 2.4f;                             // steps a second
    Ref<MinigameController> _game;

    BOOST_DESCRIBE_CLASS(Onlookers, (Component), (), (), (_friends, _cheers, _wonders, _runsAlong, _pace))
};

/// Lets them answer, as an action.
class OnlookersAnswer : public Invokable {
public:
    void InvokeAction() override { _isRight ? Onlookers::Cheer() : Onlookers::Wonder(); }

private:
    bool _isRight = true;

    BOOST_DESCRIBE_CLASS(OnlookersAnswer, (Invokable), (), (), (_isRight))
};

}
