// The first visit to the house, from the title on.
#include "common/input/KivRaycastReceiver.h"
#include "engine/draw/Sprite.h"
#include "game/house/characters/body/ActorBridge.h"
#include "tests/tools/ByEye.h"
#include "tests/tools/Travel.h"

using namespace KivoWorld;

// Plays from the title into the house in various windows and checks that the two characters do not
// cover each other and that everything touchable comes free of the buttons at some time. Walk
// pulls each floor to and fro and calls Look after every pull. Look moves things from Hidden into
// seen once they stand free, and whatever Hidden still holds at the end is a failure. As seen is
// kept for the whole test, a thing has to be free only once.
class FirstVisit : public ByEye {
protected:
    static bool IsFree(Vec2 pixel) { return Box{{0, 0}, The<Stage>().size}.Has(pixel) && !The<Stage>().At(pixel); }
    /// What can be touched on a floor, and was still in part under something whenever it came by.
    std::set<std::string> Hidden(const char* floor) const {
        std::set<std::string> all;
        // Only things whose drawing is active are asked for. They are told apart by path, so two
        // with the same path count as one.
        for (const auto& thing : player.Find(floor)->GetAllBelow<KivRaycastReceiver>())
            if (const auto part = thing->Object().GetBelow<Sprite>(); part && part->Object().IsActive() && !seen.contains(thing->Object().Path())) all.insert(thing->Object().Path());
        return all;
    }
    void Look(const char* floor) {
        // Hidden returns a set of its own, so adding to seen inside the loop does not disturb it.
        for (const std::string& path : Hidden(floor)) {
            const auto part = player.Find(path)->GetBelow<Sprite>();
            const Box area = part->Area();
            bool isFree = true;
            // Goes 40 percent of the size out from the middle, but 0.8 at most: a thing 1 wide is
            // checked 0.4 to each side, one 10 wide only 0.8 instead of 4.
            const Vec2 half = min(area.Size() * 0.4f, Vec2(0.8f));          // of a long one some is enough
            // Middle, left, right and above must be free at the same moment. The lower part is not
            // asked for.
            for (const Vec2& side : {Vec2(0, 0), {-1, 0}, {1, 0}, {0, 1}}) {
                const auto pixel = The<Stage>().ToPixels(part->Object(), Vec3(area.Middle() + half * side, 0));
                isFree = isFree && pixel && IsFree(*pixel);
            }
            if (isFree) seen.insert(path);
        }
    }
    /// With the finger on the floor, from end to end.
    void Walk(const char* floor) {
        // The finger needs a height where it pulls the floor: 384 in a window of 720 by 1280,
        // about 22 in one of 1280 by 720.
        const float y = window.y * (window.x < window.y ? 0.3f : 0.03f);
        // First thirty pulls to the right, then thirty to the left. At a width of 1280 each goes
        // between about 486 and 794.
        for (const float way : {1.0f, -1.0f})
            for (int pull = 0; pull < 30; ++pull) {
                player.Drag(Vec2(window.x * (0.5f - 0.12f * way), y), Vec2(window.x * (0.5f + 0.12f * way), y), 0.5);
                player.Wait(0.4);
                Look(floor);
            }
        // Gathered into one text, so that a failure lists everything that was left over.
        std::string left;
        for (const std::string& thing : Hidden(floor)) left += thing + "\n";
        EXPECT_EQ(left, "") << "stays under a button";
    }

    std::set<std::string> seen;
};
IN_EVERY_WINDOW(FirstVisit);

TEST_P(FirstVisit, IsGreetedByBoth) {
    TapWhenItCanBeSeen("Scenery/Start");
    TapWhenItCanBeSeen("Home/House");
    player.Until("LivingRoom/Television");
    const auto kivo = House::ActorBridge::GetActor(1), mibu = House::ActorBridge::GetActor(2);
    float nearest = 100;
    // Looks at every frame for five seconds. A single one in which they come within 1.5 of each
    // other is enough to fail.
    for (const double end = player.world.clock() + 5; player.world.clock() < end; player.Frame())
        nearest = std::min(nearest, std::abs(kivo->Object().WorldPosition().x - mibu->Object().WorldPosition().x));
    EXPECT_GT(nearest, 1.5f) << "one hides the other";
}

TEST_P(FirstVisit, FindsEverythingFree) {
    player.shots = "build/shots/FirstVisit" + std::to_string(int(window.x));
    TapWhenItCanBeSeen("Scenery/Start");
    TapWhenItCanBeSeen("Home/House");
    // The set may not be there yet, so Find comes first, and PixelOf is asked only once it exists.
    player.Until([&] { return player.Find("Television/Design") && IsFree(player.PixelOf("Television/Design")); }, 20);
    player.Tap("Television/Design");
    player.Wait(0.5);
    player.Shoot("arrives");
    EXPECT_TRUE(player.Find("Television/On")->IsActive()) << "it answers at once";
    EXPECT_TRUE(IsFree(player.PixelOf("LivingRoom/Radio"))) << "and stands free";
    Walk("House/Lower");
    EXPECT_FALSE(player.Find("Book/Open")->IsActive()) << "who plays is left alone";
    TapWhenItCanBeSeen("Ways/Below/Up");
    player.Wait(4);
    Walk("House/Upper");
    for (const auto& hero : House::ActorBridge::All()) EXPECT_TRUE(hero->IsIn(House::VisibilityZone::CAMERA)) << hero->Object().name << " has come along";
    player.Shoot("upstairs");
    TapWhenItCanBeSeen("Usual/Menu");
    player.Wait(1.5);
    player.Shoot("book");
    player.Tap("Featured/Window/Tiles/GameIcebreaker");
    Come(player, "Playables");
}
