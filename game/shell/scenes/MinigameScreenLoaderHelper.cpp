#include "MinigameScreenLoaderHelper.h"
#include "SceneSwitcher.h"
#include "common/sound/SoundPlayer.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Core::SceneManagment {

COMPONENT(MinigameScreenLoaderHelper);
ASSET(MinigamesLoadingScreensConfiguration);
ASSET(MinigamesLoadingAssetsConfiguration);

[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto& tell) {
    if (!World::Get().resources.Has("data/MinigamesLoadingScreenConfig.json")) return;          // the assets of a test
    const auto& screens = World::Get().Load<MinigamesLoadingScreensConfiguration>("data/MinigamesLoadingScreenConfig").minigameLoadingAnimations;
    const auto& assets = World::Get().Load<MinigamesLoadingAssetsConfiguration>("data/MinigamesLoadingAssetsConfig").minigameLoadingAssets;
    for (const MinigameLoadingAnimation& screen : screens)
        if (std::ranges::find(assets, screen.GameLoadingType, &MinigameLoadingAssetsType::GameLoadingType) == assets.end())
            tell("no loading picture " + ToText(screen.GameLoadingType) + ", which " + ToText(screen.Minigame) + " has");
});

void MinigameScreenLoaderHelper::OnCreate() {
    const auto minigame = std::exchange(SceneArgs<Data::MinigameType>::Args(), Data::MinigameType::Unassigned);
    const auto& all = loadingScreens->minigameLoadingAnimations;
    const auto found = std::ranges::find(all, minigame, &MinigameLoadingAnimation::Minigame);
    if (minigame != Data::MinigameType::Unassigned && found != all.end()) Show(*found);
    if (const auto voice = Get<AudioSource>()) voice->mute = !KivCommon::SoundPlayer::SfxGameSettingsState();
}

void MinigameScreenLoaderHelper::Show(const MinigameLoadingAnimation& animation) {
    _needWhiteFade = animation.NeedWhiteFade;
    const auto& all = loadingScreensAssets->minigameLoadingAssets;
    const auto assets = std::ranges::find(all, animation.GameLoadingType, &MinigameLoadingAssetsType::GameLoadingType);
    if (assets == all.end()) return;
    _loadingSceenBackground->SetArt(assets->BackgroundFrames);
    _titleBackground->SetArt(assets->TitleBackground);
    _titleBackground->TakeOwnSize();
    _orignalTitleScale = std::exchange(_titleBackground->Object().scale, Scale(Vec3(0)));
    _fadeIn = assets->TimeLine();
}

void MinigameScreenLoaderHelper::FadeIn() {
    if (_titleBackground->Object().scale == Vec3(0)) _titleBackground->Object().scale = _orignalTitleScale;
    if (_fadeIn) _loadingPlayable->Play(_fadeIn);
}

float MinigameScreenLoaderHelper::FadeOut() {
    _loadingPlayable->Stop();
    if (!_fadeOut) return 0;
    _loadingPlayable->Play(_fadeOut);
    return float(_fadeOut->Length());
}

}
