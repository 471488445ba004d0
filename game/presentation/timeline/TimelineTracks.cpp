// The game's own kinds of track.
#include "TimelineComponent.h"
#include "engine/data/Describe.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Speech.h"
#include "engine/motion/Timeline.h"
#include "engine/text/Text.h"
#include "game/presentation/rendering/ParameterController.h"
#include "game/shell/languages/LanguageManager.h"
#include "game/shell/languages/SpokenLine.h"

namespace KivoWorld::Presentation {

COMPONENT(TimelineComponent);

/// When a clip of an event track reports.
enum class TimelineTriggerType { OnStart, OnEvaluate, OnEnd };
BOOST_DESCRIBE_ENUM(TimelineTriggerType, OnStart, OnEvaluate, OnEnd)

struct TimelineEventClip {
    double at = 0, length = 1;
    TimelineTriggerType triggerType = TimelineTriggerType::OnStart;
    std::string EventName = "event name", EventParam = "event param";
    Curve curve{{{0, 0}, {1, 1}}};
};
BOOST_DESCRIBE_STRUCT(TimelineEventClip, (), (at, length, triggerType, EventName, EventParam, curve))

/// Tells the role's TimelineComponent what happens.
class TimelineEventTrack : public TimelineTrack {
    static constexpr double NEARLY_OVER = 0.99;             // share of a clip from which on it reports its end

    std::vector<TimelineEventClip> _clips;

    void Read(const Value& value) override { ::Read(value, _clips); }
    double Length() const override {
        double end = 0;
        for (const auto& clip : _clips) end = std::max(end, clip.at + clip.length);
        return end;
    }
    // Takes back the marks that BeginClip set, so that OnStart clips report again on a new run. A
    // mark is the clip's address inside _clips, which holds as long as that list is not changed
    // after Read.
    void Begin(SceneObject& role) const override {
        if (const auto component = role.Get<TimelineComponent>())
            for (const auto& clip : _clips) component->ForgetClip(&clip);
    }
    void Run(SceneObject& role, double from, double to) const override {
        const auto component = role.Get<TimelineComponent>();
        if (!component) return;
        for (const auto& clip : _clips) {
            const double end = clip.at + clip.length;
            // A step counts when it touches the clip: for one at 2 lasting 1, a step from 2.5 to
            // 2.6 does, and so does one from 1 to 4 that leaps over it, while one beginning at 3
            // does not.
            if (to < clip.at - World::MOMENT || from >= end - World::MOMENT) continue;
            // A step that ends past the clip is cut to 1, so a long frame still evaluates the
            // curve's end and reports OnEnd.
            const double progress = std::min((to - clip.at) / clip.length, 1.0);
            if (clip.triggerType == TimelineTriggerType::OnEvaluate) component->TimelineEvaluate(clip.EventName, clip.EventParam, clip.curve.At(float(progress)));
            else if (clip.triggerType == TimelineTriggerType::OnEnd) {
                // A clip of length 2 reports from 1.98 on, so no step has to land on its very end.
                if (progress >= NEARLY_OVER) component->TimelineEnd(clip.EventName, clip.EventParam);
            } else if (component->BeginClip(&clip)) component->TimelineStart(clip.EventName, clip.EventParam);
        }
    }
    void Pause(SceneObject& role) const override {
        if (const auto component = role.Get<TimelineComponent>()) component->TimelinePause();
    }
    void Resume(SceneObject& role, double) const override {
        if (const auto component = role.Get<TimelineComponent>()) component->TimelineResume();
    }
};
TIMELINE_TRACK(TimelineEventTrack);

/// What the role says, in the game's language: [[0.5, "rewards/present"]] for "speech/LANGUAGE/rewards/present". It speaks on when the
/// timeline ends, and leaves out what it has just said: a child may take the same thing again and again.
class Lines : public TimelineTrack {
    std::vector<std::pair<double, std::string>> _lines;

    void Read(const Value& value) override {
        for (std::size_t i = 0; i < value.Size(); ++i) {
            _lines.emplace_back(value[i][0].Number(), value[i][1].Text());
            if (!Core::Localization::SpokenLine(_lines.back().second)) value[i][1].Fail("nobody says this");
        }
    }
    bool IsSound() const override { return true; }
    void Run(SceneObject& role, double from, double to) const override {
        // The beginning of a step is left out and its end counted, so a line at 0.5 is said in the
        // step from 0.4 to 0.5 and not again in that from 0.5 to 0.6. GetOrAdd gives the role a
        // Speech if it has none, so the Get after it finds one.
        for (const auto& [at, line] : _lines)
            if (at > from && at <= to)
                if (const auto clip = Core::Localization::SpokenLine(line); clip && !role.GetOrAdd<Speech>()->HasJustSaid(clip)) role.Get<Speech>()->Say(clip);
    }
    void Jump(SceneObject&, double) const override {}
};
TIMELINE_TRACK(Lines);

/// Writes into the text below the role, in the game's language, also where nobody speaks that: [[0, "loading/City"]].
class Captions : public TimelineTrack {
    std::vector<std::pair<double, std::string>> _lines;

