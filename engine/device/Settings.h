#pragma once
#include "KeptFile.h"
#include <cstdint>
#include <map>
#include <string>
#include <variant>

/// Small values by name that outlast the app: texts and whole numbers.
class Settings {
public:
    Settings();
    Settings(const Settings&) = delete;
    /// Writes what was not saved.
    ~Settings();

    /// What is there and of this kind, else the other.
    std::string Text(const std::string& key, std::string otherwise = {}) const;
    std::int64_t Number(const std::string& key, std::int64_t otherwise = 0) const;
    bool Has(const std::string& key) const { return _all.contains(key); }
    void Set(const std::string& key, std::string text) { Store(key, std::move(text)); }
    void Set(const std::string& key, std::int64_t number) { Store(key, number); }
    void Remove(const std::string& key) { _isChanged |= _all.erase(key) > 0; }
    /// Brings all changes to the disk, once at the end of this frame, or when the app is paused, however often it is asked for.
    void Save() { _isAsked = true; }
    /// At once, for when there may be no further frame.
    void Write();
    /// The same, and the copy beside it, which would go on knowing what was removed.
    void WriteBoth();

private:
    using Entry = std::variant<std::string, std::int64_t>;
    void Store(const std::string& key, Entry value);

    KeptFile _file;
    std::map<std::string, Entry> _all;
    bool _isChanged = false, _isAsked = false;
};
