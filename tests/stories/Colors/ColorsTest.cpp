// Children colour pictures, each in their own way.
#include "engine/core/Random.h"
#include "game/minigames/colors/ColorCanvas.h"
#include "game/minigames/colors/Squids.h"
#include "tests/tools/GameStory.h"
#include "tests/tools/Hand.h"

using namespace KivoWorld::Playables;
using namespace KivoWorld::Playables::CategoryGames::Colors;

class ColorsStory : public GameStory {
protected:
    ColorsStory() : GameStory("Colors") { player->Wait(1); }

    // Empty while one picture has gone and the next isn't there yet, so it is checked where
    // pictures change.
    static Ref<ColorCanvas> Picture() { return Level().GetBelow<ColorCanvas>(); }
    // The first region that isn't complete, or null when all are, which ends the loop in
    // PaintPicture().
    static Ref<SubCanvas> NextRegion() {
        const auto& all = Picture()->SubCanvases();
        const auto next = std::ranges::find_if(all, [](const auto& region) { return !region->IsPaintCompleted(); });
        return next == all.end() ? nullptr : *next;
    }
    // Turns two opposite corners of the drawing's area into pixels. Both must be on the stage, as
    // they are used without a check.
    static Box PixelsOf(const SubCanvas& region) {
        const Box area = region.Drawing().Area();
        return {*The<Stage>().ToPixels(region.Object(), Vec3(area.from, 0)), *The<Stage>().ToPixels(region.Object(), Vec3(area.to, 0))};
    }
    void Choose(ColorId color) {
        Tap(Level().GetBelow<Squids>()->GetSquid(color)->MouthParticlePoint());
        player->Wait(0.4);
    }
    /// To and fro, from top to bottom, each finger in a box of its own. They stay on the paper.
    void Rub(const SubCanvas& region, const std::vector<Box>& boxes) {
        // Ends as soon as the region is complete, after 40 turns at most. The fingers are still
        // down afterwards, so the caller has to lift them, and can first look at what happens
        // while they rest.
        for (int turn = 0; turn < 40 && !region.IsPaintCompleted(); ++turn)
            for (int finger = 0; finger < int(boxes.size()); ++finger) {
                // The x runs 0, 1, 1, 0, 0, 1 and so on, while y falls by 0.12 after every second
                // turn: a snake of level strokes joined at the edges. From turn 18 on, 1 - 9 *
                // 0.12 would be below 0, so the finger stays at the lower edge.
                const Vec2 place = boxes[std::size_t(finger)].At({turn / 2 % 2 == turn % 2 ? 0 : 1, std::max(0.0f, 1 - float(turn / 2) * 0.12f)});
                // Only turn 0 puts the finger down. All later ones move it, so the whole rubbing
                // is a single touch.
                turn ? player->Move(place, finger) : player->Press(place, finger);
                player->Wait(0.05);
            }
        EXPECT_TRUE(region.IsPaintCompleted()) << region.Object().Path();
    }
    // The next region is looked up after each call, so paint may complete another region than the
    // one it got, or none. It has to complete them all in the end, or this never returns.
    void PaintPicture(const std::function<void(const SubCanvas& region)>& paint) {
        while (const auto region = NextRegion()) paint(*region);
    }
    /// Three of them, until the game ends.
    void PaintAll(const std::function<void(const SubCanvas& region)>& paint) {
        for (int picture = 1; picture <= 3; ++picture) {
            // The reference turns empty when the picture is gone. Waiting for that and for a new
            // picture keeps the next round from painting on the old one. After the third none
            // follows, so there is no such wait.
            const Ref<ColorCanvas> present = Picture();
            PaintPicture(paint);
            if (picture < 3) player->Until([&] { return !present && Picture(); }, 10);
            player->Wait(1);
        }
        UntilNext("all ");
        EXPECT_EQ(heard, "goal end all ");
        EXPECT_EQ(3, Played(Type::GameColors));
    }
    void PaintRightly(const SubCanvas& region) {
        Choose(region.ColorId());
        Rub(region, {PixelsOf(region)});
        player->Lift();
    }
};
INSTANTIATE_TEST_SUITE_P(Fps, ColorsStory, testing::Values(30, 60));

TEST_P(ColorsStory, OneFinger) {
    PaintAll([&](const SubCanvas& region) {
        Choose(region.ColorId());
        Rub(region, {PixelsOf(region)});
        // The region is complete but the finger is still down. If the picture went now, it would
        // vanish under the child's hand.
        player->Wait(0.5);
        EXPECT_TRUE(Picture()->Object().IsActive()) << "as long as a finger is down the picture waits";
        player->Lift();
    });
    EXPECT_EQ(8, Skill("GameColors")) << "the hand helped once";
}

