#pragma once
#include "engine/motion/Director.h"

namespace KivoWorld::Presentation {

/// Stands for a role of a film while a scene is made, so that there is something to give it to. In the game its object goes at once.
class BindingHelperBase : public Component {
    void OnCreate() override { Object().Destroy(); }
    BOOST_DESCRIBE_CLASS(BindingHelperBase, (Component), (), (), ())
};
// One for each kind of thing that a track works on.
class BindingHelperActivateObject : public BindingHelperBase { BOOST_DESCRIBE_CLASS(BindingHelperActivateObject, (BindingHelperBase), (), (), ()) };
class BindingHelperAnimator : public BindingHelperBase { BOOST_DESCRIBE_CLASS(BindingHelperAnimator, (BindingHelperBase), (), (), ()) };
class BindingHelperAudioLipSync : public BindingHelperBase { BOOST_DESCRIBE_CLASS(BindingHelperAudioLipSync, (BindingHelperBase), (), (), ()) };
class BindingHelperAudioSource : public BindingHelperBase { BOOST_DESCRIBE_CLASS(BindingHelperAudioSource, (BindingHelperBase), (), (), ()) };
class BindingHelperTransformTween : public BindingHelperBase { BOOST_DESCRIBE_CLASS(BindingHelperTransformTween, (BindingHelperBase), (), (), ()) };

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
