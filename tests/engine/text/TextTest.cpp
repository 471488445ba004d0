/*
 * Checks how a source becomes placed letters, lines and words, and how points lead back to words,
 * links and bytes. The tests with a fixture share a World and one Text below its root: they change
 * a field and then ask Letters, Lines, Area or Words, which answer for the changed text. Font
 * trouble and missing letters are read from the log through a sink. Such a sink refers to a list
 * inside the test, so it has to be taken away before the test returns.
 */
#include "engine/core/World.h"
#include "engine/text/Fonts.h"
#include "engine/text/Text.h"
#include <gmock/gmock.h>

using testing::ElementsAre;

/// One text in a rectangle, on a machine without a display.
struct TextTest : testing::Test {
    World world;
    Ref<Text> text;

    TextTest() {
        world.resources.folders = {"build/content", "assets"};
        text = world.MakeObject(world.Root(), "Text").Add<Text>();
    }
    void Write(const std::string& source, Vec2 room = {0, 0}) {
        text->source = source;
        text->Object().size = room;
    }
    /// Where a part of the shown text stands.
    Vec2 PlaceOf(const std::string& part) {
        // Takes one char per letter, so that an index in this string is also an index in
        // Letters(). A letter beyond ASCII is cut to one byte and cannot be searched for. The part
        // must occur in the shown text, and the point is the middle of its first letter: for
        // "terms" that of the t.
        std::string shown;
        for (const Letter& letter : text->Letters()) shown += char(letter.character);
        return text->Letters()[shown.find(part)].cell.Middle();
    }
};

TEST(Markup, TakesTagsOutAndKnowsWhereEachByteCameFrom) {
    // Indexed by span.kind, so the order has to be that of the kinds.
    static constexpr const char* NAMES[] = {"bold", "slanted", "size", "color", "link", "material", "picture", "place"};
    // Spans count bytes of the shown text, with the end left out: in the first case bold covers
    // bytes 1 and 2 of abcd. A picture or place becomes U+FFFC, three bytes in UTF-8, hence place
    // 1-4. Tags may cross, and one left open reaches to the end of the text.
    const struct { const char *source, *shown, *spans; } CASES[] = {
        {"a<b>b<i>c</i></b>d", "abcd", "bold 1-3, slanted 2-3"},
        {"<size=44>a</size><size=150%>b</size>", "ab", "size 0-1, size 1-2"},
        {"<color=#e0402a>a<color=#00ff0080>b</color></color>", "ab", "color 0-2, color 1-2"},
        {"<a href=\"terms\">a b</a><br><material=x>c</material>", "a b\nc", "link 0-3, material 4-5"},
        {"a<quad name=x size=30 width=1 />b<pic=pictures/star>", "a\uFFFCb\uFFFC", "place 1-4, picture 5-8"},
        {"crossed <b>a<i>b</b>c</i>, open <b>d", "crossed abc, open d", "bold 8-10, slanted 9-11, bold 18-19"},
        // What makes no sense is shown as it stands.
        {"1 < 2 > 1 <3", "1 < 2 > 1 <3", ""},
        {"</b><size=big>a<color=red>b<a href=x y>c</a><a href=x>d", "</b><size=big>a<color=red>b<a href=x y>c</a><a href=x>d", ""},
        {"broken \xC3 letter", "broken \uFFFD letter", ""},
    };
    for (const auto& one : CASES) {
        const Markup markup(one.source, true);
        std::string spans;
        for (const Markup::Span& span : markup.spans)
            spans += (spans.empty() ? "" : ", ") + std::string(NAMES[span.kind]) + " " + std::to_string(span.from) + "-" + std::to_string(span.to);
        EXPECT_EQ(markup.text, one.shown);
        EXPECT_EQ(spans, one.spans) << one.source;
        EXPECT_EQ(Markup(one.shown, false).text, one.shown);
    }
    // One source offset per shown byte and one more for the end: b stands at byte 4 behind its
    // tag, c at 9, and the source is 10 bytes long.
    EXPECT_THAT(Markup("a<b>b</b>c", true).source, ElementsAre(0, 4, 9, 10));
}