TEST_P(ColorsStory, BothHands) {
    PaintAll([&](const SubCanvas& region) {
        Choose(region.ColorId());
        const Box box = PixelsOf(region);
        // The box is split at its middle: one from 100 to 300 gives finger 0 the part from 100 to
        // 200 and finger 1 that from 200 to 300.
        Rub(region, {{box.from, {box.Middle().x, box.to.y}}, {{box.Middle().x, box.from.y}, box.to}});
        // The finger that came last leaves first, so the other must be able to go on alone.
        player->Lift(1);
        player->Lift(0);
    });
}

/// Over the whole paper, without a look at what is whose colour.
TEST_P(ColorsStory, WildScribbling) {
    // With a fixed seed the scribbles are the same in each run.
    Random hand(7);
    int colour = 0;
    PaintAll([&](const SubCanvas&) {
        const auto& regions = Picture()->SubCanvases();
        // The colours take turns, whatever region is next: with three regions 0, 1, 2, 0. So each
        // region gets its own colour sooner or later, and PaintPicture() comes to an end.
        Choose(regions[std::size_t(colour++) % regions.size()]->ColorId());
        player->Press(Vec2(640, 400));
        for (int i = 0; i < 60; ++i) {
            player->Move(Vec2(hand.Between(330.0f, 950.0f), hand.Between(220.0f, 690.0f)));
            player->Wait(0.06);
        }
        player->Lift();
    });
}

TEST_P(ColorsStory, AWrongColourIsWashedAway) {
    const auto picture = Picture();
    const auto &region = *picture->SubCanvases().front(), &other = *picture->SubCanvases().back();
    const auto& painting = *region.Object().GetBelow<Kiv::Painting::Painting>();
    // Counts the texels that match in all four bytes. A blend of the wrong colour with another
    // isn't counted.
    const auto count = [&](auto texel) {
        const auto& pixels = painting.GetCurrentTexture().Pixels().pixels;
        int all = 0;
        for (std::size_t i = 0; i < pixels.size(); i += 4) all += std::equal(&texel[0], &texel[0] + 4, &pixels[i]);
        return all;
    };
    // Finger 4 stays down to the end of the test, so choosing, erring and painting must all work
    // beside a touch that rests.
    player->Press(Vec2(40, 400), 4);                        // a thumb holds the tablet
    Choose(other.ColorId());
    const auto wrong = other.RightColor();
    const Box box = PixelsOf(region);
    const Vec3 home = picture->Object().position;
    player->Press(box.Middle());
    // The finger circles within 0.1 to 0.9 of the box, one radian a step, until the picture leaves
    // its place. The limit of 100 keeps the test from running for ever if it never trembles.
    for (int i = 0; picture->Object().position == home; ++i) {
        ASSERT_LT(i, 100) << "it trembles when it is too much";
        player->Move(box.At({0.5f + 0.4f * std::sin(float(i)), 0.5f + 0.4f * std::cos(float(i))}));
    }
    player->Shoot("wrong");
    player->Wait(0.6);
    // The trembling has to end exactly where it began, or the picture would drift a little with
    // each mistake.
    EXPECT_EQ(home, picture->Object().position);
    for (int i = 0; i < 60; ++i) player->Move(box.At({0.5f + 0.4f * std::sin(float(i)), 0.5f + 0.4f * std::cos(float(i))}));
    EXPECT_EQ(count(Kiv::Painting::ToTexel(wrong)), 0) << "one touch errs once: it paints here no more before it has lifted";
    const Vec2 squid = PixelOf(Level().GetBelow<Squids>()->GetSquid(region.ColorId())->Object());
    // The right colour is chosen while the finger that erred is still down. Both then lift, and
    // the new touch in PaintRightly() must be allowed to paint again.
    player->Press(squid, 1);                                // the other hand is quicker
    player->Lift(1);
    player->Lift();
    PaintRightly(region);
    ASSERT_TRUE(region.IsPaintCompleted()) << "it takes colour again, though the thumb rests";
    PaintPicture([&](const SubCanvas& region) { PaintRightly(region); });
    player->Until([&] { return !picture; });
}

TEST_P(ColorsStory, AFinishedPictureMayHaveADrawingOfItsOwn) {
    // Set before the painting, because the finished canvas is looked at as soon as the last region
    // is complete.
    Picture()->UpdateFinalAsset("colors/sea/easel");
    PaintPicture([&](const SubCanvas& region) { PaintRightly(region); });
    player->Wait(0.6);
    player->Shoot("own");
    const SceneObject& finished = Picture()->Object().GetBelow<CompletedCanvas>()->Object();
    EXPECT_EQ("colors/sea/easel", finished.Find("Final")->Get<Sprite>()->art);
    EXPECT_FALSE(finished.Find("Lines"));
}

