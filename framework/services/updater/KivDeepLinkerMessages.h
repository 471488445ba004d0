#pragma once
#include "framework/core/configuration/KivBaseModuleKeys.h"
#include "framework/core/languages/KivBaseLanguageManager.h"

/// What is asked of who followed a link that only a newer version knows. The texts are ids, too.
struct KivDeepLinkerMessages {
    static constexpr char Yes[] = "Yes", No[] = "No", MessageNewVersionAvailable[] = "A new version is available. Do you want to update now?";

    static std::string GetLocalizedMessage(const std::string& target) {
        return KivBaseLanguageManager::Instance().GetModuleLocalizedText(Kiv::Base::KivBaseModuleKeys::KivBase, target);
    }
};
