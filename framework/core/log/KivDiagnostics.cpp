/*
 * Collects the log in memory and appends it to a file in blocks, on runs that find a marker at
 * start. The start-up hook checks the marker, removes the old log and makes the service, which
 * writes a header and only then creates the cacher that listens to the log. Lines gather there
 * until the cache overflows or the app loses focus, pauses or quits. Each of these leads to
 * WriteLogCacheToFile, the one place that empties the cache.
 */
#include "KivDiagnostics.h"
#include "KivLogger.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Host.h"
#include "engine/driver/App.h"
#include "framework/core/base/KivBaseAppGroupManager.h"

COMPONENT(KivDiagnostics);
// The variable exists for its initializer, which registers the hook while statics are set up.
[[maybe_unused]] static const bool IS_ASKED = App::BeforeFirstScene(&KivDiagnostics::CreateKivDiagnosticsInstance);

static constexpr char CLASS_NAME[] = "KivDiagnostics", DiagnosticsOverlayResourceName[] = "KivDiagnosticsOverlay";
static constexpr std::size_t CAPACITY = 200;

std::filesystem::path KivDiagnosticsCommon::GetDiagnosticsPath() {
    return The<Host>().platform == Platform::IPhone ? std::filesystem::path(KivBaseAppGroupManager::GetSharedFolderPath()) : The<Files>().Folder();
}

// The cache

KivDiagnosticsLogCacher::KivDiagnosticsLogCacher(std::size_t capacity) : CacheCapacity(capacity) {
    The<Log>().written.Add(this, &KivDiagnosticsLogCacher::ApplicationOnLogMessageReceived);
}

void KivDiagnosticsLogCacher::ApplicationOnLogMessageReceived(const Log::Line& line) {
    static constexpr const char* KINDS[] = {"Log", "Warning", "Error", "Assert", "Exception"};
    // The kind's number is the index, so KINDS has to follow the order of Log::Kind.
    logCache.push_back(std::string(KINDS[line.kind]) + " : " + line.text + "\n" + line.place);
    // Fires at the 201st line when the capacity is 200, and again with each further line while the
    // cache cannot be emptied.
    if (logCache.size() > CacheCapacity) OnLogCacheFull();
}

// The file

void KivDiagnostics::CreateKivDiagnosticsInstance() {
    if (TryEnableDiagnostics()) Instance()->Initialize();
}

bool KivDiagnostics::TryEnableDiagnostics() {
    const auto marker = KivDiagnosticsCommon::GetEnableDiagnosticsFilePath(), file = KivDiagnosticsCommon::GetLogFileCachePath();
    const bool isAsked = Files::Exists(marker), isTool = World::Get().project.identifier == KivDiagnosticsCommon::DiagnosticsAppID;
    if (isAsked && isTool) KivLogger::Log(CLASS_NAME, "Won't enable diagnostics in diagnostics app.");
    else if (isAsked) {
        KivLogger::Enabled(true);
        KivLogger::Log(CLASS_NAME, "Diagnostics Enabled.");
        if (!Files::Delete(marker)) KivLogger::LogError(CLASS_NAME, "can't delete " + marker.string());
    }
    // Runs without a marker too: a log can be taken only until the app starts again.
    if (Files::Exists(file)) {
        KivLogger::Log(CLASS_NAME, "Deleting old logs file.");
        if (!Files::Delete(file)) KivLogger::LogError(CLASS_NAME, "can't delete " + file.string());
    }
    return isAsked && !isTool;
}

void KivDiagnostics::Initialize() {
    if (const auto overlay = World::Get().TryLoad<SceneObject>(DiagnosticsOverlayResourceName)) overlay->Instantiate(&World::Get().Root());
    // Without a header no cacher is made, and WriteLogCacheToFile then returns at once; the
    // overlay is shown all the same.
    if (!AddHeaderToLogFile()) return KivLogger::LogError(CLASS_NAME, "can't write " + KivDiagnosticsCommon::GetLogFileCachePath().string());
    logCacher = std::make_unique<KivDiagnosticsLogCacher>(CAPACITY);
    logCacher->OnLogCacheFull.Add(this, &KivDiagnostics::WriteLogCacheToFile);
    The<Device>().quitting.Add(this, &KivDiagnostics::WriteLogCacheToFile);
}

bool KivDiagnostics::AddHeaderToLogFile() {
    const Project& project = World::Get().project;
    const DateTime now = DateTime::Now();
    return Files::Write(KivDiagnosticsCommon::GetLogFileCachePath(),
                        project.title + " - " + now.ToText("yyyy MMMM dd HH:mm") + KivDiagnosticsCommon::LogsHeaderSeparator + project.identifier + " (" +
                            project.version + ") - " + now.ToText("yyyy.MM.dd HH:mm") + "\n\n\n");
}

void KivDiagnostics::WriteLogCacheToFile() {
    if (!logCacher || !logCacher->HasCache()) return;
    std::string text;
    for (const std::string& entry : logCacher->LogCache()) text += entry + "\n";
    // Cleared only after a successful append, so entries that could not be written go out with the
    // next attempt.
    if (Files::Append(KivDiagnosticsCommon::GetLogFileCachePath(), text)) {
        logCacher->ClearLogCache();
        // A success arms the message again for the next failure.
        _isFailing = false;
    } else if (!std::exchange(_isFailing, true)) {              // said once: the line itself comes here too
        KivLogger::LogError(CLASS_NAME, "can't write " + KivDiagnosticsCommon::GetLogFileCachePath().string());
    }
}
