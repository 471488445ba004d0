/*
 * Tests the content makers, the translation check and the game's speech option by running them as
 * separate programs through the shell. A test gets a temporary folder, puts its recipes or altered
 * assets there, runs a program and compares what was complained about or written. Make and Read
 * carry most of this: the first runs a maker and returns its complaints, the second fetches files.
 * The paths to build, assets and tools are relative, so the tests must be started in the folder
 * that holds them.
 */
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>

namespace fs = std::filesystem;

/// Runs the programs that make content, on recipes of its own.
class Makers : public testing::Test {
protected:
    void SetUp() override {
        if (!fs::exists("build/make_effects")) GTEST_SKIP() << "content is only made by the plain build";
        // mkdtemp replaces the X's inside this very string, so it has to be a writable copy.
        std::string name = testing::TempDir() + "makers-XXXXXX";        // tests run side by side
        ASSERT_TRUE(mkdtemp(name.data()));
        // _top is set only once the folder exists. TearDown runs after a skip or a failed SetUp
        // too, and then finds it empty and deletes nothing.
        fs::create_directories((_top = name) / "recipes");
    }
    void TearDown() override { if (!_top.empty()) fs::remove_all(_top); }

    /// What the maker complains about; empty if all went well. The folder to fill is called like a language, for the voices.
    std::string Make(const std::string& maker, const std::string& recipes, const std::string& language = "English") {
        // The stream is a temporary that closes at the end of this statement, so the recipes are
        // completely written before the maker starts.
        std::ofstream(_top / "recipes/all.json") << recipes;
        const std::string told = (_top / "told").string();
        const int result = std::system(("build/make_" + maker + " '" + (_top / "recipes").string() + "' '" + (_top / language).string() + "' 2> '" + told + "'").c_str());
        // Exit code and complaint have to agree: a maker that succeeds is silent, and one that
        // fails says why.
        EXPECT_EQ(result == 0, Read(told).empty());
        return Read(told);
    }
    // Relative names are looked up in the English folder. An absolute path replaces everything
    // before it when joined, which is how Make reads its complaints and other tests reach other
    // languages. A file that can't be opened reads as empty.
    std::string Read(const fs::path& file) {
        std::ifstream stream(_top / "English" / file, std::ios::binary);
        return {std::istreambuf_iterator<char>(stream), {}};
    }

    fs::path _top;
};

TEST_F(Makers, MakeAgainOnlyWhatChanged) {
    EXPECT_EQ(Make("effects", R"({ "kept": { "layers": [ {} ] }, "changed": { "variants": 2, "layers": [ {} ] }, "gone": { "layers": [ {} ] } })"), "");
    const auto kept = fs::last_write_time(_top / "English/kept.ogg");
    const std::string before = Read("changed_2.ogg");
    // The second run leaves "kept" as it was, gives "changed" another pitch and drops "gone". So
    // the first file must keep its time of writing, the second variant of the next must differ in
    // its bytes, and the last must be deleted.
    EXPECT_EQ(Make("effects", R"({ "kept": { "layers": [ {} ] }, "changed": { "variants": 2, "layers": [ { "pitch": 300 } ] } })"), "");
    EXPECT_EQ(fs::last_write_time(_top / "English/kept.ogg"), kept);
    EXPECT_NE(Read("changed_2.ogg"), before);
    EXPECT_FALSE(fs::exists(_top / "English/gone.ogg"));
}

