// Which language the game speaks, and where its words come from.
#include "engine/core/Workers.h"
#include "engine/device/Files.h"
#include "engine/device/Host.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/languages/LanguageManager.h"
#include "game/shell/languages/LanguageUtility.h"
#include "game/shell/languages/LocalizedComponents.h"
#include "tests/tools/OwnFolder.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Core::Localization;
using enum KivBaseLanguage;

// Follows the game's words from the text of a language file to the labels of a scene. First the
// parser is tried alone, then the fixture builds a world with a language database and two text
// files in memory, and the tests ask which language is chosen and what is translated. Loading ends
// only when Frame lets the workers finish and the world take a step, so checks before and after it
// see different texts. Restart makes a new world on the same folder, which leaves saved choices in
// place.
TEST(LanguageFile, TakesWhatStandsBetweenTheQuotes) {
    // All three kinds of line end work, and escapes such as \n stay as they are written. An empty
    // translation leaves its key out, a blank line between key and translation parts the two, and
    // of two translations for one key the first stays. A line without its closing quote spoils
    // that pair alone: in the ninth case only "d" is left.
    const std::pair<std::string, LanguageDictionary> cases[] = {
        {"msgid \"a\"\nmsgstr \"A\"\n", {{"a", "A"}}},
        {"msgid \"a\"\r\nmsgstr \"A\"\r\nmsgid \"b\"\rmsgstr \"B\"", {{"a", "A"}, {"b", "B"}}},
        {"msgid \"\"\nmsgstr \"\"\n\"Language: de\\n\"\n\n# note\nmsgctxt \"x\"\nmsgid \"a\"\nmsgstr \"A\"\n", {{"a", "A"}}},
        {"msgid \"a\"\nmsgstr \"say \\\"A\\\"\\n\"", {{"a", "say \\\"A\\\"\\n"}}},
        {"msgid \"a\"\nmsgstr \"\"\nmsgid \"b\"\nmsgstr \"B\"", {{"b", "B"}}},
        {"msgid \"a\"\nmsgid \"b\"\nmsgstr \"B\"", {{"b", "B"}}},
        {"msgid \"a\"\n\nmsgstr \"A\"", {}},
        {"msgid \"a\"\nmsgstr \"first\"\nmsgid \"a\"\nmsgstr \"second\"", {{"a", "first"}}},
        {"msgid \"\nmsgstr \"A\"\nmsgid \"b\"\nmsgstr \"\nmsgid \"c\nmsgstr \"C\"\nmsgid \"d\"\nmsgstr \"D\"", {{"d", "D"}}},
        {"", {}},
    };
    for (const auto& [file, texts] : cases) EXPECT_EQ(ParseLanguageText(file), texts) << file;
}

class Languages : public testing::Test {
protected:
    Languages() {
        Log::SetSink([this](const Log::Line& line) { log += line.text + "\n"; });
        Restart("German");
    }
    ~Languages() override {
        // The world goes first, while its last messages can still reach the log. The sink points
        // into this fixture and must be gone before the fixture is.
        world.reset();
        Log::SetSink({});
    }
    void Restart(const std::string& language) {
        // Without this the new world would be built while the old one still stands, since the
        // assignment below frees the old one only afterwards.
        world.reset();
        world = std::make_unique<World>();
        world->resources.memory = {
            {"data/language_database.json", R"({ "FallBackLanguage": "English", "Database": [
                { "Value": "English", "Enabled": true }, { "Value": "German", "Enabled": true }, { "Value": "French", "Enabled": true }, { "Value": "ChineseTraditional", "Enabled": true }, { "Value": "Danish" } ] })"},
            {"texts/ContentLocalization/English.po", "msgid \"Hello\"\nmsgstr \"Hi\"\nmsgid \"Only\"\nmsgstr \"here\"\n"},
            {"texts/ContentLocalization/German.po", "msgid \"Hello\"\nmsgstr \"Hallo[line]Welt\"\n"},
        };
        The<Files>().SetFolder(folder);
        The<Host>().SetLanguage(language);
        log.clear();
    }
    void Frame() {
        // Work in the background has to be done before the step, or it would depend on luck
        // whether a text arrives in this frame or a later one.
        The<Workers>().Finish();
        world->Frame();
    }
    const OwnFolder folder;
    std::string log;
    std::unique_ptr<World> world;
};

TEST_F(Languages, FollowTheDeviceIfTheyCan) {
    // Device, language of the game, language of the voices. Traditional Chinese is shown but
    // spoken as simplified. The database has no simplified Chinese, so zh_CN falls back to
    // English, as do Danish, which is not enabled, and Finnish, which is missing.
    const std::tuple<const char*, KivBaseLanguage, KivBaseLanguage> cases[] = {
        {"German", German, German}, {"zh_Hant_TW", ChineseTraditional, ChineseSimplified}, {"zh_CN", English, English},
        {"Danish", English, English}, {"en_GB", English, English}, {"Finnish", English, English}};
    for (const auto& [device, language, voice] : cases) {
        Restart(device);
        EXPECT_EQ(LanguageUtility::CurrentLanguage(), language) << device;
        EXPECT_EQ(LanguageUtility::CurrentLanguageExceptTraditionalChinese(), voice) << device;
        EXPECT_EQ(LanguageUtility::IsChinese(), voice == ChineseSimplified) << device;
        EXPECT_EQ(LanguageUtility::MiniBookLanguage(), language) << device;
    }
}

