// The way from step to step.
#include "engine/data/Describe.h"
#include "engine/driver/Player.h"
#include "game/icecream/IceCreamJobBlockAdapter.h"
#include <gmock/gmock.h>

using namespace KivoWorld::IceCream;

// A step that adds nothing of its own, so what the tests see comes from the step base and from
// Glacimo.
struct PlainStep : IceCreamStepBase {
    BOOST_DESCRIBE_CLASS(PlainStep, (IceCreamStepBase), (), (), ())
};
COMPONENT(PlainStep);

struct Flow : testing::Test {
    // Builds the scene as text, opens it and lets the start run out. `more` lands right behind the
    // step list inside Glacimo's braces, so it must begin with a comma, or with a brace that
    // closes Glacimo before the next component. The braces that end the last component are added
    // here.
    Ref<Glacimo> Open(const std::string& steps, const std::string& more = "") {
        auto& files = player.world.resources.memory;
        // Middle has x 0 within its step, so the x of the camera tells where the step itself was
        // placed.
        for (const char* name : {"One", "Two"})
            files[std::string("templates/") + name + ".json"] = R"({ "name": ")" + std::string(name) + R"(", "PlainStep": { "cameraPosition": "Middle" }, "children": [ { "name": "Middle", "position": [0, 0, -10] } ] })";
        files["scenes/Flow.json"] = R"({ "name": "Flow", "children": [ { "name": "Camera", "position": [0, 0, -10], "Camera": {} },
            { "name": "Game", "Glacimo": { "configuration": "data/icecream", "stepOffset": [10, 0, 0], "steps": [ )" + steps + " ]" + more + " } } ] }";
        player.world.Open("Flow");
        player.Wait(1.5);
        return player.world.First<Glacimo>();
    }
    /// The steps that are there, and where the camera stands.
    std::pair<std::vector<std::string>, float> Seen() const {
        std::vector<std::string> names;
        for (const auto& step : player.world.All<PlainStep>()) names.push_back(step->Object().name);
        // Rounded, so that a small remainder of the camera's travel does not upset the comparison.
        return {names, std::round(Camera::Main()->Object().position.x)};
    }
    // `how` chooses between FinishStep and FinishStepAndReStart; the wait then gives the change of
    // steps time to end.
    void Finish(void (IceCreamStepBase::*how)()) {
        (*player.world.First<PlainStep>().*how)();
        player.Wait(1.5);
    }
    using Steps = std::vector<std::string>;
    Player player{"Balls"};
};

TEST_F(Flow, GoesOnAndBeginsAnewWhenItIsTold) {
    // OnFinishAllStep leads back to StartWorkFlow, so One follows Two. A newly opened step lies
    // one stepOffset beyond the one before, even when the template is the same: 0, 10, 20, 30.
    const auto game = Open(R"("@One", "@Two")", R"(, "OnFinishAllStep": [ { "target": ".", "call": "StartWorkFlow" } ])");
    EXPECT_EQ(Seen(), std::pair(Steps{"One"}, 0.0f));
    game->StartWorkFlow();                                              // as the title does when it has left
    player.Wait(1.5);
    EXPECT_EQ(Seen(), std::pair(Steps{"One"}, 0.0f)) << "the step that runs goes on";
    Finish(&IceCreamStepBase::FinishStep);
    EXPECT_EQ(Seen(), std::pair(Steps{"Two"}, 10.0f));
    Finish(&IceCreamStepBase::FinishStep);
    EXPECT_EQ(Seen(), std::pair(Steps{"One"}, 20.0f));
    Finish(&IceCreamStepBase::FinishStepAndReStart);
    EXPECT_EQ(Seen(), std::pair(Steps{"One"}, 30.0f));
}

TEST_F(Flow, OpensWithItsTimelineOnce) {
    Open(R"("@One")", R"(, "introTimeline": { "type": "Timeline", "length": 1, "roles": { "Game": { "Clips": [ { "clip": { "tracks": { "position.y": [[0, 0], [1, 3]] } } } ] } } }
        }, "Director": { "roles": { "Game": "." })");
    auto& game = *player.Find("Game");
    EXPECT_EQ(game.position.y, 3);
    // The intro has left y at 3. Put back to 0, it would betray a second run of the timeline.
    game.position.y = 0;
    Finish(&IceCreamStepBase::FinishStep);
    player.world.First<Glacimo>()->StartWorkFlow();
    player.Wait(1.5);
    EXPECT_EQ(game.position.y, 0);
}

TEST_F(Flow, StopsAtItsEndWithoutThat) {
    Open(R"("@One")");
    Finish(&IceCreamStepBase::FinishStep);
    EXPECT_EQ(Seen(), std::pair(Steps{"One"}, 0.0f)) << "the last step stays on the screen";
    // Nothing starts again by itself here, but a call from outside does open One anew, one offset
    // further.
    player.world.First<Glacimo>()->StartWorkFlow();
    player.Wait(1.5);
    EXPECT_EQ(Seen(), std::pair(Steps{"One"}, 10.0f));
}

TEST_F(Flow, WithoutStepsItIsOverOnce) {
    // The end calls StartWorkFlow, which without steps has nothing but the end to reach. The
    // second call gets its turn to switch the camera off just when that does not go round forever.
    Open("", R"(, "OnFinishAllStep": [ { "target": ".", "call": "StartWorkFlow" }, { "target": "../Camera", "call": "SetActive", "with": false } ])");
    EXPECT_TRUE(player.world.All<PlainStep>().empty());
    EXPECT_FALSE(player.Find("Camera")->IsActive());
}

TEST_F(Flow, AsAJobItGoesOnUntilItsBlockEnds) {
    struct : Tracked { void End(int) { ++ended; } int ended = 0; } job;
    const auto game = Open(R"("@One")", R"( }, "IceCreamJobBlockAdapter": { "glacimo": ".", "cameraPosition": "../Camera", "placingCameraTime": 0)");
    const auto block = game->Get<IceCreamJobBlockAdapter>();
    block->LaunchBlock(0, {&job, &decltype(job)::End});
    // No OnFinishAllStep is given, yet One comes again at 10 while the block runs. After EndBlock
    // the same call opens nothing more.
    Finish(&IceCreamStepBase::FinishStep);
    EXPECT_EQ(Seen(), std::pair(Steps{"One"}, 10.0f));
    EXPECT_EQ(job.ended, 0);
    block->EndBlock();
    Finish(&IceCreamStepBase::FinishStep);
    EXPECT_EQ(Seen(), std::pair(Steps{"One"}, 10.0f)) << "it stays as it is";
    EXPECT_EQ(job.ended, 1);
}
