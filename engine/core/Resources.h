#pragma once
#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

/// The files that the game reads by name, from several folders laid over each other. They may change while it runs; new ones
/// are found after LookAnew, which each load of a scene behind a cover begins with.
class Resources {
public:
    Resources();
    void LookAnew();
    std::vector<std::filesystem::path> folders;         ///< the first that has a file gives it
    std::map<std::string, std::string> memory;          ///< files that exist only here, looked at before all folders

    /// Where the file lies; nothing if no folder has it. Names that lead out of the folders are never found.
    std::optional<std::filesystem::path> Path(const std::string& file) const;
    std::optional<std::string> Read(const std::string& file) const;
    /// A text by the name that code knows it by: the file of that name below "texts", or with ".json" or ".txt" behind it.
    std::optional<std::string> Text(const std::string& name) const;
    bool Has(const std::string& file) const { return memory.contains(file) || Path(file); }
    /// The names of all files below a folder, or below all (""), that end like this; sorted, each once.
    std::vector<std::string> List(const std::string& folder, const std::string& ending) const;

private:
    struct Known;
    std::shared_ptr<Known> _known;                      ///< one for all copies
};
