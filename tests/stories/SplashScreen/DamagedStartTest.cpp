// The road to the menu on a device whose disk has lost what stood in one file.
#include "engine/device/Files.h"
#include "engine/draw/Stage.h"
#include "engine/driver/Player.h"
#include "tests/tools/OwnFolder.h"
#include "tests/tools/Travel.h"
#include <gmock/gmock.h>
#include <sys/inotify.h>

namespace fs = std::filesystem;
using KivoWorld::Core::SceneManagment::KwLoader;
using testing::HasSubstr;

/// Notes which files below a folder are opened, by their names there.
class Witness {
public:
    // A watch of inotify covers one folder and not those below it, so every folder that exists now
    // gets its own. Folders made later go unnoticed.
    explicit Witness(const fs::path& top) {
        Watch(top, "");
        for (const auto& entry : fs::recursive_directory_iterator(top, fs::directory_options::follow_directory_symlink))
            if (entry.is_directory()) Watch(entry.path(), fs::relative(entry.path(), top));
    }
    // A copy would close the same descriptor a second time.
    Witness(const Witness&) = delete;
    ~Witness() { close(_news); }
    // Empties the queue of the kernel into the set. The descriptor doesn't block, so read gives -1
    // once nothing is waiting, and the loop ends instead of hanging.
    void Look() {
        // The buffer is read as inotify_event below, so it needs that type's alignment.
        alignas(inotify_event) char all[1 << 16];
        for (ssize_t size; (size = read(_news, all, sizeof all)) > 0;)
            for (const char* at = all; at < all + size;) {
                const auto& event = reinterpret_cast<const inotify_event&>(*at);
                // An event about the watched folder itself carries no name and has a len of 0.
                // Opened folders are left out as well, so only files are noted.
                if (event.len && !(event.mask & IN_ISDIR)) opened.insert(_folders[event.wd] / event.name);
                // Events have different lengths: the name follows the fixed part, and len counts
                // its padding, too. A step of sizeof event alone would land within a name.
                at += sizeof event + event.len;
            }
    }
    std::set<std::string> opened;

private:
    // Events carry only the number of their watch. The map leads from it back to the folder's name
    // relative to the top, which is empty for the top itself.
    void Watch(const fs::path& folder, const fs::path& name) { _folders[inotify_add_watch(_news, folder.c_str(), IN_OPEN)] = name; }

    const int _news = inotify_init1(IN_NONBLOCK);
    std::map<int, fs::path> _folders;
};

struct DamagedStart : testing::Test, Tracked {
    // Looks for the bare name without folder and ending: for "scenes/Menu.json" it is enough that
    // the log contains "Menu".
    bool IsNamed(const fs::path& file) const { return log.find(file.stem()) != log.npos; }
    void Hear(const Log::Line& line) { log += Log::ToText(line) + "\n"; }

    // Each journey begins with an emptied folder and log, so neither the damage nor the messages
    // of the last one are left. With an empty name nothing is damaged, and with the default
    // remains the file is there but has no content.
    Start StartWith(const std::string& damaged, const std::string& remains) {
        Files::Delete(folder);
        fs::create_directories(folder);
        if (!damaged.empty()) Files::Write(folder / damaged, remains);
        log.clear();
        Start start;
        start.headless = true;
        start.fps = 30;
        start.assets = {folder};
        return start;
    }

    /// As far as the child comes: to the menu, to the title again, or to the end of the program with its last words.
    std::string Journey(const std::string& damaged, const std::string& remains = "", const std::function<void()>& look = [] {}) try {
        Player player(StartWith(damaged, remains));
        player.goesOn = true;
        The<Log>().written.Add(this, &DamagedStart::Hear);
        // Looks first on every call. As Until asks again and again, a Witness is emptied all along
        // the way and not only at the end. A thing counts as reached only when it is active and no
        // loading is going on.
        const auto isAt = [&](const char* scene, const char* thing) {
            look();
            const auto found = player.world.Scene(scene) ? player.Find(thing) : nullptr;
            return found && found->IsActive() && !KwLoader::IsLoading();
        };
        player.Wait(0.5);
        player.Tap(Vec2(640, 300));                         // nobody has to see the whole film
        // The title counts once its button is there and the starter scene has gone.
        player.Until([&] { return isAt("SplashScreen", "Start") && !player.world.Scene("KivStarter"); }, 20);
        player.Wait(1);
        The<Stage>().Picture();
        player.Tap("Start");
        // Both ends are accepted here, since a damaged menu may lead back to the title. Which of
        // them it was is decided further down.
        player.Until([&] { return isAt("Menu", "Pages") || (!KwLoader::IsLoading() && isAt("SplashScreen", "Start")); }, 20);
        player.Wait(1);
        The<Stage>().Picture();
        look();
        // The errors the player has gathered join the log lines, so IsNamed finds a file in either
        // of them.
        log += player.Errors();
        if (isAt("Menu", "Pages")) return "the menu";
        // Back at the title the button must still take a tap. If it can't, the step fails and the
        // journey ends as "nowhere" instead.
        player.Tap("Start");                                // nothing lies over it
        return "the title";
    } catch (const StepFailed& fault) {
        // The two good ends begin with "the", and the tests tell an arrival from a failure by
        // that. The prefix keeps a failed step on the other side.
        return "nowhere: " + std::string(fault.what());
    } catch (const std::exception& end) {
        // The words of the exception are returned as they are, so that a test can look for the
        // damaged file's name in them.
        return end.what();
    }

