#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/motion/Tween.h"

class Drawable;

namespace KivoWorld::Presentation { class EffectController; }

namespace KivoWorld::Playables {

/// A row of stars, one for each point of the goal. A star flies there from what was found, and lights its place.
class SequenceScoreCounter : public Component {
public:
    static constexpr float XOffset = 1.5f, FlyingSpeed = 8;

    void Setup();
    /// Until the next Setup nothing changes.
    void FrezzeAndReset();
    void FlyingSequence(Ref<SceneObject> origin);

private:
    void OnUpdate() override;
    void OnDisable() override;
    void Reset();
    void Refresh(int score, int goal);
    void Light(Ref<SceneObject> star);

    Ref<KivCommon::SoundInfo> _starFlySound, _lightSound;
    std::vector<Ref<Drawable>> _sprites, _svgRenderers;
    std::vector<Ref<SceneObject>> _entries;
    Ref<Presentation::EffectController> _reachLightEffectController;
    Ref<SceneObject> _starPrefab;
    Ref<SceneObject> _reachLightPrefab;             // files name it; the effect above does its work
    std::vector<Tween> _stars;
    std::deque<int> _indexToDelete;                 // places whose star is on its way
    std::optional<int> _score;                      // as it is shown
    bool _isUpdatable = false, _isSetup = false;

    BOOST_DESCRIBE_CLASS(SequenceScoreCounter, (Component), (Setup, FrezzeAndReset, FlyingSequence), (),
                         (_starFlySound, _lightSound, _sprites, _svgRenderers, _entries, _reachLightEffectController, _starPrefab, _reachLightPrefab))
};

}
