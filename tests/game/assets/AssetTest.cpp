// Reads all that the game is made of.
#include "common/sound/SoundPlayer.h"
#include "engine/core/Workers.h"
#include "engine/core/Type.h"
#include "engine/data/Check.h"
#include "engine/data/Parsed.h"
#include "game/playables/loop/MinigameController.h"
#include "game/presentation/sound/SoundManagerFeedBack.h"
#include "game/shell/catalogue/World.h"
#include <fstream>
#include <gmock/gmock.h>
#include <regex>

/// The files that a page teaches with: each begins with a line that names it.
static std::map<std::string, std::string> Examples(const std::string& page) {
    // The first group is the file's name, which has no blanks, and the second is all that follows
    // up to the next backtick, so an example cannot hold a backtick itself. A block that starts
    // with "// templates/Ball.json" is thus kept under "templates/Ball.json", without that line.
    static const std::regex BLOCK("```json\n// (\\S+)\n([^`]*)```");
    std::map<std::string, std::string> files;
    // If a page names the same file twice, the later text wins.
    for (std::sregex_iterator at(page.begin(), page.end(), BLOCK), end; at != end; ++at) files[(*at)[1]] = (*at)[2];
    return files;
}

TEST(Assets, HaveNoFault) {
    World world;
    world.resources.folders = {"build/content", "assets"};
    world.LoadProject();
    const auto examples = Examples(world.resources.Read("README.md").value());
    // Without this, a page whose blocks no longer fit the pattern would pass with nothing checked.
    EXPECT_FALSE(examples.empty());
    for (const auto& [file, text] : examples)
        if (!world.resources.Has(file)) world.resources.memory[file] = text;        // who follows the page wants to know the faults of his own
    std::string faults;
    // Set only after the project is loaded, so what loading logs is not counted here. Warnings and
    // errors that come up during the check are gathered along with the faults that it returns.
    Log::SetSink([&](const Log::Line& line) { if (line.kind != Log::INFO) faults += Log::ToText(line) + "\n"; });
    for (const std::string& fault : CheckAssets()) faults += fault + "\n";
    // The sink writes into a local string, so it has to go before that string does.
    Log::SetSink({});
    EXPECT_EQ(faults, "");
}

/// Else its plays would count for another one.
TEST(Assets, EachGameSavesUnderItsOwnName) {
    using namespace KivoWorld;
    World world;
    world.resources.folders = {"build/content", "assets"};
    world.LoadProject();
    int found = 0;
    for (const auto& all : {Data::MinigameTypeConstants::AllMinigames(), Data::MinigameTypeConstants::AllBooks(), Data::MinigameTypeConstants::AllMiniBooks()})
        for (const Data::MinigameType type : all) {
            Data::MinigameEntry entry;
            // A type without an entry or a template is passed over, which is why the games that
            // were found are counted.
            if (!Catalogue::World::TryFindMinigameEntry(type, entry) || !world.resources.Has("templates/" + entry.Path + ".json")) continue;
            const auto game = world.Template(entry.Path).Get<Playables::MinigameController>();
            // A template without a controller is compared as Unassigned, so it fails with a
            // readable message and the null is not followed.
            EXPECT_EQ(ToText(type), ToText(game ? game->MinigameType() : Data::MinigameType::Unassigned)) << "\"saveId\" in " << entry.Path;
            ++found;
        }
    // If the lists or the paths changed so that each type was passed over, the loop alone would
    // still succeed.
    EXPECT_GT(found, 20);
}

/// Right, wrong, waiting and won: a game's own sound for one of them is heard only if a list holds it.
TEST(Assets, EachGameAnswersTheChild) {
    using namespace KivoWorld;
    using Presentation::SoundManagerFeedBack;
    static constexpr std::pair<const char*, void (*)()> ANSWERS[] = {{"right", &SoundManagerFeedBack::PlayFeedbackPositive}, {"wrong", &SoundManagerFeedBack::PlayFeedbackNegative},
        {"won", &SoundManagerFeedBack::PlayFeedBackGreat}, {"waiting", &SoundManagerFeedBack::PlayFeedbackIdle}, {"hint", &SoundManagerFeedBack::PlayFeedbackHint}};
    // This world is needed only while the list is made and is gone before the loop makes the first
    // of its own.
    const auto games = [] {
        World world;
        world.resources.folders = {"assets"};
        return Data::MinigameTypeConstants::AllMinigames();
    }();
    for (const Data::MinigameType type : games) {
        // Each game gets a new world, so sounds and lists of the game before it cannot answer in
        // its place.
        World world;
        world.resources.folders = {"build/content", "assets"};
        world.LoadProject();
        Data::MinigameEntry entry;
        if (!Catalogue::World::TryFindMinigameEntry(type, entry) || !world.resources.Has("templates/" + entry.Path + ".json")) continue;
        const auto player = world.Template("sounds/Feedback").Instantiate()->Get<KivCommon::SoundPlayer>();
        world.Template(entry.Path).Instantiate()->Get<Playables::MinigameController>()->Initialize();
        world.Frame();
        // The order matters: the first frame lets the game start, then the background work is
        // finished, and the second frame lets the world take up the results before a sound is
        // asked for.
        The<Workers>().Finish();                            // the spoken ones wait for the language
        world.Frame();
        for (const auto& [name, play] : ANSWERS) {
            // No frame runs between the answers, so the number of playing sounds grows by what
            // play adds. With two playing, a third is expected, but still two where the song
            // itself is the praise.
            const std::size_t before = player->PlayingSounds().size();
            play();
            const bool isTheSongItself = entry.Path == "minigames/TapBeats" && play == &SoundManagerFeedBack::PlayFeedbackPositive;
            EXPECT_EQ(player->PlayingSounds().size(), before + !isTheSongItself) << name << " in " << entry.Path;
        }
    }
}

