#pragma once
#include "engine/core/Component.h"

namespace KivoWorld::House {

namespace Database::Base {
struct Dialogue;
struct GameRewardEntry;
}

/// What events of the house's scene need of the game.
class GameFunctions : public Component {
public:
    /// Touches are off while this is awake, until they are enabled here again.
    void DisableKivInput();
    void EnableKivInput();
    /// A character says something about the box that was won last.
    void TalkAboutGift();
    /// The place of that dialogue in its database; -1 if there is none.
    static int GetRewardDialogue(const Database::Base::GameRewardEntry& reward);

private:
    BOOST_DESCRIBE_CLASS(GameFunctions, (Component), (DisableKivInput, EnableKivInput, TalkAboutGift), (), ())
};

}
