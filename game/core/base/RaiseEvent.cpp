#include "RaiseEvent.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Core::Base {

COMPONENT(RaiseEvent);

void RaiseEvent::OnUpdate() {
    for (std::size_t left = _events.size(); left > 0; --left) {         // what they raise in turn waits for the next frame
        const GameEvent evt = std::move(_events.front());
        _events.pop_front();
        evt();
    }
}

}
