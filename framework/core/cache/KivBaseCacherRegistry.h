#pragma once
#include "engine/core/DateTime.h"
#include "engine/core/World.h"

namespace Kiv::Base::Caching::Services {

using FileNames = std::vector<std::string>;
/// File names by cache key.
using CacheContent = std::map<std::string, FileNames>;

/// Knows when each cached file was last written or read, and keeps that among the settings.
class KivBaseCacherRegistry {
public:
    using Collection = std::map<std::string, std::map<std::string, DateTime>>;

    static KivBaseCacherRegistry& Instance() { return The<KivBaseCacherRegistry>(); }
    static std::string GetPrefsKey() { return "Kiv.Base.Caching.Services.KivBaseCacherRegistry"; }

    /// False when there is none, or none that can be read.
    bool LoadRegistry();
    bool SaveRegistry();
    bool IsRegistrySaved() const { return isRegistrySaved; }
    void EraseRegistry();
    void EraseRegistryKey(const std::string& key) { registryCollection.erase(key); }

    /// Used just now.
    void UpdateEntry(const std::string& cacheKey, const std::string& fileName);
    void UpdateEntry(const std::string& cacheKey, const FileNames& fileNames);
    void UpdateEntry(const CacheContent& entries);
    void RemoveEntry(const std::string& cacheKey, const std::string& fileName);
    void RemoveEntry(const std::string& cacheKey, const FileNames& fileNames);
    void RemoveEntry(const CacheContent& entries);

    bool IsEntryRegistered(const std::string& cacheKey, const std::string& fileName) const;
    /// The others come back.
    bool IsEntryRegistered(const std::string& cacheKey, const FileNames& fileNames, FileNames& notRegisteredFileNames) const;
    bool IsEntryRegistered(const CacheContent& entries, CacheContent& notRegisteredEntries) const;
    std::vector<std::string> GetRegisteredCacheKeys() const;
    FileNames GetRegisteredFileNames(const std::string& cacheKey) const;

    /// Forgets what nobody has used for two weeks, and says what that was.
    CacheContent ClearOutdatedEntries();
    bool AssertDateOutdated(const DateTime& date) const { return date < dateOutdated; }

private:
    void Touch(const std::string& cacheKey, const FileNames& fileNames);
    void Forget(const std::string& cacheKey, const FileNames& fileNames);

    Collection registryCollection;
    DateTime dateOutdated = DateTime::Now() - std::chrono::days(14);
    bool isRegistrySaved = true;
};

/// Lists are only written out while somebody reads them.
struct KivBaseCacherLogHelper {
    static void Log(const std::string& message);
    static void Log(const std::string& message, const FileNames& list);
    static void Log(const std::string& message, const CacheContent& content);
    static void Log(const std::string& message, const KivBaseCacherRegistry::Collection& registry);
};

}
