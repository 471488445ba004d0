/*
 * Collects the names of the calling functions, and logs a level's difficulty, skill points and
 * generator as warnings.
 */
#include "DebugHelper.h"
#include "engine/core/Type.h"
#include "framework/core/log/KivLogger.h"
#define BOOST_STACKTRACE_USE_BACKTRACE
#include <boost/stacktrace.hpp>

std::vector<std::string> DebugHelper::GetStackTrace(int skipFrame) {
    std::vector<std::string> names;
    // The extra 1 leaves out this function's own frame; at most 256 are read.
    for (const auto& frame : boost::stacktrace::stacktrace(std::size_t(skipFrame) + 1, 256)) names.push_back(frame.name());
    return names;
}

std::string DebugHelper::GetStackTraceString() {
    std::string text;
    // Skips one more frame, so that this function isn't in the text either.
    for (const std::string& name : GetStackTrace(1)) text += name + "\n";
    return text;
}

namespace KivoWorld::Core::Helpers {

void GameDebugSkill::DebugLevel(int diff, int skillPoint) {
    // Difficulties count from 0 here and from 1 in the log: 0 is written as 1.
    KivLogger::Log(Log::WARNING, "[Difficulty:] " + std::to_string(diff + 1) + " [Skillpoints:] " + std::to_string(skillPoint));
}
void GameDebugSkill::DebugGame(const Ref<Asset>& generator) {
    KivLogger::Log(Log::WARNING, " [generator name:] " + (generator ? std::string(generator->Name()) + " (" + ClassName(typeid(*generator)) + ")" : ""));
}

}
