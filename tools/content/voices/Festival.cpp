// English: Festival reads, and the engine behind its voice speaks. Only there the melody can be made livelier and higher.
#include "Voices.h"
#include <HTS_engine.h>
#include <fstream>
#include <sstream>
#include <stdexcept>

static const Colour FESTIVAL{{{2500, 9000, 0.8f}, {600, 900, -0.5f}, {250, 450, 0.9f}}, 9000};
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
void SpeakEnglish(const std::vector<Line*>& lines, const fs::path& work) {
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
