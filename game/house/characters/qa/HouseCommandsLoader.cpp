/*
 * Gathers the console commands of the house into one list: those of the playables' controller come
 * first, then the reward, unlockable and minigame groups, in the order in which the loop names
 * them.
 */
#include "Commands.h"
#include "engine/data/Describe.h"
#include "game/core/base/CommandsLoader.h"
#include "game/playables/session/PlayablesControllerCommand.h"

namespace KivoWorld::House::Qa {

/// All that testers may do in the house.
class HouseCommandsLoader : public Core::Base::CommandsLoader {
    std::vector<Command> Commands() const override {
        std::vector<Command> all = Playables::PlayablesControllerCommand::All();
        for (const auto& some : {RewardCommands(), UnlockableCommands(), MinigameCommands()}) all.insert(all.end(), some.begin(), some.end());
        return all;
    }

    BOOST_DESCRIBE_CLASS(HouseCommandsLoader, (CommandsLoader), (), (), ())
};
COMPONENT(HouseCommandsLoader);

}
