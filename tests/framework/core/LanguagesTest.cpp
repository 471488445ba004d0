/*
 * Checks the way from a device's locale to the words on a label. The locale is mapped to a
 * language, the build's list may replace that by the default, and the manager then loads the .po
 * texts of a module for it. Loading needs both workers and frames, so the fixture's Load drives
 * the two in turn until the results have arrived. Lookups go through Say, which asks the manager
 * for a text of the module Zoo.
 */
#include "engine/core/Workers.h"
#include "engine/data/Describe.h"
#include "engine/device/Host.h"
#include "engine/text/Text.h"
#include "framework/core/languages/KivBaseLanguageTextSnippet.h"
#include <gmock/gmock.h>

using enum KivBaseLanguage;
using Reader = KivBaseLanguageFileReader;
using testing::HasSubstr;

class LanguagesTestText : public KivBaseLanguageTextSnippet {
public:
    std::string GetModuleKey() const override { return "Zoo"; }
    BOOST_DESCRIBE_CLASS(LanguagesTestText, (KivBaseLanguageTextSnippet), (), (), ())
};
COMPONENT(LanguagesTestText);

struct Languages : testing::Test {
    Languages() {
        // The build knows three languages, so the device's language is used only if it is among
        // them. The platform Google decides which platform folder counts.
        world.resources.memory["texts/KivBaseRuntimeData.json"] =
            R"({"buildInformationData": {"platform": "Google", "defaultLanguage": "english", "supportedLanguages": ["English", "Norwegian", "German"]},
                "baseInformationData": {"forceTestModeOn": true}})";
        Log::SetSink([this](const Log::Line& line) { log += line.text + "\n"; });
    }
    ~Languages() override { Log::SetSink({}); }
    void Write(const std::string& file, const std::string& text) { world.resources.memory["texts/Zoo/" + file + ".po"] = text; }
    void Load(const std::string& module = "Zoo") {
        KivBaseLanguageManager::Instance().LoadModuleLanguage(module, [this] { heard += "!"; });
        // The work passes between workers and frames, so one turn may not be enough. The fixed
        // number of turns lets a load that never ends fail the test instead of hanging it.
        for (int i = 0; i < 20; ++i) {
            The<Workers>().Finish();
            world.Frame();
        }
    }
    static std::string Say(const std::string& id, bool isCustom = false) { return KivBaseLanguageManager::Instance().GetModuleLocalizedText("Zoo", id, isCustom); }

    World world;
    std::string log, heard;
};

TEST_F(Languages, FollowTheDevice) {
    // A region may choose a near relative: Ireland gets the British texts and New Zealand the
    // Australian ones. Chinese depends on region or script, and an unknown or empty locale gives
    // English.
    struct { const char* locale; KivBaseLanguage language; } const CASES[] = {
        {"nb_NO", Norwegian}, {"en_IE", EnglishGB}, {"en_NZ", EnglishAU}, {"en_US", English}, {"en", English}, {"zh_HK", ChineseTraditional},
        {"zh_Hant_MO", ChineseTraditional}, {"zh_CN", ChineseSimplified}, {"pt_PT", Portuguese}, {"tr_TR", Turkish}, {"xx_XX", English}, {"", English}};
    for (const auto& [locale, language] : CASES) {
        The<Host>().locale = locale;
        EXPECT_EQ(KivBaseLanguageChecker::GetLanguage(), language) << locale;
    }
}

TEST_F(Languages, AreThoseOfTheBuild) {
    The<Host>().locale = "fr_FR";
    // French is a known language but not in the build's list, so the manager falls back to the
    // default and says so in the log.
    EXPECT_EQ(KivBaseLanguageManager::Instance().Language(), English);
    EXPECT_THAT(log, HasSubstr("French is not supported, switching to Default Language"));
}

