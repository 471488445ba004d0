#pragma once
#include "engine/console/Sketchbook.h"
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

namespace KivoWorld::Core::Helpers::DebugDrawUtils {
/// Words at a place of the world, so many units above it. Only developers see them, in their sketchbook.
inline void DrawText(const Sketchbook& skin, const std::string& text, const Vec3& position, Color color = {}, int fontSize = 24, float yOffset = 0) {
    skin.Words(text, position + Vec3(0, yOffset, 0), color, float(fontSize));
}
}
