#pragma once
#include "engine/motion/Director.h"

namespace KivoWorld::Presentation {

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
