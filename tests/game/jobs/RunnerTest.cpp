/*
 * Plays jobs made of template strings in a World whose clock the tests turn themselves, and checks
 * what happened, in order, as one line of text. Begin() writes the job's template into memory,
 * instantiates it and lets 0.3 seconds pass. Station blocks append their launch, readiness and end
 * to the shared string heard, and the newest is kept in Station::current. A test ends that block
 * by hand with EndBlock(), waits until the next is ready and compares heard with the expected
 * text.
 */
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/jobs/runner/GenericJob.h"
#include "game/jobs/runner/ItemCollector.h"
#include "game/shell/analytics/AnalHelper.h"
#include "common/input/KivDrag.h"
#include "common/input/KivInput.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using namespace KivoWorld::Jobs;
using Core::Messaging::MessageCenter, Core::Messaging::MessageID;

// It outlives a test, so the fixture's constructor empties it. Notes end with a space, which the
// expected texts must have too.
static std::string heard;


/// Notes what happens to it. It hands its own number on, and ends when a task tells it to.
class Station : public JobBlockInteger {
public:
    int number = 0;
    // The block launched last. EndBlock() launches the next one before it returns, so a test that
    // still needs the old block keeps a Ref of its own.
    static inline Ref<Station> current;

    void LaunchBlock(int input, const Handler<int>& onJobBlockEnds) override {
        heard += name() + "<" + (input == INITIAL_INPUT ? "start" : std::to_string(input)) + " ";
        current = this;
        JobBlockInteger::LaunchBlock(input, onJobBlockEnds);
    }
    using JobBlockInteger::EndBlock;

private:
    std::string name() const { return Object().name; }
    void OnBlockReady() override { heard += "ready "; JobBlockInteger::OnBlockReady(); }
    void OnBlockEnded(int, int output) override { heard += ">" + std::to_string(output) + " "; }

    BOOST_DESCRIBE_CLASS(Station, (JobBlockInteger), (number), (), ())
};
COMPONENT(Station);

struct JobRunner : testing::Test, Tracked {
    JobRunner() {
        heard.clear();
        world.resources.folders = {"build/content", "assets"};        // which know the jobs
        auto& files = world.resources.memory;
        // A to F take this as their template and add a name. The camera's 0.1 seconds fit into the
        // 0.3 that Begin() waits, so the first block is ready when it returns.
        files["templates/station.json"] = R"({ "Station": { "placingCameraTime": 0.1, "cameraPosition": ".", "hint": { "toggle": false } } })";
        for (const char* name : {"A", "B", "C", "D", "E", "F"})
            files["templates/" + std::string(name) + ".json"] = R"({ "name": ")" + std::string(name) + R"(", "template": "station" })";
        // Each reading moves time on by 0.02 seconds, whatever real time does. Wait() relies on
        // this: 0.3 seconds are over after about fifteen readings, and with a clock that stood
        // still its loop would not end.
        world.clock = [this] { return now += 0.02; };
        world.MakeObject(world.Scene(), "Camera").Add<Camera>();
    }
    /// A job as a template describes it.
    SceneObject& Begin(const std::string& fields) {
        // The fields are pasted in behind the list of blocks, so they must be empty or begin with
        // a comma.
        world.resources.memory["templates/job.json"] = R"({ "name": "Job", "GenericJob": { "jobType": "JobDoctor", "blocks": ["@A", "@B", "@C", "@D", "@E", "@F"] )" + fields + " } }";
        const auto job = world.Template("job").Instantiate(nullptr);
        Wait(0.3);
        return *job;
    }
    void Wait(double seconds) { for (const double end = now + seconds; now < end;) world.Frame(); }

    World world;
    double now = 0;
};

