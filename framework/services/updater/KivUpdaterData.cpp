/*
 * Warns in the log about every blank text of an update alert, and accepts the alert as long as its
 * store address is filled in.
 */
#include "KivUpdaterData.h"
#include "KivUpdaterConstants.h"
#include "engine/data/Blank.h"
#include "framework/core/log/KivLogger.h"

bool KivUpdaterDataValidator::ValidateAlertContent(const KivUpdaterData::AlertData& alert) {
    // The loop never stops early, so one call names every gap. The pairs hold pointers, which
    // spares copying the strings.
    for (const auto& [text, problem] : {std::pair(&alert.title, "Title is not set."), std::pair(&alert.message, "Message text is not set."),
                                        std::pair(&alert.buttonOkay, "Okay button text is not set."), std::pair(&alert.buttonCancel, "Cancel button text is not set."),
                                        std::pair(&alert.appStoreUrl, "App Store URL is missing.")})
        if (IsBlank(*text)) KivLogger::LogWarning(KivUpdaterLogTag, problem);
    KivLogger::Log(KivUpdaterLogTag, "Validation complete.");
    return !IsBlank(alert.appStoreUrl);
}
