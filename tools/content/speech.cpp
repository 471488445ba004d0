// Speaks the lines of one language, whose name the folder to fill has: NAME.ogg, and beside it in NAME.json the text with the time of each word.
// Whoever speaks a language best does: Festival, Open JTalk, SVOX Pico, else espeak-ng. How each voice sounds is settled in its file.
#include "Ledger.h"
#include "voices/Voices.h"
#include <algorithm>
#include <cmath>
#include <fstream>
#include <numeric>
#include <set>

static const std::map<std::string, Speaker> SPEAKERS{{"", {0, 1}}, {"kivo", {2, 1.12}}, {"mibu", {4, 0.9}}};

/// Quotes, dashes and the signs between words are only written. Festival would stumble over them, also over round apostrophes, and SVOX Pico
/// clicks at a "¡". Only Chinese is spoken without any breaks.
static std::string WithoutMarks(std::string text, const std::string& language) {
    for (const std::string mark : {"\u201c", "\u201d", "\u201e", "\u2014", "\u2060", "\u00a1"}) text = Replaced(text, mark, "");
    text = Replaced(text, "\u2019", "'");
    return Replaced(text, "\u200b", language.starts_with("Chinese") ? "" : " ");
}

static std::vector<std::string> WordsOf(const std::string& text) {
    std::vector<std::string> all;
    for (const Word& word : Split(text)) all.push_back(Part(text, word.at, word.at + word.length));
    return all;
}

/// Chinese words whose tones or readings espeak-ng gets wrong, in pinyin. The longest come first.
static const std::map<std::string, std::string, decltype([](const std::string& a, const std::string& b) { return std::pair(b.size(), a) < std::pair(a.size(), b); })> CHINESE{
#include "chinese.inc"
};
static std::string InPinyin(const std::string& text) {
    std::string result;
    for (std::size_t i = 0; i < text.size();) {
        const auto found = std::ranges::find_if(CHINESE, [&](const auto& word) { return text.compare(i, word.first.size(), word.first) == 0; });
        result += found == CHINESE.end() ? text.substr(i, 1) : ' ' + found->second + ' ';
        i += found == CHINESE.end() ? 1 : found->first.size();
    }
    return result;
}

// What is done with each, whoever speaks

static constexpr int SPOKEN_RATE = RATE / 2;                 // no voice holds anything higher
static constexpr float AUDIBLE = 0.005f;
static constexpr std::ptrdiff_t PIECE = RATE / 200;

/// Clearer or warmer, without silence around it, and as loud as all others.
static void Finish(Line& line) {
    Wave& sound = line.sound = Resample(line.sound, line.rate, RATE);
    for (const auto& [low, high, share] : line.colour->shades) {
        Wave part = sound;
        Soften(part, low, high);
        for (std::size_t i = 0; i < sound.size(); ++i) sound[i] += share * part[i];
    }
    Soften(sound, 80, line.colour->highest);
    float top = 0;
    for (const float value : sound) top = std::max(top, std::fabs(value));
    const auto isLoud = [&](std::ptrdiff_t at) {            // an f is that soft; single values of the voice's hiss are louder
        const auto piece = sound.begin() + at;
        return std::inner_product(piece, piece + PIECE, piece, 0.0f) > PIECE * std::pow(top * 0.003f, 2.0f);
    };
    std::ptrdiff_t first = 0, last = std::ssize(sound);
    while (first + PIECE < last && !isLoud(first)) first += PIECE;
    while (first + PIECE < last && !isLoud(last - PIECE)) last -= PIECE;
    const auto from = std::max<std::ptrdiff_t>(0, first - RATE * 3 / 100), to = std::min<std::ptrdiff_t>(std::ssize(sound), last + RATE * 12 / 100);
    sound = Wave(sound.begin() + from, sound.begin() + to);
    for (std::size_t i = 0; i < std::min<std::size_t>(400, sound.size()); ++i) {
        sound[i] *= float(i) / 400;
        sound[sound.size() - 1 - i] *= float(i) / 400;
    }
    Level(sound, -19);

    const double cut = double(from) / RATE, length = double(sound.size()) / RATE;
    auto shown = Split(line.text, line.language);
    int letters = 0, before = 0;
    for (const Word& word : shown) letters += word.length;
    for (std::size_t i = 0; i < shown.size(); ++i) {
        Word& word = shown[i];
        if (line.words.size() == shown.size()) {
            word.from = std::clamp(line.words[i].from - cut, 0.0, length);
            word.to = std::clamp(line.words[i].to - cut, word.from, length);
        } else {                                            // it says other words than it shows: long words take longer
            word.from = length * before / letters;
            word.to = length * (before += word.length) / letters;
        }
    }
    // A word begins when it is heard, not with the pause before it.
    const auto isHeard = [&](double time) {
        const auto at = std::min(std::size_t(time * RATE), sound.size() - 1), end = std::min(at + RATE / 100, sound.size());
        return std::any_of(sound.begin() + std::ptrdiff_t(at), sound.begin() + std::ptrdiff_t(end), [&](float value) { return std::fabs(value) > AUDIBLE; });
    };
    for (Word& word : shown)
        while (word.from + 0.04 < word.to && !isHeard(word.from)) word.from += 0.01;
    if (!shown.empty()) shown.front().from = 0;             // however softly
    line.words = std::move(shown);
}