TEST_F(JobRunner, HandsANumberFromBlockToBlock) {
    // Blocks count from 0, so 3 begins with D. Its output 7 becomes the input of E at once, and
    // after F there is none left to launch.
    SceneObject& job = Begin(R"(, "start": 3)");
    EXPECT_EQ(heard, "D<start ready ");
    const auto first = Station::current;
    first->EndBlock(7);
    EXPECT_EQ(heard, "D<start ready >7 E<7 ");
    first->EndBlock(8);                                     // a second finger
    Wait(0.3);
    EXPECT_EQ(heard, "D<start ready >7 E<7 ready ");
    EXPECT_TRUE(KivInput::Instance()->IsEnableInput());
    Station::current->EndBlock(9);
    Wait(0.3);
    Station::current->EndBlock(10);
    EXPECT_TRUE(heard.ends_with(">9 F<9 ready >10 ")) << heard;
    job.Destroy();
}

TEST_F(JobRunner, WhatABlockLeavesBehindRests) {
    world.resources.memory["templates/A.json"] = R"({ "name": "A", "template": "station", "children": [ { "name": "Crumb", "KivRaycastReceiver": {}, "KivDrag2D": {} } ] })";
    const auto crumb = Begin("").Find("A/Crumb")->Get<KivCommon::KivDrag2D>();
    EXPECT_TRUE(crumb->IsAwake());
    Station::current->EndBlock(0);
    EXPECT_FALSE(crumb->IsAwake());
}

TEST_F(JobRunner, EndsWithTheWayHome) {
    const Ref<SceneObject> job = Begin("");
    // After this message the end of A is still noted, but it launches no B.
    MessageCenter::Instance().TriggerEvent(MessageID::Common_GotoMenu);
    Station::current->EndBlock(7);                          // its outro was still playing
    EXPECT_EQ(heard, "A<start ready >7 ");
    job->Destroy();
}

TEST_F(JobRunner, SomeBlocksTakeTurnsFromVisitToVisit) {
    // Begin() launches the first block, so the loop ends one fewer than asked for and leaves the
    // last running. Capitals occur in heard only as block names, so the filter gives their order.
    // The number behind them is what is saved under the job's type, or -1 for nothing.
    const auto visit = [&](int blocks) {
        heard.clear();
        SceneObject& job = Begin(R"(, "isRandom": true)");
        for (int i = 1; i < blocks; ++i) {
            Station::current->EndBlock(0);
            Wait(0.3);
        }
        std::string names;
        for (const char one : heard) if (one >= 'A' && one <= 'F') names += one;
        job.Destroy();
        Wait(0.1);
        return names + std::to_string(The<Settings>().Number("JobDoctor", -1));
    };
    EXPECT_EQ(visit(2), "AB-1");                            // left too early
    // A and B open each visit, and the saved number is where the next turn goes on: 4 after D, so
    // E and F follow; 6 is the end of the list, so the turn after that begins with C again.
    EXPECT_EQ(visit(4), "ABCD4");
    EXPECT_EQ(visit(4), "ABEF6");
    EXPECT_EQ(visit(4), "ABCD4");

    using namespace Analytics;
    Begin("");
    EXPECT_LT(AnalHelper::StopAndRemoveChronometer(AnalEvent::GameSession_Job, AnalParam::Time), 1) << "each visit has a time of its own";
}

TEST_F(JobRunner, ThingsComeOutOfTheCollectorInTheirOrder) {
    const auto collector = ItemCollector::Instance();
    EXPECT_EQ(collector->NewCollector(), 10001);
    EXPECT_EQ(collector->NewCollector(), 10002);
    for (const char* name : {"cake", "cream", "cherry"}) collector->Enqueue(10001, world.MakeObject(world.Scene(), name));
    // This is the cream. The queue must pass over what was destroyed while it waited, so the
    // cherry is the second to come out.
    collector->GetContainer(10001)[1]->Destroy();
    SceneObject& table = world.MakeObject(world.Scene(), "Table");
    const auto cake = collector->DequeueAndAttachTo(10001, table), cherry = collector->DequeueAndAttachTo(10001, table);
    EXPECT_EQ(cake->name + cherry->name, "cakecherry");
    EXPECT_FALSE(cake->IsActiveItself());
    EXPECT_EQ(cake->Parent(), Ref(table));
    EXPECT_FALSE(collector->DequeueAndAttachTo(10001, table));
    EXPECT_FALSE(collector->DequeueAndAttachTo(5, table));
}

