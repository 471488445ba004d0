// Speaks the lines of one language, whose name the folder to fill has: NAME.ogg, and beside it in NAME.json the text with the time of each word.
// English is spoken by Festival, all else by espeak-ng. How the voices sound is settled here and nowhere else.
#include "Ledger.h"
#include "Wave.h"
#include <cmath>
#include <espeak-ng/speak_lib.h>
#include <fstream>
#include <glib.h>
#include <numeric>
#include <set>
#include <sndfile.h>
#include <spawn.h>
#include <sstream>
#include <sys/wait.h>

namespace fs = std::filesystem;

/// Who speaks: whoever tells the child what to do, or a hero, who is smaller and so has a higher voice. Any higher, words get lost.
struct Speaker { double higher, quicker; };
static const std::map<std::string, Speaker> SPEAKERS{{"", {1, 1}}, {"kivo", {1.12, 1.12}}, {"mibu", {1.17, 0.9}}};

/// Slower than a grown-up talks, and half a tone higher.
static std::string FestivalVoice(const Speaker& speaker) {
    return "(voice_cmu_us_slt_arctic_hts)\n(set! hts_engine_params (append hts_engine_params '((\"-r\" " + std::to_string(0.88 * speaker.quicker / speaker.higher) +
           ") (\"-fm\" 1.0))))\n";
}
static constexpr std::pair<espeak_PARAMETER, int> ESPEAK_VOICE[] = {{espeakPITCH, 50}, {espeakRANGE, 65}, {espeakVOLUME, 70}};
/// The languages by the names that the game has for them, with espeak-ng's voice and words a minute. Its plain "cmn" spells Chinese
/// in English letters.
struct Voice { std::string name; int pace; };
static const std::map<std::string, Voice> VOICES{
    {"ChineseSimplified", {"cmn-latn-pinyin+f2", 110}}, {"ChineseTraditional", {"cmn-latn-pinyin+f2", 110}}, {"Danish", {"da+f2", 130}},
    {"Dutch", {"nl+f2", 130}}, {"Finnish", {"fi+f2", 125}}, {"French", {"fr+f2", 130}}, {"German", {"de+f2", 130}}, {"Indonesian", {"id+f2", 130}},
    {"Italian", {"it+f2", 130}}, {"Japanese", {"ja+f2", 130}}, {"Korean", {"ko+f2", 120}}, {"Norwegian", {"nb+f2", 130}}, {"Polish", {"pl+f2", 125}},
    {"Portuguese", {"pt-br+f2", 130}}, {"Russian", {"ru+f2", 125}}, {"Spanish", {"es+f2", 130}}, {"Swedish", {"sv+f2", 130}}, {"Thai", {"th+f2", 120}},
    {"Turkish", {"tr+f2", 125}}};

static bool IsEnglish(const std::string& language) { return language.starts_with("English"); }

/// A word by its place in a text, in characters, and the time when it sounds.
struct Word { int at, length; double from = 0, to = 0; };

struct Line {
    std::string name, language, text, say;
    Speaker speaker;
    Wave sound{};
    int rate = RATE;
    std::vector<Word> words{};                              // of 'say'
};

/// Words stand between spaces and U+200B, without the punctuation around them; each Chinese character is a word.
static std::vector<Word> Split(const std::string& text) {
    std::vector<Word> words;
    int at = 0;
    bool isInside = false;
    for (std::size_t i = 0; i < text.size(); ++at) {
        const auto first = static_cast<unsigned char>(text[i]);
        const int bytes = first < 0x80 ? 1 : first < 0xe0 ? 2 : first < 0xf0 ? 3 : 4;
        char32_t letter = bytes == 1 ? first : first & (0x7f >> bytes);
        for (int k = 1; k < bytes && i + std::size_t(k) < text.size(); ++k) letter = letter << 6 | (static_cast<unsigned char>(text[i + std::size_t(k)]) & 0x3f);
        i += std::size_t(bytes);
        const bool isChinese = letter >= 0x3400 && letter < 0xa000;
        const bool isLetter = isChinese || (letter < 0x80 ? std::isalnum(int(letter)) : letter >= 0xc0 && (letter < 0x2000 || letter >= 0x3040) && letter < 0xff00);
        if (isLetter && (isChinese || !isInside)) words.push_back({at, 0});
        if (isLetter) words.back().length = at + 1 - words.back().at;
        isInside = !isChinese && letter != ' ' && letter != 0xa0 && letter != 0x202f && letter != 0x200b && (isLetter || isInside);
    }
    return words;
}

