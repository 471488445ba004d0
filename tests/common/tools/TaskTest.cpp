/*
 * Runs one small three-step coroutine through tasks and promises, and compares the words that it
 * and the listeners leave behind. Work() writes a number and waits for the next frame, so the
 * count of world.Frame() calls decides how far it gets. Listeners write into a text as well, which
 * makes the order of work and notification part of each comparison.
 */
#include "common/tools/EnginePromiseSample.h"
#include "common/tools/Task.h"
#include <gmock/gmock.h>

using KivCommon::Task;
using namespace KivCommon::Promises;

// The world is declared before the worker, so the worker is destroyed first, while the world still
// stands.
class Tasks : public testing::Test {
protected:
    struct Worker : Tracked {
        std::string text;
        void Note(const std::string& what) { text += (text.empty() ? "" : " ") + what; }
        void Finished(bool manual) { Note(manual ? "stopped" : "finished"); }
        Routine Work() {
            Note("1");
            AWAIT(NextFrame());
            Note("2");
            AWAIT(NextFrame());
            Note("3");
        }
        Routine Fail() {
            AWAIT(NextFrame());
            throw std::runtime_error("lost");
        }
    };
    World world;
    Worker worker;
};

/// Each letter is a call: s(tart), x (stop), p(ause), u(npause), or a frame (.).
TEST_F(Tasks, CanBeStoppedAndPaused) {
    // In "sp..u.." the two paused frames add nothing, and the two after the release bring 2 and 3.
    // In "xs.." the work runs to its end but is still reported as stopped: a start does not wipe
    // out an earlier stop.
    const struct { const char *calls, *heard; } cases[] = {{"s..", "1 2 3 finished"}, {"", ""}, {"sx..", "1 stopped"}, {"sp..u..", "1 2 3 finished"}, {"spx.", "1 stopped"},
                                                           {"xs..", "1 2 3 stopped"}, {"sxs.", "1 2 3 stopped stopped"}};
    for (const auto& one : cases) {
        worker.text.clear();
        // With false the task waits for Start(), so the listener is in place before the first
        // step, and the case without calls hears nothing.
        const Task task(worker.Work(), false);
        task.Finished().Add(&worker, &Worker::Finished);
        for (const char* call = one.calls; *call; ++call) {
            if (*call == 's') task.Start();
            else if (*call == 'x') task.Stop();
            else if (*call == 'p') task.Pause();
            else if (*call == 'u') task.Unpause();
            else world.Frame();
        }
        EXPECT_EQ(worker.text, one.heard) << one.calls;
    }
}

TEST_F(Tasks, EndWithTheirManagerOrTheObjectTheyWorkOn) {
    {
        // Both the handle and its worker are gone after this block, while the work waits in its
        // first AWAIT. The frames below must not resume it, as Work() would write into a dead
        // object.
        Worker brief;
        const Task task(brief.Work());
    }
    const Task task(worker.Work());
    world.Frame();
    // The frame before wrote 2, the frame after this call still writes 3, and the last one finds
    // nothing left to run.
    world.Root().Find("TaskManager")->Destroy();
    world.Frame();
    world.Frame();
    EXPECT_EQ(worker.text, "1 2 3") << "destroyed at the end of its frame";
    // New work must start although the manager of the earlier task is gone.
    const Task another(worker.Work());
    EXPECT_TRUE(another.Running());
}

TEST_F(Tasks, SettlePromises) {
    world.resources.folders = {"build/content", "assets"};
    const auto frames = [&](int count) { while (count--) world.Frame(); };
    EnginePromise<> simple(worker.Work());
    simple.Then([this] { worker.Note("done"); });
    // Unlike a task, a promise does not begin in its constructor: 1, 2 and 3 come with the three
    // frames.
    EXPECT_EQ(worker.text, "");
    frames(3);
    EXPECT_EQ(worker.text, "1 2 3 done");

    std::string heard;
    EnginePromiseSample good, bad;
    auto& apple = good.LoadSprite("pictures/red-apple");
    apple.Then([&](const Ref<Texture>& texture) { heard += texture ? "apple " : "nothing "; });
    // One sample serves one load; a second on the same object throws, hence the separate one for
    // the missing picture.
    EXPECT_THROW(good.LoadSprite("again"), std::logic_error);
    auto& missing = bad.LoadSprite("x");
    missing.OnReject([&](const EnginePromiseException& error) { heard += error.what(); });
    // A rejected promise must skip this listener, or "wrong" would turn up in the text.
    missing.Then([&](const Ref<Texture>&) { heard += "wrong"; });
    EXPECT_EQ(heard, "");
    frames(3);
    EXPECT_EQ(heard, "apple An error happened while running the Engine Promise : Could not find asset at path x");
    // Added after the promise has settled, a listener is called at once, without another frame.
    apple.OnResolve([&] { heard = "late"; });
    EXPECT_EQ(heard, "late");
}
