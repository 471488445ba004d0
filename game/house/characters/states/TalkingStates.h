#pragma once
#include "game/house/characters/decision/ActorState.h"
#include "game/house/characters/dialogue/DialogueGraph.h"
#include "game/shell/databases/BarkDatabase.h"

namespace KivoWorld::House {

class WaitTrigger;

/// Says something short. Nobody hears a character outside the picture, who only waits as long.
class BarkState : public ActorStateArgs<int> {
    void OnEnter() override;
    void OnExit() override;
    /// Its movement would fall into the last steps of a walk.
    Routine PlayWhenStanding(Database::Base::BarkEntry line);

    Ref<WaitTrigger> _wait;                         // ends it when it has been said
    Routine _remark;

    BOOST_DESCRIBE_CLASS(BarkState, (ActorStateArgs<int>), (), (), (_wait))
};

/// Talks with the child.
class DialogueState : public ActorStateArgs<Ref<Dialogue::DialogueGraph>> {
    void OnEnter() override;
    void OnExit() override;

    BOOST_DESCRIBE_CLASS(DialogueState, (ActorStateArgs<Ref<Dialogue::DialogueGraph>>), (), (), ())
};

}
