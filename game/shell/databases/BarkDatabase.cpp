/*
 * Chooses a bark's timeline for the current language, with the bark's own timeline as the fallback
 * when no localized entry matches.
 */
#include "BarkDatabase.h"
#include "game/shell/languages/LanguageUtility.h"

namespace KivoWorld::House::Database::Base {

TimelineBark Bark::LocalizedTimeline() const {
    const KivBaseLanguage language = Core::Localization::LanguageUtility::CurrentLanguageExceptTraditionalChinese();
    const auto* localized = Base::LocalizedTimeline::For(language, LocalizedAssets);
    return localized ? TimelineBark{localized->TimelineAsset} : Timeline;
}

}
