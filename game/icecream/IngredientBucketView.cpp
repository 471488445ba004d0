/*
 * Keeps one flavour and one pattern on offer beside the bucket and hands the chosen one to the
 * work table. Either choice passes through BeginFlow, which sets a flag that both share, then
 * plays a timeline; the timeline's end clears the flag and puts out the next offer. A flavour is
 * an object that can be dragged, tapped or lost, a pattern just a picture on a button.
 */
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
    if (const auto customer = World::Get().First<IceCreamRole>()) _wished = customer->Wished();
    ResetBaseLayerIngredient();
    ResetPatternIngredient();
    for (const auto& hint : {_baseLayerHint, _patternHint})
        if (hint) hint->StartAnimation();
}

// Tries three sources in order: a flavour just won, the customer's wish, then whichever is next in
// turn. A new flavour returns early and so leaves the wish for a later call.
void IngredientBucketView::ResetBaseLayerIngredient() {
    const auto config = Glacimo::Configuration();
    if (const auto fresh = config->GetNew<IceCreamBaseLayerConfig>()) return Offer(*fresh, true);
    auto& inTurn = config->InTurn(IceCreamBaseLayerConfig::KIND);
    // Taken out whether or not it can be offered, so the wish is tried once and later calls go on
    // in turn.
    const auto wished = std::exchange(_wished, nullptr);
    const bool isThere = wished && std::ranges::count(inTurn.GetSource(), wished);          // else it is still to be won
    if (isThere) inTurn.RemoveFromRemaining(wished);
    Offer(isThere ? *wished : *config->GetAny<IceCreamBaseLayerConfig>(), false);
}

void IngredientBucketView::Offer(const IceCreamBaseLayerConfig& flavour, bool isNew) {
    if (_baseLayerIngredient) _baseLayerIngredient->Object().Destroy();
    _baseLayerConfig = &flavour;
    _baseLayerIngredient = Glacimo::Configuration()->IngredientPrefab->Instantiate(&*_baseParent)->Get<IceCreamIngredient>();
    _baseLayerIngredient->SetIngredientConfig(flavour, isNew);
    _baseLayerIngredient->OnAttach.Add(this, &IngredientBucketView::ChangeIngredient);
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

// Both kinds share the one flag, so a pattern can't be applied while a flavour is still being
// poured. True means that the caller has to play its timeline, since the end of that is what
// clears the flag.
bool IngredientBucketView::BeginFlow(const Ref<Playables::RandomTimeInvokable>& hint) {
    if (_forbidControl || _isInApplyFlow) return false;
    if (hint) hint->StopAnimation();
    return _isInApplyFlow = true;
}

void IngredientBucketView::ApplyBaseLayer() {
    if (!BeginFlow(_baseLayerHint)) return;
    _onApplyBaseLayer();
    _workTable->ApplyBaseLayer(*_baseLayerConfig);
    // Just hidden here; Offer destroys it when the timeline has ended and the next one is put out.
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
    // Back to its parent's middle with plain rotation and scale. This also happens when
    // ApplyBaseLayer then refuses because a flow is running, so a refused ingredient lies in its
    // place again.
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
