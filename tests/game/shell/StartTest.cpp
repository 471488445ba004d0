// The road from the first picture to the title, to the menu and back.
#include "common/input/KivInput.h"
#include "common/sound/SoundPlayer.h"
#include "engine/canvas/BackKey.h"
#include "engine/driver/Player.h"
#include "framework/account/KivAccount.h"
#include "framework/core/modules/KivGameSettingsProxyManager.h"
#include "framework/parents-centre/KivMyCenter.h"
#include "framework/services/popup/KivGenericPopupManager.h"
#include "framework/services/starter/KivStarter.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/scenes/KwLoader.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Core;
using Messaging::MessageCenter, Messaging::MessageID;
using SceneManagment::KwLoader;
using testing::ElementsAre;

struct Road : testing::Test, Tracked {
    static Start Begin(std::map<std::string, std::string> settings = {}) {
        Start start;
        start.headless = true;
        start.fps = 30;
        start.settings = std::move(settings);
        return start;
    }
    /// Goes on until something holds, and notes each change of the open scenes.
    std::vector<std::string> Until(const std::function<bool()>& holds) {
        std::vector<std::string> seen;
        player.Until([&] {
            std::string now;
            for (const std::string& scene : player.world.Scenes()) now += scene + " ";
            if (!KivInput::Instance()->IsEnableInput()) now += "untouchable";
            if (seen.empty() || seen.back() != now) seen.push_back(now);
            return holds();
        }, 30);
        return seen;
    }
    bool IsSettled() { return !KwLoader::IsLoading() && !KivStarter::IsPresent(); }
    bool CanStart() { return IsSettled() && player.Find("Start") && player.Find("Start")->IsActive(); }
    void SkipFilm() { player.Wait(0.5); player.Tap(Vec2(640, 300)); }

    Player player{Begin()};
};

TEST_F(Road, LeadsFromTheFilmToTheTitleToTheMenuAndBack) {
    SkipFilm();
    EXPECT_THAT(Until([&] { return CanStart(); }),
                ElementsAre("KivStarter ", "KivStarter Boot ", "KivStarter Boot Loader untouchable", "KivStarter Boot SplashScreen untouchable",
                            "KivStarter Boot SplashScreen ", "Boot SplashScreen "));
    player.Tap("Start");
    EXPECT_THAT(Until([&] { return IsSettled() && !player.world.Scene("SplashScreen") && KivInput::Instance()->IsEnableInput(); }),
                ElementsAre("Boot SplashScreen untouchable", "Boot SplashScreen Loader untouchable", "Boot SplashScreen Menu untouchable",
                            "Boot Menu untouchable", "Boot Menu "));
    player.Wait(0.5);
    player.Tap("Back");
    EXPECT_THAT(Until([&] { return CanStart(); }),
                ElementsAre("Boot Menu Loader untouchable", "SplashScreen untouchable", "SplashScreen "));
}
