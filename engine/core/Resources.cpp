/*
 * Finds and reads files by name, from memory first and then from the folders in their order. Path
 * asks Known, which remembers what each folder holds and checks the disk again only in a new
 * round, begun by LookAnew. Copies of Resources share one Known, hence its lock. List does not use
 * it and walks the folders each time.
 */
#include "Resources.h"
#include <algorithm>
#include <fstream>
#include <mutex>
#include <set>
#include <unordered_map>
#include <unordered_set>

namespace fs = std::filesystem;

/// To ask for each file anew took longer than a frame where a scene names many, and so did listing the largest folder for each scene.
struct Resources::Known {
    struct Folder {
        std::unordered_set<std::string> files;
        // Also the time that a missing folder reports, so such a folder counts as unchanged and
        // stays empty.
        fs::file_time_type changed = fs::file_time_type::min();
        int looked = 0;                                     ///< in which round
    };
    std::mutex lock;
    std::unordered_map<std::string, Folder> folders;        // those that were looked into
    int round = 1;

    bool Has(const fs::path& path, const std::string& name) {
        const std::lock_guard guard(lock);
        Folder& folder = folders[path.string()];
        // Rounds start at 1 and looked at 0, so the first question about a folder looks at the
        // disk, and later ones in the same round do not.
        if (std::exchange(folder.looked, round) != round) Look(path, folder);
        return folder.files.contains(name);
    }

private:
    static void Look(const fs::path& path, Folder& folder) {
        std::error_code ignored;
        const auto changed = fs::last_write_time(path, ignored);        // the earliest of all if there is no such folder
        // Adding or removing a file changes the folder's own time; while that stands still, the
        // old listing is kept.
        if (std::exchange(folder.changed, changed) == changed) return;
        folder.files.clear();
        for (fs::directory_iterator file(path, ignored), end; file != end; file.increment(ignored))
            if (file->is_regular_file(ignored)) folder.files.insert(file->path().filename().string());
        // What comes in the same instant as the last change would not be told from it.
        if (changed > fs::file_time_type::clock::now() - std::chrono::seconds(1)) folder.changed = fs::file_time_type::max();
    }
};

Resources::Resources() : _known(std::make_shared<Known>()) {}

void Resources::LookAnew() {
    const std::lock_guard guard(_known->lock);
    ++_known->round;
}

std::optional<fs::path> Resources::Path(const std::string& file) const {
    const fs::path inner = fs::path(file).lexically_normal();
    // After normalising, "a/../../b" is "../b", so a way out shows in the first part. An absolute
    // path would replace the folder it is joined to.
    if (inner.empty() || inner.is_absolute() || *inner.begin() == "..") return std::nullopt;
    // For "art/x.png" the listing of "art" below each folder is asked for "x.png".
    for (const fs::path& folder : folders)
        if (_known->Has((folder / inner).parent_path(), inner.filename().string())) return folder / inner;
    return std::nullopt;
}

std::optional<std::string> Resources::Read(const std::string& file) const {
    if (const auto found = memory.find(file); found != memory.end()) return found->second;
    const auto path = Path(file);
    if (!path) return std::nullopt;
    // Opened at its end, so that tellg gives the size; it gives -1 if the file did not open.
    std::ifstream stream(*path, std::ios::binary | std::ios::ate);
    const auto size = stream.tellg();
    if (size < 0) return std::nullopt;
    std::string bytes(std::size_t(size), '\0');
    stream.seekg(0).read(bytes.data(), size);
    // Cuts off what could not be read, as when the file has shrunk since its size was taken.
    bytes.resize(std::size_t(stream.gcount()));
    return bytes;
}

std::optional<std::string> Resources::Text(const std::string& name) const {
    // The bare name goes first, so a name that already has its ending works too.
    for (const char* ending : {"", ".json", ".txt"})
        if (auto text = Read("texts/" + name + ending)) return text;
    return std::nullopt;
}

std::vector<std::string> Resources::List(const std::string& folder, const std::string& ending) const {
    // The set sorts the names and merges those found in several places.
    std::set<std::string> all;
    for (const auto& [name, text] : memory)
        if ((folder.empty() || name.starts_with(folder + "/")) && name.ends_with(ending)) all.insert(name);
    // An unreadable or missing folder gives an iterator already at its end, so it adds nothing.
    std::error_code ignored;
    for (const fs::path& top : folders)
        for (fs::recursive_directory_iterator at(top / folder, fs::directory_options::follow_directory_symlink, ignored), end; at != end; at.increment(ignored))
            if (at->is_regular_file(ignored) && at->path().string().ends_with(ending)) all.insert(at->path().lexically_relative(top).generic_string());
    return {all.begin(), all.end()};
}
