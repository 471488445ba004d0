#pragma once
#include "engine/core/Random.h"
#include "engine/device/Files.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"
#include "engine/driver/Player.h"
#include "engine/physics/Collider.h"
#include "game/playables/loop/HintEntry.h"
#include "game/playables/loop/LevelGoalTracker.h"
#include "game/playables/loop/MinigameController.h"
#include "game/shell/data/DataManager.h"
#include "tests/tools/Item.h"
#include "tests/tools/OwnFolder.h"
#include <gmock/gmock.h>

/// The scenes whose stage plays a mini-game of the menu.
inline const std::vector<std::string> GAMES = [] {
    const std::string stage = R"("GameStage": { "game": "@minigames/)";
    std::vector<std::string> games;
    for (const std::string& file : Files::List("assets/scenes")) {
        const std::string text = Files::Read("assets/scenes/" + file).value_or("");
        const auto at = text.find(stage), name = at + stage.size();
        if (at != text.npos && Files::Exists("assets/items/Game" + text.substr(name, text.find('"', name) - name) + ".json"))
            games.push_back(std::filesystem::path(file).stem());
    }
    return games;
}();

/// A mini-game on its stage, at so many frames a second, on a device that remembers.
class GameStory : public testing::TestWithParam<int>, public Tracked {
protected:
    using Type = KivoWorld::Data::MinigameType;

    explicit GameStory(const char* scene) {
        start.scene = scene;
        start.headless = true;
        start.fps = GetParam();
        start.data = folder;
        Begin();
    }
    ~GameStory() override { player.reset(); }

    /// Starts the game, once more on the same device. It may complain of what is allowed.
    void Begin(std::initializer_list<const char*> allowed = {}) {
        player.reset();
        player.emplace(start);
        for (const char* complaint : allowed) player->Allow(complaint);
        player->Frame();                                // the first level begins now
        player->shots = "build/shots/" + start.scene + std::to_string(GetParam());
        heard.clear();
        auto& game = Game();
        game.OnResetLevelAction.Add(this, &GameStory::Reset);
        game.OnStartLevelAction.Add(this, &GameStory::Started);
        game.OnReachedGoalAction.Add(this, &GameStory::Reached);
        game.OnEndLevelAction.Add(this, &GameStory::Ended);
        game.OnFinishedAllLevelsAction.Add(this, &GameStory::Finished);
    }
    /// The same for a child who has so many points in this game.
    void BeginAt(int points) {
        auto& data = KivoWorld::Data::Manager::DataManager::Instance();
        data.CachedGameData().GameProgression.GameSkillMap[Game().SaveId()] = points;
        data.SaveData();
        player->Frame();
        Begin();
        player->Wait(1.5);
    }
    static KivoWorld::Playables::MinigameController& Game() { return *KivoWorld::Playables::MinigameController::Instance(); }
    static KivoWorld::Playables::LevelGoalTracker& Tracker() { return *KivoWorld::Playables::LevelGoalTracker::Instance(); }
    static SceneObject& Level() { return *Game().CurrentLevelGo(); }
    /// Until the story has gone on to a new level, or to the end.
    void UntilNext(const std::string& event) {
        player->Until([&] { return heard.ends_with(event); }, 20);
    }

    /// Plays a session to its end. Each level goes its way, and then makes room for the next.
    void PlayThreeLevels(const std::function<void(int level)>& play) {
        for (int level = 1; level <= 3; ++level) {
            const Ref<SceneObject> present = Level();
            heard.clear();
            play(level);
            UntilNext(level < 3 ? "start " : "all ");
            EXPECT_EQ(heard, level < 3 ? "goal end reset start " : "goal end all ");
            player->Wait(1.5);
            EXPECT_EQ(level < 3, !present) << "the old level is gone";
        }
    }

    /// Looks on in a game: the hand comes at once the first time, and later to a child that waits. A touch sends it away.
    template <class Visual = KivoWorld::Playables::HintDragVisual> void WatchTheHand(Vec2 emptyPlace) {
        using namespace KivoWorld::Playables;
        const auto isShown = [] { return HintSystem::Instance()->Object().GetBelow<Visual>()->_finger->IsActive(); };
        const auto hide = [&] {
            player->Press(emptyPlace);
            EXPECT_FALSE(isShown());
            player->Lift();
        };
        player->Until(isShown, 3);
        hide();
        BeginAt(0);
        player->Wait(9.5);
        EXPECT_FALSE(isShown());
        player->Until(isShown, 3);
        hide();
        player->Until(isShown, 9);
        player->Until([&] { return !isShown(); }, 3.5);
    }

    /// Five fingers anywhere, as small children play, until the level is won or the time is over.
    void Scribble(double seconds, std::uint64_t seed = 5) {
        Random hand(seed);
        std::array<bool, 5> isDown{};
        heard.clear();
        for (; seconds > 0 && heard.empty(); seconds -= 0.1) {
            for (int finger = 0; finger < int(isDown.size()); ++finger) {
                bool& down = isDown[std::size_t(finger)];
                const Vec2 place(hand.Between(60.0f, 1220.0f), hand.Between(100.0f, 690.0f));
                if (!down) player->Press(place, finger);
                else if (hand.Chance(0.3f)) player->Lift(finger);
                else {
                    player->Move(place, finger);
                    continue;
                }
                down = !down;
            }
            player->Wait(0.1);
        }
        for (int finger = 0; finger < int(isDown.size()); ++finger)
            if (isDown[std::size_t(finger)]) player->Lift(finger);
        player->Wait(2);
    }

    static Vec2 PixelOf(const SceneObject& object) { return *The<Stage>().ToPixels(object, Vec3(0)); }
    /// Whether no edge of the window cuts it.
    static bool IsWhole(const Collider& piece) {
        const Box bounds = piece.Bounds(), window{{0, 0}, The<Stage>().size};
        const auto pixel = [](Vec2 point) { return Vec2(Camera::Main()->ToScreen({point, 0})); };
        return window.Has(pixel(bounds.from)) && window.Has(pixel(bounds.to));
    }
    void Carry(const SceneObject& piece, const SceneObject& to, double seconds = 0.4) { player->Drag(PixelOf(piece), PixelOf(to), seconds); }
    void Tap(const SceneObject& object) { player->Tap(PixelOf(object)); }

    /// A game that is asked for counts as played from then on.
    static int Skill(const std::string& game) { return KivoWorld::Data::Manager::DataManager::Instance().CachedGameData().GameProgression.GameSkillMap[game]; }
    static int Played(Type game) { return KivoWorld::Data::Manager::DataManager::Instance().CachedGameData().GamesPlayedCounter.GetPlayedCount(game); }

    const OwnFolder folder;
    Start start;
    std::optional<Player> player;
    std::string heard;                                  // what the game's levels have gone through since it began

private:
    void Reset() { heard += "reset "; }
    void Started() { heard += "start "; }
    void Reached() { heard += "goal "; }
    void Ended() { heard += "end "; }
    void Finished() { heard += "all "; }
};
