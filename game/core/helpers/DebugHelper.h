#pragma once
#include "engine/data/Asset.h"
#include <vector>

/// The calls that led here, the last first. Slow.
namespace DebugHelper {
/// Without this function and so many of its callers.
std::vector<std::string> GetStackTrace(int skipFrame);
/// One a line.
std::string GetStackTraceString();
}

/// Log lines about the level of a mini-game.
namespace KivoWorld::Core::Helpers::GameDebugSkill {
void DebugLevel(int diff, int skillPoint);
/// The asset that made it.
void DebugGame(const Ref<Asset>& generator);
}
