#include "BarkDatabase.h"
#include "game/shell/languages/LanguageUtility.h"

namespace KivoWorld::House::Database::Base {

TimelineBark Bark::LocalizedTimeline() const {
    const auto* localized = Base::LocalizedTimeline::For(Core::Localization::LanguageUtility::CurrentLanguageExceptTraditionalChinese(), LocalizedAssets);
    return localized ? TimelineBark{localized->TimelineAsset} : Timeline;
}

}
