/*
 * Keeps the newest lines of the log and a list of commands, and runs or completes what is typed.
 * Run and Suggest both cut their line into words with Split and look the command up with Find. A
 * line that can't be run is reported to the log, whose lines come back through Written and may
 * open the console. The constructor also makes the object that shows it all.
 */
#include "Console.h"
#include "ConsoleWindow.h"

Console::Console() {
    The<Log>().written.Add(this, &Console::Written);
    World& world = World::Get();
    world.MakeObject(world.Root(), "Console").Add<ConsoleWindow>();
}

void Console::Written(const Log::Line& line) {
    _lines.push_back(line);
    if (_lines.size() > MOST_LINES) _lines.pop_front();
    if ((line.kind == Log::ERROR && opensOnErrors) || (line.kind == Log::EXCEPTION && opensOnExceptions)) SetOpen(true);
}

void Console::ShowButton(bool isShown) {
    _hasButton = isShown;
    if (!isShown) SetOpen(false);
}

void Console::SetOpen(bool isOpen) {
    if (std::exchange(_isOpen, isOpen) != isOpen) toggled(isOpen);
}

// Commands

static Command::Words Split(const std::string& line) {
    // A quote opens a word even if nothing follows, so "" gives an empty one. Inside a word quotes
    // merely protect blanks: a"b c"d is the single word ab cd. An unclosed quote runs to the end
    // of the line.
    Command::Words words;
    bool isQuoted = false, isInside = false;
    for (const char letter : line) {
        if (letter == '"') {
            isQuoted = !isQuoted;
            if (isQuoted && !isInside) words.emplace_back();
            isInside = true;
        } else if (letter == ' ' && !isQuoted) isInside = false;
        else {
            if (!isInside) words.emplace_back();
            isInside = true;
            words.back() += letter;
        }
    }
    return words;
}

const Command* Console::Find(const std::string& name) const {
    // Searched from the back, so a later command hides an older one of the same name. Remove takes
    // off the later one, and the older is found again.
    const auto found = std::find_if(_commands.rbegin(), _commands.rend(), [&](const Command& command) { return IsSameText(command.name, name, true); });
    return found == _commands.rend() ? nullptr : &*found;
}

void Console::Remove(const std::string& name) {
    if (const Command* found = Find(name)) _commands.erase(_commands.begin() + (found - _commands.data()));
}

bool Console::Run(const std::string& line) {
    const Command::Words words = Split(line);
    if (words.empty()) return false;
    try {
        const Command* found = Find(words[0]);
        if (!found) throw std::runtime_error("there is no such command");
        const std::size_t wanted = found->arguments.size();
        // The first word is the name, hence one more than the arguments.
        if (words.size() != wanted + 1) throw std::runtime_error("takes " + std::to_string(wanted) + (wanted == 1 ? " argument" : " arguments"));
        const auto run = found->run;                        // it may take itself off the list
        run(words);
        return true;
    } catch (const std::exception& problem) {
        Log::Error(problem.what(), words[0]);
        return false;
    }
}

Command::Words Console::Suggest(const std::string& line) const {
    Command::Words before = Split(line), all;
    std::string last;
    // A line that doesn't end in a blank has an unfinished word, which moves to 'last': "Give H"
    // leaves Give in 'before' and H in 'last'. After a blank 'last' stays empty and filters
    // nothing out.
    if (!line.empty() && line.back() != ' ') {
        last = std::move(before.back());
        before.pop_back();
    }
    if (before.empty()) for (const Command& command : _commands) all.push_back(command.name);
    else if (const Command* command = Find(before[0]); command && before.size() <= command->arguments.size()) {
        // 'before' also holds the command's name: with two words in it, argument 1 is the one
        // being typed.
        const std::size_t argument = before.size() - 1;
        if (argument < command->suggestions.size() && command->suggestions[argument]) all = command->suggestions[argument](before);
        else if (const std::string& kind = command->arguments[argument]; kind.find('|') != kind.npos) {
            // "on|off" has 6 letters: 0 to 2 gives on, 3 to 6 gives off, and from = 7 ends the
            // loop.
            for (std::size_t from = 0, to; from <= kind.size(); from = to + 1) {
                to = std::min(kind.find('|', from), kind.size());
                all.push_back(kind.substr(from, to - from));
            }
        }
    }
    std::erase_if(all, [&](const std::string& word) { return !IsSameText(std::string_view(word).substr(0, last.size()), last, true); });
    return all;
}
