#pragma once
#include "KwLoader.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Picture.h"
#include "engine/motion/FlipBook.h"
#include "engine/motion/Tween.h"

namespace KivoWorld::Core::SceneManagment {

class MinigameScreenLoaderHelper;

enum class FadeType { In, Out };

/// Everything that the loader shows, and how it comes and goes.
class SceneFader : public Component {
public:
    /// As at the beginning of a load: the loading screen is there, but nothing on it yet.
    void Initialize();

    /// The loading screen as a whole.
    Routine Fade(FadeType direction, float additionalFadeTime = 0);
    /// The picture of the game arrives; returns how long that takes, 0 if there is none.
    float FadeInLoadingImage();
    /// It comes from a side instead, as if the eye went there: from the right if that is 1, from the left if it is -1. Until then the scene is seen.
    void SlideInLoadingImage(float side, float seconds);
    /// A still of what is seen, for as long as the picture of the game is there.
    Routine CaptureLoadingScreen();
    /// The picture of the game leaves, then all turns white.
    Routine FadeInWhiteOverlay(LoaderType type = LoaderType::Generic);
    Routine FadeOutWhiteOverlay(LoaderType type = LoaderType::Generic);
    Routine FadeInOutWhiteOverlay(LoaderType type);

    /// A row of pictures, for as long as all is white.
    void PlayAnimation() { _animator->Object().SetActive(true); }
    void HideAnimation() { _animator->Object().SetActive(false); }
    /// Among the things of the scenes, or over them.
    void SetWhiteBackgroudLayerToDefault();
    void SetWhiteBackgroundLayerToUI();

private:
    bool TurnsWhite(LoaderType type) const;

    bool _needCaptureLoadingScreen = false;
    Ref<Canvas> _whiteBackgroundCanvas;
    Ref<Group> _loadingScreen;
    Ref<Picture> _background;
    Ref<MinigameScreenLoaderHelper> _loadingImageContainer;
    Ref<Picture> _loadingCapture;
    Ref<Picture> _loadingImageBackground;           // the white
    Ref<FlipBook> _animator;

    std::unique_ptr<Texture> _capture;
    Tween _backgroundTweener, _loadingImageBackgroundTweener;

    BOOST_DESCRIBE_CLASS(SceneFader, (Component), (), (),
        (_needCaptureLoadingScreen, _whiteBackgroundCanvas, _loadingScreen, _background, _loadingImageContainer, _loadingCapture,
         _loadingImageBackground, _animator))
};

}
