#include "IngredientBucketView.h"
#include "Glacimo.h"
#include "IceCreamRole.h"
#include "IceCreamWorkTable.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(IngredientBucketView);

void IngredientBucketView::OnStart() {
    _applyBaseLayerTimeline->ended.Add(this, &IngredientBucketView::EndBaseLayerFlow);
    _applyPatternTimeline->ended.Add(this, &IngredientBucketView::EndPatternFlow);
    ResetBaseLayerIngredient();
    ResetPatternIngredient();
    for (const auto& hint : {_baseLayerHint, _patternHint})
        if (hint) hint->StartAnimation();
}

/// What the customer wishes for; null if the stand has not got it.
static const IceCreamBaseLayerConfig* Wished() {
    const auto role = World::Get().First<IceCreamRole>();
    const auto config = Glacimo::Configuration();
    for (int i = 0; const auto flavour = role ? config->GetByIndex<IceCreamBaseLayerConfig>(i) : nullptr; ++i)
        if (flavour->IngredientType == role->Wished()) return config->IsUnlocked(IceCreamBaseLayerConfig::KIND, i) ? flavour : nullptr;
    return nullptr;
}

void IngredientBucketView::ResetBaseLayerIngredient() {
    const auto config = Glacimo::Configuration();
    if (_baseLayerIngredient) _baseLayerIngredient->Object().Destroy();
    const auto fresh = config->GetNew<IceCreamBaseLayerConfig>();
    const auto wished = std::exchange(_hasOfferedWish, true) ? nullptr : Wished();
    _baseLayerConfig = fresh ? fresh : wished ? wished : config->GetAny<IceCreamBaseLayerConfig>();
    _baseLayerIngredient = config->IngredientPrefab->Instantiate(&*_baseParent)->Get<IceCreamIngredient>();
    _baseLayerIngredient->SetIngredientConfig(*_baseLayerConfig, fresh);
    _baseLayerIngredient->OnTapped.Add(this, &IngredientBucketView::ChangeIngredient);
    _baseLayerIngredient->OnOutScreenDestroy.Add(this, &IngredientBucketView::ChangeIngredient);
    _workTable->ShowHint();
    _onChangeBaseLayer();
}

void IngredientBucketView::ResetPatternIngredient() {
    const auto config = Glacimo::Configuration();
    const auto fresh = config->GetNew<IceCreamPatternConfig>();
    _patternConfig = fresh ? fresh : config->GetAny<IceCreamPatternConfig>();
    _patternRenderer->art = _patternConfig->PatternImage;
    _patternNewSign->SetActive(fresh);
    _onChangePattern();
}

bool IngredientBucketView::BeginFlow(const Ref<Playables::RandomTimeInvokable>& hint) {
    if (_forbidControl || _isInApplyFlow) return false;
    if (hint) hint->StopAnimation();
    return _isInApplyFlow = true;
}

void IngredientBucketView::ApplyBaseLayer() {
    if (!BeginFlow(_baseLayerHint)) return;
    _onApplyBaseLayer();
    _workTable->ApplyBaseLayer(*_baseLayerConfig);
    _baseLayerIngredient->Object().SetActive(false);        // it is eaten
    _applyBaseLayerTimeline->Play("");
}

void IngredientBucketView::ApplyPattern() {
    if (!BeginFlow(_patternHint)) return;
    _onApplyPattern();
    _workTable->ApplyPattern(*_patternConfig);
    _applyPatternTimeline->Play("");
}

void IngredientBucketView::FakeTouchBaseLayerApplyButton(IceCreamIngredient& ingredient) {
    static_cast<Transform&>(ingredient.Object()) = {};
    ApplyBaseLayer();
}

void IngredientBucketView::EndBaseLayerFlow() {
    _isInApplyFlow = false;
    ResetBaseLayerIngredient();
}

void IngredientBucketView::EndPatternFlow() {
    _isInApplyFlow = false;
    ResetPatternIngredient();
}

}