    void Read(const Value& value) override {
        for (std::size_t i = 0; i < value.Size(); ++i) _lines.emplace_back(value[i][0].Number(), value[i][1].Text());
    }
    void Run(SceneObject& role, double from, double to) const override {
        // Both ends of a step count here, unlike in Lines; a caption on the seam of two steps is
        // written twice with the same text. The callback owns a copy of the line and checks the
        // text, because the language may be loaded later.
        for (const auto& [at, line] : _lines)
            if (at >= from && at <= to)
                Core::Localization::LanguageManager::Instance().LoadDeviceLanguage(Core::Localization::LocalizeStringManager::LANGUAGE_PATH, [text = role.GetBelow<Text>(), line] {
                    if (text) text->Set(Core::Localization::LocalizeStringManager::Translate(line));
                });
    }
    // Starts from 0, so that captions due before the target are written too.
    void Jump(SceneObject& role, double to) const override { Run(role, 0, to); }
};
TIMELINE_TRACK(Captions);

/// 'in' and 'out' are seconds of blending over to the first clip, which counts wherever the others leave room.
struct ParameterControllerGroupClip {
    double at = 0, length = 1, in = 0, out = 0;
    std::string Name;
    ParameterType Type = ParameterType::Float;
    Parameter Start, End;

    Parameter Evaluate(double time) const {
        // Before the clip this holds Start, after it End. For a clip at 2 lasting 4, time 3 gives
        // a share of 0.25.
        const float share = float(std::clamp((time - at) / length, 0.0, 1.0));
        return {Blend(Start.FloatValue, End.FloatValue, share), Blend(Start.ColorValue, End.ColorValue, share)};
    }
    float Weight(double time) const {
        if (time < at || time >= at + length) return 0;
        // The smaller slope counts, at most 1. With length 4, 'in' 1 and 'out' 2, the weight is
        // 0.5 after half a second, 1 after two and 0.5 again after three. A slope of 0 seconds
        // gives full weight at that edge.
        return float(std::min({1.0, in > 0 ? (time - at) / in : 1, out > 0 ? (at + length - time) / out : 1}));
    }
};
BOOST_DESCRIBE_STRUCT(ParameterControllerGroupClip, (), (at, length, in, out, Name, Type, Start, End))

/// Moves a named value of the role's ParameterControllerGroup. The first clip says which, and of what type. After the last clip the value
/// stays as it is.
class ParameterControllerGroupTrack : public TimelineTrack {
    std::vector<ParameterControllerGroupClip> _clips;

    void Read(const Value& value) override {
        ::Read(value, _clips);
        // Run reads the first clip without asking, so an empty track has to fail here.
        if (_clips.empty()) value.Fail("a clip expected");
    }
    double Length() const override {
        double end = 0;
        for (const auto& clip : _clips) end = std::max(end, clip.at + clip.length);
        return end;
    }
    void Run(SceneObject& role, double, double to) const override {
        const auto group = role.Get<ParameterControllerGroup>();
        if (!group) return;
        // Weight is 0 from a clip's end on, so past the last end the value would fall back to the
        // first clip's. Holding the time just before that end keeps the last value.
        to = std::min(to, Length() - World::MOMENT);
        Parameter sum{0, {0, 0, 0, 0}};
        float rest = 1;
        const auto add = [&](const Parameter& value, float weight) {
            sum.FloatValue += value.FloatValue * weight;
            const Color color = value.ColorValue;
            sum.ColorValue = {sum.ColorValue.r + color.r * weight, sum.ColorValue.g + color.g * weight, sum.ColorValue.b + color.b * weight, sum.ColorValue.a + color.a * weight};
            rest -= weight;
        };
        for (std::size_t i = 1; i < _clips.size(); ++i) add(_clips[i].Evaluate(to), _clips[i].Weight(to));
        // The first clip takes what the others leave: if two of them weigh 0.25 and 0.5 it gets
        // 0.25, and where none is active it gets all. Its own 'in' and 'out' are not read.
        add(_clips[0].Evaluate(to), rest);
        if (_clips[0].Type == ParameterType::Color) group->SetColor(_clips[0].Name, sum.ColorValue);
        else group->SetFloat(_clips[0].Name, sum.FloatValue);
    }
    // The value follows from 'to' alone, so a jump is a step without length.
    void Jump(SceneObject& role, double to) const override { Run(role, to, to); }
};
TIMELINE_TRACK(ParameterControllerGroupTrack);

}