/// Ends while it is being started.
class Hasty : public JobTask {
    void StartTask(const TaskEnd& onTaskEnd) override { heard += "hasty "; onTaskEnd(); }
    BOOST_DESCRIBE_CLASS(Hasty, (JobTask), (), (), ())
};
COMPONENT(Hasty);

TEST_F(JobRunner, TasksFollowEachOther) {
    world.resources.memory["templates/A.json"] = R"({ "name": "A", "template": "station", "Station": { "jobTasks": ["One", "Two", "Three"] }, "children": [
        { "name": "One", "Hasty": {} }, { "name": "Two", "JobTask": { "finishTask": true, "finishTaskDelay": 0.5 } }, { "name": "Three", "Hasty": {} } ] })";
    // At most 0.3 seconds have passed since the start, less than the delay of task Two, so the
    // second hasty must be missing. After 0.5 more, the camera's 0.1 and the delay's 0.5 are both
    // over, and the last task ends the block with 0.
    Begin("");
    EXPECT_EQ(heard, "A<start ready hasty ");
    Wait(0.5);
    EXPECT_TRUE(heard.starts_with("A<start ready hasty hasty >0 B<0 ")) << heard;
}

TEST_F(JobRunner, WhoeverListensPutsTheEndOfATaskOff) {
    world.resources.memory["templates/A.json"] = R"({ "name": "A", "template": "station", "Station": { "jobTasks": ["One"] }, "children": [
        { "name": "One", "JobTask": { "finishTask": true, "OnTaskWillEnd": [ { "target": "Party", "call": "SetActive", "with": true } ] },
          "children": [ { "name": "Party", "active": false } ] } ] })";
    const auto task = Begin("").Find("A/One");
    EXPECT_TRUE(task->Find("Party")->IsActive());
    EXPECT_EQ(heard, "A<start ready ");
    // With a listener on OnTaskWillEnd the task waits for Finish(), although finishTask is set.
    // The second call must change nothing.
    for (int i = 0; i < 2; ++i) task->Get<JobTask>()->Finish();
    EXPECT_EQ(heard, "A<start ready >0 B<0 ");
}

TEST_F(JobRunner, ABlockWithNothingToDoLetsTheOthersGoOn) {
    static const std::string CAMERA = R"("placingCameraTime": 0.1, "cameraPosition": ".", "hint": { "toggle": false })";
    static const std::pair<const char*, std::string> CASES[] = {
        {"XRay", R"("XRayDoctorBlock": { "XRayLibrary": { "type": "XRayLibrary" }, )" + CAMERA + " }"},
        {"Paint", R"("ItemArea": {}, "PaintItemJobBlock": { "itemArea": ".", "sprayerArea": ".", "paintLibrary": { "type": "PaintItemLibrary" }, )" + CAMERA + " }"},
        {"Sugar", R"("ItemArea": {}, "SugarCoatingJobBlock": { "itemArea": ".", "plateArea": ".", "debugItemCount": 0, "paintLibrary": { "type": "PaintItemLibrary" }, )" + CAMERA + " }"},
        {"Guests", R"("AssignCollectedItemsJobBlock": { )" + CAMERA + " }"},
        {"Food", R"("IngredientsManager": { "ingredientsLibary": { "type": "IngredientsLibrary" } }, "JobBlockInteger": { "jobTasks": ["."], )" + CAMERA + " }"}};
    // In these jobs only B writes to heard, so a text that begins with it shows that the block
    // under test ended by itself. What it hands on is left open, hence the check stops behind the
    // name.
    for (const auto& [name, block] : CASES) {
        heard.clear();
        const std::string file = name;
        world.resources.memory["templates/" + file + ".json"] = "{ " + block + " }";
        world.resources.memory["templates/With" + file + ".json"] = R"({ "GenericJob": { "blocks": ["@)" + file + R"(", "@B"] } })";
        const auto job = world.Template("With" + file).Instantiate(nullptr);
        Wait(0.5);
        EXPECT_TRUE(heard.starts_with("B<")) << name << ": " << heard;
        job->Destroy();
        Wait(0.1);
    }
}
