#pragma once

namespace KivoWorld::House {

/// What a child owns without having won it.
class DefaultRewardsHelper {
public:
    static bool HasSet();
    /// Once a run: completes the save by each character's own hats, clothes and furniture, and by the content that is open to all.
    static void TrySetupDefaultRewards();
};

}
