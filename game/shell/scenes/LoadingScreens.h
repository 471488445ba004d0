#pragma once
#include "engine/data/Asset.h"
#include "game/shell/data/ContentTypes.h"
#include "game/shell/databases/VectorImage.h"
#include "game/shell/languages/LocalizedComponents.h"

namespace KivoWorld::Core::SceneManagment {

/// What a loading picture shows.
enum class LoadingType { City, Beach, Mountain, Pond, Bakery, Doctor, Farm, Pizzeria, Bathroom };
BOOST_DESCRIBE_ENUM(LoadingType, City, Beach, Mountain, Pond, Bakery, Doctor, Farm, Pizzeria, Bathroom)

struct MinigameLoadingAnimation {
    Data::MinigameType Minigame{};
    LoadingType GameLoadingType{};
    bool NeedWhiteFade = true;                      ///< all turns white while the picture leaves and the game arrives
    BOOST_DESCRIBE_CLASS(MinigameLoadingAnimation, (), (Minigame, GameLoadingType, NeedWhiteFade), (), ())
};

/// Which picture each item of content has.
class MinigamesLoadingScreensConfiguration : public Asset {
public:
    std::vector<MinigameLoadingAnimation> minigameLoadingAnimations;
    BOOST_DESCRIBE_CLASS(MinigamesLoadingScreensConfiguration, (), (minigameLoadingAnimations), (), ())
};

struct MinigameLoadingAssetsType {
    LoadingType GameLoadingType{};
    VectorImage BackgroundFrames, TitleBackground;
    /// How it arrives and what is said then, in the game's language; null if nobody speaks it.
    Ref<::Timeline> TimeLine() const { return Localization::Implementation::TimelineLocalizedList::Spoken(_soundsLanguages); }

private:
    std::vector<House::Database::Base::LocalizedTimeline> _soundsLanguages;

    BOOST_DESCRIBE_CLASS(MinigameLoadingAssetsType, (), (GameLoadingType, BackgroundFrames, TitleBackground), (), (_soundsLanguages))
};

/// What belongs to each picture.
class MinigamesLoadingAssetsConfiguration : public Asset {
public:
    std::vector<MinigameLoadingAssetsType> minigameLoadingAssets;
    BOOST_DESCRIBE_CLASS(MinigamesLoadingAssetsConfiguration, (), (minigameLoadingAssets), (), ())
};

}
