// Words light up while they sound: all pages of all books, in every language that they speak.
#include "engine/core/Workers.h"
#include "engine/core/World.h"
#include "engine/data/Writer.h"
#include "game/books/BookTextMeshController.h"
#include "game/shell/languages/LanguageUtility.h"
#include <glib.h>
#include <gmock/gmock.h>

using namespace KivoWorld::Books;
using KivoWorld::Core::Localization::LanguageUtility;

/// A page whose words light up, and what of it is lit.
struct Page {
    Ref<Text> text;
    Ref<BookTextMeshController> colors;
    explicit Page(World& world) {
        SceneObject& object = world.MakeObject(world.Root(), "Page");
        text = object.Add<Text>();
        colors = object.Add<BookTextMeshController>();
    }
    std::string Lit() const {
        // Only a lit run at the very start is seen. The end mark is searched from the start of the
        // source, so the length of the opening mark is taken off: with an opening mark of 10
        // characters and an end mark at 17, the lit part has 7.
        const std::string begin = BookTextMeshController::ColorRead;
        return text->source.starts_with(begin) ? text->source.substr(begin.size(), text->source.find(BookTextMeshController::ColorEnd) - begin.size()) : "";
    }
};

struct Narration : testing::TestWithParam<KivBaseLanguage> {
    Narration() {
        // Each look at the clock moves it on by one step, so the times do not depend on the
        // machine and many seconds pass in a moment.
        world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        world.resources.folders = {"build/content", "assets"};
    }
    World world;
};
INSTANTIATE_TEST_SUITE_P(Languages, Narration, testing::Values(KivBaseLanguage::English, KivBaseLanguage::German, KivBaseLanguage::Spanish, KivBaseLanguage::ChineseSimplified,
                                                               KivBaseLanguage::French, KivBaseLanguage::Russian, KivBaseLanguage::Japanese),
                         [](const auto& one) { return ToText(one.param); });

TEST_P(Narration, LightsWordsWithTheirSound) {
    // A BookLine is told no language, so this has to come before the first of them is made.
    LanguageUtility::SetBookLanguage(GetParam());
    struct Read {
        Page page;
        Ref<SpokenText> spoken;
        std::vector<double> litAt;                      // by character
    };
    std::vector<Read> all;
    const std::string folder = "speech/" + ToText(GetParam()) + "/";
    for (const std::string& file : world.resources.List(folder + "books", ".ogg")) {
        // The recordings of single words lie in the same folders and are no pages.
        if (file.find("/page-") == file.npos) continue;
        // The language's folder and the four characters of ".ogg" are cut off:
        // "speech/English/books/egg/page-5.ogg" becomes "books/egg/page-5".
        const std::string line = file.substr(folder.size(), file.size() - folder.size() - 4);
        const BookLine said(line);
        all.push_back({Page(world), world.Load<SpokenText>(folder + line), {}});
        all.back().page.colors->LightUpWordsDelay = 0.03f;
        // All pages start before the first frame, so one run of the clock serves them all and
        // their times share one beginning.
        all.back().page.colors->LightUpWordsSequentially(all.back().page.text, said.text, said.OfWords());
    }
    // Each language must have all the pages, so a new page changes this number.
    EXPECT_EQ(79u, all.size());
    const double begin = world.time.now;
    // This has to outlast the longest page, or its last words would have no time in litAt.
    while (world.time.now < begin + 15) {
        world.Frame();
        for (Read& read : all) {
            const std::string lit = read.page.Lit();
            // The line break is put in for showing and is not in the spoken text, so it is not
            // counted, and positions in litAt match those of the words. If the lit part grows from
            // 3 to 7 characters at 1.2 seconds, entries 3 to 6 all get 1.2.
            const int count = CountOfCharacters(lit) - int(lit.find('\n') != lit.npos);
            while (int(read.litAt.size()) < count) read.litAt.push_back(world.time.now - begin);
        }
    }
    for (const Read& read : all)
        for (const SpokenText::Word& word : read.spoken->words) {
            const bool isFirst = word.at == 0 || read.spoken->text[0] == ' ';
            // A word that never lit up has no entry, so the test stops here before it would read
            // past the end.
            ASSERT_LT(std::size_t(word.at), read.litAt.size()) << read.spoken->text;
            // A Chinese word lights as a whole.
            if (GetParam() != KivBaseLanguage::ChineseSimplified || isFirst) EXPECT_NEAR(word.from, read.litAt[std::size_t(word.at)], 0.1) << read.spoken->text << " at " << word.at;
            else EXPECT_LT(read.litAt[std::size_t(word.at)], word.from + 0.1) << read.spoken->text << " at " << word.at;
        }
}

