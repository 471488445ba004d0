/*
 * Turns the name of a line into text, voice and times, and finds where a text parts into words and
 * lines. The constructor of BookLine takes all from the first folder that has the sound; OfWords
 * and OfCharacters then ask TimeOf. EndsOfWords, EndOfFirstLine and InTwoLines count in bytes,
 * TimeOf in characters, so CountOfCharacters stands between them. BookVoices fills its list by the
 * same order of folders.
 */
#include "BookLine.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"
#include "game/shell/languages/LanguageUtility.h"

namespace KivoWorld::Books {

using Core::Localization::LanguageUtility;
COMPONENT(BookVoices);

static constexpr std::string_view WORD_BREAK = "\u200b";
static constexpr int VOICES = 3;                    // at the same time
static constexpr int LINE = 46;                     // what fits into a line, in narrow letters; Chinese ones take two

/// Where lines are looked for, one after the other. What traditional Chinese lacks, the other one has.
static std::array<std::string, 3> Folders() {
    const KivBaseLanguage own = LanguageUtility::MiniBookLanguage();
    const auto folder = [](KivBaseLanguage language) { return "speech/" + ToText(language) + "/"; };
    return {folder(own), folder(own == KivBaseLanguage::ChineseTraditional ? KivBaseLanguage::ChineseSimplified : own), folder(LanguageUtility::FeedbackLanguage())};
}

BookLine::BookLine(const std::string& name) : text(name) {
    World& world = World::Get();
    const auto folders = Folders();
    const auto isSpoken = [&](const std::string& folder) { return world.resources.Has(folder + name + ".ogg"); };
    if (!isSpoken(folders.front())) world.resources.LookAnew();     // a language that was just chosen may be spoken only now
    const auto folder = std::ranges::find_if(folders, isSpoken);
    if (folder == folders.end()) {
        Log::Warning("[Key missing]: " + name);
        return;
    }
    const std::string path = *folder + name;
    _spoken = world.Load<SpokenText>(path);
    voice = world.Load<KivCommon::SoundInfo>(path);
    text = _spoken->text;
    language = _spoken->language;
    if (const auto voices = Present<BookVoices>::Get()) voices->Learn(voice);
}

// Needs _spoken, which both callers check first. A character before a word gets share 0, so a
// blank has the time at which the next word begins; in a word at 4 with 5 letters, character 6 has
// gone 2 / 5 of the way.
float BookLine::TimeOf(int character) const {
    for (const SpokenText::Word& word : _spoken->words)
        if (word.at + word.length > character) return Blend(word.from, word.to, float(std::max(0, character - word.at)) / float(word.length));
    return _spoken->words.empty() ? 0 : _spoken->words.back().to;
}

ReadingTaggingAsset BookLine::OfWords() const {
    ReadingTaggingAsset tagging;
    // If "Hi, you" has words at 0 and 4, its ends are 3 and 7: the first gets the beginning of
    // "you", the second lies behind all words and gets the end of "you".
    if (_spoken)
        for (const std::size_t end : EndsOfWords(text)) tagging.times.push_back(TimeOf(CountOfCharacters(std::string_view(text).substr(0, end))));
    return tagging;
}

ReadingTaggingAsset BookLine::OfCharacters() const {
    ReadingTaggingAsset tagging;
    for (int i = 0; _spoken && i < CountOfCharacters(text); ++i) tagging.times.push_back(TimeOf(i));
    return tagging;
}

std::vector<std::size_t> EndsOfWords(const std::string& text) {
    std::vector<std::size_t> ends;
    for (std::size_t at = 0; at < text.size(); ++at)
        if (text[at] == ' ' || text.compare(at, WORD_BREAK.size(), WORD_BREAK) == 0) ends.push_back(at);
    // Added even to an empty text, so the result has at least one entry and EndOfFirstLine may
    // take the least without a check.
    ends.push_back(text.size());
    return ends;
}

static int WidthOf(std::string_view text) {
    // Bytes from 0xe3 to 0xef begin the characters U+3000 to U+FFFF, which count once more: "你好"
    // is 4 wide.
    return CountOfCharacters(text) + int(std::ranges::count_if(text, [](char byte) { return std::uint8_t(byte) >= 0xe3 && std::uint8_t(byte) < 0xf0; }));
}

/// How far from the middle a line may end for a pause: sentences stay whole, and so do their parts. One may go on behind what is called out.
static int WorthOfPause(std::string_view text, bool goesOn) {
    // The quote with a blank in it comes before the bare one; otherwise the blank would stay and
    // hide the mark in front of it.
    for (const std::string_view quote : {"\u201c", "\u201d", "\u00a0»", "»", "」"})
        if (text.ends_with(quote)) text.remove_suffix(quote.size());
    for (const std::string_view end : {".", "!", "?", "。", "！", "？"})
        if (text.ends_with(end)) return goesOn ? LINE / 5 : LINE * 2 / 3;
    for (const std::string_view end : {",", "，"})
        if (text.ends_with(end)) return LINE / 5;
    return 0;
}

/// A dash between words ends a line and begins none.
static bool BeginsWithDash(std::string_view text) { return text.starts_with(" \u2013 ") || text.starts_with(" \u2014 "); }

std::size_t EndOfFirstLine(const std::string& text) {
    const int all = WidthOf(text);
    if (all <= LINE) return text.size();
    const std::vector<std::size_t> ends = EndsOfWords(text);
    return *std::ranges::min_element(ends, {}, [&](std::size_t end) {
        const std::string_view line = std::string_view(text).substr(0, end);
        // No other end costs more than 'all', so this one loses to each of them.
        if (BeginsWithDash(std::string_view(text).substr(end))) return 2 * all;
        // What the first line has more than the second, less the worth of the pause. With 60 in
        // all, a break at 30 costs 0, but a full stop at 20 costs 20 - 30 = -10 and wins.
        return std::abs(2 * WidthOf(line) - all) - WorthOfPause(line, end + 1 < text.size() && std::islower(std::uint8_t(text[end + 1])));
    });
}

std::string InTwoLines(std::string text, std::size_t end) {
    // Behind a blank, but before a word-break sign. Offsets up to 'end' stay valid; later ones
    // move by one byte.
    if (end < text.size()) text.insert(end + (text[end] == ' '), "\n");
    return text;
}

int CountOfCharacters(std::string_view text) {
    return int(std::ranges::count_if(text, [](char byte) { return (byte & 0xc0) != 0x80; }));
}

void BookVoices::OnCreate() {
    Present<BookVoices>::Is(*this);
    LanguageUtility::OnChangeBookLanguage().Add(this, &BookVoices::Fill);
    Fill();
}

void BookVoices::Learn(const Ref<KivCommon::SoundInfo>& line) {
    if (std::ranges::find(sounds, line) == sounds.end()) Fill();
}

// The set holds names without their language, so a line in an earlier folder hides its like in
// later ones, and a folder that is named twice adds nothing the second time.
void BookVoices::Fill() {
    World& world = World::Get();
    std::set<std::string> lines;
    sounds.clear();
    for (const std::string& folder : Folders())
        for (const std::string& file : world.resources.List(folder + _folder, ".ogg"))
            if (lines.insert(file.substr(folder.size())).second) sounds.push_back(world.Load<KivCommon::SoundInfo>(file.substr(0, file.rfind('.'))));
    Initialize(VOICES);
}

}
