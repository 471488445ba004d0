/*
 * Fills three shelves with tiles for the other scenes, and shows the names of exhibits under a
 * finger. OnCreate reads the text of each scene file, draws picture and remark from it and clones
 * _tile; the clone's object name is the scene that SceneTile::Open goes to. ExhibitName searches
 * anew in each frame and keeps its sign up for a while after the last find.
 */
#include "SceneShelf.h"
#include "common/input/KivInput.h"
#include "common/input/KivRaycastReceiver.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Picture.h"
#include "engine/data/Describe.h"
#include "engine/data/Pattern.h"
#include "engine/text/Text.h"
#include "game/shell/scenes/Scene.h"

COMPONENT(SceneTile);
COMPONENT(SceneShelf);
COMPONENT(ExhibitName);

static constexpr double A_MOMENT_TO_READ = 2.5;     // seconds

/// Games, books and jobs have that of their tile on the menu, the others that of their first thing.
static std::string PictureIn(const std::string& scene) {
    const Resources& resources = World::Get().resources;
    // Finds the first word after one of these folders that doesn't begin with Stage, such as Whale
    // in books/Whale.
    const std::string played = FindFirst(scene, R"((?:minigames|books|jobs)/(?!Stage)(\w+))");
    // For Whale it tries GameWhale, BookWhale, JobWhale and Whale itself, and the first with a
    // drawing wins.
    for (const char* kind : {"Game", "Book", "Job", ""})
        if (const std::string art = "menu/items/" + (kind + played); resources.Has("art/" + art + ".svg")) return art;
    for (const std::string& art : FindAll(scene, R"re("(pictures/[\w-]+)")re"))
        if (resources.Has("art/" + art + ".svg")) return art;
    return "pictures/clapper-board";
}

void SceneShelf::OnCreate() {
    const Resources& resources = World::Get().resources;
    for (const std::string& file : resources.List("scenes", ".json")) {
        const std::string text = resources.Read(file).value_or(""), name = std::filesystem::path(file).stem();
        if (std::filesystem::path(file).parent_path() != "scenes" || name == World::Get().Scene().name) continue;      // below lie films
        // An entry in _pictures spares the search through the text.
        const auto own = _pictures.find(name);
        const std::string art = own == _pictures.end() ? PictureIn(text) : own->second;
        const auto& all = World::Get().project.scenes;
        const bool isOfApp = ParseEnum<KivoWorld::Core::SceneManagment::SceneID>(name) || std::ranges::find(all, name) != all.end();
        // The app's scenes are sorted out first, so one of them with a picture from the menu still
        // lies on _app.
        const Ref<SceneObject>& shelf = isOfApp ? _app : art.starts_with("menu/items/") ? _played : _exhibits;
        _tile->Instantiate(shelf.Get(), [&](SceneObject& tile) {
            tile.name = name;
            tile.Find("Thing")->Get<Picture>()->art = art;
            tile.Find("Label")->Get<Text>()->Set(name);
            // The sentence ends at a mark with a space or the end behind it, so "// Has 2.5 hats.
            // More." gives "Has 2.5 hats."
            tile.Find("Remark")->Get<Text>()->Set(FindFirst(text, R"(^// (.*?[.?!])(?:\s|$))"));
        });
    }
}

/// The nearest thing above the finger's that is called like a component, and stands in the world or on a canvas.
static std::string TouchedExhibit() {
    const auto input = KivInput::Instance();
    for (const Touch& touch : The<Fingers>().Touches()) {
        Ref<SceneObject> thing = touch.target;
        // A touch without a target may still have hit something that KivInput knows, so its
        // receivers are asked next.
        if (input && !thing)
            for (const auto& known : KivInput::Touches())
                if (known->raycastReceiver) thing = known->raycastReceiver->Object();
        for (; thing && !thing->Get<Canvas>(); thing = thing->Parent())
            if (const Type* type = Type::Named(thing->name); type && type->make) return type->name;
    }
    return "";
}

void ExhibitName::OnLateUpdate() {
    const double now = World::Get().time.now;
    if (const std::string name = TouchedExhibit(); !name.empty()) {
        _sign->GetBelow<Text>(true)->Set(name);
        // Pushed on while the finger stays, so the moment to read counts from the last frame with
        // a find.
        _until = now + A_MOMENT_TO_READ;
    }
    _sign->SetActive(now < _until);
}
