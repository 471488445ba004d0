/*
 * Starts the game from its command line. Main parses the options, answers help and listing at
 * once, and then plays either a script or the game in a window. Hooks for speech and sound are
 * handed to App before that, since they must be in place when the first scene comes. Errors travel
 * up as exceptions and end in main, which prints them and returns 1.
 */
#include "common/sound/SoundPlayer.h"
#include "engine/device/Window.h"
#include "engine/data/Listing.h"
#include "engine/driver/Options.h"
#include "engine/driver/Player.h"
#include "engine/driver/Script.h"
#include "game/shell/languages/LanguageUtility.h"
#include <fstream>
#include <iostream>

using KivoWorld::Core::Localization::LanguageUtility;

/// Ends with 0 when every step held.
static int PlayTheScript(const Options& options) {
    std::ifstream file(options.script);
    if (!file) throw std::runtime_error("can't read " + options.script.string());
    const std::string text{std::istreambuf_iterator<char>(file), {}};
    Player player(options);
    player.shots = options.shots;
    player.goesOn = true;
    PlayScript(player, text, options.script);
    // Errors in the log make the result 1 even if the script ran to its end.
    const std::string errors = player.Errors();
    if (!errors.empty()) std::cerr << "The log holds errors:\n" << errors;
    return errors.empty() ? 0 : 1;
}

/// A scene that is opened alone has no title before it, which would read the parents' settings.
static void TurnSoundOn() { KivCommon::SoundPlayer::SfxGameSettingsState() = KivCommon::SoundPlayer::MusicGameSettingsStates() = true; }

/// Has what is said in the game's languages made. The first window waits for that; later the game speaks English until it is there.
class SpeechMaker : public Tracked {
public:
    static inline std::string command;

    static void Begin() {
        LanguageUtility::OnChangeBookLanguage().Add(&The<SpeechMaker>(), &SpeechMaker::Work);
        The<SpeechMaker>().Work();
    }

private:
    void Work() {
        static bool isLater = false;
        std::string line = command;
        for (const KivBaseLanguage language : LanguageUtility::SpokenLanguages()) line += " " + ToText(language);
        // The exchange gives false on the first call, so the shell waits for the command; from the
        // second call on, the "&" sends it to the background.
        line += " " + ToText(LanguageUtility::MiniBookLanguage()) + (std::exchange(isLater, true) ? " &" : "");
        // Only a shell that a signal ended counts here. A plain nonzero exit status is passed
        // over, and the game goes on.
        if (WIFSIGNALED(std::system(line.c_str()))) throw std::runtime_error("stopped while languages were made");
    }
};

static void PlayInAWindow(Start start) try {
    // Each restart builds a new App; the scene and language from the command line hold for the
    // first round only.
    for (;; start.scene.clear(), start.language.clear()) {
        App app(start);
        while (!The<Device>().IsQuitting()) app.Frame();
        if (!The<Device>().IsRestarting()) break;
    }
} catch (const NoScreen&) {
    // Goes on without Window::Tell, so that main can answer with its hint about headless play.
    throw;
} catch (const std::exception& error) {
    Window::Tell(error.what());
    throw;
}

int main(int count, char** words) try {
    const Options options = Options::Parse({words + 1, words + count});
    if (options.isHelp) {
        std::cout << Options::HELP;
        return 0;
    }
    if (options.isListing) {                                // for tools/components.mjs, which begins it in the project's folder
        World world;
        world.resources.folders = {"assets", "build/content"};
        std::cout << ListClasses() << std::endl;
        return 0;
    }
    // Set up ahead of the script branch, so that it holds for both ways of playing.
    if (!(SpeechMaker::command = options.speech).empty()) App::BeforeFirstScene(&SpeechMaker::Begin);
    if (!options.script.empty()) return PlayTheScript(options);
    if (!options.scene.empty()) App::BeforeFirstScene(&TurnSoundOn);
    PlayInAWindow(options);
} catch (const NoScreen&) {
    std::cerr << "There is no screen here. To play without one: ./run --headless --script FILE\n";
    return 1;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
