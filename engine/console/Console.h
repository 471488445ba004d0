#pragma once
#include "Command.h"
#include "engine/core/World.h"

/// The developers' window: what the log says, and commands. The<Console>(). Nothing of it is seen until somebody asks for it.
class Console : public Tracked {
public:
    Console();

    /// The small button that opens it. Without it the console is closed too; with it, it stays as it is.
    void ShowButton(bool isShown);
    bool HasButton() const { return _hasButton; }
    std::string label = "Open Console";
    Vec2 corner{0, 0};                      ///< of the screen, where the button stands

    void SetOpen(bool isOpen);
    bool IsOpen() const { return _isOpen; }
    Event<bool> toggled;                    ///< opened, or closed
    bool isMaximized = false;
    bool opensOnErrors = false, opensOnExceptions = false;

    /// The one added last goes before others of its name.
    void Add(Command command) { _commands.push_back(std::move(command)); }
    void Remove(const std::string& name);
    /// Null if there is none of this name.
    const Command* Find(const std::string& name) const;
    /// "AddReward 1 Hat 3"; words with blanks stand in double quotes. False, and an error in the log, if it can't be done.
    bool Run(const std::string& line);
    /// What the last word of an unfinished line may become; after a blank, the next one.
    Command::Words Suggest(const std::string& line) const;

    /// The last ones of the log.
    const std::deque<Log::Line>& Lines() const { return _lines; }
    void Clear() { _lines.clear(); }

    /// Other windows for developers are drawn here, with ImGui. Asked while anybody listens.
    Event<> drawing;

private:
    static constexpr std::size_t MOST_LINES = 1000;

    void Written(const Log::Line& line);

    std::deque<Log::Line> _lines;
    std::vector<Command> _commands;
    bool _hasButton = false, _isOpen = false;
};