/// Sounds are played by their names alone, and those of all scenes are found first: one of the same name would never be heard.
TEST(Assets, NoGameHasASoundThatIsCalledLikeACommonOne) {
    // The first group is the path without number and ending, the second the bare name:
    // "sounds/game/Pop_2.ogg" gives "sounds/game/Pop" and "Pop". Numbered variants therefore count
    // as one sound.
    static const std::regex SOUND("(.+/(.+?))(_\\d+)?\\.ogg");
    World world;
    world.resources.folders = {"build/content", "assets"};
    world.LoadProject();
    const auto common = world.Template("sounds/Manager").GetBelow<KivCommon::SoundList>(true);
    // Without the common list there would be nothing to compare with, and the next lines need it.
    ASSERT_TRUE(common);
    std::smatch parts;
    for (const std::string& file : world.resources.List("sounds", ".ogg")) {
        ASSERT_TRUE(std::regex_match(file, parts, SOUND));
        // A name that the common list lacks is free to use. If the list has it, it must be this
        // very sound: "Pop" in a game's folder fails when the common "Pop" lies elsewhere.
        const auto heard = common->GetSoundInfo(parts[2].str());
        EXPECT_TRUE(!heard || heard->Path() == parts[1].str()) << file;
    }
}

/// What marks in the headers say reaches the editors of scenes.
TEST(Schema, OffersWhatFieldsAreMeantFor) {
    // The paths are relative, so the tests have to be started in the project's root. The tool runs
    // first, for the schema is read right after it.
    ASSERT_EQ(std::system("node tools/components.mjs > /dev/null"), 0);
    const auto all = Json::parse(std::ifstream("build/scene.schema.json"))["definitions"];
    // A field is compared as text, so the fragments below must be written without blanks between
    // the parts and with the keys in the order in which the schema has them.
    const auto field = [&](const char* component, const char* name) { return all[component]["properties"][name].dump(); };
    // Each fragment needs to be only a part of the field's text. The list that begins with -1, 0,
    // 1 is cut off after a comma, so more values may follow.
    static constexpr struct { const char *component, *field, *offers; } CASES[] = {
        {"RandomTimeInvokable", "randomTime", R"("end":{"minimum":0,"maximum":60})"}, {"BalanceLevelGenerator", "eachTargetWeightRange", R"("start":{"minimum":1,"maximum":30})"},
        {"CountsModifier", "GroupAmount", R"("minimum":0,"maximum":15)"},
        {"record Playables::DumpDashValues", "SlotValue", R"("items":{"type":"integer","minimum":0,"maximum":12})"},
        {"record DumpDashValues", "slotValues", R"("type":"array")"},
        {"ActionArea", "AllowedTypes", R"("type":"array")"}, {"ItemIdentification", "ObjectTags", R"("type":"array")"},
        {"PlayablesController", "fallbackMinigamePath", "minigames/Memory"}, {"Jobs", "fallbackJob", "#/definitions/template"}, {"LevelGenerator", "LevelPrefabs", "#/definitions/template"},
        {"SoundTrigger", "sound", "#/definitions/sound"}, {"SoundPreloader", "soundsToLoad", "\"Db\""}, {"DifficultyPool", "difficultySettings", R"("minItems":1)"},
        {"record Fake3DNode", "Factor", R"("title":"Depth")"}, {"DraggableItem", "baseSortingOrder", R"("doNotSuggest":true)"}, {"Fake3DControl", "childNodes", "record Fake3DNode"},
        {"DialogueBroadcaster", "dialogueId", "A gift is waiting"}, {"BarkBroadcaster", "barkId", R"("enum":[-1,0,1,)"}, {"TappedTrigger", "onTapped", "Mibu is tapped"}};
    for (const auto& one : CASES) EXPECT_THAT(field(one.component, one.field), testing::HasSubstr(one.offers)) << one.component << "." << one.field;
}

/// ./run --components, for people.
TEST(Components, AreListedWithAllThatDataMayUse) {
    // The pipe is closed by pclose however the test ends, which also waits for the tool.
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> list(popen("node tools/components.mjs", "r"), pclose);
    std::set<std::string> listed;
    std::string component;
    // A line has to fit into the buffer, or its rest would be read as a line of its own.
    for (char line[4096]; std::fgets(line, sizeof line, list.get());) {
        // A line that begins without a blank names a component, and the indented ones below it are
        // its members. "Jobs" followed by "  fallbackJob: ..." is kept as "Jobs.fallbackJob", so a
        // member must come after its component.
        const std::string name(line, std::strcspn(line, " \n:("));
        if (*line != ' ') component = name;
        else listed.insert(component + "." + std::string(line + 2, std::strcspn(line + 2, ":(")));
    }
    // All that is missing is gathered first, so one failure names the whole of it.
    std::string missing;
    for (const Type* type : Type::All()) {
        // Types that have no make need not be in the list.
        if (!type->make) continue;
        for (const auto& field : type->fields)
            if (const std::string name = type->name + "." + std::string(field.name); !listed.contains(name)) missing += name + " ";
        for (const auto& operation : type->operations)
            if (const std::string name = type->name + "." + std::string(operation.name); !listed.contains(name)) missing += name + " ";
    }
    EXPECT_EQ(missing, "");
}
