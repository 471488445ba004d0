#pragma once
#include "EffectData.h"
#include "EffectTrigger.h"
#include "game/actions/ColorReceiver.h"

namespace KivoWorld::Presentation {

/// Plays an effect template at an object, or in the middle of the scene. Its copy is made at the first play and used again.
class EffectController : public Playables::ColorReceiver {
public:
    enum class EffectSortingMode {
        BasedOnValue,                       ///< in this layer, with this order
        BasedOnRenderer,                    ///< before or behind another drawing
        Static                              ///< as the template says
    };
    BOOST_DESCRIBE_NESTED_ENUM(EffectSortingMode, BasedOnValue, BasedOnRenderer, Static)

    /// Seconds. A new play takes the place of one that is still waiting.
    void Play(float delay = 0);
    void Play(Layer layer, float delay);
    void Play(Color tintColor, float delay);
    /// Another template, from now on.
    void Play(Ref<EffectData> effectData, float delay);
    void InvokeAction() override { Play(_delay); }
    /// The particles alone, now.
    virtual void PlayEffect();
    /// What flies lives on.
    virtual void Stop();
    bool IsPlaying() const;

    /// The systems of the copy, which is made if need be.
    const Fx& Effect();
    void SetEffectPrefab(Ref<EffectData> effectData);
    /// For the next copy.
    void ResetAttachPoint(Ref<SceneObject> attachPoint) { _attachPoint = attachPoint; }
    /// Of what is let out from now on. The second colour of an effect that has two stays.
    void SetColor(Color c) { Tint(c, NO_COLOR); }
    void SetLayer(Layer layer);
    /// These count from the next play on.
    void ReceiveColor(Color color) override { _color = color; }
    void ReceiveSecondColor(Color color) override { _secondColor = color; }

protected:
    void OnCreate() override;
    void OnDestroy() override;

    Ref<SceneObject> NewEffectInstance;

private:
    static constexpr Color NO_COLOR{0, 0, 0, 0};

    void CreatEffectInstance();
    void UpdateRenderOrder();
    void Tint(Color first, Color second);

    Ref<EffectData> _fxPrefab;
    float _delay = 0;
    Ref<SceneObject> _attachPoint;
    bool _playOnAwake = false;
    EffectSortingMode _sortingMode = EffectSortingMode::BasedOnValue;
    DrawingLayer _sortingLayer;
    int _sortingOrder = 0;
    Ref<Drawable> _renderer;
    int _sortingOrderOffset = 0;
    bool _resetRotation = true, _resetScale = true, _parentToAttachPoint = true;

    Color _color = NO_COLOR, _secondColor = NO_COLOR;
    std::optional<std::vector<Ref<EffectTrigger>>> _optionalTriggers;       // gathered at the first play
    Fx _fx;
    Routine _currentInvoke;

    BOOST_DESCRIBE_CLASS(EffectController, (ColorReceiver), ((void (float)) Play, PlayEffect, Stop, SetEffectPrefab, ResetAttachPoint, SetColor), (),
        (_fxPrefab, _delay, _attachPoint, _playOnAwake, _sortingMode, _sortingLayer, _sortingOrder, _renderer, _sortingOrderOffset, _resetRotation,
         _resetScale, _parentToAttachPoint))
};

}
