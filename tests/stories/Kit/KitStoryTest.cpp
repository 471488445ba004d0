/*
 * Plays the Kit scene through a simulated player and checks what can be heard and when a high five
 * reports its end. Heard asks the SoundPlayer at a named path for its playing sounds, so the
 * music, the effects and the feedback are looked at one by one. Time passes only through the
 * driver, and the expected sounds depend on the seconds spent before each check.
 */
#include "common/sound/SoundPlayer.h"
#include "engine/driver/Player.h"
#include "game/playables/session/PlayablesEnding.h"
#include <gmock/gmock.h>

using testing::ElementsAre, testing::StartsWith;

/// What is heard, without what fades away.
static std::vector<std::string> Heard(const Player& player, const std::string& by) {
    std::vector<std::string> names;
    // A muted or fading sound is still in the playing list. It is skipped here, so a silenced tune
    // gives an empty result while its time runs on.
    for (const auto& event : player.Find(by)->Get<KivCommon::SoundPlayer>()->PlayingSounds())
        if (!event->IsFadingOut() && !event->Sound().audioSource->mute) names.push_back(event->Name());
    return names;
}

TEST(Kit, ItsMusicAndVoices) {
    Player player("Kit");
    player.Wait(0.5);
    EXPECT_THAT(Heard(player, "Sounds/Music"), ElementsAre()) << "a moment to arrive";
    player.Wait(4.5);
    const auto music = player.Find("Sounds/Music")->Get<KivCommon::SoundPlayer>();
    // Reads the last sound in the list, so at least one must be playing when it is called.
    const auto second = [&] { return music->PlayingSounds().back()->Sound().audioSource->Time(); };
    EXPECT_THAT(Heard(player, "Sounds/Music"), ElementsAre("play-merry"));
    const double before = second();

    player.Tap("Quiet");
    EXPECT_THAT(Heard(player, "Sounds/Music"), ElementsAre());
    player.Wait(2);
    player.Tap("Quiet");
    EXPECT_THAT(Heard(player, "Sounds/Music"), ElementsAre("play-merry"));
    // Only 2 s are waited; the other 0.2 s pass in the two taps. A tune that had been paused would
    // still stand near its old second.
    EXPECT_NEAR(second(), before + 2.2, 0.1) << "it ran on silently";

    player.Tap("Tune");
    player.Wait(0.5);
    EXPECT_THAT(Heard(player, "Sounds/Music"), ElementsAre()) << "the old one fades first";
    player.Wait(1);
    EXPECT_THAT(Heard(player, "Sounds/Music"), ElementsAre("play-calm"));
    // The new tune starts at its own beginning and doesn't take over the position of the old one.
    EXPECT_LT(second(), 1);

    player.Tap("Say");
    player.Wait(0.4);
    player.Tap("Say");
    player.Wait(0.4);
    EXPECT_THAT(Heard(player, "Sounds/Effects"), ElementsAre("try-again")) << "one voice at a time";
    player.Tap("Hooray");
    EXPECT_THAT(Heard(player, "Feedback"), ElementsAre("praise"));
}

struct Guest : Tracked {
    void GoHome() { ++goodbyes; }
    int goodbyes = 0;
};

TEST(Kit, EachHighFiveEnds) {
    Player player("Kit");
    player.Wait(0.5);
    const auto ending = player.Find("HighFive")->Get<KivoWorld::Playables::PlayablesEnding>();
    Guest guest;
    ending->OnHighFiveFinished.Add(&guest, &Guest::GoHome);
    struct Case { const char* name; bool isTapped; };
    // One ending serves three rounds. A timer left over from the round without a tap could show up
    // as a second goodbye in the last one.
    for (const Case& one : {Case{"tapped", true}, {"left alone", false}, {"tapped again", true}}) {
        guest.goodbyes = 0;
        player.Tap("Five");
        player.Wait(0.8);
        if (one.isTapped) player.Tap("Hands");
        else {
            // About 0.8 + 2.4 = 3.2 s after Five it is still silent; some 0.55 s later the clap
            // must be heard though nobody tapped.
            player.Wait(2.4);
            EXPECT_THAT(Heard(player, "Sounds/Effects"), ElementsAre()) << "they wait for the child";
            player.Wait(0.3);
        }
        player.Wait(0.25);
        EXPECT_THAT(Heard(player, "Sounds/Effects"), ElementsAre(StartsWith("five-"))) << one.name;
        EXPECT_EQ(guest.goodbyes, 0) << one.name;
        player.Wait(2.1);
        EXPECT_EQ(guest.goodbyes, 1) << one.name;
    }

    player.Tap("Five");
    player.Wait(0.8);
    player.Tap("Hands");
    player.Wait(0.3);
    // Begins again 0.3 s after the tap, before the first goodbye is due. The counter still holds 1
    // from the last round, so 1 after 2.5 s means that the interrupted sequence reported nothing.
    ending->ShowRewardSequence();
    player.Wait(2.5);
    EXPECT_EQ(guest.goodbyes, 1) << "they came back before they had left";
    player.Wait(3.5);
    EXPECT_EQ(guest.goodbyes, 2);
}