TEST_F(Languages, TheBooksKeepTheirOwn) {
    const auto file = folder / "SaveData/UserLanguage";
    LocalizeStringManager::Initialize();
    // The device is German already, so this changes nothing and no file may appear.
    LanguageUtility::ChangeLanguage(German);
    EXPECT_FALSE(std::filesystem::exists(file)) << "who opens a book has chosen nothing";
    LanguageUtility::ChangeLanguage(French);
    // The two numbers differ because only the language of the books has changed. The game keeps
    // its own beside it.
    EXPECT_EQ(Files::Read(file), "{\n  \"Language\": 10,\n  \"BookLanguage\": 9\n}");
    // Danish is not enabled, so the books take the fallback language.
    LanguageUtility::ChangeLanguage(Danish);
    EXPECT_EQ(LanguageUtility::MiniBookLanguage(), English);
    LanguageUtility::ChangeLanguage(French);
    // The folder outlives the world, so the French of the books returns from the file, while the
    // game follows the device, now English.
    Restart("English");
    EXPECT_EQ(LanguageUtility::MiniBookLanguage(), French);
    EXPECT_EQ(LanguageUtility::CurrentLanguage(), English);
}

TEST_F(Languages, WhoWaitsForTextsIsCalledOnceInOrder) {
    std::string called;
    for (const char* name : {"a", "b", "c"})
        LanguageManager::Instance().LoadDeviceLanguage("ContentLocalization/", [&called, name] { called += name; });
    // Before the texts are there the key itself comes back, and nothing is logged: a missing key
    // is reported only once there are texts to miss it in.
    EXPECT_EQ(LocalizeStringManager::Translate("Hello"), "Hello");
    EXPECT_EQ(log, "");
    EXPECT_EQ(called, "");
    Frame();
    LanguageManager::Instance().LoadDeviceLanguage("ContentLocalization/", [&called] { called += "d"; });
    // The fourth asked after the texts had come, so it is called at once, without another frame.
    EXPECT_EQ(called, "abcd");
    EXPECT_EQ(LocalizeStringManager::Translate("Hello"), "Hallo[line]Welt");
    // "Only" stands in the English file alone. A loaded German file is not filled up from it key
    // by key.
    EXPECT_EQ(LocalizeStringManager::Translate("Only"), "Only");
    EXPECT_EQ(log, "[Key missing]: Only\n");
}

TEST_F(Languages, WithoutAFileTheySpeakEnglishOrNothing) {
    int called = 0;
    const auto translate = [&] {
        Translator translator("books/");
        translator.Load(French, [&] { ++called; });
        { Translator gone("books/"); gone.Load(French, [&] { called += 100; }); }
        Frame();
        return translator.Translate("Hello");
    };
    // There is no file in "books/", so the words come from the English file of
    // ContentLocalization.
    EXPECT_EQ(translate(), "Hi");
    world->resources.memory.erase("texts/ContentLocalization/English.po");
    EXPECT_EQ(translate(), "Hello");
    // Once for each round, also when no file was found at all. A translator that is gone before
    // its texts arrive must not call, or 100 would be added.
    EXPECT_EQ(called, 2);
}

TEST_F(Languages, ReachTheTextsOfAScene) {
    world->resources.memory["templates/Sign.json"] = R"({ "children": [
        { "name": "Once", "Text": { "source": "Hello" }, "LocalizeMe_UiText": {} }, { "name": "None", "LocalizeMe_WorldText": {} },
        { "name": "Follows", "Text": {}, "LocalizeTextMesh": { "languagePath": "ContentLocalization/", "translation": "Hello" } },
        { "name": "Font", "Text": {}, "FontLocalizer": { "chineseFont": "Brush", "otherFont": "Chalk" } } ] })";
    // Builds the sign anew each time, so the second call shows what labels look like when the
    // texts are loaded beforehand.
    const auto show = [&] {
        const auto sign = world->Template("Sign").Instantiate();
        Frame();
        Frame();
        const auto text = [&](const char* name) { return sign->Find(name)->Get<Text>(); };
        return text("Once")->source + ", " + text("Follows")->source + ", " + text("Font")->font;
    };
    // "Once" translates a single time, at its start, and keeps the key if the texts come later.
    // "Follows" catches up when they arrive, and also turns [line] into a real line break. German
    // takes the font for languages other than Chinese.
    EXPECT_EQ(show(), "Hello, Hallo\nWelt, Chalk") << "the first one came before its texts";
    EXPECT_EQ(show(), "Hallo[line]Welt, Hallo\nWelt, Chalk");
    // The child "None" has no Text beside its component. That is logged and the other children
    // still work.
    EXPECT_THAT(log, testing::HasSubstr("there is no text to localise"));
}
