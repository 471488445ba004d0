/*
 * Adds a command to the testers' list that unlocks all rewards by calling
 * Glacimo::UnlockAllRewards.
 */
#include "Glacimo.h"
#include "engine/data/Describe.h"
#include "game/core/base/CommandsLoader.h"

namespace KivoWorld::IceCream {

/// What testers may do where jobs are done.
class JobCommandsLoader : public Core::Base::CommandsLoader {
    std::vector<Command> Commands() const override { return {{"UnlockAllGlcReward", "Unlock all rewards of Glc", Glacimo::UnlockAllRewards}}; }

    BOOST_DESCRIBE_CLASS(JobCommandsLoader, (CommandsLoader), (), (), ())
};
COMPONENT(JobCommandsLoader);

}
