#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Presentation {

/// What hears of the events of a timeline, whose role its object plays.
class TimelineComponent : public Component {
public:
    /// Where it listens: in the game, while scenes are made, or both.
    enum class TriggerType { Runtime, Editor, Both };
    BOOST_DESCRIBE_NESTED_ENUM(TriggerType, Runtime, Editor, Both)

    bool CanPlay() const { return timelineTriggerType != TriggerType::Editor; }
    void TimelineStart(const std::string& eventName, const std::string& eventParam) { if (CanPlay()) OnStart(eventName, eventParam); }
    void TimelineEvaluate(const std::string& eventName, const std::string& eventParam, float lerp) { if (CanPlay()) OnEvaluate(eventName, eventParam, lerp); }
    void TimelineEnd(const std::string& eventName, const std::string& eventParam) { if (CanPlay()) OnEnd(eventName, eventParam); }
    void TimelinePause() { if (CanPlay()) OnPause(); }
    void TimelineResume() { if (CanPlay()) OnResume(); }
    /// Whether the clip had not begun since its timeline was started.
    bool BeginClip(const void* clip) { return _begunClips.insert(clip).second; }
    void ForgetClip(const void* clip) { _begunClips.erase(clip); }

protected:
    /// 'lerp' is how far the clip has come, along its curve.
    virtual void OnEvaluate(const std::string& /*eventName*/, const std::string& /*eventParam*/, float /*lerp*/) {}
    virtual void OnStart(const std::string& /*eventName*/, const std::string& /*eventParam*/) {}
    virtual void OnEnd(const std::string& /*eventName*/, const std::string& /*eventParam*/) {}
    virtual void OnPause() {}
    virtual void OnResume() {}

private:
    TriggerType timelineTriggerType = TriggerType::Runtime;
    std::set<const void*> _begunClips;

    BOOST_DESCRIBE_CLASS(TimelineComponent, (Component), (), (), (timelineTriggerType))
};

}
