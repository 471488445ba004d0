#pragma once
#include "engine/motion/Timeline.h"
#include "framework/core/languages/KivBaseLanguage.h"

namespace KivoWorld::House::Database::Base {

/// A timeline that speaks one language.
struct LocalizedTimeline {
    KivBaseLanguage Language{};
    Ref<::Timeline> TimelineAsset;

    /// Of several the one for a language; null if there is none.
    static const LocalizedTimeline* For(KivBaseLanguage language, const std::vector<LocalizedTimeline>& all) {
        const auto found = std::ranges::find(all, language, &LocalizedTimeline::Language);
        return found == all.end() ? nullptr : &*found;
    }

    BOOST_DESCRIBE_CLASS(LocalizedTimeline, (), (Language, TimelineAsset), (), ())
};

}
