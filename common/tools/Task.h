#pragma once
#include "engine/core/World.h"

namespace KivCommon {

/// Runs a routine for those who are no components, or end before it does. It goes on across scenes, but stops when the object that the
/// routine works on is gone. Copies are handles to the same work.
class Task {
public:
    /// The first step runs at once.
    explicit Task(const Routine& routine, bool autoStart = true) : Task(routine, autoStart, First::Step) {}

    /// It has ended, or was stopped by hand. For what ends within its first step nobody can listen in time.
    Event<bool>& Finished() const { return _task->Finished; }
    bool Running() const { return _task->_running; }
    bool Paused() const { return _task->_paused; }
    void Start() const;
    /// Shows when the present wait is over.
    void Stop() const;
    void Pause() const { _task->_paused = true; }
    void Unpause() const { _task->_paused = false; }
    /// For routines: AWAIT(task.StartAndWait()).
    Routine StartAndWait() const;

protected:
    enum class First { Step, Wait };
    /// One that waits a frame before its first step.
    Task(const Routine& routine, bool autoStart, First first);

private:
    friend class TaskManager;
    struct TaskState {
        Event<bool> Finished;
        Routine routine;
        First first;
        bool _running = false, _paused = false, _stopped = false;
    };
    std::shared_ptr<TaskState> _task;
};

/// Carries all tasks; when it is destroyed they end silently.
class TaskManager : public Component {
    friend class Task;
    static Ref<TaskManager> Singleton();
    Routine CallWrapper(std::shared_ptr<Task::TaskState> state);

    BOOST_DESCRIBE_CLASS(TaskManager, (Component), (), (), ())
};

}
