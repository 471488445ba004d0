#pragma once
#include "../Wave.h"
#include <map>
#include <string>
#include <utility>
#include <vector>

namespace fs = std::filesystem;

/// Who speaks: whoever tells the child what to do, or a hero, whose voice is some half tones higher. It is never played faster to make it
/// smaller: that moves the vowels, too, and words get lost.
struct Speaker {
    double higher, quicker;
    auto operator<=>(const Speaker&) const = default;
};

/// A band of pitch, and how much of it a voice gets in addition: some lack consonants, some a chest.
struct Shade { double low, high; float share; };
struct Colour { std::vector<Shade> shades; double highest; };

/// The languages by the names that the game has for them, with espeak-ng's voice, its words a minute, and the voice of SVOX Pico that
/// speaks instead where there is one. Plain "cmn" spells Chinese in English letters.
struct Voice { std::string name; int pace; std::string pico = ""; };
inline const std::map<std::string, Voice> VOICES{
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

// What the voices need of a text

/// They stand between spaces and word breaks, without the signs around them, as the game finds them. In Chinese each character is marked.
std::vector<Word> Split(const std::string& text, const std::string& language = "");
/// Some characters of a text.
std::string Part(const std::string& text, int from, int to);
std::string Replaced(std::string text, const std::string& mark, const std::string& other);
std::string Small(const std::string& text);
/// Another program, which must succeed.
void Run(std::vector<std::string> arguments);

// Each gives a line its sound, with the time of each word, and the colour that the voice needs

/// English, by Festival: one process for all these lines of one speaker, with a folder for its files. So does Open JTalk.
void SpeakEnglish(const std::vector<Line*>& lines, const fs::path& work);
void SpeakJapanese(const std::vector<Line*>& lines, const fs::path& work);
#ifndef JAPANESE_VOICE
#define JAPANESE_VOICE ""                                   // espeak-ng speaks
#endif
/// All other languages, by espeak-ng.
void SpeakForeign(Line& line);
/// Japanese as espeak-ng can read it.
std::string InKana(std::string text);
/// Warmer and clearer, by SVOX Pico, if it is installed.
void SpeakWarmer(Line& line, const std::string& voice);
#ifdef WITH_PICO
inline constexpr bool HAS_PICO = true;
#else
inline constexpr bool HAS_PICO = false;
#endif
