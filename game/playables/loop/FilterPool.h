#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Playables {

/// Keys that are drawn, each once.
class FilterPool : public Component {
public:
    std::vector<std::string> Filters;
    /// An error and "" when none is left.
    std::string GetARandomFilter();

    BOOST_DESCRIBE_CLASS(FilterPool, (Component), (Filters), (), ())
};

}
