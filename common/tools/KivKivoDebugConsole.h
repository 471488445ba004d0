#pragma once
#include "engine/core/World.h"

namespace KivCommon {

/// For testers: the log, in a window at the bottom of the screen. There is one at most, and it outlives scenes.
class KivKivoDebugConsole : public Component {
public:
    static constexpr std::size_t maxEntries = 1000;

    /// Which kinds of lines; all that went wrong counts as an error.
    struct LogMask {
        bool message = false, warning = false, error = false;
        bool Filter(Log::Kind type) const { return type == Log::INFO ? message : type == Log::WARNING ? warning : error; }
        BOOST_DESCRIBE_CLASS(LogMask, (), (message, warning, error), (), ())
    };
    struct Entry { Log::Line line; bool expanded = false; };
    struct Counts { int messages = 0, warnings = 0, errors = 0; };

    static Ref<KivKivoDebugConsole> Instance();
    void ShowDebug() { _isVisible = true; }
    void HideDebug() { _isVisible = false; }
    bool IsVisible() const { return _isVisible; }
    void Clear() { entries.clear(); }
    void ScrollToBottom() { _goesDown = true; }

    /// What the list shows, with equal lines only once if that is wanted.
    std::vector<Entry*> Shown();
    static Counts Count(const std::vector<Entry*>& entries);

    bool collapse = false, autoScroll = true;
    LogMask captureLogMask{true, false, true}, filterLogMask{true, false, true}, autoShowOnLogMask{false, false, true};

private:
    void OnStart() override;
    void CaptureLog(const Log::Line& line);
    void Draw();
    void DrawButtons(const Counts& counts);

    std::deque<Entry> entries;
    bool _isVisible = true, _goesDown = false;
    int _scrolls = 0;                                       // by a line, up or down

    BOOST_DESCRIBE_CLASS(KivKivoDebugConsole, (Component), (collapse, autoScroll, captureLogMask, filterLogMask, autoShowOnLogMask, ShowDebug, HideDebug, Clear), (), (_isVisible))
};

/// Its switch.
namespace KivKivoDebug {
bool IsDebugEnabled();
void EnableDebugging();
void DisableDebugging();
}

}
