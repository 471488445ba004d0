/*
 * Plays a jet of ink from two effects: a stream that is stretched to its target and a splash that
 * sits there. Initialized has to come first, because the other methods work on the two effects it
 * makes. The sounds started are remembered until Stop.
 */
#include "SquidParticle.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

using Presentation::SoundManagerGame;

COMPONENT(SquidParticle);

static constexpr const char* EMIT_SOUND = "S_Colors_Squid_Ink";
static constexpr float SOUND_FADE = 0.1f;                   // seconds

void SquidParticle::Initialized() {
    _splashParticles = _splashFx->Instantiate(&Object())->GetBelow<Particles>(true);
    _streamParticles = _streamFx->Instantiate(&Object())->GetBelow<Tiles>(true);
    ActivateStream(false);
}

void SquidParticle::SetParent(SceneObject& parent) {
    for (SceneObject* effect : {&_splashParticles->Object(), &_streamParticles->Object()}) {
        effect->SetParent(parent);
        // Both start from the new parent's origin; SetPosition later moves the splash away and
        // leaves the stream's start where it is.
        effect->position = Vec3(0);
    }
}

void SquidParticle::SetColor(const Color& color) {
    for (const auto& one : _splashParticles->Object().GetAllBelow<Particles>(true)) one->color = color;
    _streamParticles->color = color;
}

void SquidParticle::SetPosition(Vec2 screenPosition) {
    SceneObject &splash = _splashParticles->Object(), &stream = _streamParticles->Object();
    const auto camera = Camera::Main();
    // The splash keeps its depth before the camera and moves only to the point under the pixel. It
    // goes first, since the stream is aimed at its new place.
    splash.SetWorldPosition(camera->ToWorld(screenPosition, splash.WorldPosition().z - camera->Object().WorldPosition().z));
    const Vec2 way(splash.WorldPosition() - stream.WorldPosition());
    stream.SetWorldRotation(ToQuat(Angles(glm::degrees(std::atan2(way.y, way.x)))));
    // The size is multiplied by the world scale, so it is divided out here: 6 units at scale 2
    // need a size of 3. The lower bound prevents a division by zero.
    stream.size.x = length(way) / std::max(stream.WorldScale().x, 1e-3f);
}

void SquidParticle::Play() {
    PlayOnlySplashFX();
    ActivateStream(true);
}

void SquidParticle::PlayOnlySplashFX() {
    _currentSoundsId.push_back(SoundManagerGame::PlaySfx(EMIT_SOUND));
    _splashParticles->Play();
}

void SquidParticle::Stop() {
    // The list is emptied as it is read, so a second Stop does not fade the same sounds again.
    for (const int sound : std::exchange(_currentSoundsId, {})) SoundManagerGame::StopSfx(sound, SOUND_FADE);
    _splashParticles->Stop();
    ActivateStream(false);
}

}
