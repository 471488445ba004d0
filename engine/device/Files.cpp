#include "Files.h"
#include <algorithm>
#include <cstdlib>
#include <fcntl.h>
#include <fstream>
#include <unistd.h>

namespace fs = std::filesystem;

Files::~Files() { if (_isFresh) Delete(_folder); }

const fs::path& Files::Folder() {
    if (_folder.empty()) {
        std::string name = fs::temp_directory_path() / "kivo-XXXXXX";
        if (!mkdtemp(name.data())) throw std::runtime_error("no folder for temporary files");
        _folder = name;
        _isFresh = true;
    }
    return _folder;
}

void Files::SetFolder(Path folder) {
    if (std::exchange(_isFresh, false)) Delete(_folder);
    _folder = std::move(folder);
}

fs::path Files::OfUser(const std::string& app) {
    const char* data = std::getenv("XDG_DATA_HOME");
    const char* home = std::getenv("HOME");
    return (data && *data ? Path(data) : Path(home ? home : ".") / ".local/share") / app;
}

std::optional<std::string> Files::Read(const Path& file) {
    std::error_code error;
    std::ifstream stream(file, std::ios::binary);
    if (!stream || !fs::is_regular_file(file, error)) return std::nullopt;
    std::string bytes{std::istreambuf_iterator<char>(stream), {}};
    return stream.bad() ? std::nullopt : std::optional(std::move(bytes));
}

/// Opens, writes, waits until the disk has it.
static bool WriteTo(const fs::path& file, std::string_view bytes, int mode) {
    std::error_code error;
    if (file.has_parent_path()) fs::create_directories(file.parent_path(), error);
    const int stream = open(file.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC | mode, 0600);
    if (stream < 0) return false;
    while (!bytes.empty()) {
        const ssize_t count = write(stream, bytes.data(), bytes.size());
        if (count < 0 && errno == EINTR) continue;
        if (count <= 0) break;
        bytes.remove_prefix(std::size_t(count));
    }
    const bool isKept = bytes.empty() && fsync(stream) == 0;
    return close(stream) == 0 && isKept;
}

bool Files::Write(const Path& file, std::string_view bytes) {
    const Path beside = file.string() + ".new";
    std::error_code error;
    if (WriteTo(beside, bytes, O_TRUNC)) fs::rename(beside, file, error);
    else error = std::make_error_code(std::errc::io_error);
    if (error) Delete(beside);
    return !error;
}

bool Files::Append(const Path& file, std::string_view bytes) { return WriteTo(file, bytes, O_APPEND); }

std::vector<std::string> Files::List(const Path& folder) {
    std::vector<std::string> names;
    std::error_code error;
    for (fs::directory_iterator at(folder, error), end; at != end; at.increment(error)) names.push_back(at->path().filename());
    std::sort(names.begin(), names.end());
    return names;
}

bool Files::Delete(const Path& path) {
    std::error_code error;
    fs::remove_all(path, error);
    return !error;
}

bool Files::SetAside(const Path& file) {
    std::error_code error;
    fs::rename(file, file.string() + ".broken", error);
    return !error;
}
