#pragma once
#include "engine/console/Command.h"
#include "engine/core/Component.h"

namespace KivoWorld::Core::Base {

/// What testers may type into the console while its object is there. It knows these commands in test mode only: they change what a child
/// has won.
class CommandsLoader : public Component {
protected:
    virtual std::vector<Command> Commands() const = 0;

private:
    void OnStart() override;
    void OnDestroy() override { Register(false); }
    void Register(bool isOn);

    BOOST_DESCRIBE_CLASS(CommandsLoader, (Component), (), (), ())
};

}