/// After each pause of a recording a word begins, however softly, and its mark says when.
TEST_P(Narration, MarksTellWhatIsHeard) {
    // A window is a hundredth of a second, so window i begins at i / 100 seconds.
    constexpr int WINDOW = Samples::RATE / 100;
    const std::string folder = "speech/" + ToText(GetParam()) + "/books";
    int pauses = 0;
    for (const std::string& file : world.resources.List(folder, ".ogg")) {
        if (file.find("/page-") == file.npos) continue;
        const std::string name = file.substr(0, file.size() - 4);
        const Ref<SpokenText> spoken = world.Load<SpokenText>(name);
        const Ref<AudioClip> clip = world.Load<AudioClip>(name);
        const auto sound = clip->Sound();
        The<Workers>().Finish();                                // long ones are unpacked while they play
        std::vector<int> loud;
        // Keeps the highest sample of each window. What is left at the end and fills no window is
        // dropped.
        for (std::size_t at = 0; at + WINDOW <= sound->values.size(); at += WINDOW)
            loud.push_back(*std::max_element(sound->values.begin() + std::ptrdiff_t(at), sound->values.begin() + std::ptrdiff_t(at) + WINDOW));
        // Measured against the loudest window, so that soft recordings are judged like loud ones:
        // with a peak of 20000, whatever is above 200 is sound.
        const int silence = *std::ranges::max_element(loud) / 100;
        const auto isWord = [&](std::size_t i) {                // it goes on for a while; a breath or a click does not
            // At least 8 of the 15 windows from here on must be loud, that is, about half of 0.15
            // seconds. Near the end there are fewer windows, but still 8 are needed.
            return std::count_if(loud.begin() + std::ptrdiff_t(i), loud.begin() + std::ptrdiff_t(std::min(i + 15, loud.size())), [&](int one) { return one > silence; }) > 7;
        };
        int quiet = 0;
        for (std::size_t i = 0; i < loud.size(); ++i) {
            // A pause is at least 20 silent windows in a row, or 0.2 seconds. Silence at the start
            // of the recording counts too, so the first word may be checked as well.
            if (loud[i] > silence && quiet >= 20 && isWord(i)) {
                ++pauses;
                // Starts far above the limit, so a recording without any marks fails.
                double nearest = 9;
                for (const SpokenText::Word& word : spoken->words) nearest = std::min(nearest, std::abs(word.from - double(i) / 100));
                EXPECT_LT(nearest, 0.1) << name << " at " << double(i) / 100;
            }
            quiet = loud[i] > silence ? 0 : quiet + 1;
        }
    }
    // Guards against a threshold that finds no pauses and so checks nothing.
    EXPECT_GT(pauses, 30);
}

TEST_P(Narration, EachWordIsAlsoSaidAlone) {
    LanguageUtility::SetBookLanguage(GetParam());
    const std::string folder = "speech/" + ToText(GetParam()) + "/";
    int words = 0;
    for (const std::string& file : world.resources.List(folder + "books", ".ogg")) {
        const std::size_t page = file.find("page-");
        if (page == file.npos) continue;
        const Page shown(world);
        // The page's text is split by Text itself, so the words looked for are those that the
        // shown page has.
        shown.text->Set(BookLine(file.substr(folder.size(), file.size() - folder.size() - 4)).text);
        for (const TextWord& word : shown.text->Words()) {
            // The files have names in small letters, in Cyrillic and with umlauts too, so plain
            // tolower would not do. GLib hands over a new string, which must be freed with g_free.
            const std::unique_ptr<char, decltype(&g_free)> small(g_utf8_strdown(word.text.c_str(), -1), g_free);
            // The words lie beside the pages of their own book: "Kivo" on
            // "speech/English/books/egg/page-5.ogg" needs
            // "speech/English/books/egg/words/kivo.ogg".
            EXPECT_TRUE(world.resources.Has(file.substr(0, page) + "words/" + small.get() + ".ogg")) << file << ": " << word.text;
            ++words;
        }
    }
    EXPECT_GT(words, 200);
}

