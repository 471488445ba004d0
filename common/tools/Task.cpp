/*
 * Steps routines inside a manager component under the root, which is made at first need. A Task
 * shares its state with the running wrapper, so the work goes on when the handle is gone.
 */
#include "Task.h"
#include "engine/data/Describe.h"

namespace KivCommon {

COMPONENT(TaskManager);

Task::Task(const Routine& routine, bool autoStart, First first) : _task(std::make_shared<TaskState>()) {
    _task->routine = routine;
    _task->first = first;
    if (autoStart) Start();
}

void Task::Start() const { (void) StartAndWait(); }

Routine Task::StartAndWait() const {
    // Must be set before the wrapper starts, as its loop would otherwise end at once.
    _task->_running = true;
    TaskManager& manager = *TaskManager::Singleton();
    return manager.Component::Start(manager.CallWrapper(_task));
}

void Task::Stop() const {
    // CallWrapper notices this after its present wait and then reports true to the listeners.
    _task->_stopped = true;
    _task->_running = false;
}

Ref<TaskManager> TaskManager::Singleton() {
    World& world = World::Get();
    const auto manager = world.Root().Find("TaskManager");
    return manager ? manager->Get<TaskManager>() : world.MakeObject(world.Root(), "TaskManager").Add<TaskManager>();
}

Routine TaskManager::CallWrapper(std::shared_ptr<Task::TaskState> state) {
    if (state->first == Task::First::Wait) AWAIT(NextFrame());
    while (state->_running) {
        // While paused the routine is not stepped, but the flag is looked at again each frame.
        if (state->_paused) AWAIT(NextFrame());
        else if (state->routine.Step()) AWAIT(state->routine.Waiting());
        else state->_running = false;
    }
    state->Finished(state->_stopped);
}

}
