/*
 * Paints in the Brushes scene with taps and drags, then reads the bytes of the textures to see
 * what has changed. Each test starts a player of its own, so no paint or menu setting passes from
 * one to the next. Within a test the order counts, because each step paints on what the steps
 * before have left. The flat sheets are judged by one texel, the cubes by whether any byte is no
 * longer 255.
 */
#include "engine/driver/Player.h"
#include "game/painting/Painting.h"
#include <gmock/gmock.h>

using Kiv::Painting::Texel;

// Copies the four bytes at 480, 480, so the result stays the same while painting goes on. The
// sheet must have a Painting.
static Texel MiddleOf(const Player& player, const char* sheet) {
    const std::uint8_t* middle = player.Find(sheet)->Get<Kiv::Painting::Painting>()->GetCurrentTexture().Pixels().At(480, 480);
    return {middle[0], middle[1], middle[2], middle[3]};
}

TEST(Brushes, FingersAndThingsPaint) {
    Player player("Brushes");
    const Texel WHITE(255), RED{225, 42, 58, 255}, CUT{225, 42, 58, 0}, SKY{144, 221, 255, 255};
    // Each brush meets what the last one left. The scissors keep the red and only take alpha to 0,
    // the sponge has to bring back even what was cut out, and the second sponge clears the sky of
    // the bucket.
    const struct { const char* brush; Texel after; } cases[] = {{"Paint", RED}, {"Scissors", CUT}, {"Sponge", WHITE}, {"Bucket", SKY}, {"Sponge", WHITE}};
    for (const auto& one : cases) {
        player.Tap(std::string("Screen/Buttons/") + one.brush);
        player.Tap("Heart");
        EXPECT_EQ(MiddleOf(player, "Heart"), one.after) << one.brush;
    }
    EXPECT_EQ(MiddleOf(player, "Sheet"), WHITE);
    player.Drag("Ball", "Sheet");
    player.Wait(0.2);
    EXPECT_NE(MiddleOf(player, "Sheet"), WHITE) << "the ball has been there";
    player.Shoot("ball");
}

/// Each setting is seen where it matters, and counts at once.
TEST(Brushes, AMenuMakesThem) {
    Player player("Brushes");
    player.Tap("Screen/Open");
    // The short wait lets the menu follow the last tap before its rows are read.
    const auto seen = [&] {
        player.Wait(0.1);
        std::string all;
        for (const char* row : {"Stamps", "Line", "Own", "Colors", "Channels"})
            if (player.Find(std::string("Screen/Menu/") + row)->IsActive()) all += std::string(row) + " ";
        return all;
    };
    // Each round checks the rows first and then taps on to the next type. The sixth tap comes
    // round to the first type again, whose rows, without Colors, are expected below.
    for (const char* rows : {"Stamps Line Own Colors Channels ", "Stamps Line Own Colors ", "Stamps Line Own Colors ", "Stamps Own Colors ", "Stamps Line Own Colors ", "Colors "}) {
        EXPECT_EQ(rows, seen());
        player.Tap("Screen/Menu/Type");
    }
    player.Tap("Screen/Menu/Own");
    EXPECT_EQ("Stamps Line Own Channels ", seen());
    player.Tap("Screen/Menu/Own");

    const Vec2 onSheet(840, 450);
    player.Tap(onSheet);
    EXPECT_EQ(MiddleOf(player, "Sheet"), Texel(255)) << "a finger doesn't paint here";
    player.Tap("Screen/Menu/Listed");
    player.Tap("Screen/Menu/Stamps/New");
    player.Wait(0.1);
    player.Tap("Screen/Menu/Own");
    player.Tap("Screen/Menu/Colors/sky");
    // With red switched off, the sky of 144, 221, 255 changes only the other channels. The white
    // sheet keeps its red of 255, which gives 255, 221, 255.
    player.Tap("Screen/Menu/Channels/Red");
    player.Tap(onSheet);
    EXPECT_EQ(MiddleOf(player, "Sheet"), Texel(255, 221, 255, 255)) << "sky without red";
    // Four bytes make one colour, each divided by 255: 51 becomes 0.2 and 102 becomes 0.4.
    const std::uint8_t sky[] = {255, 221, 255, 255, 0, 51, 102, 0};
    EXPECT_THAT(Kiv::Painting::Utils::BytesToColor(sky), testing::ElementsAre(Color{1, 221 / 255.0f, 1, 1}, Color{0, 0.2f, 0.4f, 0}));
}

/// Things can be made paintable at any time, in depth too.
TEST(Brushes, LeadToCubes) {
    Player player("Brushes");
    player.Tap("Screen/InDepth");
    player.Until([&] { return bool(player.world.Scene().Find("PaintingDemo")); }, 5);
    player.Wait(1);
    // A cube without a Painting counts as unpainted, so this can also be asked before anything is
    // activated.
    const auto isPainted = [&](const char* cube) {
        const auto painting = player.Find(cube)->Get<Kiv::Painting::Painting>();
        return painting && std::ranges::any_of(painting->GetCurrentTexture().Pixels().pixels, [](std::uint8_t byte) { return byte != 255; });
    };
    EXPECT_TRUE(isPainted("BasicDemo/Cube")) << "by a pen that sways by itself";
    player.Tap("PaintingDemo/One");
    EXPECT_FALSE(isPainted("PaintingDemo/One"));
    player.Tap("Screen/Activate");
    player.Wait(0.1);
    player.Tap("PaintingDemo/One");
    EXPECT_TRUE(isPainted("PaintingDemo/One"));
    EXPECT_FALSE(isPainted("PaintingDemo/Two"));
}
