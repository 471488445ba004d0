/*
 * Keeps files on disk in one folder per cache key and pairs each with a registry entry that says
 * when it was last used. At the start the two sides are brought into agreement: a loaded registry
 * is compared with the disk in both directions, and without one the registry is rebuilt from the
 * files found. Later reads and writes refresh the entries in memory, which reach the settings on a
 * pause or on quitting.
 */
#include "KivBaseCacher.h"
#include "engine/core/Workers.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "framework/core/tasks/KivBaseTask.h"

namespace fs = std::filesystem;

namespace Kiv::Base::Caching {

using namespace Services;
using Helper = KivBaseCacherLogHelper;

COMPONENT(KivBaseCacher);

static std::string Of(const std::string& cacheKey, const std::string& fileName) { return "\n Cache key: " + cacheKey + "\n File name: " + fileName; }
static std::string Of(const std::string& cacheKey, const std::string& fileName, std::size_t bytes) {
    return Of(cacheKey, fileName) + "\n Bytes: " + std::to_string(bytes);
}

// Paths

static bool IsName(const std::string& text) {
    // The length 3 keeps the zero byte in the set, where a plain literal would end before it.
    // "icon.png" passes, while "", ".." and "a/b" do not, so a path built from a name stays
    // directly inside its folder.
    return !text.empty() && text != "." && text != ".." && text.find_first_of(std::string("/\\\0", 3)) == text.npos;
}

fs::path KivBaseCacher::GetCacheRootPath() { return The<Files>().Folder() / "KivBaseCacher"; }

fs::path KivBaseCacher::GetCachePath(const std::string& cacheKey) { return IsName(cacheKey) ? GetCacheRootPath() / cacheKey : fs::path(); }

fs::path KivBaseCacher::GetCacheFilePath(const std::string& cacheKey, const std::string& fileName) {
    // The extension follows the whole name, so "a.png" is stored as "a.png.kivc". An empty path is
    // how callers learn that a name was refused.
    return IsName(cacheKey) && IsName(fileName) ? GetCachePath(cacheKey) / (fileName + CacheFileExtension) : fs::path();
}

// The start

void KivBaseCacher::Initialize() {
    Helper::Log("Initializing");
    The<Device>().quitting.Add(this, &KivBaseCacher::SaveRegistry);
    if (registry.LoadRegistry()) {
        Helper::Log("Cleaning up and sanity check");
        // This comes before the disk is read. The other way round, the outdated files would be in
        // the content without an entry, and RegisterMissingCacheContent would enter them again as
        // used just now.
        ClearOutdatedCacheContent();
        const CacheContent content = ReadCacheContent();
        ClearRegistryDirtyEntries(content);
        RegisterMissingCacheContent(content);
    } else {
        Helper::Log("Rebuilding registry");
        // The dates of last use are lost here, so each file found counts as used now.
        registry.UpdateEntry(ReadCacheContent());
    }
}

void KivBaseCacher::ClearOutdatedCacheContent() {
    Helper::Log("Removing outdated files");
    // The entries are already forgotten when their files go. A file that can't be deleted turns up
    // in ReadCacheContent and is registered with a new date.
    for (const auto& [cacheKey, fileNames] : registry.ClearOutdatedEntries())
        for (const std::string& name : fileNames) RemoveFileFromCache(cacheKey, name);
}

CacheContent KivBaseCacher::ReadCacheContent() {
    Helper::Log("Reading cache content");
    CacheContent content;
    for (const std::string& cacheKey : Files::List(GetCacheRootPath())) {
        const fs::path folder = GetCachePath(cacheKey);
        FileNames names;
        for (const std::string& file : Files::List(folder)) {
            // In the branch below, std::size counts the closing zero of the extension, which gives
            // 6, and the + 1 makes up for it: "a.png.kivc" has 10 characters, and 10 - 6 + 1 = 5
            // leaves "a.png".
            if (file.ends_with(std::string(CacheFileExtension) + ".new")) Files::Delete(folder / file);
            else if (file.ends_with(CacheFileExtension)) names.push_back(file.substr(0, file.size() - std::size(CacheFileExtension) + 1));
        }
        std::error_code error;
        // fs::remove takes away a directory only if it is empty, so a folder that still holds
        // other files stays and is logged. The error code keeps a failure from throwing.
        if (!names.empty()) content[cacheKey] = names;
        else if (fs::is_directory(folder, error) && !fs::remove(folder, error))
            Helper::Log("Unable to remove an empty directory from the cache content. Directory name: " + cacheKey);
    }
    Helper::Log("Following cache content was found", content);
    return content;
}

void KivBaseCacher::ClearRegistryDirtyEntries(const CacheContent& content) {
    Helper::Log("Removing dirty registry entries");
    CacheContent dirty;
    for (const std::string& cacheKey : registry.GetRegisteredCacheKeys()) {
        const auto found = content.find(cacheKey);
        // A key without a folder on the disk makes all its names dirty; otherwise only those
        // missing from the folder's list are.
        for (const std::string& name : registry.GetRegisteredFileNames(cacheKey))
            if (found == content.end() || std::ranges::find(found->second, name) == found->second.end()) dirty[cacheKey].push_back(name);
    }
    Helper::Log("Registry drity entries", dirty);
    registry.RemoveEntry(dirty);
}

void KivBaseCacher::RegisterMissingCacheContent(const CacheContent& content) {
    CacheContent missing;
    if (registry.IsEntryRegistered(content, missing)) return;
    Helper::Log("Registering missing entries", missing);
    registry.UpdateEntry(missing);
}

void KivBaseCacher::SaveRegistry() {
    Helper::Log("Application pause, trying to save registry.");
    // Pause and quitting both lead here, and the flag spares the second write when the first has
    // just been done.
    if (!registry.IsRegistrySaved()) registry.SaveRegistry();
}

// Files

bool KivBaseCacher::IsCached(const std::string& cacheKey, const std::string& fileName) const {
    std::error_code error;
    // An entry can outlive its file, as it does after RemoveFileFromCache, so both are asked. A
    // refused name has an empty path and is no regular file.
    return registry.IsEntryRegistered(cacheKey, fileName) && fs::is_regular_file(GetCacheFilePath(cacheKey, fileName), error);
}

bool KivBaseCacher::ReadFromCache(const std::string& cacheKey, const std::string& fileName, std::function<void(const std::string&)> OnReadComplete) {
    Helper::Log("Reading from cache." + Of(cacheKey, fileName));
    if (!IsCached(cacheKey, fileName)) return false;
    KivBaseTask(ReadFileRoutine(GetCacheFilePath(cacheKey, fileName), std::move(OnReadComplete)), true);
    // The use is noted when reading begins, whether or not the bytes can be read later.
    registry.UpdateEntry(cacheKey, fileName);
    return true;
}

Routine KivBaseCacher::ReadFileRoutine(fs::path file, std::function<void(const std::string&)> OnReadComplete) {
    struct Reading { std::optional<std::string> bytes; int error = 0; std::atomic<bool> isOver = false; };
    // Shared by the worker and the routine, so it lives until both have let go of it.
    const auto reading = std::make_shared<Reading>();
    The<Workers>().Ask([reading, file] {
        reading->bytes = Files::Read(file);
        // errno belongs to the thread, so it must be copied here on the worker, directly after the
        // read. isOver is set last: once the routine sees it true, the bytes and the error are
        // complete.
        reading->error = errno;
        reading->isOver = true;
    });
    AWAIT(Until([reading] { return reading->isOver.load(); }));
    if (reading->bytes) Helper::Log("Returning a cached file.\n Bytes: " + std::to_string(reading->bytes->size()) + "\n File path: " + file.string());
    else Helper::Log("Error occurred while reading a cached file.\n File path: " + file.string() + "\n Error returned: " + std::generic_category().message(reading->error));
    // A failed read also calls back, with an empty string, which looks the same as an empty file.
    if (OnReadComplete) OnReadComplete(reading->bytes.value_or(""));
}

bool KivBaseCacher::WriteToCache(const std::string& cacheKey, const std::string& fileName, const std::string& fileBytes) {
    Helper::Log("Writing to cache." + Of(cacheKey, fileName, fileBytes.size()));
    const fs::path file = GetCacheFilePath(cacheKey, fileName);
    if (file.empty()) return false;
    if (Files::Exists(file)) Helper::Log("Deleting previously cached file." + Of(cacheKey, fileName, fileBytes.size()));
    if (!Files::Write(file, fileBytes)) {
        Helper::Log("Unable to write a file to cache." + Of(cacheKey, fileName, fileBytes.size()));
        return false;
    }
    // Reached only after a successful write, so a failed one neither adds an entry nor renews its
    // date.
    registry.UpdateEntry(cacheKey, fileName);
    return true;
}

bool KivBaseCacher::RemoveFileFromCache(const std::string& cacheKey, const std::string& fileName) {
    Helper::Log("Removing a cached file." + Of(cacheKey, fileName));
    const fs::path file = GetCacheFilePath(cacheKey, fileName);
    if (file.empty()) return false;
    const bool isGone = Files::Delete(file);
    if (!isGone) Helper::Log("Unable to remove a cached file." + Of(cacheKey, fileName));
    return isGone;
}

void KivBaseCacher::ClearCache(const std::string& cacheKey) {
    // Goes by the registry, not by the folder. The key is erased even if a file could not be
    // deleted, and IsCached then denies that file.
    for (const std::string& name : registry.GetRegisteredFileNames(cacheKey)) RemoveFileFromCache(cacheKey, name);
    registry.EraseRegistryKey(cacheKey);
}

}
