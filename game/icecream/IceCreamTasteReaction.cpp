/*
 * Turns the tastes of eaten balls into animator triggers, layer events and timelines.
 * PushBallTaste queues them; OnUpdate watches the state machine's tag and reports when a reaction
 * starts or ends, which also closes and opens feeding. TriggerTastes, run at the start of a
 * reaction, mixes the queued balls into one list with a taste for each layer and sends it out.
 */
#include "IceCreamTasteReaction.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/presentation/ui/DebugMessageTips.h"
#include <boost/algorithm/string.hpp>

namespace KivoWorld::IceCream {

COMPONENT(IceCreamTasteReaction);

static IceCreamTasteType TasteAt(const TasteTypes& tastes, std::size_t layer) { return layer < tastes.size() ? tastes[layer] : IceCreamTasteType::None; }

void ShowTasteTypeListMessage(const TasteTypes& tastes, const std::string& title) {
    static constexpr const char* LAYERS[] = {" Base:", " Ingredient:", " Pattern:", " Garnish:"};
    std::string text = title;
    for (std::size_t layer = 0; layer < std::min(tastes.size(), std::size(LAYERS)); ++layer) text += LAYERS[layer] + ToText(tastes[layer]);
    Presentation::DebugMessageTips::Instance()->SetMessage(text);
}

std::string IceCreamTasteReaction::TasteReactionConfig::GetTriggerName() const {
    std::vector<std::string> names;
    // "yum, hop" splits into "yum" and " hop"; the blank goes only after the choice. An empty name
    // still gives one empty entry, so there is something to choose from.
    boost::split(names, triggerName, [](char letter) { return letter == TRIGGERNAME_SPLIT; });
    return boost::trim_copy(Core::Helpers::Extensions::ListExtensions::RandomEntry(names));
}

bool IceCreamTasteReaction::Likes(IceCreamTasteType taste) const {
    const auto reaction = std::ranges::find(_reactionConfigs, taste, &TasteReactionConfig::TasteType);
    // The whole text is compared, so "yum, hop" does not count as liked, and only the first entry
    // for a taste is asked.
    return reaction != _reactionConfigs.end() && reaction->triggerName == _likesTriggerName;
}

void IceCreamTasteReaction::OnUpdate() {
    const bool isReacting = _animator && _animator->Tag() == ICECREAM_REACTION_STATE_NAME;
    // _isCanFeed is the opposite of the last known reacting state, so unequal values mean that
    // nothing changed. The start and end events go out before the flag turns: at the start,
    // handlers still see that feeding is allowed.
    if (isReacting != _isCanFeed) return;
    (isReacting ? OnReactionStart : OnReactionEnd)();
    SetIsCanFeed(!isReacting);
}

void IceCreamTasteReaction::SetIsCanFeed(bool isCanFeed) {
    _isCanFeed = isCanFeed;
    OnCanFeedStateChange(isCanFeed);
}

void IceCreamTasteReaction::PushBallTaste(const TasteTypes& tastes) {
    _tasteTypesQueue.push_back(tastes);
    // The oldest ball is dropped, so the flavour may come from a later one than the first eaten.
    if (_tasteTypesQueue.size() > _tasteLevelConfigs.size()) _tasteTypesQueue.pop_front();
}

void IceCreamTasteReaction::ForgetTriggers() {
    if (!_animator) return;
    for (const std::string& parameter : _animator->Parameters()) _animator->Off(parameter);
}

void IceCreamTasteReaction::TriggerTastes() {
    // Cleared even if nothing was eaten, and before TriggerBaseTasteType sets new ones, which
    // would otherwise be lost.
    ForgetTriggers();
    if (_tasteTypesQueue.empty()) return;
    const auto next = [this] {
        const TasteTypes tastes = _tasteTypesQueue.front();
        _tasteTypesQueue.pop_front();
        return tastes;
    };
    const TasteTypes first = next();
    // The first ball gives layers 0 and 1, each further one the layer at the list's present
    // length. With four levels and balls A, B, C the result is A0, A1, B2, C3. A ball without that
    // layer gives None.
    TasteTypes all{TasteAt(first, 0), TasteAt(first, 1)};
    while (all.size() < _tasteLevelConfigs.size() && !_tasteTypesQueue.empty()) all.push_back(TasteAt(next(), all.size()));
    ShowTasteTypeListMessage(all, "Reaction: ");
    for (std::size_t layer = 0; layer < all.size(); ++layer) TriggerTasteType(int(layer), all[layer]);
    TriggerBaseTasteType(all.front());
    OnTriggerTasteTypes(all);
}

void IceCreamTasteReaction::TriggerTasteType(int layer, IceCreamTasteType taste) {
    Log::Info("Glc Trigger LayerIndex:" + std::to_string(layer) + " Taste Type:" + ToText(taste));
    // The list has two layers even if fewer levels are configured, so the surplus is skipped here.
    if (layer >= int(_tasteLevelConfigs.size())) return;
    const auto& answers = _tasteLevelConfigs[std::size_t(layer)].TasteInvokables;
    if (const auto found = std::ranges::find(answers, taste, &TasteReactionArray::TasteType); found != answers.end()) found->TriggerImmediately();
    OnTriggerLayerReaction(IceCreamLayerType(layer), taste);
}

void IceCreamTasteReaction::TriggerBaseTasteType(IceCreamTasteType taste) {
    // Unlike in Likes, every entry with this taste sets a trigger.
    for (const auto& reaction : _reactionConfigs)
        if (_animator && reaction.TasteType == taste) _animator->On(reaction.GetTriggerName());
    if (_tasteTimeline.empty()) return;
    const auto found = std::ranges::find(_tasteTimeline, taste, &TasteTimeLineConfig::TasteType);
    // A taste that has no entry, or an entry without a timeline, gets the first entry's; if that
    // is null too, nothing plays.
    const auto timeline = found == _tasteTimeline.end() || !found->TasteTimeline ? _tasteTimeline.front().TasteTimeline : found->TasteTimeline;
    if (timeline) _player->Play(timeline);
}

}