static Json Written(const Line& line) {
    const auto seconds = [](double time) { return std::round(time * 1000) / 1000; };
    Json words = Json::array();
    for (const Word& word : line.words) words.push_back({{"at", word.at}, {"length", word.length}, {"from", seconds(word.from)}, {"to", seconds(word.to)}});
    return {{"type", "SpokenText"}, {"language", line.language}, {"text", line.text}, {"words", words}};
}

/// As the recipe says, else a hero whose name one of the folders has.
static Speaker SpeakerOf(const std::string& name, const Json& recipe) {
    std::string speaker = recipe.value("voice", "");
    for (const auto& part : fs::path(name).parent_path())
        if (speaker.empty() && SPEAKERS.contains(part)) speaker = part;
    if (!SPEAKERS.contains(speaker)) throw std::runtime_error(name + ": there is no voice " + speaker);
    return SPEAKERS.at(speaker);
}

int main(int count, char** arguments) {
    return Make(count, arguments, [](const Folders& from, const fs::path& to) {
        const std::string language = to.filename();
        const auto voice = VOICES.find(language);
        const bool isEnglish = language.starts_with("English") && (voice == VOICES.end() || !HAS_PICO);
        if (!isEnglish && voice == VOICES.end() && !fs::is_empty(from.front())) throw std::runtime_error("nobody speaks " + language);
        const auto speak = isEnglish ? SpeakEnglish : language == "Japanese" && *JAPANESE_VOICE ? SpeakJapanese : nullptr;
        const bool isKana = language == "Japanese" && !speak;
        Ledger ledger(to);
        std::vector<Line> lines;
        std::set<std::string> known;                        // words of a book
        const auto add = [&](Line line, const std::string& made) {
            line.say = WithoutMarks(line.say, language);
            if (language.starts_with("Chinese")) line.say = InPinyin(line.say);
            const bool isDue = ledger.IsDue(line.name + ".ogg", made);
            if (ledger.IsDue(line.name + ".json", made) || isDue) lines.push_back(std::move(line));
        };
        EachRecipe(from, [&](const std::string& name, const Json& recipe) {
            const Json said = recipe.is_string() ? Json{{"text", recipe}} : recipe;
            const std::string text = said.at("text");
            Line line{name, language, text, isKana ? InKana(WithoutMarks(text, language)) : said.value("say", text), SpeakerOf(name, said)};
            add(line, said.dump());
            if (!said.value("words", false)) return;
            const auto words = WordsOf(line.text), spoken = WordsOf(line.say);
            for (std::size_t i = 0; i < words.size(); ++i) {
                const std::string word = Small(words[i]), say = Small(spoken.size() == words.size() ? spoken[i] : words[i]);
                line.name = (fs::path(name).parent_path() / "words" / word).string();
                line.text = word;
                line.say = say;
                if (known.insert(line.name).second) add(line, say);
            }
        });
        std::vector<std::function<void()>> work;
        const fs::path scratch = to / ".work";
        fs::remove_all(scratch);
        std::map<Speaker, std::vector<Line*>> together;      // by speaker, and no more than Open JTalk reads at once
        const auto begin = [&](std::vector<Line*>& all) {
            if (all.empty()) return;
            const fs::path own = scratch / std::to_string(work.size());
            fs::create_directories(own);
            work.push_back([=, all = std::exchange(all, {})] { speak(all, own); });
        };
        for (Line& line : lines) {
            if (speak) {
                auto& all = together[line.speaker];
                std::size_t bytes = line.say.size();
                for (const Line* other : all) bytes += other->say.size() + 3;
                if (bytes > (isEnglish ? 6000 : 900)) begin(all);
                all.push_back(&line);
                continue;
            }
            if (HAS_PICO && !voice->second.pico.empty()) work.push_back([&] { SpeakWarmer(line, voice->second.pico); });
            else SpeakForeign(line);
        }
        for (auto& [speaker, all] : together) begin(all);
        DoAll(std::exchange(work, {}));
        for (Line& line : lines) work.push_back([&] {
            Finish(line);
            const fs::path file = scratch / (line.name + ".ogg");
            fs::create_directories(file.parent_path());
            Write(file, {Resample(line.sound, RATE, SPOKEN_RATE)}, 0.4, SPOKEN_RATE);
            std::ofstream(fs::path(file).replace_extension(".json")) << Written(line) << '\n';
        });
        DoAll(std::move(work));
        // The game may run meanwhile: it speaks English until all is there.
        for (const Line& line : lines)
            for (const char* ending : {".ogg", ".json"}) fs::rename(scratch / (line.name + ending), to / (line.name + ending));
        fs::remove_all(scratch);
        ledger.Close();
    });
}
