// Whatever stands in the six rooms: a finger finds it, and something happens.
#include "common/input/KivRaycastReceiver.h"
#include "common/sound/SoundPlayer.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Stage.h"
#include "engine/driver/Player.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"
#include <gtest/gtest.h>

using namespace KivoWorld;

// Runs one test for each of six rooms and touches the things in it one after the other. The
// fixture starts the house and sends the characters away, and Look turns the camera to the room.
// For each thing Spots proposes pixels, and FaultOf taps them until a receiver of that thing hears
// one, then compares its state, the camera and the sounds with those before the tap. An empty text
// means no fault, so a failure names the thing and what is wrong with it.
struct Room { const char* name; Vec3 place; };

class Rooms : public testing::TestWithParam<Room> {
protected:
    Rooms() {
        player.Wait(5);
        for (const auto& hero : House::ActorBridge::All()) {        // nobody stands before anything
            hero->Actor()->DisableActor();
            // The rooms lie between -12.8 and 12.8, so 60 is far beside all of them.
            hero->Object().SetWorldPosition({60, 0, 0});
        }
    }
    void Look() {
        Core::Messaging::MessageCenter::Instance().TriggerEvent(Core::Messaging::MessageID::House_CameraSnapToPosition, GetParam().place);
        player.Wait(0.2);
    }
    /// What only makes a room, or the weather.
    static bool IsBuilding(const SceneObject& thing) {
        static const std::set<std::string> NAMES{"Wall", "Wainscot", "Floor", "Beam", "Garden", "View", "Night", "Window", "PortholeFrame", "Day", "Cable", "Choices"};
        // The whole name has to match. A thing called Window2 would be tested.
        return NAMES.contains(thing.name);
    }
    /// Where the child may see the thing: middles and quarters of its drawings.
    static std::vector<Vec2> Spots(const SceneObject& thing) {
        std::vector<Vec2> spots;
        for (const auto& part : thing.GetAllBelow<Sprite>()) {
            const Box area = part->Area();
            // Shares of the drawing's area, counted from its lower corner: with a corner at (2, 1)
            // and a size of (4, 2), the share (0.75, 0.5) is the point (5, 2).
            for (const Vec2& share : {Vec2(0.5f, 0.5f), {0.25f, 0.5f}, {0.75f, 0.5f}, {0.5f, 0.25f}, {0.5f, 0.75f}, {0.1f, 0.5f}, {0.9f, 0.5f}, {0.5f, 0.95f}}) {
                const auto pixel = The<Stage>().ToPixels(part->Object(), Vec3(area.from + area.Size() * share, 0));
                // Drops what is hidden, has no pixel, lies outside the window or is covered by
                // something on the stage, as a tap there would not reach the room.
                if (part->Object().IsActive() && pixel && Box{{0, 0}, The<Stage>().size}.Has(*pixel) && !The<Stage>().At(*pixel)) spots.push_back(*pixel);
            }
        }
        return spots;
    }
    // A set of numbers, so a sound that starts again while the same one is playing does not count
    // as new.
    std::set<int> Sounds() const {
        std::set<int> all;
        for (const auto& player : World::Get().All<KivCommon::SoundPlayer>())
            for (const auto& sound : player->PlayingSounds()) all.insert(sound->EventID());
        return all;
    }
    /// Whether a finger finds it anywhere, and then something sounds or changes.
    std::string FaultOf(const SceneObject& thing) {
        // Listens to every receiver below the thing, so a tap that lands on a neighbour is not
        // taken for a hit.
        struct Ear : Tracked { bool isHeard = false; void Hear(KivRaycastHit) { isHeard = true; } } ear;
        for (const auto& receiver : thing.GetAllBelow<KivRaycastReceiver>()) receiver->OnTouch.Add(&ear, &Ear::Hear);
        const std::string path = thing.Path();
        for (const Vec2& spot : Spots(thing)) {
            // Taken anew before each tap, so that what earlier misses have set off is not counted
            // as the answer.
            const std::string before = player.Dump(path), eye = player.Dump("Eye");
            const auto sounds = Sounds();
            player.Tap(spot);
            player.Wait(0.3);
            // A miss leads on to the next spot. The first hit decides, whatever the other spots
            // might do.
            if (!ear.isHeard) continue;
            const auto now = Sounds();
            // True only if no new sound has come: from {3, 7} to {3} is still the same, from {3,
            // 7} to {3, 9} is an answer. Both sets are sorted, as includes demands.
            const bool isSame = player.Dump(path) == before && player.Dump("Eye") == eye && std::ranges::includes(sounds, now);
            return isSame ? "gives no answer" : "";
        }
        return "is not found";
    }

    Player player{"House"};
};

TEST_P(Rooms, AnswerEverywhere) {
    Look();
    int things = 0;
    for (const auto& thing : player.Find(GetParam().name)->Children()) {
        if (!thing || !thing->IsActive() || IsBuilding(*thing) || thing->GetAllBelow<Sprite>().empty()) continue;
        EXPECT_EQ(FaultOf(*thing), "") << thing->Path();
        ++things;
        // An answer may have moved the camera, so it goes back before the next thing is searched.
        Look();
    }
    // Keeps the test from passing on a room in which nearly everything was skipped.
    EXPECT_GE(things, 6);
}

// Both "Lower/" and "Upper/" have six letters, so cutting them leaves "Kitchen" or "Bedroom". A
// slash is not allowed in a test's name.
INSTANTIATE_TEST_SUITE_P(All, Rooms, testing::Values(Room{"Lower/Kitchen", {-12.8f, 0, 0}}, Room{"Lower/LivingRoom", {0, 0, 0}}, Room{"Lower/PlayCorner", {12.8f, 0, 0}},
    Room{"Upper/Bathroom", {-12.8f, 23.6f, 0}}, Room{"Upper/Bedroom", {0, 23.6f, 0}}, Room{"Upper/Balcony", {12.8f, 23.6f, 0}}), [](const auto& info) { return std::string(info.param.name).substr(6); });