/// Quotes, dashes and the signs between words are only written. Festival would stumble over them. Only Chinese is spoken without any breaks.
static std::string WithoutMarks(std::string text, const std::string& language) {
    for (const std::string mark : {"\u201c", "\u201d", "\u201e", "\u2014", "\u200b", "\u2060"})
        for (std::size_t at; (at = text.find(mark)) != std::string::npos;) text.replace(at, mark.size(), mark == "\u200b" && !language.starts_with("Chinese") ? " " : "");
    return text;
}

/// Each word as it can be tapped on a page: Chinese ones have several characters.
static std::vector<std::string> Tapped(const std::string& text) {
    std::vector<std::size_t> bytes;                         // where the characters begin
    for (std::size_t i = 0; i <= text.size(); ++i)
        if (i == text.size() || (text[i] & 0xc0) != 0x80) bytes.push_back(i);
    std::vector<std::string> all;
    int end = -1;
    for (const Word& word : Split(text)) {
        if (word.at != end) all.emplace_back();
        end = word.at + word.length;
        all.back() += text.substr(bytes[std::size_t(word.at)], bytes[std::size_t(end)] - bytes[std::size_t(word.at)]);
    }
    return all;
}

static std::string Small(const std::string& text) {
    char* const small = g_utf8_strdown(text.c_str(), -1);
    const std::string result = small;
    g_free(small);
    return result;
}

// Festival

/// It runs sentences together, so each is spoken alone.
static std::vector<std::string> Sentences(const std::string& text) {
    std::vector<std::string> all(1);
    for (std::size_t i = 0; i < text.size(); ++i) {
        all.back() += text[i];
        if (std::string(".!?").find(text[i]) != std::string::npos && i + 1 < text.size() && text[i + 1] == ' ') all.emplace_back(), ++i;
    }
    return all;
}

static std::string Quoted(const std::string& text) {
    std::string quoted = "\"";
    for (const char c : text) (c == '"' || c == '\\' ? quoted += '\\' : quoted) += c;
    return quoted + '"';
}

static void Run(const char* program, const fs::path& argument) {
    const std::string text = argument.string();
    char* arguments[] = {const_cast<char*>(program), const_cast<char*>("-b"), const_cast<char*>(text.c_str()), nullptr};
    pid_t child = 0;
    int status = -1;
    if (posix_spawnp(&child, program, nullptr, nullptr, arguments, environ) != 0 || waitpid(child, &status, 0) != child || status != 0)
        throw std::runtime_error(std::string(program) + " could not speak");
}

