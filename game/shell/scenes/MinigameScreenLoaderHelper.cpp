/*
 * Dresses the loading screen for the game being opened. Two lookups lead there: from the game to
 * its kind of picture, and from that kind to the drawings and the timeline. OnCreate prepares all
 * this with the title hidden; FadeIn then shows it and FadeOut plays the departure. Where a lookup
 * finds nothing, the scene's own picture stays.
 */
#include "MinigameScreenLoaderHelper.h"
#include "SceneSwitcher.h"
#include "common/sound/SoundPlayer.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Core::SceneManagment {

COMPONENT(MinigameScreenLoaderHelper);
ASSET(MinigamesLoadingScreensConfiguration);
ASSET(MinigamesLoadingAssetsConfiguration);

static constexpr const char *SCREENS = "data/MinigamesLoadingScreenConfig", *PICTURES = "data/MinigamesLoadingAssetsConfig";

// The first entry for a game counts. The result points into the asset's list, so it must not be
// kept beyond the asset.
static const MinigameLoadingAnimation* ScreenOf(const MinigamesLoadingScreensConfiguration& screens, Data::MinigameType minigame) {
    const auto& all = screens.minigameLoadingAnimations;
    const auto found = std::ranges::find(all, minigame, &MinigameLoadingAnimation::Minigame);
    return found == all.end() ? nullptr : &*found;
}

static const MinigameLoadingAssetsType* PictureOf(const MinigamesLoadingAssetsConfiguration& pictures, const MinigameLoadingAnimation& screen) {
    const auto& all = pictures.minigameLoadingAssets;
    const auto found = std::ranges::find(all, screen.GameLoadingType, &MinigameLoadingAssetsType::GameLoadingType);
    return found == all.end() ? nullptr : &*found;
}

// Show passes over a missing picture in silence, so this rule is where such a gap gets reported.
[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto& tell) {
    World& world = World::Get();
    if (!world.resources.Has(std::string(SCREENS) + ".json")) return;          // the assets of a test
    const auto& pictures = world.Load<MinigamesLoadingAssetsConfiguration>(PICTURES);
    for (const MinigameLoadingAnimation& screen : world.Load<MinigamesLoadingScreensConfiguration>(SCREENS).minigameLoadingAnimations)
        if (!PictureOf(pictures, screen)) tell("no loading picture " + ToText(screen.GameLoadingType) + ", which " + ToText(screen.Minigame) + " has");
});

// Only a head start: if an asset or an entry is missing, nothing is painted and no error is
// raised.
void MinigameScreenLoaderHelper::PaintAhead(Data::MinigameType minigame) {
    const auto screens = World::Get().TryLoad<MinigamesLoadingScreensConfiguration>(SCREENS);
    const auto pictures = World::Get().TryLoad<MinigamesLoadingAssetsConfiguration>(PICTURES);
    const auto* screen = screens && pictures ? ScreenOf(*screens, minigame) : nullptr;
    if (const auto* picture = screen ? PictureOf(*pictures, *screen) : nullptr) The<Stage>().PaintAhead(picture->BackgroundFrames);
}

void MinigameScreenLoaderHelper::OnCreate() {
    // Taking the argument resets it, so a later loading screen does not show this game again.
    const auto minigame = std::exchange(SceneArgs<Data::MinigameType>::Args(), Data::MinigameType::Unassigned);
    const auto* screen = minigame == Data::MinigameType::Unassigned ? nullptr : ScreenOf(*loadingScreens, minigame);
    if (screen) Show(*screen);
    if (const auto voice = Get<AudioSource>()) voice->mute = !KivCommon::SoundPlayer::SfxGameSettingsState();
}

void MinigameScreenLoaderHelper::Show(const MinigameLoadingAnimation& screen) {
    // Set before the picture is looked up, so the choice holds even if there is none.
    _needWhiteFade = screen.NeedWhiteFade;
    const auto* picture = PictureOf(*loadingScreensAssets, screen);
    if (!picture) return;
    _loadingSceenBackground->SetArt(picture->BackgroundFrames);
    _titleBackground->SetArt(picture->TitleBackground);
    _titleBackground->TakeOwnSize();
    // Scale 0 hides the title until FadeIn, which needs the scale saved here to bring it back.
    _orignalTitleScale = std::exchange(_titleBackground->Object().scale, Scale(Vec3(0)));
    _fadeIn = picture->TimeLine();
}

void MinigameScreenLoaderHelper::FadeIn() {
    // Restores only a title that was hidden; one that Show never touched keeps its scale.
    if (_titleBackground->Object().scale == Vec3(0)) _titleBackground->Object().scale = _orignalTitleScale;
    if (_fadeIn) _loadingPlayable->Play(_fadeIn);
}

float MinigameScreenLoaderHelper::FadeOut() {
    // The arrival may still be playing, so it is stopped even when there is no departure to play.
    // The result is then 0, and the caller has nothing to wait for.
    _loadingPlayable->Stop();
    if (!_fadeOut) return 0;
    _loadingPlayable->Play(_fadeOut);
    return float(_fadeOut->Length());
}

}
