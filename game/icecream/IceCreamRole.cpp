/*
 * Runs a customer: its timelines, its eyes, its wish, what it eats and what it pays. EatBall only
 * queues the tastes; when the reaction begins, its start event calls TriggerTastes, and the tastes
 * come back through Tasted to the outfits. Play keeps one timeline and one callback at a time, and
 * HandleStopped calls back when that timeline ends.
 */
#include "IceCreamRole.h"
#include "Glacimo.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include <numeric>

namespace KivoWorld::IceCream {

COMPONENT(IceCreamCoin);
COMPONENT(IceCreamRole);

void IceCreamCoin::Appear() { _onAppear(); }

void IceCreamCoin::BackToParent(float duration) {
    KillTweens(Object());
    To<Vec3>(Object(), Object().position, Vec3(0), duration);
}

void IceCreamRole::OnCreate() {
    Get<Director>()->stopped.Add(this, &IceCreamRole::HandleStopped);
    _reaction->OnReactionStart.Add(&*_reaction, &IceCreamTasteReaction::TriggerTastes);
    if (const auto flavour = _wishNode ? Wished() : nullptr) flavour->VisualItem->Instantiate(&*_wishNode);
    if (_eatingStains.empty()) return;
    std::vector<int> stains(_eatingStains.size());
    std::iota(stains.begin(), stains.end(), 0);
    // The list holds indices into _eatingStains, not the pictures. Without stains it stays empty,
    // and EatBall then colours nothing.
    _eatingStainsInTurn.emplace(std::move(stains));
}

/// By now its puppet has all its parts.
void IceCreamRole::OnStart() {
    for (auto& outfit : _outfits) outfit.Initialize(Object());
    _reaction->OnTriggerTasteTypes.Add(this, &IceCreamRole::Tasted);
}

void IceCreamRole::Tasted(const TasteTypes& tastes) {
    // Outfits follow the flavour alone, the first layer. TriggerTastes sends at least two layers,
    // so front is there.
    for (auto& outfit : _outfits) outfit.TriggerTasteType(tastes.front());
}

const IceCreamBaseLayerConfig* IceCreamRole::Wished() const {
    const auto& all = Glacimo::Configuration()->BaseLayerConfigs;
    const auto found = std::ranges::find(all, _wished, &IceCreamBaseLayerConfig::IngredientType);
    return found == all.end() ? nullptr : &*found;
}

void IceCreamRole::OnUpdate() {
    const auto eyes = Get<Gaze>();
    if (!eyes) return;
    const std::string& tag = Get<StateMachine>()->Tag();
    eyes->LookAt(tag == _idleTagName || tag == _openMouthTagName ? _eyeWatchTarget : nullptr);
}

void IceCreamRole::Play(const Ref<Timeline>& timeline, const Callback& callback) {
    // Both are set before the director starts, because HandleStopped compares with _playing. A
    // null timeline equals the null just stored, so the callback comes at once.
    _playing = timeline;
    _callback = callback;
    if (timeline) Get<Director>()->Play(timeline);
    else HandleStopped(nullptr);
}

void IceCreamRole::HandleStopped(Ref<Timeline> timeline) {
    if (timeline == _playing)
        if (const auto callback = std::exchange(_callback, {})) (*callback)();
}

bool IceCreamRole::Likes(const IceCreamBall& ball) const {
    const auto tastes = ball.GetTasteTypes();
    return !tastes.empty() && _reaction->Likes(tastes.front());
}

void IceCreamRole::MakeNewBallFinish(const IceCreamBall& ball) {
    const auto tastes = ball.GetTasteTypes();
    if (_makeBallReaction && !tastes.empty()) _makeBallReaction->TriggerBaseTasteType(tastes.front());
}

void IceCreamRole::EatBall(const IceCreamBall& ball) {
    if (!IsCanFeed()) return;
    // Old triggers go before _onEating, so that this does not wipe any that the event sets.
    _reaction->ForgetTriggers();
    _onEating();
    _reaction->PushBallTaste(ball.GetTasteTypes());
    if (!ball.GetBaseLayerConfig() || !_eatingStainsInTurn) return;
    const int stain = _eatingStainsInTurn->GetAny();
    // Indices count from 0 and part names from 1: index 2 puts _eatingStains[2] on each sprite
    // named stain3, in the particle colour of the flavour.
    for (const auto& part : Object().GetAllBelow<Sprite>(true))
        if (part->Object().name == "stain" + std::to_string(stain + 1)) {
            part->art = _eatingStains[std::size_t(stain)];
            part->color = ball.GetBaseLayerConfig()->ParticleColor;
        }
}

void IceCreamRole::PayCoin() {
    _coin = _coinPrefab->Instantiate(&*_coinNode)->Get<IceCreamCoin>();
    _coin->Object().SetParent(*Object().Parent(), Keep::WorldPlace);        // on the counter, which hides what is the customer's
    _onPay();
}

}