/// One process for all these lines of one speaker. For each sentence it writes a sound file, and into 'times' one row a word: its start, then
/// the ends of its parts.
static void SpeakEnglish(const std::vector<Line*>& lines, const fs::path& work) {
    fs::create_directories(work);
    std::ofstream script(work / "say.scm");
    script << FestivalVoice(lines.front()->speaker) << "(set! out (fopen " << Quoted((work / "times").string()) << R"( "w"))
(define (times token) (if (item.daughter1 token) (begin
  (format out "%f" (item.feat (item.daughter1 token) "word_start"))
  (mapcar (lambda (word) (format out " %f" (item.feat word "word_end"))) (item.daughters token))
  (format out "\n"))))
(define (say file text) (let ((spoken (utt.synth (eval (list 'Utterance 'Text text)))))
  (utt.save.wave spoken file 'riff) (mapcar times (utt.relation.items spoken 'Token)) (format out "=\n")))
)";
    int count = 0;
    for (const Line* line : lines)
        for (const std::string& sentence : Sentences(line->say)) script << "(say " << Quoted((work / std::to_string(count++)).string()) << ' ' << Quoted(sentence) << ")\n";
    script << "(fclose out)\n";
    script.close();
    Run("festival", work / "say.scm");

    std::ifstream times(work / "times");
    count = 0;
    for (Line* line : lines) {
        std::vector<std::pair<double, double>> spoken;
        for (std::size_t left = Sentences(line->say).size(); left; --left) {
            SF_INFO info{};
            SNDFILE* const file = sf_open((work / std::to_string(count++)).c_str(), SFM_READ, &info);
            if (!file) throw std::runtime_error(line->name + ": Festival made no sound");
            line->rate = info.samplerate;
            if (!line->sound.empty()) line->sound.resize(line->sound.size() + std::size_t(info.samplerate / 8));     // a pause of half a second, with its own silence
            const std::size_t before = line->sound.size();
            line->sound.resize(before + std::size_t(info.frames));
            sf_readf_float(file, line->sound.data() + before, info.frames);
            sf_close(file);
            const double start = double(before) / info.samplerate;
            for (std::string row; std::getline(times, row) && row != "=";) {
                std::istringstream numbers(row);
                double from = 0, to = 0;
                numbers >> from;
                for (double end; numbers >> end;) to = std::max(to, end);       // punctuation counts as a word that ends at 0
                spoken.emplace_back(start + from, start + to);
            }
        }
        line->words = Split(line->say);
        if (spoken.size() != line->words.size()) line->words.clear();
        for (std::size_t i = 0; i < line->words.size(); ++i) std::tie(line->words[i].from, line->words[i].to) = spoken[i];
    }
}

// espeak-ng

static Line* SPEAKING;

static int Hear(short* sound, int count, espeak_EVENT* event) {
    for (; event->type != espeakEVENT_LIST_TERMINATED; ++event) {
        if (event->type != espeakEVENT_WORD || event->length == 0) continue;
        const int at = event->text_position - 1;
        for (Word& word : SPEAKING->words)                  // "21" is spoken as several words: the first of them counts
            if (at >= word.at && at < word.at + word.length && word.to == 0) word.from = event->audio_position / 1000.0, word.to = -1;
    }
    for (int i = 0; sound && i < count; ++i) SPEAKING->sound.push_back(float(sound[i]) / 32768);
    return 0;
}

static void SpeakForeign(Line& line) {
    static const int rate = espeak_Initialize(AUDIO_OUTPUT_SYNCHRONOUS, 0, nullptr, 0);
    const Voice& voice = VOICES.at(line.language);
    if (rate <= 0 || espeak_SetVoiceByName(voice.name.c_str()) != EE_OK) throw std::runtime_error("espeak-ng has no voice for " + line.language);
    espeak_SetSynthCallback(Hear);
    espeak_SetParameter(espeakRATE, int(voice.pace * line.speaker.quicker / line.speaker.higher), 0);
    for (const auto& [parameter, value] : ESPEAK_VOICE) espeak_SetParameter(parameter, value, 0);
    SPEAKING = &line;
    line.rate = rate;
    line.words = Split(line.say);
    espeak_Synth(line.say.c_str(), line.say.size() + 1, 0, POS_CHARACTER, 0, espeakCHARS_UTF8, nullptr, nullptr);
    double end = double(line.sound.size()) / rate;
    int silent = 0;                                         // words that it ran together with the one before them
    for (auto word = line.words.rbegin(); word != line.words.rend(); ++word) {
        if (word->to == 0) {
            ++silent;
            continue;
        }
        const double share = (end - word->from) / (silent + 1), begin = word->from;
        for (; silent >= 0; --silent) std::tie((word - silent)->from, (word - silent)->to) = std::pair(begin + share * silent, begin + share * (silent + 1));
        silent = 0;
        end = begin;
    }
    if (silent == int(line.words.size())) line.words.clear();
    for (int i = 0; i < silent && !line.words.empty(); ++i)     // in Korean it passes over the first
        std::tie(line.words[std::size_t(i)].from, line.words[std::size_t(i)].to) = std::pair(end * i / silent, end * (i + 1) / silent);
}

