/*
 * Gathers the faults of a project's data in one list instead of stopping at the first. CheckAssets
 * points Faults::_all at its list, and from then on Faults::Note catches what a step throws and
 * the next step still runs. Files come first, then the scenes that the project names, then the
 * added rules.
 */
#include "Check.h"
#include "Value.h"

// Rules come from static initialisers in other source files, whose order isn't fixed; made on
// first use, the list is there for whichever runs first.
static std::vector<AssetRule>& Rules() { static std::vector<AssetRule> all; return all; }

bool AddAssetRule(AssetRule rule) {
    Rules().push_back(rule);
    return true;
}

void EachTemplate(const std::function<void(const std::string&, const SceneObject&)>& visit) {
    for (const std::string& place : World::Get().Templates())
        if (!place.starts_with("scenes/") || !place.ends_with(".json")) Faults::Note([&] { visit(place, World::Get().Template(place)); });
}

static void CheckFile(const std::string& file) {
    World& world = World::Get();
    bool isAsset = false;
    if (file.starts_with("scenes/") || file.starts_with("templates/")) world.Template(file);
    else ReadFile(file, [&](const Value& value) { isAsset = value.Get("type").has_value(); });
    if (isAsset) world.Load(typeid(Asset), file.substr(0, file.rfind('.')));
}

static void CheckProject() {
    const World& world = World::Get();
    std::vector<std::string> scenes = world.project.scenes;
    if (!world.project.start.empty()) scenes.push_back(world.project.start);
    for (const std::string& scene : scenes)
        Faults::Note([&] { if (!world.resources.Has("scenes/" + scene + ".json")) throw DataError("project.json: no scene '" + scene + "'"); });
}

std::vector<std::string> CheckAssets() {
    std::vector<std::string> all;
    Faults::_all = &all;
    for (const std::string& file : World::Get().resources.List("", ".json")) Faults::Note([&] { CheckFile(file); });
    CheckProject();
    for (const AssetRule rule : Rules()) Faults::Note([&] { rule([&](std::string fault) { all.push_back(std::move(fault)); }); });
    // The list belongs to this call, so the pointer must not outlive it.
    Faults::_all = nullptr;
    return all;
}
