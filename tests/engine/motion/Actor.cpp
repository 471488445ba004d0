/*
 * Builds the world of a table's case from texts in memory, runs the case and compares the log.
 * Messages of the engine go into the same log as the actors' words, so their order is checked too.
 */
#include "Actor.h"
#include "engine/data/Describe.h"

COMPONENT(Actor);

double FRAME = 0.1;

Played::Played(const std::map<std::string, std::string>& files) {
    // A case may have changed it, and the next one counts on 0.1.
    FRAME = 0.1;
    _world.clock = [now = 0.0]() mutable { return now += FRAME; };
    _world.resources.memory = files;
    Log::SetSink([](const Log::Line& line) { Note("(" + (line.place.empty() ? "" : line.place + ": ") + line.text + ")"); });
    _world.Open("Stage");
    _world.Frame();
    // Drops what opening the scene and its first frame wrote.
    Actor::LOG.clear();
}

void Played::Run() {
    GetParam().run();
    Actor::ON.clear();
    EXPECT_EQ(Actor::LOG, GetParam().expected) << GetParam().name;
}