TEST_F(TextTest, KnowsWordAndLinkUnderAPointOnEveryLine) {
    Write("Please read <a href=\"terms\">our long terms of use</a>, <b>then</b> play", {200, 0});
    ASSERT_GT(text->Lines().size(), 3u);
    for (const char* word : {"our", "terms", "use"}) EXPECT_EQ(text->LinkAt(PlaceOf(word)), "\"terms\"");
    EXPECT_EQ(text->LinkAt(PlaceOf("then")), "");
    EXPECT_EQ(text->Words()[std::size_t(text->WordAt(PlaceOf("hen")))].text, "then");
    EXPECT_EQ(text->WordAt(PlaceOf(" play")), -1);
    EXPECT_EQ(text->WordAt({1000, 0}), -1);

    const Vec2 away(500, 100);                              // an effect carries the word away
    // Only the corners move; the cell that PlaceOf reads stays. So the word is missed at its old
    // place and hit at the same point plus away: WordAt goes by the corners.
    for (Letter& letter : text->Letters()) for (Vec2& corner : letter.corners) corner += away;
    EXPECT_EQ(text->WordAt(PlaceOf("then")), -1);
    EXPECT_EQ(text->Words()[std::size_t(text->WordAt(PlaceOf("then") + away))].text, "then");
}

TEST_F(TextTest, WordsStandBetweenSpacesWithoutTheSignsAroundThem) {
    // Signs are dropped at the edges of a word and kept inside it, as in Don't, a-b and 3.5. A tag
    // does not part a word, but U+200B does, which gives Thai and Chinese their words without
    // spaces.
    for (const auto& [source, words] : {std::pair("\"Don't!\" she said ... a-b, 3.5 <b>o</b>ne", "Don't|she|said|a-b|3.5|one|"), {"(¿Qué?) – ¡Sí!", "Qué|Sí|"},
                                        {"ที่\u200Bนี่ 你\u200B好。", "ที่|นี่|你|好|"}, {"...", ""}}) {
        Write(source);
        std::string found;
        for (const TextWord& word : text->Words()) found += word.text + "|";
        EXPECT_EQ(found, words);
    }
}

TEST_F(TextTest, ShrinksUntilTheLongestWordAndTheLastLineFit) {
    text->smallest = 4;
    for (const char* source : {"Short", "Donaudampfschifffahrtsgesellschaft", "<size=200%>Big</size> ones",
                               "Many words that need more than one line to find their place in here"}) {
        Write(source, {220, 90});
        const float fitted = text->FittedSize();
        EXPECT_LE(text->Area().Size().x, 220.5f) << source;
        EXPECT_LE(text->Area().Size().y, 90.5f) << source;
        // Nothing was shrunk, so there is no limit to test from above.
        if (fitted == text->size) continue;
        text->smallest = 0;                                 // a little larger would be too large
        // With smallest at 0 the size is used as it is. A fitted 20 would become 21, and one side
        // must then stick out; otherwise the fitting wasted room.
        text->size = fitted * 1.05f;
        EXPECT_TRUE(text->Area().Size().x > 220 || text->Area().Size().y > 90) << source;
        text->size = 36;
        text->smallest = 4;
    }
}

TEST_F(TextTest, MakesLinesAlike) {
    const auto shortest = [&] { return std::ranges::min(text->Lines(), {}, [](const TextLine& line) { return line.area.Size().x; }).area.Size().x; };
    Write("Mibu likes to walk with Kivo", {400, 0});
    const std::size_t count = text->Lines().size();
    ASSERT_GT(count, 1u);
    const float before = shortest(), middle = text->Area().Middle().x;
    text->even = true;
    // Evening out may not cost a line. The shortest line must grow by more than half, and the
    // block keeps its middle.
    EXPECT_EQ(text->Lines().size(), count);
    EXPECT_GT(shortest(), before * 1.5f);
    EXPECT_NEAR(text->Area().Middle().x, middle, 1);
}

/// Signs that nobody sees part the words where a language writes them without spaces. No line begins with a dash between words.
TEST_F(TextTest, BreaksLinesBetweenPartedWordsOnly) {
    text->size = 40;
    struct Case { const char* name; std::string source; int fits; int first; };     // so many letters fit; so many stand in the first line
    // A full-width letter is 40 wide, so a room of 170 takes four and no fifth. The count of the
    // first line includes U+200B: two words of two letters, each with its sign, make 6. With room
    // for 3 the second word goes down whole, which leaves 2 letters and a sign.
    for (const Case& c : std::vector<Case>{
        {"in a word", "云朵\u200b哭泣\u200b星期一", 3, 3}, {"between words", "云朵\u200b哭泣\u200b星期一", 4, 6}, {"no rule without signs", "云朵哭泣星期一", 3, 3},
        {"a single letter ends the phrase", "云朵\u200b名字\u200b呀。\u200b哭泣", 4, 3},
        {"before a dash", "Mama mama — Mibu", 6, 5}, {"behind one that opens speech", "Mama mama —Mibu", 8, 10},
        {"in a foreign word", "新しいパスワードを", 5, 3},
        {"behind a foreign name", "구름, Mibu가 말해요", 5, 4}}) {
        Write(c.source, {float(c.fits) * 40 + 10, 0});
        EXPECT_EQ(c.first, text->Lines().front().count) << c.name;
    }
}

