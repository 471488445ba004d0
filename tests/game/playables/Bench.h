#pragma once
#include "engine/data/Describe.h"
#include "game/actions/Invokable.h"
#include <gmock/gmock.h>

/// Writes down when it was fired: "apple@1.5".
class Probe : public KivoWorld::Playables::Invokable {
public:
    static inline std::string heard;
    void InvokeAction() override {
        heard += (heard.empty() ? "" : " ") + Object().name + "@" + Writer::ToText(std::round(World::Get().time.now * 100) / 100);
    }
    BOOST_DESCRIBE_CLASS(Probe, (Invokable), (), (), ())
};

/// A world in which time runs in steps, and things made from a few lines of data.
class Bench : public testing::Test {
protected:
    Bench() {
        world.clock = [this] { return now; };
        world.Frame();
        Probe::heard.clear();
    }
    void Seconds(double seconds) {
        for (int i = 0; i < std::lround(seconds / World::STEP); ++i) {
            now += World::STEP;
            world.Frame();
        }
    }
    SceneObject& Make(const std::string& data) {
        const std::string name = "case" + std::to_string(++made);
        world.resources.memory["templates/" + name + ".json"] = data;
        return *world.Template(name).Instantiate();
    }
    static std::string Heard() { return std::exchange(Probe::heard, {}); }

    double now = 0;
    int made = 0;
    World world;
};
