// All languages for which nobody better is there: espeak-ng speaks.
#include "Voices.h"
#include <espeak-ng/speak_lib.h>
#include <regex>
#include <stdexcept>

static const Colour ESPEAK{{{80, 350, 1.2f}, {1000, 3500, -0.5f}}, 7000};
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
std::string InKana(std::string text) {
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

void SpeakForeign(Line& line) {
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