    const OwnFolder folder;
    std::string log;
};

TEST_F(DamagedStart, LeadsToTheMenuOrSaysWhyNot) {
    // Each pair is a file to empty and a text that the end of the journey must contain: either a
    // place that is reached, or the file's name in the last words of the program.
    static constexpr std::pair<const char*, const char*> FILES[] = {
        {"project.json", "project.json: "}, {"art/palette.json", "art/palette.json: "},             // nothing can be shown without them
        {"scenes/KivStarter.json", "scenes/KivStarter.json"}, {"scenes/Boot.json", "scenes/Boot.json"}, {"scenes/SplashScreen.json", "scenes/SplashScreen.json"},
        {"scenes/Menu.json", "the title"}, {"scenes/Loader.json", "the menu"}, {"templates/ui/Clouds.json", "the menu"}, {"clips/ui/clouds-away.json", "the menu"},
        {"templates/characters/Hero.json", "the menu"}, {"art/characters/kivo/rig.json", "the menu"}, {"machines/hero.json", "the menu"},
        {"clips/hero/idle.json", "the menu"}, {"timelines/title/continue.json", "the menu"}, {"mixer/music.json", "the menu"}, {"music/worlds/bay.json", "the menu"},
        {"sounds/title/birds.json", "the menu"}, {"data/menu_table.json", "the menu"}, {"data/language_database.json", "the menu"},
        {"templates/KivBaseTestModeControls.json", "the menu"}, {"art/ui/button/play.svg", "the menu"}, {"texts/ContentLocalization/English.po", "the menu"}};
    for (const auto& [file, end] : FILES) {
        EXPECT_THAT(Journey(file), HasSubstr(end)) << file;
        EXPECT_THAT(log, testing::Not(HasSubstr("not included on the playlists"))) << file << " takes other sounds along";
        // Where the journey ended at the menu or the title, the log has to name the file. Where
        // the program ended, the check above has already found the name in its last words.
        EXPECT_TRUE(!std::string_view(end).starts_with("the") || IsNamed(file)) << file << " isn't named";
    }
}

TEST_F(DamagedStart, SaysSoWhereNothingIsLeftOfAScene) {
    // Unlike an empty file, "{}" is valid JSON. Reading it succeeds, and the lack has to be
    // noticed by what the scene doesn't hold.
    for (const char* scene : {"scenes/KivStarter.json", "scenes/Boot.json", "scenes/SplashScreen.json"}) EXPECT_THAT(Journey(scene, "{}"), HasSubstr(scene));
}

TEST_F(DamagedStart, LeadsIntoAGameAndHome) {
    // The try stands inside the loop, so a failed step is noted with its file and the next file
    // still gets its turn.
    for (const char* file : {"templates/sounds/Manager.json", "templates/session/Transition.json", "templates/ui/Clouds.json", "templates/ui/Round.json", "clips/sway.json",
                             "items/GameColors.json"}) try {
        Start start = StartWith(file, "");
        start.scene = "Menu";
        Player player(start);
        player.goesOn = true;
        player.Until([&] { return KivInput::Instance()->IsEnableInput() && player.Find("Seen/Wish"); });
        EnterFromMenu(player, ParseEnum<KivoWorld::Data::MinigameType>("GameMemory").value());
        player.Wait(2);
        player.Tap("Safe/Home");
        Come(player, "Menu");
    } catch (const StepFailed& fault) {
        ADD_FAILURE() << file << ": " << fault.what();
    }
}

/// All that is read on the way, one after the other. It takes some minutes: --gtest_also_run_disabled_tests
TEST_F(DamagedStart, DISABLED_LeadsOnWithoutAnyFile) {
    std::set<std::string> all;
    for (const char* top : {"assets", "build/content"}) {
        // The names are noted relative to each top. That is what StartWith needs to put a damaged
        // file at the same place below its own folder.
        Witness witness(top);
        EXPECT_EQ(Journey("", "", [&] { witness.Look(); }), "the menu");
        all.merge(witness.opened);
    }
    // Without this, a Witness that saw nothing would leave the loop below empty and the test
    // green.
    EXPECT_GT(all.size(), 400u);
    for (const std::string& file : all) {
        const std::string end = Journey(file);
        // Any file may stop the program, but then its last words must contain the file's full
        // relative name. A journey that ends "nowhere" passes only if its message does so, too.
        EXPECT_TRUE(end == "the menu" || end == "the title" || end.find(file) != end.npos) << file << ": " << end;
        EXPECT_TRUE(!end.starts_with("the") || IsNamed(file)) << file << " isn't named";
    }
}