TEST(Words, LightOneAfterTheOther) {
    World world;
    world.clock = [now = 0.0]() mutable { return now += 0.01; };
    Page page(world);
    EXPECT_EQ("one two three \nfour five six", page.colors->FormatTxt("one two three four five six"));
    // No times are given for the words, so they light up at an even pace, here 0.15 seconds apart.
    page.colors->LightUpWordsSequentially(page.text, "Color  color, end!", {});
    std::string heard;
    const double begin = world.time.now;
    for (std::string last; world.time.now < begin + 1.5;) {
        world.Frame();
        // Only changes are written down, each with its time: "Color " at 0.8 seconds becomes
        // "16:Color |". As last is empty at first, the dark time before the first word leaves no
        // entry, while the light going out at the end leaves one without text.
        if (const std::string lit = page.Lit(); lit != last) heard += std::to_string(std::lround((world.time.now - begin) * 20)) + ":" + (last = lit) + "|";
    }
    EXPECT_EQ("13:Color|16:Color |19:Color  color,|22:Color  color, \nend!|25:|", heard) << "in twentieths of a second; two blanks have an empty word between them";
}

// A short text stays whole. The others break where a sentence ends, or else after a comma or a
// dash, if that divides them better. A blank stays at the end of the first line, but the invisible
// space between Chinese words goes to the second.
TEST(Words, StandInTwoLinesIfTheyAreMany) {
    const std::pair<std::string, std::string> cases[] = {
        {"What a big, round moon!", "What a big, round moon!"},
        {"Kivo pulls the blanket. Brrr! Now Mibu has cold feet.", "Kivo pulls the blanket. Brrr! \nNow Mibu has cold feet."},
        {"“Where is my V?” Hedgehog has ice cream in it. “What a good cone!”", "“Where is my V?” Hedgehog has ice cream in it. \n“What a good cone!”"},
        {"Mibu pours in hot water. “Ouch!” says Penguin. “Aah!” says Mibu.", "Mibu pours in hot water. \n“Ouch!” says Penguin. “Aah!” says Mibu."},
        {"The End. Three friends, three towels, three cups of cocoa. Aah!", "The End. Three friends, three towels, \nthree cups of cocoa. Aah!"},
        {"«Один кусочек, пожалуйста!» — просит маленький ёжик.", "«Один кусочек, пожалуйста!» — \nпросит маленький ёжик."},
        {"Mibu\u200b躲\u200b在\u200b蘑菇\u200b下面。\u200b云\u200b等着。\u200b滴答，\u200b滴答，\u200b滴答！",
         "Mibu\u200b躲\u200b在\u200b蘑菇\u200b下面。\n\u200b云\u200b等着。\u200b滴答，\u200b滴答，\u200b滴答！"}};
    for (const auto& [text, shown] : cases) EXPECT_EQ(shown, InTwoLines(text, EndOfFirstLine(text)));
}

/// As when a page has come that nobody has translated yet.
TEST(BookVoices, SayALineThatTheirLanguageLacksInAnother) {
    World world;
    world.resources.folders = {"build/content", "assets"};
    LanguageUtility::SetBookLanguage(KivBaseLanguage::Spanish);
    const auto record = [&](const std::string& line) {
        // What is said does not matter here, only which files exist, so one English page is copied
        // under each of the names.
        for (const char* ending : {".ogg", ".json"}) world.resources.memory["speech/" + line + ending] = *world.resources.Read("speech/English/books/egg/page-5" + std::string(ending));
    };
    // Page 1 is there in both languages and page 2 only in English, so the first must be found in
    // Spanish and the second in English.
    for (const char* line : {"Spanish/books/half/page-1", "English/books/half/page-1", "English/books/half/page-2"}) record(line);
    world.resources.memory["templates/Voices.json"] = R"({ "BookVoices": { "folder": "books/half" } })";
    const auto voices = world.Template("Voices").Instantiate()->Get<BookVoices>();
    const auto known = [&](const char* line) { return voices->GetSoundInfo(line); };
    for (const char* line : {"page-1", "page-2"}) EXPECT_EQ(known(line), BookLine(std::string("books/half/") + line).voice) << line;
    // Page 1 exists twice but may be listed only once.
    EXPECT_EQ(voices->sounds.size(), 2u);

    const auto english = known("page-2");
    // The voices have already answered with the English line, and must not hold on to it once
    // there is a Spanish one.
    record("Spanish/books/half/page-2");                    // a moment later it is there
    const BookLine spanish("books/half/page-2");
    EXPECT_EQ(spanish.voice, known("page-2"));
    EXPECT_NE(spanish.voice, english);
}
