#pragma once
#include "KivBaseCacherRegistry.h"
#include "framework/core/base/KivBaseService.h"
#include <filesystem>

namespace Kiv::Base::Caching {

/// Keeps downloaded files, such as icons, for the next time. A file goes by its module's key and a name; what nobody has used for two
/// weeks is deleted at the start. Names that would lead to another folder are refused.
class KivBaseCacher : public KivBaseService<KivBaseCacher> {
public:
    static constexpr char CacheFileExtension[] = ".kivc";

    static Ref<KivBaseCacher> Instance() { return KivBaseService::Instance(&KivBaseCacher::Initialize); }

    bool IsCached(const std::string& cacheKey, const std::string& fileName) const;
    /// False when it is not there. Else its bytes come in a later frame; none if it could not be read.
    bool ReadFromCache(const std::string& cacheKey, const std::string& fileName, std::function<void(const std::string& bytes)> OnReadComplete);
    bool WriteToCache(const std::string& cacheKey, const std::string& fileName, const std::string& fileBytes);
    void ClearCache(const std::string& cacheKey);
    /// The registry forgets it at the next start.
    bool RemoveFileFromCache(const std::string& cacheKey, const std::string& fileName);

    static std::filesystem::path GetCacheRootPath();
    /// Empty when the key or the name is none.
    static std::filesystem::path GetCachePath(const std::string& cacheKey);
    static std::filesystem::path GetCacheFilePath(const std::string& cacheKey, const std::string& fileName);

private:
    void Initialize();
    void ClearOutdatedCacheContent();
    /// What is on the disk. Also clears away empty folders and files that were never finished.
    static Services::CacheContent ReadCacheContent();
    void ClearRegistryDirtyEntries(const Services::CacheContent& content);
    void RegisterMissingCacheContent(const Services::CacheContent& content);
    static Routine ReadFileRoutine(std::filesystem::path file, std::function<void(const std::string& bytes)> OnReadComplete);
    void OnPause(bool isPaused) override { if (isPaused) SaveRegistry(); }
    void SaveRegistry();

    Services::KivBaseCacherRegistry& registry = Services::KivBaseCacherRegistry::Instance();

    BOOST_DESCRIBE_CLASS(KivBaseCacher, (Component), (), (), ())
};

}