TEST_F(Languages, LinesOfAFile) {
    // An empty id means that no entry is expected. A pair counts only if msgstr directly follows
    // msgid at the start of a line, so a note between them or a leading space loses it without a
    // fault. Escapes are resolved in the text but kept as they stand in the id.
    struct { const char* lines; std::string id, text; int faults; } const CASES[] = {
        {"msgid \"a\"\nmsgstr \"A\"\n", "a", "A", 0},
        {"#: x\r\nmsgid \"a b\"\r\nmsgstr \"A\\nB\\t\\\"C\\\"\"", "a b", "A\nB\t\"C\"", 0},
        {"msgid \"a\"\rmsgstr \"\\x41\\u00e9\\uD83D\\uDE00\\101\\cI\\!\"", "a", "A\u00e9\U0001F600A\t!", 0},
        {"msgid \"say \\\"a\\\"\"\nmsgstr \"A\"", "say \\\"a\\\"", "A", 0},
        {"msgid \"a\"\n# note\nmsgstr \"A\"", "", "", 0},
        {"msgid \"a\"\nmsgid \"b\"\nmsgstr \"B\"", "", "", 0},
        {" msgid \"a\"\nmsgstr \"A\"", "", "", 0},
        {"msgid \"\"\nmsgstr \"\"\n\"Language: de\\n\"", "", "", 0},
        {"msgid \"a\"\nmsgstr \"A\"\nmsgid \"a\"\nmsgstr \"B\"", "a", "A", 1},
        {"msgid \"\nmsgstr \"A\"\nmsgid \"a\"\nmsgstr \"A\"", "a", "A", 1},
        {"msgid \"b\"\nmsgstr \"\\q\"\nmsgid \"a\"\nmsgstr \"A\"", "a", "A", 1},
        {"msgid \"b\"\nmsgstr \"\\u12\"\nmsgid \"a\"\nmsgstr \"A\"\nmsgid \"c\"\nmsgstr \"\\uD83D\"\nmsgid \"d\"\nmsgstr \"d\\\"", "a", "A", 3},
        {"msgid \"a\"", "", "", 0},
    };
    for (const auto& [lines, id, text, faults] : CASES) {
        int told = 0;
        const Reader::Dictionary all = Reader::ParseLanguageText(lines, [&](const std::string&) { ++told; });
        EXPECT_EQ(all, id.empty() ? Reader::Dictionary() : Reader::Dictionary({{id, text}})) << lines;
        EXPECT_EQ(told, faults) << lines;
    }
}

TEST_F(Languages, PlatformsAndGamesHaveTheirOwnWords) {
    The<Host>().locale = "de_DE";
    Write("Language/German", "msgid \"shop\"\nmsgstr \"Laden\"\nmsgid \"cat\"\nmsgstr \"Katze\"\nmsgid \"broken\"\nmsgstr \"\\q\"");
    Write("Language/PlatformSpecific/Google/German", "msgid \"shop\"\nmsgstr \"Spielladen\"");
    Write("Language/PlatformSpecific/Huawei/German", "msgid \"shop\"\nmsgstr \"Galerie\"");
    // The custom text for shop is blank, so it must not hide the normal one.
    Write("LanguageCustom/German", "msgid \"cat\"\nmsgstr \"Mieze\"\nmsgid \"shop\"\nmsgstr \" \"");
    // This load is still under way when Load asks for the same module, so its callback is replaced
    // and no question mark is heard.
    KivBaseLanguageManager::Instance().LoadModuleLanguage("Zoo", [this] { heard += "?"; });
    Load();
    EXPECT_EQ(heard, "!") << "only the last one is called";
    // The texts are there by now, so the callback runs before the call returns and no frame is
    // needed.
    KivBaseLanguageManager::Instance().LoadModuleLanguage("Zoo", [this] { heard += "at once"; });
    EXPECT_EQ(heard, "!at once");
    // The Google text wins over the general one for shop, and the blank custom text falls back to
    // it as well. The word cat has a custom text of its own, while broken and dog have no usable
    // text and come back as their ids.
    EXPECT_EQ(Say("shop") + Say("shop", true) + Say("cat") + Say("cat", true) + Say("broken") + Say("dog"), "SpielladenSpielladenKatzeMiezebrokendog");
    EXPECT_THAT(log, HasSubstr("The language files of Zoo have faults:\nmsgid \"broken\""));
}

TEST_F(Languages, AnEmptyFileIsNamed) {
    Write("Language/English", "");
    Load();
    EXPECT_THAT(log, HasSubstr("no texts are in Zoo/Language/English.po"));
}

TEST_F(Languages, FallBackToEnglishAndThenToTheIds) {
    The<Host>().locale = "de_DE";
    Write("Language/English", "msgid \"cat\"\nmsgstr \"Cat\"");
    Load();
    EXPECT_EQ(Say("cat"), "Cat");
    // Only the texts fall back: with no German file the English one is read, yet the manager's
    // language stays German.
    EXPECT_EQ(KivBaseLanguageManager::Instance().Language(), German);
    // No file exists for this module, and still its callback is called, so a caller waiting for it
    // can go on.
    Load("Farm");
    EXPECT_EQ(heard, "!!");
    EXPECT_EQ(KivBaseLanguageManager::Instance().GetModuleLocalizedText("Farm", "cow"), "cow");
}

TEST_F(Languages, ReachTheTextsOnTheScreen) {
    Write("Language/English", "msgid \"cat\"\nmsgstr \"Cat\"");
    const auto label = [&] {
        SceneObject& object = world.MakeObject(world.Scene(), "Label");
        // The label's first text is the id; the component added next looks it up and puts the
        // translation in its place.
        object.Add<Text>()->Set("cat");
        object.Add<LanguagesTestText>();
        return object.Get<Text>();
    };
    // This label is there before the texts: it shows the id until the load ends and is then
    // changed without being touched again. The late one finds the texts loaded and has its
    // translation after one frame.
    const auto early = label();
    world.Frame();
    EXPECT_EQ(early->source, "cat");
    Load();
    EXPECT_EQ(early->source, "Cat");
    const auto late = label();
    world.Frame();
    EXPECT_EQ(late->source, "Cat");
}
