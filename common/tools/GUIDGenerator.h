#pragma once
#include <string>

namespace KivCommon::GUIDGenerator {

/// Three hexadecimal numbers: the date in seconds, the game's time in seconds, and chance.
std::string GetUniqueID();

}
