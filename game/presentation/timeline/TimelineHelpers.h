#pragma once
#include "engine/motion/Director.h"

namespace KivoWorld::Presentation {

/// Gives tools something to bind a track to; in the game its object goes at once.
class BindingHelperBase : public Component {
    void OnCreate() override { Object().Destroy(); }

    BOOST_DESCRIBE_CLASS(BindingHelperBase, (Component), (), (), ())
};
#define BINDING_HELPERS(HELPER) HELPER(ActivateObject) HELPER(Animator) HELPER(AudioLipSync) HELPER(AudioSource) HELPER(TransformTween)
#define BINDING_HELPER(Kind) \
    class BindingHelper##Kind : public BindingHelperBase { BOOST_DESCRIBE_CLASS(BindingHelper##Kind, (BindingHelperBase), (), (), ()) };
BINDING_HELPERS(BINDING_HELPER)
#undef BINDING_HELPER

/// Behaviour of a machine's state: plays timelines while the state lasts.
class TimeLinePlayWithSMB : public Component {
    void OnEnable() override;
    void OnDisable() override;

    bool _searchBrother = true;                             // they stand beside the machine's object, not below it
    std::vector<std::string> _timelineName;
    std::vector<Ref<Director>> _playedTimeline;

    BOOST_DESCRIBE_CLASS(TimeLinePlayWithSMB, (Component), (), (), (_searchBrother, _timelineName))
};

}
