#pragma once
#include "IceCreamConeStep.h"
#include "engine/draw/Particles.h"
#include "game/actions/Invokable.h"

namespace KivoWorld::IceCream {

/// Lets particles fly in another shape, and perhaps in another colour.
class ParticleChangeTexture : public Playables::Invokable {
public:
    void InvokeAction() override;
    void ChangeTexture(const VectorImage& texture) { ChangeParticleTexture(*_particle, texture); }
    void ChangeColor(Color color) { ChangeParticleColor(*_particle, color); }
    static void ChangeParticleTexture(Particles& particle, const VectorImage& texture);
    static void ChangeParticleColor(Particles& particle, Color color);

private:
    Ref<Particles> _particle;
    VectorImage _texture;
    bool _needChangeColor = false;
    Color _color;

    BOOST_DESCRIBE_CLASS(ParticleChangeTexture, (Invokable), (ChangeTexture, ChangeColor), (), (_particle, _texture, _needChangeColor, _color))
};

/// Shows one of the things that magic is mixed from.
class IceCreamParticleIngredient : public Component {
public:
    void ApplyConfig(const IceCreamParticleConfig::IceCreamParticleIngredientConfig& config) { _svgRenderer->art = config.Icon; }

private:
    Ref<Sprite> _svgRenderer;

    BOOST_DESCRIBE_CLASS(IceCreamParticleIngredient, (Component), (), (), (_svgRenderer))
};

/// A little magic round the ice cream: each touch of a button mixes another one, of a way to fly, a shape and a colour.
class AddParticleStep : public IceCreamConeStep {
public:
    IceCreamStepType IceCreamStep() const override { return IceCreamStepType::Decoration_Step; }
    /// Nothing while the last one is being mixed.
    void RandomIngredient();

private:
    void OnStepReady() override;
    void OnBeforeStepFinish() override;
    void ChangeIngrediendAtIndex(std::size_t index, const IceCreamParticleConfig::IceCreamParticleIngredientConfig& config);
    void HandleChangeIngredientAnimationFinish();

    std::vector<Ref<SceneObject>> _ingredientParents;       // way, shape, colour
    Ref<SceneObject> _particleParent, _changeButton, _finishButton;
    Event<> _onChange;
    float _changeTime = 1;                                  // seconds of mixing
    std::vector<Ref<IceCreamParticleIngredient>> _currentIngredients;
    Ref<SceneObject> _inAnimationParticle;

    BOOST_DESCRIBE_CLASS(AddParticleStep, (IceCreamConeStep), (RandomIngredient), (), (_ingredientParents, _particleParent, _changeButton, _finishButton, _onChange, _changeTime))
};

}
