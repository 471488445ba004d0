#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

using Json = nlohmann::ordered_json;

/// Remembers from what each file of a folder was made, so that only what changed is made again and what nobody asks for goes away.
class Ledger {
public:
    explicit Ledger(std::filesystem::path folder);
    /// Whether the file must be made, because it is missing, its recipe is a new one, or the maker itself is.
    bool IsDue(const std::string& file, const std::string& recipe);
    void Close();

private:
    std::filesystem::path _folder;
    std::string _maker;
    std::map<std::string, std::string> _before, _now;
};

using Folders = std::vector<std::filesystem::path>;

/// Visits every recipe of all JSON files in some folders. The name has the folders below these in front: "kitchen/chop".
void EachRecipe(const Folders& folders, const std::function<void(const std::string& name, const Json& recipe)>& visit);

/// Does all the work on a few threads; the first failure is thrown when all have ended.
void DoAll(std::vector<std::function<void()>> work);

/// The main function of a maker: says what went wrong, in one line.
int Make(int count, char** arguments, const std::function<void(const Folders& from, const std::filesystem::path& to)>& make);