TEST_F(Makers, NameTheRecipeThatIsWrong) {
    // Only a part of each complaint is compared. In the last case the tracks last 4 and 3 beats,
    // and the complaint names the second one, counted from 1.
    const struct { const char *maker, *recipes, *expected; } cases[] = {
        {"effects", R"({ "pop": { "layers": [ { "pich": 300 } ] } })", "all.json: pop: a layer has no 'pich'"},
        {"effects", R"({ "pop": { "layers": [ { "wave": "saw" } ] } })", "all.json: pop: there is no wave 'saw'"},
        {"effects", R"({ "pop": )", "all.json: [json.exception.parse_error.101] parse error at line 1"},
        {"speech", R"({ "hi": { "text": "Oooh", "voice": "whale" } })", "all.json: hi: hi: there is no voice whale"},
        {"tunes", R"({ "a": { "tempo": 100, "tracks": [ { "play": "harp", "notes": "c4 h4" } ] } })", "all.json: a: 'h4' is no note"},
        {"tunes", R"({ "a": { "tempo": 100, "tracks": [ { "play": "tuba", "notes": "c4" } ] } })", "all.json: a: nobody plays the 'tuba'"},
        {"tunes", R"({ "a": { "tempo": 100, "tracks": [ { "play": "harp", "notes": "c4:4" }, { "play": "harp", "notes": "c4:3" } ] } })", "all.json: a: track 2 is 3"}};
    for (const auto& one : cases) EXPECT_THAT(Make(one.maker, one.recipes), testing::HasSubstr(one.expected));
}

/// Who spells a word takes twice as long as who says it.
TEST_F(Makers, SayWordsAndSpellNone) {
    const struct { const char *language, *recipe; } cases[] = {
        {"Japanese", R"({ "text": "はち", "say": "八" })"}, {"German", R"("Psst!")"}, {"Spanish", R"("¡Mmm!")"}, {"Italian", R"("Sst!")"},
        {"English", R"("Kivo’s")"}};
    for (const auto& one : cases) {
        EXPECT_EQ(Make("speech", R"({ "word": )" + std::string(one.recipe) + "}", one.language), "");
        // The full path is needed here, since Read would otherwise look in the English folder.
        const std::string told = Read(_top / one.language / "word.json");
        // The 5 skips the characters of "to": themselves, so the number behind them is read.
        EXPECT_LT(std::stod(told.substr(told.find("\"to\":") + 5)), 0.7) << one.recipe;
    }
}

/// In the order of its pages: a sound, a spoken line, a tune and a bank.
TEST_F(Makers, MakeWhatTheReadmeTeaches) {
    std::ifstream stream("assets/recipes/README.md");
    const std::string page{std::istreambuf_iterator<char>(stream), {}};
    static constexpr std::string_view BEGIN = "```js\n";
    std::size_t at = 0;
    for (const char* maker : {"effects", "speech", "tunes", "banks"}) {
        // The search goes on from inside the previous block. Its closing fence can't match,
        // because BEGIN also wants "js" and a line break. The blocks are handed out in the order
        // of the makers, so moving one in the README breaks this test.
        at = page.find(BEGIN, at) + BEGIN.size();
        EXPECT_EQ(Make(maker, "{" + page.substr(at, page.find("```", at) - at) + "}"), "") << maker;
    }
}

/// In a tree with one language, whose file has a slip.
TEST_F(Makers, TellTranslatorsOfSlips) {
    const fs::path assets = _top / "assets";
    fs::create_directories(assets / "languages");
    // The other folders are only links to the real ones. The languages folder is a real one of its
    // own, so the altered German.po never overwrites the one in assets.
    for (const char* folder : {"items", "recipes", "texts"}) fs::create_directory_symlink(fs::absolute("assets") / folder, assets / folder);
    std::ifstream stream("assets/languages/German.po");
    const std::string whole{std::istreambuf_iterator<char>(stream), {}};
    // The first case replaces a text by itself and so proves that the unchanged file passes. The
    // others each make one slip.
    const struct { const char *is, *becomes, *expected; } cases[] = {
        {"Language: de", "Language: de", "No language lacks anything."},
        {"msgstr \"Knobeln\"", "msgstr \"\"", "German lacks speech/menu/names/BrainTrainer"},
        {"msgid \"Balance\"", "msgid \"Scales\"", "German translates another English in items/GameBalance"},
        {"msgstr \"Waage\"", "msgstr \"<b>Waage\"", "items/GameBalance: \"<b>Waage\" has other marks"},
        {"msgstr \"Waage\"", "msgstr \"Wa\"age\"", "a backslash or quote is wrong"},
        {"Language: de", "Name: de", "the code of the language is missing"}};
    for (const auto& one : cases) {
        // Each case starts from the whole file again, so slips don't add up.
        std::string text = whole;
        // Without this check a text that has vanished from German.po would make replace throw
        // instead of naming the case.
        ASSERT_NE(text.find(one.is), text.npos) << one.is;
        std::ofstream(assets / "languages/German.po") << text.replace(text.find(one.is), std::strlen(one.is), one.becomes);
        (void)!std::system(("cd '" + _top.string() + "' && node '" + fs::absolute("tools/content/languages.mjs").string() + "' --missing > told 2>&1").c_str());
        // The exit code is not judged, only the text; errors and normal output both land in this
        // file, which each run overwrites.
        std::ifstream told(_top / "told");
        EXPECT_THAT(std::string(std::istreambuf_iterator<char>(told), {}), testing::HasSubstr(one.expected));
    }
}

