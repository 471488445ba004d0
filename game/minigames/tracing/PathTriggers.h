#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Presentation { class EffectController; }

namespace KivoWorld::Playables::CategoryGames::Tracing {

/// Something that happens when a line has come so far.
struct TriggerData {
    std::string TriggerName;                                ///< for designers
    bool IsTriggered = false;
    double TriggerValue = 0;                                ///< percent of the path
    std::vector<Ref<SceneObject>> ToEnable, ToDisable;
    std::vector<Ref<Presentation::EffectController>> _fx;
    BOOST_DESCRIBE_CLASS(TriggerData, (), (TriggerName, TriggerValue, ToEnable, ToDisable, _fx), (), ())
};

/// What a line sets off on its way. Each happens once, whatever becomes of the line. Guide dots that it switches on run to the next one.
class PathTriggers : public Component {
public:
    /// From 0 to 1.
    void SetPercent(double percent);

private:
    std::vector<TriggerData> _triggers;

    BOOST_DESCRIBE_CLASS(PathTriggers, (Component), (), (), (_triggers))
};

}
