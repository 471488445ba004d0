#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// What must outlast the app: progress, settings, downloads. The helpers take any path, throw nothing, and tell by their answer
/// whether it worked.
class Files {
public:
    using Path = std::filesystem::path;

    Files() = default;
    Files(const Files&) = delete;
    ~Files();
    /// Until one is named, a fresh folder that ends with the world: no test touches what a child has reached.
    const Path& Folder();
    void SetFolder(Path folder);
    /// Keeps the folder for this world: two games would overwrite each other's progress. False if another one has it.
    bool Lock();
    /// Where this user's data of an app belongs.
    static Path OfUser(const std::string& app);

    /// No for what can't be looked at.
    static bool Exists(const Path& path);
    /// A name that nothing bears yet: "Kivo.png", "Kivo (2).png".
    static Path Free(const Path& wish);
    /// Nothing for what is no plain file, also a pipe that would let it wait.
    static std::optional<std::string> Read(const Path& file);
    /// All or nothing: it is written beside, as NAME.new, and then takes the old one's place. Makes missing folders. Only the owner
    /// can read it. The old one may be kept under another name. What is no plain file there is set aside.
    static bool Write(const Path& file, std::string_view bytes, const Path& keepOldAs = {});
    static bool Append(const Path& file, std::string_view bytes);
    /// The names in a folder, sorted.
    static std::vector<std::string> List(const Path& folder);
    /// A file, or a folder with all it holds. What is not there counts as deleted.
    static bool Delete(const Path& path);
    /// The name for a file that can't be read, before a new one takes its place: NAME.broken, later ones NAME.broken2 and so on.
    static Path Aside(const Path& file);
    /// Moves away what stands where a folder belongs.
    static void MakeRoomForFolder(const Path& folder);

private:
    Path _folder;
    bool _isFresh = false;
    int _lock = -1;
};
