#pragma once
#include "engine/motion/Tween.h"

namespace KivoWorld::Playables { class BcTappable; }

namespace KivoWorld::Jobs {

/// One thing to do in a block. The block goes on when it has ended.
class JobTask : public Component {
public:
    using TaskEnd = Handler<>;
    Event<> OnTaskStartEvent;
    /// Whoever listens puts the end off, until it calls Finish.
    Event<> OnTaskWillEnd;

    /// Once.
    virtual void StartTask(const TaskEnd& onTaskEnd);
    virtual void EndTask();
    void Finish();

private:
    bool _finishTask = false;                       // by itself
    float _finishTaskDelay = 0;                     // seconds
    std::optional<TaskEnd> _onTaskEnd;

    BOOST_DESCRIBE_CLASS(JobTask, (Component), (OnTaskStartEvent, OnTaskWillEnd, EndTask, Finish), (), (_finishTask, _finishTaskDelay))
};

/// Ends with a tap on its object, which beats until then.
class TapTask : public JobTask {
public:
    Event<> OnTapAndReleaseEvent;
    void StartTask(const TaskEnd& onTaskEnd) override;

private:
    void OnTapAndRelease();
    void OnDestroy() override { _sequence.Kill(); }

    bool _bounceWhileWait = true;
    Tween _sequence;
    Ref<Playables::BcTappable> _tappable;

    BOOST_DESCRIBE_CLASS(TapTask, (JobTask), (OnTapAndReleaseEvent), (), (_bounceWhileWait))
};

}
