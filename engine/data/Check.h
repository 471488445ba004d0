#pragma once
#include <exception>
#include <functional>
#include <string>
#include <utility>
#include <vector>

class SceneObject;
class Value;

/// All faults of the assets, each with its file and place: reads every scene, template, typed asset and other data file, and asks the
/// rules of all rooms.
std::vector<std::string> CheckAssets();

/// A rule that reading alone does not know, such as "every game has a picture". It throws, or tells each fault that it finds. Added in
/// the source file of what it is about: static const bool IS_CHECKED = AddAssetRule([](const auto& tell) { ... });
using AssetRule = void (*)(const std::function<void(std::string fault)>& tell);
bool AddAssetRule(AssetRule rule);

/// For such rules: every template, also those that stand in other files, with its place.
void EachTemplate(const std::function<void(const std::string& place, const SceneObject& original)>& visit);

/// For readers of data: a fault ends the reading, unless somebody wants to know them all. Then each is noted, and what comes behind it is
/// read too.
class Faults {
public:
    static bool AreNoted() { return _all; }
    /// All faults of a reading.
    template <class Read> static std::vector<std::string> Of(const Read& read) {
        std::vector<std::string> all;
        auto* const before = std::exchange(_all, &all);
        Note(read);
        _all = before;
        return all;
    }
    template <class Read> static void Note(const Read& read) {
        if (!_all) return read();
        try {
            read();
        } catch (const std::exception& fault) {
            _all->push_back(fault.what());
        }
    }

private:
    friend std::vector<std::string> CheckAssets();
    static inline std::vector<std::string>* _all = nullptr;
};

/// Like ReadText, for what was stored and may be damaged: whoever wants to know all faults has what stands before the broken place.
void ReadRemains(const std::string& text, const std::string& place, const std::function<void(const Value& value)>& read);
