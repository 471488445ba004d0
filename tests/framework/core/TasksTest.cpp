#include "engine/core/Workers.h"
#include "framework/core/tasks/KivBaseTask.h"
#include "framework/core/tasks/KivBaseThreadManager.h"
#include <gmock/gmock.h>
#include <latch>

using namespace Kiv::Base;

struct Tasks : testing::Test, Tracked {
    Tasks() { world.clock = [this] { return now; }; }
    void Frame(int count = 1) {
        for (; count > 0; --count) {
            now += 0.1;
            world.Frame();
        }
    }
    Routine Count(int steps) {
        for (int i = 0; i < steps; ++i) {
            heard += "step ";
            AWAIT(NextFrame());
        }
    }
    void Finish(bool isManual) { heard += isManual ? "stopped " : "finished "; }

    World world;
    double now = 0;
    std::string heard;
};

TEST_F(Tasks, BeginInTheNextFrame) {
    KivBaseTask task(Count(3), true);
    task.Finished().Add(this, &Tasks::Finish);
    EXPECT_EQ(heard, "");
    Frame(3);
    EXPECT_EQ(heard, "step step step ");
    Frame();
    EXPECT_EQ(heard, "step step step finished ");
    KivBaseTask stopped(Count(3), true);
    stopped.Finished().Add(this, &Tasks::Finish);
    stopped.Pause();
    Frame(3);
    stopped.Stop();
    Frame();
    EXPECT_EQ(heard, "step step step finished stopped ");
}

TEST_F(Tasks, EightThreadsAtATime) {
    std::latch release(1);
    std::atomic<int> begun = 0, done = 0;
    for (int i = 0; i < 10; ++i) KivBaseThreadManager::RunAsync([&] {
        ++begun;
        release.wait();
        ++done;
        throw std::runtime_error("which is nobody's concern");
    });
    Frame(3);
    EXPECT_LE(begun, 8);
    release.count_down();
    while (done < 10) {
        The<Workers>().Finish();
        Frame();
    }
}

TEST_F(Tasks, ThreadsCanHaveThingsDoneOnTheMainOne) {
    Frame();
    std::thread other([&] {
        KivBaseThreadManager::QueueOnMainThread([&] { heard += "later "; }, 0.5);
        KivBaseThreadManager::QueueOnMainThread([&] { heard += "now "; });
    });
    other.join();
    Frame(4);
    EXPECT_EQ(heard, "now ");
    Frame();
    EXPECT_EQ(heard, "now later ");
}
