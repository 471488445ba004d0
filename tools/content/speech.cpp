// Speaks the lines of one language, whose name the folder to fill has: NAME.ogg, and beside it in NAME.json the text with the time of each word.
// Whoever speaks a language best does: Festival, Open JTalk, SVOX Pico, else espeak-ng. How the voices sound is settled here and nowhere else.
#include "Ledger.h"
#include "Wave.h"
#include <HTS_engine.h>
#include <cmath>
#include <espeak-ng/speak_lib.h>
#include <fstream>
#include <glib.h>
#include <numeric>
#include <optional>
#include <regex>
#include <set>
#include <sndfile.h>
#include <spawn.h>
#include <sstream>
#include <sys/wait.h>

namespace fs = std::filesystem;

/// Who speaks: whoever tells the child what to do, or a hero, whose voice is some half tones higher. It is never played faster to make it
/// smaller: that moves the vowels, too, and words get lost.
struct Speaker {
    double higher, quicker;
    auto operator<=>(const Speaker&) const = default;
};
static const std::map<std::string, Speaker> SPEAKERS{{"", {0, 1}}, {"kivo", {2, 1.12}}, {"mibu", {4, 0.9}}};

/// A band of pitch, and how much of it a voice gets in addition: some lack consonants, some a chest.
struct Shade { double low, high; float share; };
struct Colour { std::vector<Shade> shades; double highest; };
static const Colour FESTIVAL{{{2500, 9000, 0.8f}, {600, 900, -0.5f}, {250, 450, 0.9f}}, 9000};
static const Colour ESPEAK{{{80, 350, 1.2f}, {1000, 3500, -0.5f}}, 7000};
static const Colour PICO{{{2600, 8000, 1.5f}, {900, 2200, 0.4f}, {4500, 9000, 0.7f}}, 9000};
static const Colour JTALK{{{2500, 9000, 2}, {500, 1100, -0.4f}}, 9000};

/// The languages by the names that the game has for them, with espeak-ng's voice, its words a minute, and the voice of SVOX Pico that
/// speaks instead where there is one. Plain "cmn" spells Chinese in English letters.
struct Voice { std::string name; int pace; std::string pico = ""; };
static const std::map<std::string, Voice> VOICES{
    {"ChineseSimplified", {"cmn-latn-pinyin+f2", 155}}, {"ChineseTraditional", {"cmn-latn-pinyin+f2", 155}}, {"Danish", {"da+f2", 130}},
    {"Dutch", {"nl+f2", 130}}, {"EnglishGB", {"en+f2", 130, "en-GB_kh0"}}, {"Finnish", {"fi+f2", 125}}, {"French", {"fr+f2", 130, "fr-FR_nk0"}},
    {"German", {"de+f2", 130, "de-DE_gl0"}}, {"Indonesian", {"id+f2", 130}}, {"Italian", {"it+f2", 130, "it-IT_cm0"}}, {"Japanese", {"ja+f2", 130}},
    {"Korean", {"ko+f2", 120}}, {"Norwegian", {"nb+f2", 130}}, {"Polish", {"pl+f2", 125}}, {"Portuguese", {"pt-br+f2", 130}},
    {"Russian", {"ru+f2", 125}}, {"Spanish", {"es+f2", 130, "es-ES_zl0"}}, {"Swedish", {"sv+f2", 130}}, {"Turkish", {"tr+f2", 125}}};

/// A word by its place in a text, in characters, and the time when it sounds.
struct Word { int at, length; double from = 0, to = 0; };

struct Line {
    std::string name, language, text, say;
    Speaker speaker;
    const Colour* colour = nullptr;
    Wave sound{};
    int rate = RATE;
    std::vector<Word> words{};                              // of 'say'
};

/// They stand between spaces and word breaks, without the signs around them, as the game finds them. In Chinese each character is marked.
static std::vector<Word> Split(const std::string& text, const std::string& language = "") {
    std::vector<Word> words;
    bool isInWord = false;
    int at = 0;
    for (const char* next = text.c_str(); *next; next = g_utf8_next_char(next), ++at) {
        const gunichar letter = g_utf8_get_char(next);
        const bool isAlone = language.starts_with("Chinese") && letter >= 0x3400 && letter < 0xa000;
        if (g_unichar_isspace(letter) || letter == 0x200b) isInWord = false;
        if (!g_unichar_isalnum(letter) && !g_unichar_ismark(letter)) continue;
        if (!std::exchange(isInWord, !isAlone) || isAlone) words.push_back({at, 0});
        words.back().length = at + 1 - words.back().at;
    }
    return words;
}

