/*
 * Plays an effect at the touched point when a circle cast along the camera's ray hits nothing on
 * the tested layers.
 */
#include "TapFeedback.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/physics/PhysicsWorld.h"
#include "game/presentation/effects/EffectController.h"

namespace KivoWorld::Playables {

COMPONENT(TapFeedback);

void TapFeedback::InitializeInput() {
    _input = std::make_unique<Core::Input::UserInput>(nullptr, std::make_shared<Core::Input::StandartTouchValidator>(0.0f));
    _input->Listener = Ref<Core::Input::IUserInputListener>(this, *this);
}

void TapFeedback::DoTouchDown(Vec2 position) {
    // There is one effect object for all touches: while it still plays, a new touch is ignored and
    // doesn't move it.
    if (_effect->IsPlaying()) return;
    const Ray ray = Camera::Main()->RayAt(position);
    // Room for one hit is enough, since it only matters whether there is any.
    RayHit hit;
    if (The<PhysicsWorld>().CircleCast(Vec2(ray.from), _radius, Vec2(ray.direction), Distance, std::span(&hit, 1), _testedLayers) > 0) return;
    _effect->Object().SetWorldPosition({ray.from.x, ray.from.y, 0});
    _effect->Play(0.0f);
}

}