TEST_F(TextTest, FindsTheCaretAgainWhereItWasShown) {
    // Without tags <b> is three letters. The ö takes two bytes and the second line is empty, so a
    // letter's number could not pass for its byte.
    text->hasTags = false;
    Write("Kivö <b>\n\nMibu likes long walks", {200, 0});
    for (const Letter& letter : std::vector(text->Letters())) EXPECT_EQ(text->ByteAt(text->CaretAt(letter.byte).Middle()), letter.byte);
    EXPECT_EQ(text->ByteAt(text->CaretAt(text->source.size()).Middle()), text->source.size());
    Write("");
    EXPECT_EQ(text->ByteAt({5, 5}), 0u);
    EXPECT_GT(text->CaretAt(0).Size().y, 30);
}

struct Counter : Tracked {
    int count = 0;
    void Add() { ++count; }
};

TEST_F(TextTest, KeepsMovedLettersUntilTheirPlacesChange) {
    Counter counter;
    text->arranged.Add(&counter, &Counter::Add);
    Write("Kivo and <i>Mibu</i>", {300, 100});
    // Moves a letter as an effect would. Letters() has arranged the text once by now, which is the
    // 1 counted below.
    text->Letters()[0].corners[0].x = 77;
    text->color = {1, 0, 0, 0.5f};
    text->source = "Kivo <color=#00ff00>and</color> <i>Mibu</i>";
    // Same letters in the same places: colours and source bytes are renewed without a new
    // arrangement. Letter 5 is the a of "and": green from its tag, half alpha from the text. Five
    // bytes before the tag and 15 of the tag itself make 20.
    EXPECT_TRUE(text->HasChanged());
    EXPECT_EQ(text->Letters()[0].corners[0].x, 77);
    EXPECT_EQ(text->Letters()[5].color, Color(0, 1, 0, 0.5f));
    EXPECT_EQ(text->Letters()[5].sourceByte, 20u);
    EXPECT_EQ(counter.count, 1);
    EXPECT_FALSE(text->HasChanged());
    text->Object().size.x = 301;
    EXPECT_NE(text->Letters()[0].corners[0].x, 77);
    EXPECT_EQ(counter.count, 2);
}

TEST_F(TextTest, WritesEveryLanguageWithoutAMissingLetter) {
    std::vector<std::string> missing;
    // Any log line counts as a missing letter here, so other complaints fail the test as well.
    Log::SetSink([&](const Log::Line& line) { missing.push_back(line.text); });
    world.Open("Letters");
    world.Frame();
    std::set<std::string> written;
    for (const Ref<Text>& one : world.Scene().GetAllBelow<Text>()) {
        one->Letters();
        written.insert(one->language);
    }
    for (const Fonts::Language& language : Fonts::Languages()) EXPECT_TRUE(written.contains(std::string(language.name))) << language.name;
    EXPECT_THAT(missing, ElementsAre());
    text->source = "\U00012345 twice \U00012345";
    text->Letters();
    EXPECT_THAT(missing, ElementsAre(testing::HasSubstr("U+12345")));
    EXPECT_TRUE(text->Letters()[0].isVisible);              // a stand-in
    Log::SetSink(nullptr);
}

TEST_F(TextTest, TellsOnceOfAFontThatIsBrokenOrNotThere) {
    world.resources.folders.push_back("tests/engine/text/assets");
    std::vector<std::string> problems;
    Log::SetSink([&](const Log::Line& line) { problems.push_back(line.text); });
    for (const char* font : {"Baloo 2", "Baloon", "Baloon"}) {
        text->font = font;
        // A changed source makes the text arrange itself anew. The third round asks for the same
        // absent font and must add no message.
        text->source += "Hi";
        EXPECT_TRUE(text->Letters()[0].isVisible);
    }
    EXPECT_THAT(problems, ElementsAre("the font is broken", "there is no font 'Baloon'"));
    Log::SetSink(nullptr);
}

TEST_F(TextTest, ShowsBlocksWhereThereAreNoFonts) {
    world.resources.folders.clear();
    std::vector<std::string> problems;
    Log::SetSink([&](const Log::Line& line) { problems.push_back(line.text); });
    // Letter 2 is the space, which stays invisible. The second source arranges again and must not
    // repeat the message.
    text->source = "Hi !";
    EXPECT_TRUE(text->Letters()[0].isVisible);
    EXPECT_FALSE(text->Letters()[2].isVisible);
    text->source = "Ho !";
    EXPECT_TRUE(text->Letters()[3].isVisible);
    EXPECT_EQ(problems.size(), 1u);
    Log::SetSink(nullptr);
}
