// Which words come, and how their letters stand.
#include "engine/draw/Sprite.h"
#include "engine/draw/Stage.h"
#include "game/minigames/icebreaker/IcebreakerLevelBuilder.h"
#include "game/minigames/icebreaker/IcebreakerWord.h"
#include "game/minigames/icebreaker/SpriteFramePlayer.h"
#include "game/playables/loop/PrefabComponentsCache.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Playables;
using namespace KivoWorld::Playables::CategoryGames::IceBreaker;

class Words : public testing::Test {
protected:
    Words() {
        world.resources.folders = {"build/content", "assets"};
        world.LoadProject();
        // Fixed here because the limit of 5.13 in FitOnTheScreen holds for this stage together
        // with the camera below.
        The<Stage>().size = {1280, 720};
        world.resources.memory["templates/stage.json"] = R"({ "name": "Stage", "children": [
            { "name": "Camera", "tag": "MainCamera", "position": [0, 0, -10], "Camera": { "size": 3.6 } }, { "name": "Level", "template": "icebreaker/Level" } ] })";
        word = world.Template("stage").Instantiate()->GetBelow<IcebreakerWord>();
    }
    World world;
    Ref<IcebreakerWord> word;
};

TEST_F(Words, NoneComesTwice) {
    world.resources.memory["data/few.json"] = R"({ "type": "IcebreakerLevelBuilder", "words": ["Cat", "Dog", "Cat", "Sun"] })";
    auto& builder = world.Load<IcebreakerLevelBuilder>("data/few");
    PlayedMinigame played;
    std::vector<std::string> chosen;
    // Each word is entered in played before the next is asked for, and null ends the loop. Cat is
    // listed twice but may come only once.
    while (const auto next = builder.GetRandomParameters(played)) {
        played.MinigameParameters.push_back(next);
        chosen.push_back(dynamic_cast<const IcebreakerParameters&>(*next).targetWord);
    }
    EXPECT_THAT(chosen, testing::UnorderedElementsAre("Cat", "Dog", "Sun"));
}

TEST_F(Words, AreChosenByTheDifficulty) {
    world.resources.memory["ice.json"] = R"({ "type": "IcebreakerModifier", "words": ["BEAR"], "breakCount": 3 })";
    world.Load<DifficultyModifier>("ice").ApplyModifier(*word->Object().GetAbove<PrefabComponentsCache>());
    EXPECT_EQ("BEAR", word->TargetWord());
}

TEST_F(Words, FitOnTheScreen) {
    // The scale starts from at most 1 and may only stay or fall as the texts get longer.
    float before = 1;
    for (const std::string text : {"CAT", "WHALE", "WWWWWWWWWW"}) {
        // Two letters are to be missing, and with false as the last argument they are the first
        // two, at 0 and 1.
        word->Initialize(2, 3, false);
        word->Reset(text, 1);
        ASSERT_EQ(text.size(), word->LetterPos().size());
        EXPECT_LE(word->LetterPos().back().x, 5.13f) << text;
        for (std::size_t i = 1; i < text.size(); ++i) {
            const auto width = [&](char letter) { return Sprite::AreaOf(std::string("figures/") + letter).Size().x; };
            // Positions are centres, so two neighbours stay apart only if their distance is more
            // than half of both widths at the current scale.
            EXPECT_GT(word->LetterPos()[i].x - word->LetterPos()[i - 1].x, word->LetterScale() * (width(text[i]) + width(text[i - 1])) / 2) << text;
        }
        EXPECT_LE(word->LetterScale(), before);
        before = word->LetterScale();
        ASSERT_EQ(2u, word->MissingLetters().size());
        EXPECT_EQ(0, word->MissingLetters()[0].Pos);
        EXPECT_EQ(1, word->MissingLetters()[1].Pos);
    }
    EXPECT_LT(before, 0.2f) << "the last one had to shrink";
}

TEST_F(Words, LoseNoBlanks) {
    // The text has five characters but three letters. With three to lose, a blank chosen by
    // mistake would push out a letter; twenty turns give chance room to show it.
    word->Initialize(3, 3, true);
    for (int i = 0; i < 20; ++i) {
        word->Reset("A B C", 1);
        std::string missing;
        for (const auto& letter : word->MissingLetters()) missing += letter.Letter;
        EXPECT_EQ("ABC", missing);
    }
}

TEST_F(Words, PicturesAreFlippedOnceOrForEver) {
    // A quarter of a second passes each time the clock is read. At 2 pictures a second, one lasts
    // for two such steps, which is why only every second frame is noted: 16 frames give 8 digits.
    world.clock = [now = 0.0]() mutable { return now += 0.25; };
    // Once stays on the last picture, 2, and stops playing; Loop goes from 2 back to 0 and plays
    // on.
    for (const auto& [mode, shown] : {std::pair(SpriteFramePlayer::eMode::Once, "01222222"), std::pair(SpriteFramePlayer::eMode::Loop, "01201201")}) {
        SceneObject& object = world.MakeObject(world.Scene(), "Flip");
        object.Add<Sprite>();
        const auto player = object.Add<SpriteFramePlayer>();
        player->sprites = {"pictures/star", "pictures/egg", "pictures/key"};
        player->framespersecond = 2;
        player->mode = mode;
        player->Play();
        std::string seen;
        for (int i = 0; i < 16; ++i) {
            world.Frame();
            if (i % 2 == 0) seen += std::to_string(player->frameIndex);
        }
        EXPECT_EQ(shown, seen);
        EXPECT_EQ(mode == SpriteFramePlayer::eMode::Loop, player->playing);
    }
}
