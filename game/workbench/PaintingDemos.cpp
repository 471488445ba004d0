/*
 * Sways a pen and turns a model by the clock, opens scenes by name, and makes objects paintable in
 * two steps: OnStart gives each a texture, and Activate adds the collider and the painting.
 */
#include "PaintingDemos.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"

namespace Kiv::Painting::Examples {

COMPONENT(BasicDemo);
COMPONENT(PaintingDemo);
COMPONENT(SceneLoader);

static constexpr float SWAY = 20, TURN = 10;                    // degrees, and degrees a second

void BasicDemo::OnUpdate() {
    const Time& time = World::Get().time;
    // The third angle swings 2.5 times as fast as the second, so the pen doesn't go back and forth
    // on one straight line.
    _autoPainter->rotation = Angles(0, std::cos(float(time.now)) * SWAY, std::cos(float(time.now) * 2.5f) * SWAY);
    if (_isRotating) _model->rotation.y += TURN * float(time.delta);
}

void SceneLoader::Load(std::string scene) { World::Get().Open(std::move(scene)); }

void PaintingDemo::OnStart() {
    for (std::size_t i = 0; i < _objects.size(); ++i) {
        auto& texture = _textures.emplace_back(std::make_unique<Texture>(_size, _size));
        std::ranges::fill(texture->Paint().pixels, 255);
        _objects[i]->Get<Drawable>()->material.Set("_MainTex", *texture);
    }
    if (_isReady) Activate();
}

void PaintingDemo::Activate() {
    // Sets the flag and reads its old value in one step, so a second call adds no second collider.
    if (std::exchange(_isActive, true)) return;
    for (const auto& object : _objects) {
        object->Add<MeshCollider>()->shape = _shape;
        object->Add<Painting>()->PaintingDrawers = _drawers;
    }
}

}
