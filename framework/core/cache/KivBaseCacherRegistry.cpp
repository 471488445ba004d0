/*
 * Holds in memory when each file was last used, by cache key and file name, and carries that to
 * and from the settings as text. The overloads that add entries end in Touch and those that remove
 * them end in Forget; both mark the registry as unsaved, and nothing is stored until SaveRegistry
 * is called. The queries hand out copies or fill lists of what is missing, from which the cacher
 * compares the registry with the disk. The log helpers at the end turn these collections into
 * readable text.
 */
#include "KivBaseCacherRegistry.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "framework/core/log/KivLogger.h"

namespace Kiv::Base::Caching::Services {

using Helper = KivBaseCacherLogHelper;

// Keeping

bool KivBaseCacherRegistry::LoadRegistry() {
    Helper::Log("Trying to load registry from prefs");
    if (!The<Settings>().Has(GetPrefsKey())) return false;
    try {
        // Read into a local map and moved over only when the whole text has been understood, so a
        // text that breaks halfway leaves no part of itself in the registry.
        Collection read;
        ReadText(The<Settings>().Text(GetPrefsKey()), "the registry", [&](const Value& value) { Read(value, read); });
        registryCollection = std::move(read);
    } catch (const DataError&) {
        Helper::Log("Loading registry failed");
        // Also removes the text from the settings, so the next start does not stumble over it
        // again. The flag is cleared afterwards so that the cacher's next save writes a new text
        // even if no entry is added by then.
        EraseRegistry();
        isRegistrySaved = false;
        return false;
    }
    Helper::Log("Registry loaded", registryCollection);
    return true;
}

bool KivBaseCacherRegistry::SaveRegistry() {
    Helper::Log("Saving registry", registryCollection);
    Writer writer(2);
    Write(writer, registryCollection);
    The<Settings>().Set(GetPrefsKey(), writer.Written());
    The<Settings>().Save();
    // An assignment, not a comparison: it marks the registry as saved and returns true.
    return isRegistrySaved = true;
}

void KivBaseCacherRegistry::EraseRegistry() {
    Helper::Log("Erasing registry");
    registryCollection.clear();
    The<Settings>().Remove(GetPrefsKey());
}

// Entries

void KivBaseCacherRegistry::Touch(const std::string& cacheKey, const FileNames& fileNames) {
    // Creates the key when it is new. A name that is already there gets a new date, not a second
    // entry. An empty list would leave a key without files, which ReadCacheContent avoids by
    // leaving such keys out.
    auto& files = registryCollection[cacheKey];
    for (const std::string& name : fileNames) files[name] = DateTime::Now();
    isRegistrySaved = false;
}

void KivBaseCacherRegistry::Forget(const std::string& cacheKey, const FileNames& fileNames) {
    const auto files = registryCollection.find(cacheKey);
    if (files == registryCollection.end()) return;
    // Names that are not registered are passed over without an error.
    for (const std::string& name : fileNames) files->second.erase(name);
    // A key goes with its last name, so that GetRegisteredCacheKeys does not list it without
    // files. The iterator is invalid after this and must not be used again.
    if (files->second.empty()) registryCollection.erase(files);
    isRegistrySaved = false;
}

void KivBaseCacherRegistry::UpdateEntry(const std::string& cacheKey, const std::string& fileName) {
    Helper::Log("Updating registry.\n Cache key: " + cacheKey + "\n File name: " + fileName);
    Touch(cacheKey, {fileName});
}

void KivBaseCacherRegistry::UpdateEntry(const std::string& cacheKey, const FileNames& fileNames) {
    Helper::Log("Updating registry.\n Cache key: " + cacheKey + "\n File names: ", fileNames);
    Touch(cacheKey, fileNames);
}

void KivBaseCacherRegistry::UpdateEntry(const CacheContent& entries) {
    for (const auto& [cacheKey, fileNames] : entries) UpdateEntry(cacheKey, fileNames);
}

void KivBaseCacherRegistry::RemoveEntry(const std::string& cacheKey, const std::string& fileName) {
    Helper::Log("Removing from registry.\n Cache key: " + cacheKey + "\n File name: " + fileName);
    Forget(cacheKey, {fileName});
}

void KivBaseCacherRegistry::RemoveEntry(const std::string& cacheKey, const FileNames& fileNames) {
    Helper::Log("Removing from registry.\n Cache key: " + cacheKey + "\n File names: ", fileNames);
    Forget(cacheKey, fileNames);
}

void KivBaseCacherRegistry::RemoveEntry(const CacheContent& entries) {
    for (const auto& [cacheKey, fileNames] : entries) RemoveEntry(cacheKey, fileNames);
}

bool KivBaseCacherRegistry::IsEntryRegistered(const std::string& cacheKey, const std::string& fileName) const {
    const auto files = registryCollection.find(cacheKey);
    return files != registryCollection.end() && files->second.contains(fileName);
}

bool KivBaseCacherRegistry::IsEntryRegistered(const std::string& cacheKey, const FileNames& fileNames, FileNames& notRegisteredFileNames) const {
    // Whatever the caller's list held before is dropped, so the result depends on this call alone.
    // An empty list of names counts as registered.
    notRegisteredFileNames.clear();
    for (const std::string& name : fileNames)
        if (!IsEntryRegistered(cacheKey, name)) notRegisteredFileNames.push_back(name);
    return notRegisteredFileNames.empty();
}

bool KivBaseCacherRegistry::IsEntryRegistered(const CacheContent& entries, CacheContent& notRegisteredEntries) const {
    notRegisteredEntries.clear();
    // Only keys that lack something are added. If the registry knows a under K, then asking for a
    // and b under K and c under M gives back b under K and c under M.
    for (const auto& [cacheKey, fileNames] : entries)
        if (FileNames missing; !IsEntryRegistered(cacheKey, fileNames, missing)) notRegisteredEntries[cacheKey] = missing;
    return notRegisteredEntries.empty();
}

std::vector<std::string> KivBaseCacherRegistry::GetRegisteredCacheKeys() const {
    std::vector<std::string> keys;
    for (const auto& [cacheKey, files] : registryCollection) keys.push_back(cacheKey);
    return keys;
}

FileNames KivBaseCacherRegistry::GetRegisteredFileNames(const std::string& cacheKey) const {
    FileNames names;
    // An unknown key gives an empty list. The names are copies, so a caller may remove entries
    // while going through them.
    if (const auto files = registryCollection.find(cacheKey); files != registryCollection.end())
        for (const auto& [name, date] : files->second) names.push_back(name);
    return names;
}

CacheContent KivBaseCacherRegistry::ClearOutdatedEntries() {
    Helper::Log("Trying to remove outdated entries from registry");
    CacheContent removed;
    // The names are gathered first and forgotten in a second pass, because Forget erases from the
    // very maps that this loop walks through. The limit is fixed when the registry is created: if
    // that is noon on the 20th, a file last used at 11:59 on the 6th goes and one used at noon
    // exactly stays.
    for (const auto& [cacheKey, files] : registryCollection)
        for (const auto& [name, date] : files)
            if (AssertDateOutdated(date)) removed[cacheKey].push_back(name);
    for (const auto& [cacheKey, fileNames] : removed) Forget(cacheKey, fileNames);
    Helper::Log("Removed outdated entries", removed);
    return removed;
}

// The log

void Helper::Log(const std::string& message) { KivLogger::Log("<color=cyan>KivBaseCacher</color>", message + "\n"); }

static std::string Head(const std::string& message, std::size_t count) { return message + " (" + std::to_string(count) + ")"; }

void Helper::Log(const std::string& message, const FileNames& list) {
    if (!KivLogger::IsEnabled()) return;
    std::string text = Head(message, list.size());
    for (const std::string& item : list) text += "\n\t-> " + item;
    Log(text);
}

void Helper::Log(const std::string& message, const CacheContent& content) {
    if (!KivLogger::IsEnabled()) return;
    // The number in the heading counts the cache keys, not the files: two keys with five files
    // between them show (2).
    std::string text = Head(message, content.size());
    for (const auto& [cacheKey, fileNames] : content) {
        text += "\n>>> " + cacheKey;
        for (const std::string& name : fileNames) text += "\n\t-> " + name;
    }
    Log(text);
}

void Helper::Log(const std::string& message, const KivBaseCacherRegistry::Collection& registry) {
    if (!KivLogger::IsEnabled()) return;
    std::string text = Head(message, registry.size());
    for (const auto& [cacheKey, files] : registry) {
        text += "\n>>> " + cacheKey;
        for (const auto& [name, date] : files) text += "\n\t-> " + name + "\t " + date.ToText("yyyy-MM-dd HH:mm:ss");
    }
    Log(text);
}

}
