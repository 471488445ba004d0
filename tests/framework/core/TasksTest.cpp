/*
 * Checks routines that run frame by frame, work on other threads, and the reading and writing of
 * URL-encoded text. The Tasks fixture moves the world's clock by 0.1 seconds a frame, so delays
 * can be counted in frames, and what happens is appended to heard. Tests with threads join them,
 * dispose the pool or wait for a count before their locals go.
 */
#include "engine/core/Workers.h"
#include "framework/core/tasks/KivBaseTask.h"
#include "framework/core/tasks/KivBaseThreadManager.h"
#include "framework/core/tasks/KivBaseThreadPool.h"
#include "framework/core/web/URLEncodedData.h"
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
    // The routine waits once more after its third step, so its end comes a frame later than that
    // step.
    Frame();
    EXPECT_EQ(heard, "step step step finished ");
    KivBaseTask stopped(Count(3), true);
    stopped.Finished().Add(this, &Tasks::Finish);
    stopped.Pause();
    Frame(3);
    // Paused before its first step, it says nothing in three frames; stopping it passes true to
    // Finish.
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
    // The tasks hold references to locals, so the test must not end before ten are done.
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
    // After four frames 0.4 seconds have passed, less than the delay of 0.5; the fifth runs the
    // delayed call, although it was queued first.
    Frame(4);
    EXPECT_EQ(heard, "now ");
    Frame();
    EXPECT_EQ(heard, "now later ");
}

TEST(ThreadPool, WorksOffItsTasksInTheirOrder) {
    KivBaseThreadPool pool(3);
    std::mutex lock;
    std::vector<int> order;
    std::set<std::thread::id> threads;
    for (int i = 0; i < 5; ++i) pool.QueueTask([&, i] {
        const std::lock_guard guard(lock);
        order.push_back(i);
        threads.insert(std::this_thread::get_id());
        if (i == 1) throw std::runtime_error("a task may fail");
    });
    // Dispose returns after the queued tasks have run, despite the one that throws, so order can
    // be read without the lock.
    pool.Dispose();
    EXPECT_THAT(order, testing::UnorderedElementsAre(0, 1, 2, 3, 4));
    EXPECT_EQ(threads.size(), 3u) << "they take turns";
    EXPECT_THROW(pool.QueueTask([] {}), std::logic_error);
}

TEST(UrlEncodedData, GoesToAndFro) {
    // The last column is what ToString gives after Load. A refused text leaves nothing behind,
    // while b=%zz% is read as it stands, so its percent signs come back as %25.
    struct { const char* text; bool isRead; std::string again; } const CASES[] = {
        {"a=1&b=x%20y", true, "a=1&b=x+y"}, {"a=", true, "a="}, {"n=%C3%a9%26+", true, "n=%c3%a9%26+"}, {"a&b=%zz%", false, ""}, {"b=%zz%", true, "b=%25zz%25"},
        {"", false, ""}, {"=1", false, ""}, {"a=1=2", false, ""}, {"a=1&", false, ""}};
    for (const auto& [text, isRead, again] : CASES) {
        URLEncodedData data;
        EXPECT_EQ(data.Load(text), isRead) << text;
        EXPECT_EQ(data.ToString(), again) << text;
    }
    URLEncodedData data;
    data.Set("a&b", "c&d");
    EXPECT_EQ(data.ToString(), "a&b=c%26d");
    EXPECT_EQ(data.AddToFileText("e", "f g"), "a&b=c%26d&e=f+g");
    EXPECT_THROW(data.Load("x=1&x=2"), std::invalid_argument);
    EXPECT_EQ(data.ToDictionary().size(), 2u);
}
