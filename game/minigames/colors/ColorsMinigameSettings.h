#pragma once
#include "CompletedCanvas.h"
#include "TweenAnimation.h"
#include "engine/core/Present.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Sprite.h"
#include "game/core/base/IInitializable.h"
#include "game/core/helpers/ScreenHelper.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

/// A bubble over a squid, with a mark in its colour.
class SquidsBubble : public Component {
public:
    /// Its anchor comes to a place in the world.
    void Place(const Vec3& squidPosition) { Object().SetWorldPosition(squidPosition + Object().WorldPosition() - _squidPosition->WorldPosition()); }
    void SetColor(const Color& color) { _hint->color = color; }

private:
    Ref<SceneObject> _squidPosition;
    Ref<Sprite> _hint;

    BOOST_DESCRIBE_CLASS(SquidsBubble, (Component), (), (), (_squidPosition, _hint))
};

/// How squids behave in a scene, for whoever leads them there. One for each scene.
class ColorsMinigameSettings : public Component, public Core::Base::Initializable {
public:
    static Ref<ColorsMinigameSettings> Instance() { return Present<ColorsMinigameSettings>::Get(); }
    void Initialize() override;

    Ref<Core::Helpers::ScreenHelper> StartPosition, SelectedPosition;       ///< of the line, and of the one that paints
    TweenAnimation SelectedSquidTween, DeselectedSquidTween, WrongSquidAnimation, CanvasShakingAnimation;
    float PoppingHeight = 3, PoppingTimeInterval = 0.3f, PoppingDistanceInterval = 2.2f;
    Ref<Particles> MouthParticleSystemSplash, MouthParticleSystemStream;
    Ref<SceneObject> SquidBubblePrefab;                                     ///< a template with a SquidsBubble
    float BubbleDisplayDuration = 1;                                        ///< seconds
    Ref<Texture> StampTexture;
    float TimeBeforeWave = 2;
    DrawFinishedEffect DrawDrawFinishedEffect;

private:
    void OnCreate() override { Initialize(); }

    BOOST_DESCRIBE_CLASS(ColorsMinigameSettings, (Component), (StartPosition, SelectedPosition, SelectedSquidTween, DeselectedSquidTween, WrongSquidAnimation, CanvasShakingAnimation,
        PoppingHeight, PoppingTimeInterval, PoppingDistanceInterval, MouthParticleSystemSplash, MouthParticleSystemStream, SquidBubblePrefab, BubbleDisplayDuration, StampTexture,
        TimeBeforeWave, DrawDrawFinishedEffect), (), ())
};

}
