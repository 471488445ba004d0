#pragma once
#include "engine/core/Component.h"

namespace KivoWorld::House {

/// Can be eaten. Whoever has done so says something about it: a dialogue of his own, else a bark.
class FoodItem : public Component {
public:
    bool Enabled = true;                            ///< off: it is eaten in silence
    bool IsDrink = false;

    void OnConsumed(int actorConsumerId);
    static bool IsDialogueMatchActor(int dialogueId, int actorId);
    static bool IsBarkMatchActor(int barkId, int actorId);

private:
    std::vector<int> _dialogues, _barks;            // places in their databases

    BOOST_DESCRIBE_CLASS(FoodItem, (Component), (Enabled, IsDrink), (), (_dialogues, _barks))
};

}
