#pragma once
#include <string>

namespace Kiv::Base::ModulesDataServices {

/// Hands the backend's reply out: to each module the text of its key by an event of its own, the game's part to the bootstrap's record.
class KivModulesDataServices {
public:
    /// Ends with OnAllDataReceivedEvent, whatever the text is like.
    static void ParseAndSendToModules(const std::string& jsonBackEndData);
};

}
