#pragma once
#include "engine/draw/Particles.h"
#include "engine/draw/Tiles.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

/// A jet of ink, from where it stands to a point of the screen, where it splashes.
class SquidParticle : public Component {
public:
    /// Makes the effects. They stand below this object until SetParent.
    void Initialized();
    void SetParent(SceneObject& parent);
    void SetColor(const Color& color);
    /// In pixels.
    void SetPosition(Vec2 screenPosition);

    void Play();
    /// With the ink's sound.
    void PlayOnlySplashFX();
    void ActivateStream(bool isActive) { _streamParticles->Object().SetActive(isActive); }
    /// Its sounds too.
    void Stop();
    bool IsPlaying() const { return _splashParticles->IsPlaying(); }

private:
    Ref<SceneObject> _splashFx, _streamFx;                  // templates; the stream lies to the right of its place, as wide as it is long
    Ref<Particles> _splashParticles;
    Ref<Tiles> _streamParticles;
    std::vector<int> _currentSoundsId;

    BOOST_DESCRIBE_CLASS(SquidParticle, (Component), (Play, Stop), (), (_splashFx, _streamFx))
};

}
