#include "Resources.h"
#include <algorithm>
#include <fstream>
#include <mutex>
#include <set>
#include <unordered_map>
#include <unordered_set>

namespace fs = std::filesystem;

/// To ask for each file anew took longer than a frame where a scene names many.
struct Resources::Known {
    std::mutex lock;
    std::unordered_map<std::string, std::unordered_set<std::string>> files;       ///< of each folder that was looked into
    bool Has(const fs::path& folder, const std::string& name) {
        const std::lock_guard guard(lock);
        const auto [at, isNew] = files.try_emplace(folder.string());
        std::error_code ignored;
        if (isNew)
            for (fs::directory_iterator file(folder, ignored), end; file != end; file.increment(ignored))
                if (file->is_regular_file(ignored)) at->second.insert(file->path().filename().string());
        return at->second.contains(name);
    }
};

Resources::Resources() { LookAnew(); }

void Resources::LookAnew() { _known = std::make_shared<Known>(); }

std::optional<fs::path> Resources::Path(const std::string& file) const {
    const fs::path inner = fs::path(file).lexically_normal();
    if (inner.empty() || inner.is_absolute() || *inner.begin() == "..") return std::nullopt;
    for (const fs::path& folder : folders)
        if (_known->Has((folder / inner).parent_path(), inner.filename().string())) return folder / inner;
    return std::nullopt;
}

std::optional<std::string> Resources::Read(const std::string& file) const {
    if (const auto found = memory.find(file); found != memory.end()) return found->second;
    const auto path = Path(file);
    if (!path) return std::nullopt;
    std::ifstream stream(*path, std::ios::binary | std::ios::ate);
    const auto size = stream.tellg();
    if (size < 0) return std::nullopt;
    std::string bytes(std::size_t(size), '\0');
    stream.seekg(0).read(bytes.data(), size);
    bytes.resize(std::size_t(stream.gcount()));
    return bytes;
}

std::optional<std::string> Resources::Text(const std::string& name) const {
    for (const char* ending : {"", ".json", ".txt"})
        if (auto text = Read("texts/" + name + ending)) return text;
    return std::nullopt;
}

std::vector<std::string> Resources::List(const std::string& folder, const std::string& ending) const {
    std::set<std::string> all;
    for (const auto& [name, text] : memory)
        if ((folder.empty() || name.starts_with(folder + "/")) && name.ends_with(ending)) all.insert(name);
    std::error_code ignored;
    for (const fs::path& top : folders)
        for (fs::recursive_directory_iterator at(top / folder, fs::directory_options::follow_directory_symlink, ignored), end; at != end; at.increment(ignored))
            if (at->is_regular_file(ignored) && at->path().string().ends_with(ending)) all.insert(at->path().lexically_relative(top).generic_string());
    return {all.begin(), all.end()};
}
