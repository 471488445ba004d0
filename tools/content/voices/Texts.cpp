/*
 * Finds words in UTF-8 text, cuts and changes such text, and runs other programs. Places and
 * lengths of words count characters, not bytes, so a word found by Split is cut out with Part,
 * which turns them into bytes.
 */
#include "Voices.h"
#include <glib.h>
#include <spawn.h>
#include <stdexcept>
#include <sys/wait.h>

std::vector<Word> Split(const std::string& text, const std::string& language) {
    std::vector<Word> words;
    bool isInWord = false;
    int at = 0;
    for (const char* next = text.c_str(); *next; next = g_utf8_next_char(next), ++at) {
        const gunichar letter = g_utf8_get_char(next);
        const bool isAlone = language.starts_with("Chinese") && letter >= 0x3400 && letter < 0xa000;
        if (g_unichar_isspace(letter) || letter == 0x200b) isInWord = false;
        // Signs neither end a word nor lengthen it until a letter follows: "don't!" gives a word
        // of 5 characters, without the last sign.
        if (!g_unichar_isalnum(letter) && !g_unichar_ismark(letter)) continue;
        if (!std::exchange(isInWord, !isAlone) || isAlone) words.push_back({at, 0});
        words.back().length = at + 1 - words.back().at;
    }
    return words;
}

std::string Part(const std::string& text, int from, int to) {
    return {g_utf8_offset_to_pointer(text.c_str(), from), g_utf8_offset_to_pointer(text.c_str(), to)};
}

std::string Replaced(std::string text, const std::string& mark, const std::string& other) {
    // Goes on behind what was put in, so a replacement that contains the mark is not replaced
    // again.
    for (std::size_t at = 0; (at = text.find(mark, at)) != std::string::npos; at += other.size()) text.replace(at, mark.size(), other);
    return text;
}

std::string Small(const std::string& text) {
    char* const small = g_utf8_strdown(text.c_str(), -1);
    const std::string result = small;
    g_free(small);
    return result;
}

void Run(std::vector<std::string> arguments) {
    std::vector<char*> all;
    // These point into the strings of 'arguments', which must stay unchanged until the program has
    // started.
    for (std::string& argument : arguments) all.push_back(argument.data());
    all.push_back(nullptr);
    pid_t child = 0;
    int status = -1;
    if (posix_spawnp(&child, all[0], nullptr, nullptr, all.data(), environ) != 0 || waitpid(child, &status, 0) != child || status != 0)
        throw std::runtime_error(arguments[0] + " could not speak");
}
