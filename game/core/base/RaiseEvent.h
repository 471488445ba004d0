#pragma once
#include "engine/core/SceneObject.h"
#include <deque>

namespace KivoWorld::Core::Base {

/// An event without arguments that scene data fills.
using GameEvent = Event<>;

/// Raises events one frame later.
class RaiseEvent : public Component {
public:
    static void Raise(const Component& behaviour, GameEvent evt) { behaviour.Object().GetOrAdd<RaiseEvent>()->_events.push_back(std::move(evt)); }

private:
    void OnUpdate() override;
    std::deque<GameEvent> _events;

    BOOST_DESCRIBE_CLASS(RaiseEvent, (Component), (), (), ())
};

}
