/*
 * Mixes a particle effect from a random way to fly, shape and colour, shows the three ingredients,
 * and gives the effect to the cone after a pause. The effect in _inAnimationParticle is also the
 * lock: while it is set, no other mix starts. Either the timer or the end of the step hands it
 * over, whichever comes first.
 */
#include "AddParticleStep.h"
#include "Glacimo.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"

namespace KivoWorld::IceCream {

using Core::Helpers::Extensions::ListExtensions::RandomEntry;
COMPONENT(ParticleChangeTexture);
COMPONENT(IceCreamParticleIngredient);
COMPONENT(AddParticleStep);

static constexpr float INTERVAL = 0.15f;

void ParticleChangeTexture::InvokeAction() {
    ChangeParticleTexture(*_particle, _texture);
    // Without the flag the particles keep the colour that they have.
    if (_needChangeColor) ChangeParticleColor(*_particle, _color);
}

void ParticleChangeTexture::ChangeParticleTexture(Particles& particle, const VectorImage& texture) { particle.art = {texture}; }
void ParticleChangeTexture::ChangeParticleColor(Particles& particle, Color color) { particle.color = color; }

void AddParticleStep::OnStepReady() {
    _finishButton->SetActive(true);
    ShowHint(_changeButton->Get<Collider>());
    _customRole->PlayChangeStep();
}

void AddParticleStep::RandomIngredient() {
    if (_inAnimationParticle) return;
    HintAtArrow(*_finishButton);
    const auto& config = Glacimo::Configuration()->ParticleConfig;
    const auto& base = RandomEntry(config.BaseConfigs);
    const auto& texture = RandomEntry(config.TextureConfigs);
    const auto& color = RandomEntry(config.ColorConfigs);
    ChangeIngrediendAtIndex(0, base);
    ChangeIngrediendAtIndex(1, texture);
    ChangeIngrediendAtIndex(2, color);
    // Shape and colour go to all particle systems below the new object, as one effect may consist
    // of several.
    _inAnimationParticle = base.ParticlePrefab->Instantiate(&*_particleParent, [&](SceneObject& object) {
        for (const auto& particle : object.GetAllBelow<Particles>()) {
            ParticleChangeTexture::ChangeParticleTexture(*particle, texture.MainTexture);
            ParticleChangeTexture::ChangeParticleColor(*particle, color.MainColor);
        }
    });
    _onChange();
    After(_changeTime, this, &AddParticleStep::HandleChangeIngredientAnimationFinish);
}

void AddParticleStep::ChangeIngrediendAtIndex(std::size_t index, const IceCreamParticleConfig::IceCreamParticleIngredientConfig& config) {
    // With fewer than three parents the rest is not shown, but it still goes into the mix.
    if (index >= _ingredientParents.size()) return;
    SceneObject& slot = *_ingredientParents[index];
    _currentIngredients.resize(_ingredientParents.size());
    auto& shown = _currentIngredients[index];
    // The ingredient is made once for each slot; later mixes only change its icon.
    if (!shown) shown = Glacimo::Configuration()->ParticleIngredientPrefab->Instantiate(&slot)->Get<IceCreamParticleIngredient>();
    shown->ApplyConfig(config);
    // A quick second mix may find the slot still growing, and two tweens would then drive the same
    // scale.
    CompleteTweens(slot);
    // The slots grow one after another, at 0, 0.15 and 0.3 seconds.
    Grow(slot, float(index) * INTERVAL);
}

void AddParticleStep::HandleChangeIngredientAnimationFinish() {
    // The exchange clears the lock and makes a second call harmless, so the cone gets each effect
    // once.
    if (_inAnimationParticle) _cone->AddParticle(*std::exchange(_inAnimationParticle, nullptr));
}

void AddParticleStep::OnBeforeStepFinish() {
    _finishButton->SetActive(false);
    // An effect still being mixed goes to the cone at once instead of staying behind under its
    // parent. The timer then finds nothing to do.
    HandleChangeIngredientAnimationFinish();
    IceCreamConeStep::OnBeforeStepFinish();
}

}
