/*
 * Turns the words of a command line into a Start with a few additions. Parse handles the three
 * words without a value itself and looks up the others in a table, whose functions write into the
 * Options being built. Number and Split check values and throw a text that quotes the wrong one. A
 * last test looks at how the options go together.
 */
#include "Options.h"
#include <charconv>

// Written by hand beside ALL, so a new option needs a line in both.
const char* const Options::HELP = R"(Plays Kivo World.

  --scene NAME          begins at a scene: its name, or the path of a scene or template file
  --size 1280x720       of the window
  --language German     or its locale, de_DE; ChineseTraditional is zh_TW
  --script FILE         plays the steps of a JSON file, in frames of a fixed length
  --headless            no window, no sound device, as fast as the machine can
  --shots DIR           where a script's pictures go (shots)
  --data DIR            where progress and settings live; a fresh folder with --headless
  --assets DIR          one more folder of scenes, templates and art, searched first
  --setting KEY=VALUE   stored before the start
  --seed N              of all chance
  --fps 60              every frame is that long, whatever the clock says
  --date 2027-05-01T09:00   where the clock begins
  --platform NAME       Android, IPhone or Desktop
  --speech COMMAND      makes what is said in languages, whose names come behind it; called when the game is to speak them
)";

// The whole text must be a number of 0 or more: 60 passes; 60fps, -1, a leading blank and an empty
// text throw.
template <class T> static T Number(std::string_view text) {
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc{} || end != text.data() + text.size() || number < T(0)) throw std::runtime_error("a number expected instead of '" + std::string(text) + "'");
    return number;
}

/// The parts around a sign.
static std::pair<std::string, std::string> Split(const std::string& text, char sign) {
    // Only the first sign splits: a=b=c gives a and b=c. Either part may be empty; for a size,
    // Number then refuses it.
    const std::size_t at = text.find(sign);
    if (at == text.npos) throw std::runtime_error("'" + text + "' needs a '" + sign + "'");
    return {text.substr(0, at), text.substr(at + 1)};
}

struct Option {
    std::string_view name;
    void (*take)(Options& options, const std::string& value);
};
// An option given twice keeps its last value, except that --assets gathers folders and --setting
// keeps the first value of a key, as insert does not overwrite.
static constexpr Option ALL[] = {
    {"--scene", [](Options& options, const std::string& value) { options.scene = value; }},
    {"--size", [](Options& options, const std::string& value) {
         const auto [width, height] = Split(value, 'x');
         options.size = {Number<int>(width), Number<int>(height)};
     }},
    {"--language", [](Options& options, const std::string& value) { options.language = value; }},
    {"--script", [](Options& options, const std::string& value) { options.script = value; }},
    {"--shots", [](Options& options, const std::string& value) { options.shots = value; }},
    {"--data", [](Options& options, const std::string& value) { options.data = value; }},
    {"--assets", [](Options& options, const std::string& value) { options.assets.push_back(value); }},
    {"--setting", [](Options& options, const std::string& value) { options.settings.insert(Split(value, '=')); }},
    {"--seed", [](Options& options, const std::string& value) { options.seed = Number<std::uint64_t>(value); }},
    {"--fps", [](Options& options, const std::string& value) { options.fps = Number<double>(value); }},
    {"--date", [](Options& options, const std::string& value) { options.date = value; }},
    {"--speech", [](Options& options, const std::string& value) { options.speech = value; }},
    {"--platform", [](Options& options, const std::string& value) { options.platform = value; }},
};

// The words must not begin with the program's name, which would count as an unknown option.
Options Options::Parse(std::span<char* const> words) {
    Options options;
    for (std::size_t i = 0; i < words.size(); ++i) {
        const std::string_view word = words[i];
        if (word == "--headless") options.headless = true;
        else if (word == "--help") options.isHelp = true;
        else if (word == "--components") options.isListing = true;
        else {
            const auto option = std::ranges::find(ALL, word, &Option::name);
            if (option == std::end(ALL)) throw std::runtime_error("no such option: " + std::string(word));
            // The next word is the value whatever it looks like: --scene --headless asks for a
            // scene named --headless.
            if (++i == words.size()) throw std::runtime_error(std::string(word) + " needs a value");
            option->take(options, words[i]);
        }
    }
    // Tested after the loop, since --script may stand behind --headless.
    if (options.headless && options.script.empty()) throw std::runtime_error("--headless needs a --script to play");
    return options;
}
