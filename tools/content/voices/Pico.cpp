// Warmer and clearer: SVOX Pico speaks, if it is installed.
#include "Voices.h"

#ifdef WITH_PICO
#include <algorithm>
#include <cmath>
#include <numeric>
#include <optional>
#include <picoapi.h>
#include <stdexcept>

static const Colour PICO{{{2600, 8000, 1.5f}, {900, 2200, 0.4f}, {4500, 9000, 0.7f}}, 9000};

/// Words that it says wrong, by the beginning of the voice's name and in X-SAMPA.
static const std::map<std::string, std::string> PICO_WORDS{
    {"de giraffe", "gi.\"Ra.f@"}, {"de pizza", "\"pI.tsa"}, {"en aah", "A:"}, {"en brr", "b3:"}, {"en brrr", "b3:"}};

static pico_Engine PicoEngine(const std::string& voice) {
    // The system and its engine live in this memory, so it has to last as long as the thread that
    // uses them.
    static thread_local char memory[1 << 22];
    const auto text = [](const std::string& text) { return reinterpret_cast<const pico_Char*>(text.c_str()); };
    pico_System system;
    pico_Engine engine = nullptr;
    pico_initialize(memory, sizeof memory, &system);
    pico_createVoiceDefinition(system, text(voice));
    // For "de-DE_gl0" these are "de-DE_ta", shared by the language, and "de-DE_gl0_sg", the voice
    // itself. Both must belong to the definition before the engine is made from it.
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
        // It may take only a part of the text, so what it took moves the start, and its sound is
        // fetched before it gets more.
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
void SpeakWarmer(Line& line, const std::string& voice) {
    // Made by the first call on each thread and kept: later calls there speak with the same voice,
    // whatever they ask for, so a thread has to stay with one voice.
    static thread_local const pico_Engine engine = PicoEngine(voice);
    line.colour = &PICO;
    line.rate = 16000;
    line.words = Split(line.say);
    const auto speak = [&](const char* odd) {
        // Twelve half tones double the pitch: 115 becomes 230.
        const int speed = int(85 * line.speaker.quicker), pitch = int(115 * std::exp2(line.speaker.higher / 12));
        std::string say = "<speed level='" + std::to_string(speed) + "'><pitch level='" + std::to_string(pitch) + "'>", closed;
        int end = 0;
        for (std::size_t i = 0; i < line.words.size(); ++i) {
            const Word& word = line.words[i];
            const std::string text = Part(line.say, word.at, word.at + word.length);
            const auto known = PICO_WORDS.find(voice.substr(0, 2) + " " + Small(text));
            // The volume tags are nested and closed together at the end, so each word's volume
            // also holds for the signs and spaces up to the next word.
            say += Part(line.say, end, word.at) + "<volume level='" + (i % 2 ? odd : "100") + "'>" + (known == PICO_WORDS.end() ? text : "<phoneme ph='" + known->second + "'/>");
            end = word.at + word.length;
            closed += "</volume>";
        }
        return SayWithPico(engine, say + line.say.substr(Part(line.say, 0, end).size()) + closed + "</pitch></speed>");
    };
    line.sound = speak("100");
    // A single word has no neighbour to be told from. The line keeps its sound, but no times.
    if (line.words.size() < 2) return line.words.clear();
    const Wave muted = speak("1");
    // A piece is 160 samples, a hundredth of a second. Only what both recordings have is compared.
    const std::size_t piece = std::size_t(line.rate / 100), end = std::min(line.sound.size(), muted.size());
    const auto powerOf = [&](const Wave& sound, std::size_t at) { return std::inner_product(&sound[at], &sound[at] + piece, &sound[at], 0.0f); };
    const auto isHeard = [&](std::size_t at) { return powerOf(line.sound, at) > float(piece) * 1e-6f; };
    struct Way { int wrong = 0; std::vector<std::size_t> begins{0}; };      // to a word: the pieces that speak against it, and when each word began
    std::vector<std::optional<Way>> ways(line.words.size());
    ways[0].emplace();
    for (std::size_t at = 0; at + piece <= end; at += piece) {
        const bool isMuted = powerOf(muted, at) < powerOf(line.sound, at) / 100;
        // Goes from the last word to the first, so that the way to the word before is still that
        // of the previous piece, and a piece moves on by one word at most.
        for (std::size_t i = ways.size(); i-- > 0;) {
            // Either this word goes on, or it begins here after the word before. If both are
            // equally wrong, the later beginning wins.
            if (i && ways[i - 1] && (!ways[i] || ways[i - 1]->wrong <= ways[i]->wrong)) (ways[i] = ways[i - 1])->begins.push_back(at);
            // Words with an odd index should be missing from the second recording, the others not.
            // Silence fits either, so it costs nothing.
            if (ways[i] && isHeard(at)) ways[i]->wrong += isMuted != (i % 2 == 1);
        }
    }
    // There were too few pieces to reach the last word.
    if (!ways.back()) return line.words.clear();
    std::size_t next = end / piece * piece;
    for (std::size_t i = ways.size(); i-- > 0;) {
        // Backwards, each word ends where the next begins, less the silence before that, but keeps
        // at least one piece.
        const std::size_t begin = ways.back()->begins[i];
        while (next > begin + piece && !isHeard(next - piece)) next -= piece;
        line.words[i].from = double(begin) / line.rate;
        line.words[i].to = double(std::exchange(next, begin)) / line.rate;
    }
}
#else
// The line stays as it is; this lets callers link without the library.
void SpeakWarmer(Line&, const std::string&) {}
#endif
