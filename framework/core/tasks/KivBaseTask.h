#pragma once
#include "common/tools/Task.h"

namespace Kiv::Base {

/// A task that begins in the next frame, so that its maker can still listen.
class KivBaseTask : public KivCommon::Task {
public:
    KivBaseTask(const Routine& routine, bool autoStart) : Task(routine, autoStart, First::Wait) {}
};

}
