#pragma once
#include "framework/core/base/KivBaseService.h"

/// What the maker's tool for testers and the app agree on: it leaves the marker, and later takes the log.
struct KivDiagnosticsCommon {
    static constexpr char DiagnosticsAppID[] = "com.kivo.diagnostics", EnableDiagnosticsFileName[] = "EnableDiagnostics.txt", LogFileName[] = "logcache.txt";
    static constexpr char LogsHeaderSeparator = '|';

    /// On iPhones the folder that the maker's apps share, elsewhere the app's own.
    static std::filesystem::path GetDiagnosticsPath();
    static std::filesystem::path GetEnableDiagnosticsFilePath() { return GetDiagnosticsPath() / EnableDiagnosticsFileName; }
    static std::filesystem::path GetLogFileCachePath() { return GetDiagnosticsPath() / LogFileName; }
};

/// Keeps the lines of the log, and says when there are more than it wants to hold.
class KivDiagnosticsLogCacher : public Tracked {
public:
    explicit KivDiagnosticsLogCacher(std::size_t capacity);
    Event<> OnLogCacheFull;

    /// Each with its kind, and where it happened in a line of its own.
    const std::vector<std::string>& LogCache() const { return logCache; }
    bool HasCache() const { return !logCache.empty(); }
    void ClearLogCache() { logCache.clear(); }

private:
    void ApplicationOnLogMessageReceived(const Log::Line& line);

    std::size_t CacheCapacity;
    std::vector<std::string> logCache;
};

/// Writes everything that this run logs into a file, if a marker asks for it when the app starts. The marker counts once.
class KivDiagnostics : public Kiv::Base::KivBaseService<KivDiagnostics> {
public:
    static bool IsEnabled() { return bool(IfMade()); }
    /// Before the first scene. Also deletes what an earlier run has written.
    static void CreateKivDiagnosticsInstance();

private:
    static bool TryEnableDiagnostics();
    void Initialize();
    bool AddHeaderToLogFile();
    void WriteLogCacheToFile();
    void OnFocus(bool hasFocus) override { if (!hasFocus) WriteLogCacheToFile(); }
    void OnPause(bool isPaused) override { if (isPaused) WriteLogCacheToFile(); }

    std::unique_ptr<KivDiagnosticsLogCacher> logCacher;
    bool _isFailing = false;

    BOOST_DESCRIBE_CLASS(KivDiagnostics, (Component), (), (), ())
};
