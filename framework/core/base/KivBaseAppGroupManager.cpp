/*
 * Keeps a JSON list of the group's apps in the shared folder. Initialize reads it, drops apps
 * whose data folder is gone, adds this app if it is missing, writes the list back and copies the
 * identifiers into installedApps. Without a shared folder, or on Android, nothing is read and
 * installedApps stays empty.
 */
#include "KivBaseAppGroupManager.h"
#include "engine/data/Json.h"
#include "engine/device/Files.h"
#include "engine/device/Host.h"
#include "framework/core/log/KivLogger.h"

struct KivBaseIOSAppData {
    std::string bundleID, dataPath;
    BOOST_DESCRIBE_CLASS(KivBaseIOSAppData, (), (bundleID, dataPath), (), ())
};

struct KivBaseAppGroupJSONData {
    std::vector<KivBaseIOSAppData> appDatas;
    BOOST_DESCRIBE_CLASS(KivBaseAppGroupJSONData, (), (appDatas), (), ())
};

static void NoteGroup(const std::string& message) { KivLogger::Log("<color=orange>KivBaseAppGroupManager</color>", message); }
static void NoteGroupFault(const std::string& message) { KivLogger::Log("<color=red>KivBaseAppGroupManager</color>", message); }

// A missing or empty file and one that can't be parsed all end as an empty list, so Initialize can
// go on and write a fresh one.
static KivBaseAppGroupJSONData LoadGroup(const std::filesystem::path& file) {
    KivBaseAppGroupJSONData group;
    const std::string text = Files::Read(file).value_or("");
    if (!text.empty()) {
        NoteGroup("Loading App Groups Data: " + text);
        const auto faults = Faults::Of([&] { FromJson(text, group); });
        if (faults.empty()) return group;
        NoteGroupFault("There was a problem loading App Groups Data: " + faults.front());
    }
    NoteGroup("App Groups Data was null, creating new data.");
    // Not group, so that nothing a failed parse left in it gets through.
    return {};
}

void KivBaseAppGroupManager::Initialize() {
    installedApps.clear();
    if (The<Host>().platform == Platform::Android) return;
    if (sharedFolder.empty()) return NoteGroup(std::string("Shared folder path is null. App is not part of the group: ") + AppGroupName);
    KivBaseAppGroupJSONData group = LoadGroup(sharedFolder / JSONFileName);
    // If this app's own folder has moved, its old entry falls out here and the next step adds it
    // with the present one. With A present, B gone and this app C not yet listed, the result is A,
    // C.
    std::erase_if(group.appDatas, [](const auto& app) {
        std::error_code error;                              // other apps write here: a path may be of any kind
        const bool isGone = !std::filesystem::is_directory(app.dataPath, error);
        if (isGone) NoteGroup("Removed " + app.bundleID + " from " + JSONFileName);
        return isGone;
    });
    const std::string& own = World::Get().project.identifier;
    if (std::ranges::find(group.appDatas, own, &KivBaseIOSAppData::bundleID) == group.appDatas.end()) {
        group.appDatas.push_back({own, The<Files>().Folder().string()});
        NoteGroup("Added App Data for " + own + " into App Group Data.");
    }
    // A failed write is only logged: installedApps is filled all the same.
    if (!Files::Write(sharedFolder / JSONFileName, ToJson(group))) NoteGroupFault("Failed to save App Groups Data: the file can't be written");
    std::string list = "Apps in App Group:\n";
    for (const auto& app : group.appDatas) {
        installedApps.push_back(app.bundleID);
        list += std::to_string(installedApps.size()) + ". " + app.bundleID + "\n";
    }
    NoteGroup(list);
}
