#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/draw/Particles.h"
#include "engine/motion/Tween.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

class SubCanvas;

/// How a finished picture is greeted.
struct DrawFinishedEffect {
    Ref<SceneObject> _particleSystemPrefab, ParticleEffectPosition;
    Ease EaseEffect = Ease::OutBounce;
    float Duration = 0.3f;                                  ///< seconds
    BOOST_DESCRIBE_CLASS(DrawFinishedEffect, (), (ParticleEffectPosition, EaseEffect, Duration), (), (_particleSystemPrefab))
};

/// The finished picture, awake: its regions are full of colour, and what stands below it moves.
class CompletedCanvas : public Component {
public:
    void Initialize();
    void UpdateFinalAsset(const VectorImage& asset) { _finalAsset = asset; }
    void SetDrawFinishedEffect(const DrawFinishedEffect& effect) { _drawFinishedEffect = effect; }
    /// Appears in place of the child's painting, with the picture's lines. Without regions only the effect and the voice greet the child.
    void SayHi(const std::vector<Ref<SubCanvas>>& regions, SceneObject& lines);
    void Hide() { Object().SetActive(false); }

private:
    Ref<KivCommon::SoundInfo> _voFinalName;
    VectorImage _finalAsset;                                // else it is made of the regions and lines
    DrawFinishedEffect _drawFinishedEffect;
    Ref<Particles> _particleSystem;
    Scale _originalSize;
    Tween _tween;

    BOOST_DESCRIBE_CLASS(CompletedCanvas, (Component), (), (), (_voFinalName, _finalAsset))
};

}
