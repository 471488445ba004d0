#include "Glacimo.h"
#include "Rewards.h"
#include "engine/data/Describe.h"
#include "game/core/base/CommandsLoader.h"

namespace KivoWorld::IceCream {

/// After the stand was opened once in this run: before, nobody knows what it offers.
static void UnlockAllGlcReward() {
    const auto stand = Glacimo::Configuration();
    if (!stand) return;
    for (const IceCreamReward& reward : stand->GetAllLocked()) GlcRewardSaveData::Instance().AddReward(reward);
    stand->ResetAllUnlockedList();
}

/// What testers may do where jobs are done.
class JobCommandsLoader : public Core::Base::CommandsLoader {
    std::vector<Command> Commands() const override { return {{"UnlockAllGlcReward", "Unlock all rewards of Glc", UnlockAllGlcReward}}; }

    BOOST_DESCRIBE_CLASS(JobCommandsLoader, (CommandsLoader), (), (), ())
};
COMPONENT(JobCommandsLoader);

}
