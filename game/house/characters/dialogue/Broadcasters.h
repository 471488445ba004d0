#pragma once
#include "game/core/helpers/Attributes.h"
#include "game/house/characters/body/ActorBridge.h"

// Things of the house that want something from a character. They know it by what they ask for.
namespace KivoWorld::House::Dialogue {

/// By their places in the databases.
void AskForDialogue(int dialogueId);
void AskForBark(int barkId);

class DialogueBroadcaster : public Component {
public:
    void Broadcast() { AskForDialogue(_dialogueId); }
    /// Only if nothing else is talked about: no question is taken back for it.
    void Remark();

private:
    DialogueAttribute() int _dialogueId = -1;

    BOOST_DESCRIBE_CLASS(DialogueBroadcaster, (Component), (Broadcast), (), (_dialogueId))
};

class BarkBroadcaster : public Component {
public:
    void Trigger() { AskForBark(_barkId); }

private:
    BarkAttribute() int _barkId = -1;

    BOOST_DESCRIBE_CLASS(BarkBroadcaster, (Component), (Trigger), (), (_barkId))
};

/// Calls a character, who may have something to say when he is there.
class ComeHereBroadcaster : public Component {
public:
    /// False: he need not come any more.
    void Broadcast(bool come);
    /// To an element of a canvas, when he has time.
    void BroadcastComeCloseToUI(bool come);
    /// Where the element lies in the house; nothing, and an error, if it is on no canvas.
    std::optional<Vec3> GetPositionOfUIElement() const;

private:
    std::vector<int> _randomDialogueList;           // one of these, and so its character
    Ref<ActorBridgeBase> _actorBridge;              // who comes if there is none
    float _actorOffset = 0;
    bool _reachExactPosition = false, _minor = false;
    Event<> _onItemReached;

    BOOST_DESCRIBE_CLASS(ComeHereBroadcaster, (Component), (Broadcast, BroadcastComeCloseToUI), (), (_randomDialogueList, _actorBridge, _actorOffset, _reachExactPosition, _minor, _onItemReached))
};

}
