#pragma once
#include "LoadingScreens.h"
#include "engine/canvas/Picture.h"
#include "engine/motion/Director.h"

namespace KivoWorld::Core::SceneManagment {

/// The picture of the game that is being opened, with its title. Which game that is stands in SceneArgs<MinigameType>; without one the
/// picture stays as the scene has it.
class MinigameScreenLoaderHelper : public Component {
public:
    /// Begins to paint the picture of a game that will be opened.
    static void PaintAhead(Data::MinigameType minigame);
    /// Whether white comes between the picture and the game.
    bool NeedWhiteFade() const { return _needWhiteFade; }
    /// Without title and heroes.
    SceneObject& Background() const { return _loadingSceenBackground->Object(); }
    /// Seconds until the picture has arrived and its title was said.
    float FadeInDuration() const { return _fadeIn ? float(_fadeIn->Length()) : 0; }
    void FadeIn();
    /// Returns how long it takes.
    float FadeOut();

private:
    void OnCreate() override;
    void Show(const MinigameLoadingAnimation& screen);

    Ref<MinigamesLoadingScreensConfiguration> loadingScreens;
    Ref<MinigamesLoadingAssetsConfiguration> loadingScreensAssets;
    Ref<Picture> _loadingSceenBackground, _titleBackground;
    Ref<Director> _loadingPlayable;
    Ref<Timeline> _fadeOut;

    bool _needWhiteFade = true;
    Scale _orignalTitleScale;
    Ref<Timeline> _fadeIn;

    BOOST_DESCRIBE_CLASS(MinigameScreenLoaderHelper, (Component), (), (),
        (loadingScreens, loadingScreensAssets, _loadingSceenBackground, _titleBackground, _loadingPlayable, _fadeOut))
};

}