/// A monster may have any colours, so the hand leads on with the one in use where that is the next.
TEST_P(ColorsStory, TheHandGoesOnWithAnyColour) {
    // The first player has to end before a new one can begin with other assets. The files written
    // here are found through start.assets.
    player.reset();
    const auto assets = folder / "monster";
    Files::Write(assets / "data/colors/Difficulties.json", R"({ "type": "DifficultyPool", "levelsPerSession": 1, "difficultySettings": [ { "levelGeneratorPool": { "levelGenerators": [
        { "name": "One", "template": "data/colors/Pictures", "canvases": ["colors/pictures/Monster"], "squidCount": 7 } ] } } ] })");
    start.assets = {assets};
    Begin();
    player->Wait(4);                                        // all squids are up
    const auto& regions = Picture()->SubCanvases();
    Choose(regions[0]->ColorId());
    // Region 2 is completed with the colour of region 0, which proves that this picture takes any
    // colour.
    Rub(*regions[2], {PixelsOf(*regions[2])});
    player->Lift();
    player->Wait(0.5);
    ASSERT_FALSE(regions[0]->IsPaintCompleted());
    // Each round does what the hand shows. If the hand didn't lead on to region 0, the limit of 20
    // would end the test.
    for (int times = 0; !regions[0]->IsPaintCompleted(); ++times) {
        ASSERT_LT(times, 20) << "the hand shows the same for ever";
        FollowTheHand(*player);
    }
}

TEST_P(ColorsStory, TheWindowIsTurned) {
    BeginAt(10);
    const auto areWhole = [] { return std::ranges::all_of(Level().GetAllBelow<Squid>(), [](const auto& squid) { return IsWhole(*squid->template Get<Collider>()); }); };
    EXPECT_TRUE(areWhole());
    // One region is painted in each of the three windows, so the squids and the paper must answer
    // in each layout. The picture needs at least three regions.
    for (const Vec2& window : {Vec2(720, 1280), Vec2(1280, 720), Vec2(720, 1280)}) {
        player->app.Resize(window);
        player->Wait(1);
        EXPECT_TRUE(areWhole()) << "all of them have room in a window of " << window.x;
        PaintRightly(*NextRegion());
    }
    // The level begins again, this time upright, and is turned after 0.1, so the squids must find
    // their new places while they are still on their way.
    start.size = {720, 1280};
    Begin();                                                // they come up just now
    player->Wait(0.1);
    player->app.Resize({1280, 720});
    player->Wait(2);
    EXPECT_TRUE(areWhole());
    Begin();
    player->Wait(0.1);
    const auto all = Level().GetAllBelow<Squid>();
    // The first squid whose collider is awake can be touched already. There must be one by now, as
    // the result is used without a check.
    const auto eager = *std::ranges::find_if(all, [](const auto& squid) { return squid->template Get<Collider>()->IsAwake(); });
    // The mouth has to be a little above the lower edge, or the tap would fall outside the window.
    player->Until([&] { return PixelOf(eager->MouthParticlePoint()).y > 20; });
    Tap(eager->MouthParticlePoint());                       // while it comes up
    player->Wait(1.5);
    // The tapped squid has to end at the easel: its way up must not carry it back to its place in
    // the row.
    EXPECT_LT(distance(eager->Object().WorldPosition(), Level().Find("Squids/Easel")->WorldPosition()), 0.01f);
}

/// A session asks for more than there are; one of them is broken, and one has no colours.
TEST_P(ColorsStory, PicturesRunOut) {
    player.reset();
    const auto assets = folder / "more";
    // This picture takes the apple and leaves both of its regions without a colour.
    Files::Write(assets / "templates/colors/Grey.json", R"({ "template": "colors/pictures/Apple", "set": { "Apple/SubCanvas.colorId": "Unassigned", "Leaf/SubCanvas.colorId": "Unassigned" } })");
    // Five levels are asked for and three assets are named. One is a squid and no picture, one has
    // no colours, so only the apple can be painted.
    Files::Write(assets / "data/colors/Difficulties.json", R"({ "type": "DifficultyPool", "levelsPerSession": 5, "difficultySettings": [ { "levelGeneratorPool": { "levelGenerators": [
        { "name": "Few", "template": "data/colors/Pictures", "canvases": ["colors/pictures/Apple", "colors/Squid", "colors/Grey"], "squidCount": 2 } ] } } ] })");
    start.assets = {assets};
    // These messages are expected, one for each of the three troubles: the squid, the grey picture
    // and the lack of levels.
    Begin({"no picture to colour", "no squid has a colour", "you need to create more level"});
    player->Wait(1);
    // One picture is enough here, after which the session must still end properly.
    PaintPicture([&](const SubCanvas& region) { PaintRightly(region); });
    UntilNext("all ");
}