/// Some characters of a text.
static std::string Part(const std::string& text, int from, int to) {
    return {g_utf8_offset_to_pointer(text.c_str(), from), g_utf8_offset_to_pointer(text.c_str(), to)};
}

static std::string Replaced(std::string text, const std::string& mark, const std::string& other) {
    for (std::size_t at = 0; (at = text.find(mark, at)) != std::string::npos; at += other.size()) text.replace(at, mark.size(), other);
    return text;
}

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

static std::string Small(const std::string& text) {
    char* const small = g_utf8_strdown(text.c_str(), -1);
    const std::string result = small;
    g_free(small);
    return result;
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

static void Run(std::vector<std::string> arguments) {
    std::vector<char*> all;
    for (std::string& argument : arguments) all.push_back(argument.data());
    all.push_back(nullptr);
    pid_t child = 0;
    int status = -1;
    if (posix_spawnp(&child, all[0], nullptr, nullptr, all.data(), environ) != 0 || waitpid(child, &status, 0) != child || status != 0)
        throw std::runtime_error(arguments[0] + " could not speak");
}

// English: Festival reads, and the engine behind its voice speaks. Only there the melody can be made livelier and higher.

static constexpr double PACE = 0.88, HALF_TONES = 2, MELODY = 2.5;      // slower than a grown-up talks; 1 is the melody as it was recorded
/// What its dictionary lacks or gets wrong.
static constexpr const char* WORDS = R"(
(lex.add.entry '("mibu" nil (((m iy) 1) ((b uw) 0))))
(lex.add.entry '("squids" nil (((s k w ih d z) 1))))
(lex.add.entry '("stripy" nil (((s t r ay) 1) ((p iy) 0))))
(lex.add.entry '("shh" nil (((sh sh sh sh) 1))))
(lex.add.entry '("ssh" nil (((sh sh sh sh) 1))))
(lex.add.entry '("mmm" nil (((m m m) 1))))
(lex.add.entry '("hmm" nil (((hh m m) 1))))
(lex.add.entry '("brr" nil (((b r er r) 1))))
(lex.add.entry '("brrr" nil (((b r er r er r) 1))))
)";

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

/// One process for all these lines of one speaker. For each sentence it writes how to say it, and into 'times' one row a word: how many
/// sounds come before it, then before the end of each of its parts.
static void SpeakEnglish(const std::vector<Line*>& lines, const fs::path& work) {
    const Speaker& speaker = lines.front()->speaker;
    std::ofstream script(work / "say.scm");
    script << "(voice_cmu_us_slt_arctic_hts)\n(Parameter.set 'Synth_Method 'None)" << WORDS << "(set! out (fopen " << Quoted((work / "times").string()) << R"( "w"))
(format out "%s\n" (path-append hts_data_dir "cmu_us_slt_arctic_hts.htsvoice"))
(define (times token) (if (item.daughter1 token) (begin
  (format out "%f" (item.feat (item.daughter1 token) "word_start"))
  (mapcar (lambda (word) (format out " %f" (item.feat word "word_end"))) (item.daughters token))
  (format out "\n"))))
(define (say file text) (let ((spoken (utt.synth (eval (list 'Utterance 'Text text)))) (count 0))
  (mapcar (lambda (sound) (item.set_feat sound "end" (set! count (+ count 1)))) (utt.relation.items spoken 'Segment))
  (hts_dump_feats spoken hts_feats_list file) (mapcar times (utt.relation.items spoken 'Token)) (format out "=\n")))
)";
    int count = 0;
    for (const Line* line : lines)
        for (const std::string& sentence : Sentences(line->say)) script << "(say " << Quoted((work / std::to_string(count++)).string()) << ' ' << Quoted(sentence) << ")\n";
    script << "(fclose out)\n";
    script.close();
    Run({"festival", "-b", (work / "say.scm").string()});

    std::ifstream times(work / "times");
    std::string voice;
    std::getline(times, voice);
    HTS_Engine engine;
    HTS_Engine_initialize(&engine);
    if (char* voices[] = {voice.data()}; !HTS_Engine_load(&engine, voices, 1)) throw std::runtime_error("there is no voice " + voice);
    HTS_Engine_set_speed(&engine, PACE * speaker.quicker);
    HTS_Engine_add_half_tone(&engine, HALF_TONES + speaker.higher);
    HTS_Engine_set_gv_weight(&engine, 1, MELODY);
    count = 0;
    for (Line* line : lines) {
        line->colour = &FESTIVAL;
        line->rate = int(HTS_Engine_get_sampling_frequency(&engine));
        std::vector<std::pair<double, double>> spoken;
        for (std::size_t left = Sentences(line->say).size(); left; --left) {
            if (!HTS_Engine_synthesize_from_fn(&engine, (work / std::to_string(count++)).c_str())) throw std::runtime_error(line->name + ": Festival made no sound");
            if (!line->sound.empty()) line->sound.resize(line->sound.size() + std::size_t(line->rate / 8));     // a pause of half a second, with its own silence
            std::vector<double> ends{double(line->sound.size()) / line->rate};     // of its sounds
            const std::size_t states = HTS_Engine_get_nstate(&engine);
            for (std::size_t i = 0; i < HTS_Engine_get_total_state(&engine); ++i) {
                if (i % states == 0) ends.push_back(ends.back());
                ends.back() += double(HTS_Engine_get_state_duration(&engine, i) * HTS_Engine_get_fperiod(&engine)) / line->rate;
            }
            for (std::size_t i = 0; i < HTS_Engine_get_nsamples(&engine); ++i) line->sound.push_back(float(HTS_Engine_get_generated_speech(&engine, i) / 32768));
            HTS_Engine_refresh(&engine);
            for (std::string row; std::getline(times, row) && row != "=";) {
                std::istringstream numbers(row);
                double from = 0, to = 0;
                numbers >> from;
                for (double end; numbers >> end;) to = std::max(to, end);       // punctuation counts as a word that ends at 0
                spoken.emplace_back(ends.at(std::size_t(from)), ends.at(std::size_t(to)));
            }
        }
        line->words = Split(line->say);
        if (spoken.size() != line->words.size()) line->words.clear();
        for (std::size_t i = 0; i < line->words.size(); ++i) std::tie(line->words[i].from, line->words[i].to) = spoken[i];
    }
    HTS_Engine_clear(&engine);
}

// Japanese: Open JTalk

static constexpr double SMALLER = 1.18;                      // the voice is a man's: played faster, it is a smaller and higher one
#ifndef JAPANESE_VOICE
#define JAPANESE_VOICE ""                                   // espeak-ng speaks
#endif

/// One process for all these lines of one speaker: only full stops part them. Spaces would be heard, they part the words. Of what it writes
/// down, the first half tells how many syllables each part of a word has, the second when each sound begins and ends.
static void SpeakJapanese(const std::vector<Line*>& lines, const fs::path& work) {
    const Speaker& speaker = lines.front()->speaker;
    std::ofstream text(work / "text");
    for (const Line* line : lines) text << Replaced(Replaced(line->say, "。", "、"), " ", "") << "。";
    text.close();
    Run({"open_jtalk", "-x", "/var/lib/mecab/dic/open-jtalk/naist-jdic", "-m", JAPANESE_VOICE,
         "-r", std::to_string(0.9 * speaker.quicker / SMALLER), "-fm", std::to_string(3 + speaker.higher),
         "-ow", (work / "sound").string(), "-ot", (work / "trace").string(), (work / "text").string()});
    SF_INFO info{};
    SNDFILE* const file = sf_open((work / "sound").c_str(), SFM_READ, &info);
    if (!file) throw std::runtime_error("Open JTalk made no sound");
    Wave sound(std::size_t(info.frames));
    sf_readf_float(file, sound.data(), info.frames);
    sf_close(file);

    std::ifstream trace(work / "trace");
    std::vector<std::pair<std::string, int>> parts;
    std::vector<std::pair<double, double>> syllables;
    std::string row;
    std::getline(trace, row);
    while (std::getline(trace, row) && !row.empty()) {
        std::size_t at = 0;
        for (int comma = 0; comma < 10; ++comma) at = row.find(',', at) + 1;
        parts.emplace_back(row.substr(0, row.find(',')), std::stoi(row.substr(row.find('/', at) + 1)));
    }
    std::getline(trace, row);
    for (double from = 0; std::getline(trace, row) && !row.empty();) {
        std::istringstream columns(row);
        double begin, end;
        columns >> begin >> end >> row;
        const std::string letter = row.substr(row.find('-') + 1, row.find('+') - row.find('-') - 1);
        if (from == 0) from = begin;
        if (letter == "sil" || letter == "pau") from = 0;
        else if (letter == "cl" || std::string("aiueoAIUEON").find(letter) != std::string::npos) syllables.emplace_back(std::exchange(from, 0) / 1e7 / SMALLER, end / 1e7 / SMALLER);
    }
    auto part = parts.begin();
    std::size_t syllable = 0;
    for (Line* line : lines) {
        line->colour = &JTALK;
        line->rate = int(info.samplerate * SMALLER);
        const double start = syllables.at(syllable).first - 0.05;
        std::vector<std::size_t> heard{syllable};           // how many syllables come before each character; its parts are not always our words
        for (; part != parts.end() && part->first != "。"; ++part) {
            const auto characters = std::size_t(g_utf8_strlen(part->first.c_str(), -1));
            for (std::size_t i = 1; i <= characters; ++i) heard.push_back(syllable + std::size_t(part->second) * i / characters);
            syllable = heard.back();
        }
        ++part;
        line->words = Split(line->say);
        heard.resize(std::max(heard.size(), line->say.size()), syllable);     // it writes "ろく" as "六"
        for (Word& word : line->words) {
            const auto at = std::size_t(g_utf8_strlen(Replaced(Part(line->say, 0, word.at), " ", "").c_str(), -1));
            word.from = syllables.at(heard.at(at)).first - start;
            word.to = syllables.at(std::max(heard.at(at), heard.at(at + std::size_t(word.length)) - 1)).second - start;
        }
        const auto at = [&](double time) { return sound.begin() + std::clamp<std::ptrdiff_t>(std::ptrdiff_t(time * line->rate), 0, std::ssize(sound)); };
        line->sound.assign(at(start), at(syllables.at(syllable - 1).second + 0.1));
    }
    if (syllable != syllables.size()) throw std::runtime_error(lines.front()->name + ": Open JTalk says other syllables than it counts");
}

// All else: espeak-ng

static constexpr int HALF_TONE = 6;                          // of its pitch, which goes from 0 to 100
/// Words that it stresses wrongly or spells, by the beginning of the voice's name, with their sounds as it writes them itself:
/// espeak-ng -v de -x -q Rakete
static const std::map<std::string, std::string> ESPEAK_WORDS{
#include "words.inc"
};
static std::string WithSounds(const std::string& text, const std::string& voice) {
    std::string result;
    int end = 0;
    for (const Word& word : Split(text)) {
        const std::string written = Part(text, word.at, word.at + word.length);
        const auto known = ESPEAK_WORDS.find(voice.substr(0, 2) + " " + Small(written));
        result += Part(text, end, word.at) + (known == ESPEAK_WORDS.end() ? written : "[[" + known->second + "]]");
        end = word.at + word.length;
    }
    return result + text.substr(Part(text, 0, end).size());
}

/// It reads no kanji, spells our letters, and says "は" and "へ" as they are written also where they are no part of a word.
static std::string InKana(std::string text) {
    for (const auto& [written, spoken] : {std::pair{"Kivo", "キーボ"}, {"Mibu", "ミーブ"}, {"はあー", "ハー"}, {"あはは", "アハハ"}})
        text = Replaced(text, written, spoken);
    static const std::string END = "(?= |、|。|！|？|」)";
    return std::regex_replace(std::regex_replace(text, std::regex("は" + END), "わ"), std::regex("へ" + END), "え");
}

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
    espeak_SetParameter(espeakRATE, int(voice.pace * line.speaker.quicker), 0);
    espeak_SetParameter(espeakPITCH, int(50 + HALF_TONE * line.speaker.higher), 0);
    espeak_SetParameter(espeakRANGE, 65, 0);
    espeak_SetParameter(espeakVOLUME, 70, 0);
    line.say = WithSounds(line.say, voice.name);
    SPEAKING = &line;
    line.colour = &ESPEAK;
    line.rate = rate;
    line.words = Split(line.say, line.language);
    espeak_Synth(line.say.c_str(), line.say.size() + 1, 0, POS_CHARACTER, 0, espeakCHARS_UTF8 | espeakPHONEMES, nullptr, nullptr);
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

// Warmer and clearer: SVOX Pico

#ifdef WITH_PICO
#include <picoapi.h>
static constexpr bool HAS_PICO = true;

/// Words that it says wrong, by the beginning of the voice's name and in X-SAMPA.
static const std::map<std::string, std::string> PICO_WORDS{
    {"de giraffe", "gi.\"Ra.f@"}, {"de pizza", "\"pI.tsa"}, {"en aah", "A:"}, {"en brr", "b3:"}, {"en brrr", "b3:"}};

static pico_Engine PicoEngine(const std::string& voice) {
    static thread_local char memory[1 << 22];
    const auto text = [](const std::string& text) { return reinterpret_cast<const pico_Char*>(text.c_str()); };
    pico_System system;
    pico_Engine engine = nullptr;
    pico_initialize(memory, sizeof memory, &system);
    pico_createVoiceDefinition(system, text(voice));
    for (const std::string& part : {voice.substr(0, 5) + "_ta", voice + "_sg"}) {
        pico_Resource resource;
        pico_Retstring name;
        if (pico_loadResource(system, text("/usr/share/pico/lang/" + part + ".bin"), &resource) != PICO_OK) throw std::runtime_error("SVOX Pico lacks " + part);
        pico_getResourceName(system, resource, name);
        pico_addResourceToVoiceDefinition(system, text(voice), text(name));
    }
    pico_newEngine(system, text(voice), &engine);
    return engine;
}

static Wave SayWithPico(pico_Engine engine, const std::string& say) {
    Wave sound;
    for (std::size_t at = 0; at <= say.size();) {           // with the 0 at its end, after which it speaks
        pico_Int16 taken = 0, bytes = 0, type = 0, part[1024];
        if (pico_putTextUtf8(engine, reinterpret_cast<const pico_Char*>(say.c_str()) + at, pico_Int16(say.size() + 1 - at), &taken) != PICO_OK) throw std::runtime_error("SVOX Pico does not say " + say);
        at += std::size_t(taken);
        for (bool isBusy = true; isBusy;) {
            isBusy = pico_getData(engine, part, sizeof part, &bytes, &type) == PICO_STEP_BUSY;
            for (int i = 0; i < bytes / 2; ++i) sound.push_back(float(part[i]) / 32768);
        }
    }
    return sound;
}

/// It does not tell when a word sounds. So it speaks twice, the second time with every other word muted: what is missing then are these.
static void SpeakWarmer(Line& line, const std::string& voice) {
    static thread_local const pico_Engine engine = PicoEngine(voice);
    line.colour = &PICO;
    line.rate = 16000;
    line.words = Split(line.say);
    const auto speak = [&](const char* odd) {
        const int speed = int(85 * line.speaker.quicker), pitch = int(115 * std::exp2(line.speaker.higher / 12));
        std::string say = "<speed level='" + std::to_string(speed) + "'><pitch level='" + std::to_string(pitch) + "'>", closed;
        int end = 0;
        for (std::size_t i = 0; i < line.words.size(); ++i) {
            const Word& word = line.words[i];
            const std::string text = Part(line.say, word.at, word.at + word.length);
            const auto known = PICO_WORDS.find(voice.substr(0, 2) + " " + Small(text));
            say += Part(line.say, end, word.at) + "<volume level='" + (i % 2 ? odd : "100") + "'>" + (known == PICO_WORDS.end() ? text : "<phoneme ph='" + known->second + "'/>");
            end = word.at + word.length;
            closed += "</volume>";
        }
        return SayWithPico(engine, say + line.say.substr(Part(line.say, 0, end).size()) + closed + "</pitch></speed>");
    };
    line.sound = speak("100");
    if (line.words.size() < 2) return line.words.clear();
    const Wave muted = speak("1");
    const std::size_t piece = std::size_t(line.rate / 100), end = std::min(line.sound.size(), muted.size());
    const auto powerOf = [&](const Wave& sound, std::size_t at) { return std::inner_product(&sound[at], &sound[at] + piece, &sound[at], 0.0f); };
    const auto isHeard = [&](std::size_t at) { return powerOf(line.sound, at) > float(piece) * 1e-6f; };
    struct Way { int wrong = 0; std::vector<std::size_t> begins{0}; };      // to a word: the pieces that speak against it, and when each word began
    std::vector<std::optional<Way>> ways(line.words.size());
    ways[0].emplace();
    for (std::size_t at = 0; at + piece <= end; at += piece) {
        const bool isMuted = powerOf(muted, at) < powerOf(line.sound, at) / 100;
        for (std::size_t i = ways.size(); i-- > 0;) {
            if (i && ways[i - 1] && (!ways[i] || ways[i - 1]->wrong <= ways[i]->wrong)) (ways[i] = ways[i - 1])->begins.push_back(at);
            if (ways[i] && isHeard(at)) ways[i]->wrong += isMuted != (i % 2 == 1);
        }
    }
    if (!ways.back()) return line.words.clear();
    std::size_t next = end / piece * piece;
    for (std::size_t i = ways.size(); i-- > 0;) {
        const std::size_t begin = ways.back()->begins[i];
        while (next > begin + piece && !isHeard(next - piece)) next -= piece;
        line.words[i].from = double(begin) / line.rate;
        line.words[i].to = double(std::exchange(next, begin)) / line.rate;
    }
}
#else
static constexpr bool HAS_PICO = false;
static void SpeakWarmer(Line&, const std::string&) {}
#endif

// All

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
