#include "Resources.h"
#include <algorithm>
#include <fstream>
#include <set>

namespace fs = std::filesystem;

std::optional<fs::path> Resources::Path(const std::string& file) const {
    const fs::path inner = fs::path(file).lexically_normal();
    if (inner.empty() || inner.is_absolute() || *inner.begin() == "..") return std::nullopt;
    std::error_code ignored;
    for (const fs::path& folder : folders)
        if (fs::is_regular_file(folder / inner, ignored)) return folder / inner;
    return std::nullopt;
}

std::optional<std::string> Resources::Read(const std::string& file) const {
    if (const auto found = memory.find(file); found != memory.end()) return found->second;
    const auto path = Path(file);
    if (!path) return std::nullopt;
    std::ifstream stream(*path, std::ios::binary);
    if (!stream) return std::nullopt;
    std::error_code ignored;
    const auto size = fs::file_size(*path, ignored);
    if (ignored) return std::nullopt;
    std::string bytes(std::size_t(size), '\0');
    stream.read(bytes.data(), std::streamsize(bytes.size()));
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
