/*
 * Reads, replaces and sets aside files so that a crash or a full disk costs as little as possible.
 * Write goes through WriteTo into a file beside the target, moves whatever is in the way with
 * MakeRoom, renames, and has KeepNames bring the new names to the disk. Failures come back as
 * false, nothing or an empty list. The object itself holds only the app's folder, which is made
 * when first asked for, and the lock on it.
 */
#include "Files.h"
#include "engine/core/Log.h"
#include <algorithm>
#include <cstdlib>
#include <fcntl.h>
#include <fstream>
#include <sys/file.h>
#include <unistd.h>

namespace fs = std::filesystem;

Files::~Files() {
    if (_lock >= 0) close(_lock);
    if (_isFresh) Delete(_folder);
}

const fs::path& Files::Folder() {
    if (_folder.empty()) {
        // mkdtemp replaces the six X in place, so the string must be writable and holds the real
        // name afterwards.
        std::string name = fs::temp_directory_path() / "kivo-XXXXXX";
        if (!mkdtemp(name.data())) throw std::runtime_error("no folder for temporary files");
        _folder = name;
        _isFresh = true;
    }
    return _folder;
}

void Files::SetFolder(Path folder) {
    // Only a folder made by Folder is deleted. The flag falls with it, so the destructor leaves
    // the named one alone.
    if (std::exchange(_isFresh, false)) Delete(_folder);
    _folder = std::move(folder);
}

bool Files::Lock() {
    std::error_code error;
    fs::create_directories(Folder(), error);
    // The descriptor stays open because closing it gives up the lock. O_CLOEXEC keeps it from
    // programs started from here, which would otherwise go on holding it.
    _lock = open((_folder / "lock").c_str(), O_WRONLY | O_CREAT | O_CLOEXEC | O_NONBLOCK, 0600);
    // Only a lock held elsewhere is a no. If the file can't be opened or the disk refuses locks,
    // the game may run.
    return _lock < 0 || flock(_lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;           // some disks know no locks
}

fs::path Files::OfUser(const std::string& app) {
    const char* data = std::getenv("XDG_DATA_HOME");
    const char* home = std::getenv("HOME");
    // An empty XDG_DATA_HOME counts as unset. With HOME=/home/me and the app "kivo" this gives
    // /home/me/.local/share/kivo.
    return (data && *data ? Path(data) : Path(home ? home : ".") / ".local/share") / app;
}

bool Files::Exists(const Path& path) {
    std::error_code error;
    return fs::exists(path, error);
}

fs::path Files::Free(const Path& wish) {
    Path free = wish;
    for (int copy = 2; Exists(free); ++copy) free = wish.parent_path() / (wish.stem().string() + " (" + std::to_string(copy) + ")" + wish.extension().string());
    return free;
}

std::optional<std::string> Files::Read(const Path& file) {
    if (std::error_code error; !fs::is_regular_file(file, error)) return std::nullopt;
    std::ifstream stream(file, std::ios::binary);
    if (!stream) return std::nullopt;
    std::string bytes;
    // The last read usually comes up short and fails, yet gcount still tells what it brought:
    // 20000 bytes arrive as 16384 and 3616. An empty file gives an empty text, not nothing.
    for (char part[1 << 14]; stream.read(part, sizeof part), stream.gcount() > 0;) bytes.append(part, std::size_t(stream.gcount()));
    return stream.bad() ? std::nullopt : std::optional(std::move(bytes));
}

/// Whoever put a folder or a pipe where a file belongs, or a file in a folder's place, finds it again.
static void MakeRoom(const fs::path& place, fs::file_type belongs) {
    std::error_code error;
    // status follows a link, symlink_status looks at the link itself. A link to the right kind may
    // stay, while one that leads nowhere is moved away.
    const fs::file_type there = fs::status(place, error).type(), itself = fs::symlink_status(place, error).type();
    if (there == belongs || itself == fs::file_type::not_found || itself == fs::file_type::none) return;
    Log::Warning(belongs == fs::file_type::directory ? "no folder stood here; it was set aside" : "no plain file stood here; it was set aside", place);
    fs::rename(place, Files::Aside(place), error);
}

void Files::MakeRoomForFolder(const Path& folder) { MakeRoom(folder, fs::file_type::directory); }

/// Opens, writes, waits until the disk has it.
static bool WriteTo(const fs::path& file, std::string_view bytes, int mode) {
    std::error_code error;
    if (file.has_parent_path()) fs::create_directories(file.parent_path(), error);
    // With O_NONBLOCK a pipe that nobody reads makes open fail instead of hanging the game.
    const int stream = open(file.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC | O_NONBLOCK | mode, 0600);
    if (stream < 0) return false;
    while (!bytes.empty()) {
        const ssize_t count = write(stream, bytes.data(), bytes.size());
        // A signal came before anything was written, so the same bytes are tried again.
        if (count < 0 && errno == EINTR) continue;
        if (count <= 0) break;
        bytes.remove_prefix(std::size_t(count));
    }
    const bool isKept = bytes.empty() && fsync(stream) == 0;
    // close stands first so that it also runs when the bytes were not kept.
    return close(stream) == 0 && isKept;
}

/// Until then the disk may still know the file by its old name.
static void KeepNames(const fs::path& folder) {
    const int names = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (names < 0) return;
    fsync(names);
    close(names);
}

bool Files::Write(const Path& file, std::string_view bytes, const Path& keepOldAs) {
    const Path beside = file.string() + ".new";
    std::error_code error;
    // A folder or pipe left under this name would make every later write fail.
    if (!fs::is_regular_file(beside, error)) Delete(beside);
    error.clear();
    if (WriteTo(beside, bytes, O_TRUNC)) {
        if (!keepOldAs.empty()) MakeRoom(keepOldAs, fs::file_type::regular);
        MakeRoom(file, fs::file_type::regular);
        // The old file may not exist yet, so an error here is no failure of the write.
        if (std::error_code none; !keepOldAs.empty()) fs::rename(file, keepOldAs, none);
        fs::rename(beside, file, error);
        KeepNames(file.parent_path());
    } else error = std::make_error_code(std::errc::io_error);
    if (error) Delete(beside);
    return !error;
}

bool Files::Append(const Path& file, std::string_view bytes) {
    MakeRoom(file, fs::file_type::regular);
    return WriteTo(file, bytes, O_APPEND);
}

std::vector<std::string> Files::List(const Path& folder) {
    std::vector<std::string> names;
    std::error_code error;
    // An error turns the iterator into the end: a missing folder gives an empty list.
    for (fs::directory_iterator at(folder, error), end; at != end; at.increment(error)) names.push_back(at->path().filename());
    std::sort(names.begin(), names.end());
    return names;
}

bool Files::Delete(const Path& path) {
    std::error_code error;
    fs::remove_all(path, error);
    return !error;
}

fs::path Files::Aside(const Path& file) {
    static constexpr int MOST = 9;                              // then the last one gives way
    Path aside = file.string() + ".broken";
    // Tries .broken, then .broken2 to .broken9. The ninth name is returned even if it is taken,
    // and a rename onto it replaces that file.
    for (int i = 2; i <= MOST && Exists(aside); ++i) aside = file.string() + ".broken" + std::to_string(i);
    return aside;
}
