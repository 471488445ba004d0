// Each game finds what is right for a child: harder levels for one who makes no mistakes, none for one who only scribbles.
#include "engine/device/Files.h"
#include "tests/tools/GameStory.h"
#include "tests/tools/Hand.h"
#include <regex>

class SkillStory : public GameStory {
protected:
    SkillStory() : GameStory("FeedFish") {}

    /// The games as they are, but a look at the hand costs no points: so a story knows what is right without asking each game.
    void LetTheHandBeFree() {
        const auto free = folder / "free";
        for (const auto& file : std::filesystem::recursive_directory_iterator("assets")) {
            if (file.path().extension() != ".json") continue;
            const std::string text = Files::Read(file.path()).value();
            if (text.find("removePerHint") != std::string::npos) Files::Write(free / std::filesystem::relative(file.path(), "assets"), std::regex_replace(text, std::regex(R"("removePerHint": \d+)"), R"("removePerHint": 0)"));
        }
        start.assets = {free};
    }
};
INSTANTIATE_TEST_SUITE_P(Fps, SkillStory, testing::Values(30));

TEST_P(SkillStory, WhoMakesNoMistakesFindsTheHardestLevels) {
    LetTheHandBeFree();
    for (const std::string& game : GAMES) {
        start.scene = game;
        Begin();
        const int hardest = Game().LevelGetter()->DifficultyCount() - 1;
        const auto type = Game().MinigameType();
        while (Game().DifficultyLevel() < hardest) {
            ASSERT_LT(Played(type), 20) << game << " at " << Game().DifficultyLevel();
            for (int step = 0; step < 500 && !heard.ends_with("all "); ++step) FollowTheHand(*player);
            ASSERT_TRUE(heard.ends_with("all ")) << game << " at " << Game().DifficultyLevel();
            Begin();
        }
        EXPECT_LE(Played(type), 20) << game;
    }
}

TEST_P(SkillStory, WhoOnlyCopiesTheHandDoesNotRise) {
    for (const std::string& game : GAMES) {
        start.scene = game;
        for (int round = 0; round < 2; ++round) {
            Begin();
            for (int step = 0; step < 500 && !heard.ends_with("all "); ++step) FollowTheHand(*player);
            EXPECT_TRUE(heard.ends_with("all ")) << game;
        }
        EXPECT_LT(Skill(Game().SaveId()), 5) << game << ": the next difficulty begins at 10";
    }
}

TEST_P(SkillStory, WhoOnlyScribblesDoesNotRise) {
    for (const std::string& game : GAMES) {
        start.scene = game;
        Begin();
        std::uint64_t hands = 5;                            // other ones in each level: the same would be lucky again and again
        for (const double end = player->world.clock() + 60; player->world.clock() < end;) Scribble(end - player->world.clock(), hands++);
        EXPECT_EQ(0, Game().DifficultyLevel()) << game;
    }
}