// Both

static constexpr float AUDIBLE = 0.012f;
static constexpr std::ptrdiff_t PIECE = RATE / 200;

/// Clearer or warmer, without silence around it, and as loud as all others.
static void Finish(Line& line) {
    // Played faster, it is higher.
    Wave& sound = line.sound = Resample(line.sound, int(line.rate * line.speaker.higher));
    for (Word& word : line.words) {
        word.from /= line.speaker.higher;
        word.to /= line.speaker.higher;
    }
    const bool isDull = IsEnglish(line.language);         // Festival lacks consonants, espeak-ng lacks a chest
    Wave part = sound;
    isDull ? Soften(part, 2500, 9000) : Soften(part, 80, 350);
    for (std::size_t i = 0; i < sound.size(); ++i) sound[i] += (isDull ? 0.8f : 0.4f) * part[i];
    Soften(sound, 80, isDull ? 9000 : 7000);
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
    auto shown = Split(line.text);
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
        if (!IsEnglish(language) && !VOICES.contains(language)) throw std::runtime_error("nobody speaks " + language);
        Ledger ledger(to);
        std::vector<Line> lines;
        std::set<std::string> known;                        // words of a book
        const auto add = [&](Line line, const std::string& made) {
            line.say = WithoutMarks(line.say, language);
            const bool isDue = ledger.IsDue(line.name + ".ogg", made);
            if (ledger.IsDue(line.name + ".json", made) || isDue) lines.push_back(std::move(line));
        };
        EachRecipe(from, [&](const std::string& name, const Json& recipe) {
            const Json said = recipe.is_string() ? Json{{"text", recipe}} : recipe;
            const std::string text = said.at("text");
            Line line{name, language, text, said.value("say", text), SpeakerOf(name, said)};
            add(line, said.dump());
            if (!said.value("words", false)) return;
            const auto words = Tapped(line.text), spoken = Tapped(line.say);
            for (std::size_t i = 0; i < words.size(); ++i) {
                const std::string word = Small(words[i]), say = Small(spoken.size() == words.size() ? spoken[i] : words[i]);
                line.name = (fs::path(name).parent_path() / "words" / word).string();
                line.text = word;
                line.say = say;
                if (known.insert(line.name).second) add(line, say);
            }
        });
        std::map<double, std::vector<Line*>> english;      // by speaker
        std::vector<std::function<void()>> work;
        for (Line& line : lines)
            if (IsEnglish(language)) english[line.speaker.higher].push_back(&line);
            else SpeakForeign(line);
        const fs::path scratch = to / ".work";
        for (const auto& [speaker, all] : english) {
            const std::size_t share = (all.size() + 3) / 4;
            for (std::size_t i = 0; i < all.size(); i += share)
                work.push_back([&, i, share] {
                    SpeakEnglish({all.begin() + std::ptrdiff_t(i), all.begin() + std::ptrdiff_t(std::min(all.size(), i + share))}, scratch / std::to_string(int(speaker * 100)) / std::to_string(i));
                });
        }
        DoAll(std::exchange(work, {}));
        fs::remove_all(scratch);
        for (Line& line : lines) work.push_back([&] {
            Finish(line);
            Write(to / (line.name + ".ogg"), {line.sound}, 0.1);
            std::ofstream(to / (line.name + ".json")) << Written(line) << '\n';
        });
        DoAll(std::move(work));
        ledger.Close();
    });
}
