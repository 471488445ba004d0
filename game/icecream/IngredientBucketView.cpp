#include "IngredientBucketView.h"
#include "Glacimo.h"
#include "IceCreamRole.h"
#include "IceCreamWorkTable.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(IngredientBucketView);

void IngredientBucketView::OnStart() {
    _applyBaseLayerTimeline->ended.Add(this, &IngredientBucketView::EndBaseLayerFlow);
    _applyPatternTimeline->ended.Add(this, &IngredientBucketView::EndPatternFlow);
    AskCustomer();
    ResetBaseLayerIngredient();
    ResetPatternIngredient();
    for (const auto& hint : {_baseLayerHint, _patternHint})
        if (hint) hint->StartAnimation();
}

void IngredientBucketView::AskCustomer() {
    const auto customer = World::Get().First<IceCreamRole>();
    const auto config = Glacimo::Configuration();
    if (!customer) return;
    for (int i = 0; const auto flavour = config->GetByIndex<IceCreamBaseLayerConfig>(i); ++i)
        if (config->IsUnlocked(IceCreamBaseLayerConfig::KIND, i) && customer->Reaction().Likes(flavour->TasteType)) _liked.push_back(flavour);
    The<Random>().Shuffle(std::span(_liked));
    std::ranges::partition(_liked, [&](const auto* flavour) { return flavour == customer->Wished(); });
}

void IngredientBucketView::ResetBaseLayerIngredient() {
    if (OfferNew()) return;
    if (_liked.empty()) return Offer(*Glacimo::Configuration()->GetAny<IceCreamBaseLayerConfig>(), false);
    std::ranges::rotate(_liked, _liked.begin() + 1);
    Offer(*_liked.back(), false);
}

/// Another one, please!
void IngredientBucketView::ChangeIngredient(IceCreamIngredient&) {
    if (OfferNew()) return;
    const auto config = Glacimo::Configuration();
    const auto flavour = config->GetAny<IceCreamBaseLayerConfig>();
    Offer(flavour == _baseLayerConfig ? *config->GetAny<IceCreamBaseLayerConfig>() : *flavour, false);
}

bool IngredientBucketView::OfferNew() {
    const auto fresh = Glacimo::Configuration()->GetNew<IceCreamBaseLayerConfig>();
    if (fresh) Offer(*fresh, true);
    return fresh;
}

void IngredientBucketView::Offer(const IceCreamBaseLayerConfig& flavour, bool isNew) {
    if (_baseLayerIngredient) _baseLayerIngredient->Object().Destroy();
    _baseLayerConfig = &flavour;
    _baseLayerIngredient = Glacimo::Configuration()->IngredientPrefab->Instantiate(&*_baseParent)->Get<IceCreamIngredient>();
    _baseLayerIngredient->SetIngredientConfig(flavour, isNew);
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
