// Japanese: Open JTalk speaks.
#include "Voices.h"
#include <algorithm>
#include <fstream>
#include <glib.h>
#include <sndfile.h>
#include <sstream>
#include <stdexcept>

static const Colour JTALK{{{2500, 9000, 2}, {500, 1100, -0.4f}}, 9000};
static constexpr double SMALLER = 1.18;                      // the voice is a man's: played faster, it is a smaller and higher one

/// One process for all these lines of one speaker: only full stops part them. Spaces would be heard, they part the words. Of what it writes
/// down, the first half tells how many syllables each part of a word has, the second when each sound begins and ends.
void SpeakJapanese(const std::vector<Line*>& lines, const fs::path& work) {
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
