#pragma once
#include "engine/draw/Drawable.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Shapes.h"
#include "game/core/base/IInitializable.h"

namespace KivCommon { class SoundInfo; }
namespace KivoWorld::Presentation { class EffectController; }

namespace KivoWorld::Playables::CategoryGames::TracingLetters {

/// What a word names. It comes out of the snow, and shakes that off.
class TracingLettersEntity : public Component {
public:
    static constexpr float SCALE_UP_DURATION = 0.5f, SHAKE_DURATION = 0.85f;        ///< seconds

    void Play(std::function<void()> callback);
    void FadeOut(float targetAlpha, float duration);

private:
    void ShakeOff(std::function<void()> callback);
    void OnDestroy() override;

    Ref<KivCommon::SoundInfo> _disableSound;
    Ref<Drawable> _snow;
    Ref<Presentation::EffectController> _effectController;
    Tween _fadeTween, _scaleTween, _quickShake;
    int _soundId = -1;

    BOOST_DESCRIBE_CLASS(TracingLettersEntity, (Component), (FadeOut), (), (_disableSound, _snow, _effectController))
};

/// Snow that covers a drawing, and goes off it from above to below.
class Dissolve : public Component, public Core::Base::Initializable {
public:
    void Initialize() override;
    /// How much is gone, from 0 to 1.
    void SetDissolve(float progress) { SetDissolve(progress, {}); }
    void SetDissolve(float progress, std::function<void()> callback);
    /// Flakes fly where the snow ends.
    void SetEffectPos(float progress);
    void TryKillTween();

private:
    void OnCreate() override { Initialize(); }
    void OnDestroy() override { TryKillTween(); }

    Ref<Texture> _snowTexture;
    Ref<Drawable> _drawing;
    Ref<BoxCollider> _bounds;
    Ref<Presentation::EffectController> _effect;
    float _rimWidth = 0.1f;
    Tween _tween, _effectTween;

    BOOST_DESCRIBE_CLASS(Dissolve, (Component), ((void (float)) SetDissolve, SetEffectPos, TryKillTween), (), (_snowTexture, _drawing, _bounds, _effect, _rimWidth))
};

}
