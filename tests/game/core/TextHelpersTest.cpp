/*
 * Checks two helpers that change how a text is laid out: one gives all texts of a group the same
 * letter size, the other bends a line of letters around a circle. The tests build texts in an
 * empty world, let frames pass so that the layout follows, and then read the sizes or the corners
 * of the letters. Texts and circles are also changed, moved and destroyed on the way, because the
 * helpers have to notice that by themselves.
 */
#include "game/core/text/CurvedText.h"
#include "game/core/text/TextSizeEqualizer.h"
#include <gtest/gtest.h>

using KivoWorld::Core::CurveText::TextProOnACircle;
using KivoWorld::Core::Helpers::Text::TextSizeEqualizer_Text;
using KivoWorld::Core::Helpers::Text::TextSizeEqualizer_WorldText;

class TextHelpers : public testing::Test {
protected:
    TextHelpers() { _world.resources.folders = {"build/content", "assets"}; }
    SceneObject& Write(const std::string& words, float height = 0) {
        SceneObject& object = _world.MakeObject(_world.Root(), words);
        object.size = {500, height};
        object.Add<Text>()->source = words;
        return object;
    }
    /// A text whose rectangle leaves room for letters of this size, in a group.
    template <class Equalizer> Ref<Text> Join(float size, int group) {
        // The rectangle is a quarter higher than the letters, so size 24 gets a height of 30; the
        // width of 500 is ample for one word and leaves the height to decide.
        SceneObject& object = Write("Word", size * 1.25f);
        object.Add<Equalizer>()->Equalize(group);
        return object.Get<Text>();
    }
    void Frames(int count) { while (count--) _world.Frame(); }

    World _world;
};

TEST_F(TextHelpers, AGroupSharesTheSmallestSizeThatEverFitted) {
    std::vector<Ref<Text>> texts = {Join<TextSizeEqualizer_Text>(30, 2), Join<TextSizeEqualizer_Text>(24, 2), Join<TextSizeEqualizer_Text>(27, 2)};
    const auto other = Join<TextSizeEqualizer_Text>(28, 3);
    // The same group number but another kind of equalizer: it keeps its 29 and does not join the
    // others at 24.
    const auto inScene = Join<TextSizeEqualizer_WorldText>(29, 2);
    const auto expectAll = [&](float size) {
        for (const Ref<Text>& text : texts) {
            EXPECT_NEAR(text->size, size, 0.3f);
            EXPECT_EQ(text->smallest, 0);
        }
    };
    Frames(3);
    expectAll(24);
    EXPECT_NEAR(other->size, 28, 0.3f);
    EXPECT_NEAR(inScene->size, 29, 0.3f);

    texts.push_back(Join<TextSizeEqualizer_Text>(35, 2));
    Frames(3);
    expectAll(24);
    texts.front()->Object().Destroy();
    // Replaces the reference to the destroyed text, which expectAll would otherwise follow.
    texts.front() = Join<TextSizeEqualizer_Text>(20, 2);
    Frames(3);
    expectAll(20);

    const auto leaves = std::exchange(texts.back(), Join<TextSizeEqualizer_Text>(16, 2));
    // Its own rectangle would take 35, but group 3 already stands at 28.
    leaves->Get<TextSizeEqualizer_Text>()->Equalize(3);
    Frames(3);
    expectAll(16);
    EXPECT_NEAR(leaves->size, 28, 0.3f) << "it goes with its new group";
}

TEST_F(TextHelpers, LettersStandOnTheCircleAndPointAwayFromItsMiddle) {
    SceneObject& object = Write("MOM MOM");
    const auto text = object.Get<Text>();
    const auto circle = object.Add<TextProOnACircle>();
    const auto expectRing = [&](float radius) {
        for (const Letter& letter : text->Letters()) {
            if (!letter.isVisible) continue;
            // Finds the baseline as a share of the ink's height: with ink from -2 to 18 and the
            // baseline at 0 it lies at 0.1. Round letters can reach below the baseline, so the
            // lower edge itself need not lie on the ring.
            const Vec2 foot = letter.At({0.5f, (letter.baseline - letter.ink.from.y) / letter.ink.Size().y}), head = letter.At({0.5f, 1});
            EXPECT_NEAR(glm::length(foot), radius, 0.01f);
            EXPECT_NEAR(glm::dot(glm::normalize(head - foot), glm::normalize(foot)), 1, 1e-4f);
        }
    };
    circle->m_radius = 200;
    Frames(2);
    expectRing(200);
    // Shows that the letters are spread along the ring; a pile at its top would pass the ring
    // check too.
    EXPECT_LT(text->Letters().front().corners[0].x, -100);

    circle->m_radius = 150;                                 // each kind of change bends it again, before it is seen
    Frames(1);
    expectRing(150);
    text->source = "MOM";
    Frames(1);
    expectRing(150);
    EXPECT_NEAR(text->Letters()[1].corners[0].y, text->Letters()[1].corners[1].y, 0.2f);       // the middle one stands upright
    object.size.x = 400;
    Frames(1);
    expectRing(150);
    // No letters are left to bend, and a frame has to get through that as well.
    text->source = "";
    Frames(1);
}
