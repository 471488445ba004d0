#include "SceneFader.h"
#include "MinigameScreenLoaderHelper.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "game/core/helpers/SortingExtensions.h"

namespace KivoWorld::Core::SceneManagment {

COMPONENT(SceneFader);

static constexpr Color WHITE, WHITE_TRANSPARENT{1, 1, 1, 0};
static constexpr float FADING_TIME = 0.2f;
static constexpr float EQUAL_ALPHA_TOLERANCE = 0.005f;

void SceneFader::Initialize() {
    HideAnimation();
    _loadingScreen->alpha = 1;
}

Routine SceneFader::Fade(FadeType direction, float additionalFadeTime) {
    _background->color = WHITE;
    const float from = direction == FadeType::In ? 0 : 1, to = 1 - from;
    _loadingScreen->alpha = from;
    for (float t = 0; std::abs(_loadingScreen->alpha - to) > EQUAL_ALPHA_TOLERANCE;) {
        t += float(World::Get().time.delta) / (additionalFadeTime + FADING_TIME);
        _loadingScreen->alpha = Blend(from, to, std::min(t, 1.0f));
        AWAIT(NextFrame());
    }
}

float SceneFader::FadeInLoadingImage() {
    _loadingImageContainer->Object().SetActive(true);
    _background->color = WHITE;
    _backgroundTweener.Kill();
    _backgroundTweener = To(*_background, _background->color, WHITE_TRANSPARENT, FADING_TIME).OnDone(_loadingImageContainer.Get(), &MinigameScreenLoaderHelper::FadeIn);
    return _loadingImageContainer->FadeInDuration();
}

void SceneFader::SlideInLoadingImage(float side, float seconds) {
    SceneObject& picture = _loadingImageContainer->Background();
    _background->SetEnabled(false);
    SetWhiteBackgroudLayerToDefault();
    picture.position.x = side * Object().Extent().x;
    To(picture, picture.position, Vec3(0), seconds).Ease(Ease::OutSine).OnDone(this, &SceneFader::SetWhiteBackgroundLayerToUI);
}

Routine SceneFader::CaptureLoadingScreen() {
    if (!_needCaptureLoadingScreen) co_return;
    AWAIT(EndOfFrame());
    _capture = std::make_unique<Texture>(The<Stage>().Picture());
    _loadingCapture->texture = _capture.get();
    _loadingCapture->Object().SetActive(true);
}

bool SceneFader::TurnsWhite(LoaderType type) const {
    return _loadingImageContainer->NeedWhiteFade() && type != LoaderType::From_Adventure_To_Game;
}

Routine SceneFader::FadeInWhiteOverlay(LoaderType type) {
    AWAIT(Seconds(_loadingImageContainer->FadeOut()));
    if (TurnsWhite(type)) {
        _loadingImageBackgroundTweener.Kill();
        _loadingImageBackgroundTweener = To(*_loadingImageBackground, _loadingImageBackground->color, WHITE, FADING_TIME);
        AWAIT(_loadingImageBackgroundTweener.Over());
    } else AWAIT(NextFrame());
}

Routine SceneFader::FadeOutWhiteOverlay(LoaderType type) {
    _loadingImageContainer->Object().SetActive(false);
    _loadingCapture->Object().SetActive(false);
    _capture.reset();
    if (TurnsWhite(type)) {
        _loadingImageBackgroundTweener.Kill();
        _loadingImageBackgroundTweener = To(*_loadingImageBackground, _loadingImageBackground->color, WHITE_TRANSPARENT, FADING_TIME);
        AWAIT(_loadingImageBackgroundTweener.Over());
    } else AWAIT(NextFrame());
}

Routine SceneFader::FadeInOutWhiteOverlay(LoaderType type) {
    AWAIT(FadeInWhiteOverlay(type));
    AWAIT(FadeOutWhiteOverlay(type));
}

void SceneFader::SetWhiteBackgroudLayerToDefault() {
    using namespace Helpers::Extensions::CanvasExtensions;
    SetLayer(*_whiteBackgroundCanvas, LayerName::Default);
}

void SceneFader::SetWhiteBackgroundLayerToUI() {
    using namespace Helpers::Extensions::CanvasExtensions;
    SetLayer(*_whiteBackgroundCanvas, LayerName::UI);
}

}