/// The game has it made before it begins. A book in another language asks once more.
TEST_F(Makers, SpeakTheLanguagesThatAreWanted) {
    std::ofstream(_top / "story.json") << R"([ { "until": "Languages/Menu" }, { "press": "Languages/Menu" }, { "wait": 2 }, { "lift": 0 }, { "tap": [1155, 446] }, { "wait": 1 } ])";
    // The game is expected beside the running test program, which Linux names through
    // /proc/self/exe.
    const std::string folder = _top.string(), game = fs::read_symlink("/proc/self/exe").replace_filename("kivo").string();
    // The speech command is an echo that appends its arguments to a file, so every call leaves one
    // line with the languages it was given.
    EXPECT_EQ(std::system((game + " --headless --scene Book --language zh_TW --script " + folder + "/story.json --speech 'echo >> " + folder + "/asked' > " + folder + "/log").c_str()), 0);
    std::ifstream asked(_top / "asked");
    EXPECT_EQ(std::string(std::istreambuf_iterator<char>(asked), {}),
              "ChineseTraditional ChineseSimplified English ChineseTraditional\nChineseTraditional ChineseSimplified English English\n");
    EXPECT_NE(std::system("tools/speak Elvish 2> /dev/null"), 0);
    EXPECT_FALSE(fs::exists("build/recipes/speech/Elvish")) << "once translated, its recipes go there";
}

TEST_F(Makers, WriteNotesAsMidi) {
    EXPECT_EQ(Make("tunes", R"({ "a": { "tempo": 120, "chords": "Am:2", "tracks": [
        { "play": "harp", "volume": 1, "notes": "c4:1 r" }, { "play": "drums", "volume": 1, "notes": "kick:2" }, { "play": "bass", "volume": 1, "from": "c2", "pattern": "root+2:2" } ] } })"), "");
    using namespace std::string_literals;
    // The s suffix keeps the zero bytes, at which a plain literal would end. The header announces
    // four tracks and 480 ticks a beat. The first track sets 0x07a120, or 500000, microseconds a
    // beat, which is tempo 120, and ends after 0x87 0x40, or 960 ticks: two beats. The harp holds
    // note 60 for 450 ticks and waits 510 more, again 960.
    const std::string end = "\xff\x2f\0"s, expected =
        "MThd\0\0\0\6\0\1\0\4\1\xe0"s "MTrk\0\0\0\14\0\xff\x51\3\7\xa1\x20\x87\x40"s + end +
        "MTrk\0\0\0\21\0\xc0\x2e\0\x90\x3c\x6e\x83\x42\x80\x3c\0\x83\x7e"s + end;
    EXPECT_EQ(Read("a.mid").substr(0, expected.size()), expected);
    // 0x99 starts a note on the tenth channel, which MIDI keeps for drums; 0x24 is 36, the kick.
    EXPECT_THAT(Read("a.mid"), testing::HasSubstr("\0\x99\x24\x6e"s));      // the drum
    // With c4 at 60, c2 is 36, so a is 45 (0x2d) and e is 40 (0x28). Both stay within the octave
    // above c2, though e belongs above a in the chord.
    EXPECT_THAT(Read("a.mid"), testing::HasSubstr("\0\x91\x2d\x6e\0\x91\x28\x6e"s));    // a, and e as the second tone from c up
}
