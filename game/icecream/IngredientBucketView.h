#pragma once
#include "IceCreamIngredient.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/ClipPlayer.h"
#include "game/playables/blocks/TimedInvokables.h"

namespace KivoWorld::IceCream {

class IceCreamWorkTable;

/// Offers a flavour and a pattern for the bucket, first those that were just won. Of other flavours the customer's wish comes first, then all in turn:
/// a child may well try what it doesn't like.
class IngredientBucketView : public Component {
public:
    // Buttons.
    void ApplyBaseLayer();
    void ApplyPattern();
    void ResetPatternIngredient();

    /// The ingredient was dropped into the bucket.
    void FakeTouchBaseLayerApplyButton(IceCreamIngredient& ingredient);
    void ResetBaseLayerIngredient();
    const IceCreamIngredient& Ingredient() const { return *_baseLayerIngredient; }
    /// The bucket is being filled.
    bool IsInApplyFlow() const { return _isInApplyFlow; }
    void SetForbidControl(bool isForbidden) { _forbidControl = isForbidden; }

private:
    void OnStart() override;
    void ChangeIngredient(IceCreamIngredient&) { ResetBaseLayerIngredient(); }
    void Offer(const IceCreamBaseLayerConfig& flavour, bool isNew);
    void EndBaseLayerFlow();
    void EndPatternFlow();
    bool BeginFlow(const Ref<Playables::RandomTimeInvokable>& hint);

    Ref<IceCreamWorkTable> _workTable;
    Ref<SceneObject> _baseParent, _patternNewSign;
    Ref<IceCreamActionArea> _bucketArea;                    // files name it; the area itself tells what came
    Ref<Sprite> _patternRenderer;
    Ref<ClipPlayer> _applyBaseLayerTimeline, _applyPatternTimeline;
    Event<> _onChangeBaseLayer, _onChangePattern, _onApplyBaseLayer, _onApplyPattern;
    Ref<Playables::RandomTimeInvokable> _baseLayerHint, _patternHint;     // until they are no longer needed

    Ref<IceCreamIngredient> _baseLayerIngredient;
    const IceCreamBaseLayerConfig* _baseLayerConfig = nullptr;
    const IceCreamPatternConfig* _patternConfig = nullptr;
    const IceCreamBaseLayerConfig* _wished = nullptr;       // until it was offered
    bool _forbidControl = false, _isInApplyFlow = false;

    BOOST_DESCRIBE_CLASS(IngredientBucketView, (Component), (ApplyBaseLayer, ApplyPattern, ResetPatternIngredient), (), (_workTable, _bucketArea, _baseParent, _patternNewSign, _patternRenderer,
        _applyBaseLayerTimeline, _applyPatternTimeline, _onChangeBaseLayer, _onChangePattern, _onApplyBaseLayer, _onApplyPattern, _baseLayerHint, _patternHint))
};

}
