#pragma once
#include "IceCreamConfiguration.h"
#include "engine/motion/Director.h"
#include "engine/motion/StateMachine.h"

namespace KivoWorld::IceCream {

/// What a ball tastes of in each of its layers: flavour, ingredient, pattern, garnish.
using TasteTypes = std::vector<IceCreamTasteType>;
/// For testers.
void ShowTasteTypeListMessage(const TasteTypes& tastes, const std::string& title);

/// Shows how balls taste. What is eaten before a reaction begins is tasted together: each further ball adds its next layer. The reaction is
/// whatever the state machine does in states with a tag.
class IceCreamTasteReaction : public Component {
public:
    static constexpr char ICECREAM_REACTION_STATE_NAME[] = "Reaction", TRIGGERNAME_SPLIT = ',';

    struct TasteReactionArray {
        IceCreamTasteType TasteType{};
        Event<> TriggerImmediately;
        BOOST_DESCRIBE_CLASS(TasteReactionArray, (), (TasteType, TriggerImmediately), (), ())
    };
    struct TasteReactionLayerConfig {
        std::vector<TasteReactionArray> TasteInvokables;            ///< of equal tastes only the first counts
        BOOST_DESCRIBE_CLASS(TasteReactionLayerConfig, (), (TasteInvokables), (), ())
    };
    struct TasteReactionConfig {
        std::string triggerName;                                    ///< one or several, "yum, hop": any of them is set
        IceCreamTasteType TasteType{};
        std::string GetTriggerName() const;
        BOOST_DESCRIBE_CLASS(TasteReactionConfig, (), (triggerName, TasteType), (), ())
    };
    struct TasteTimeLineConfig {
        IceCreamTasteType TasteType{};
        Ref<Timeline> TasteTimeline;
        BOOST_DESCRIBE_CLASS(TasteTimeLineConfig, (), (TasteType, TasteTimeline), (), ())
    };

    Event<> OnReactionStart, OnReactionEnd;
    Event<bool> OnCanFeedStateChange;
    Event<IceCreamLayerType, IceCreamTasteType> OnTriggerLayerReaction;
    Event<const TasteTypes&> OnTriggerTasteTypes;

    bool IsCanFeed() const { return _isCanFeed; }
    /// Something was eaten whose reaction is still to come.
    bool IsTasting() const { return !_tasteTypesQueue.empty(); }
    /// Whatever the state machine was still to do is dropped, or the customer would do it after the reaction.
    void ForgetTriggers();
    /// Only the last ones are remembered, as many as there are layers.
    void PushBallTaste(const TasteTypes& tastes);
    void TriggerTastes();
    void TriggerBaseTasteType(IceCreamTasteType taste);
    bool Likes(IceCreamTasteType taste) const;

private:
    void OnUpdate() override;
    void SetIsCanFeed(bool isCanFeed);
    void TriggerTasteType(int layer, IceCreamTasteType taste);

    Ref<StateMachine> _animator;
    Ref<Director> _player;                                          // of the timelines
    std::string _likesTriggerName = "yum";
    std::vector<TasteReactionConfig> _reactionConfigs;
    std::vector<TasteTimeLineConfig> _tasteTimeline;                // the first one serves tastes without their own
    std::vector<TasteReactionLayerConfig> _tasteLevelConfigs;
    std::deque<TasteTypes> _tasteTypesQueue;
    bool _isCanFeed = true;

    BOOST_DESCRIBE_CLASS(IceCreamTasteReaction, (Component), (), (), (_animator, _player, _likesTriggerName, _reactionConfigs, _tasteTimeline, _tasteLevelConfigs))
};

}
