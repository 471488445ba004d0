/*
 * Gives a test a backend with accounts, a folder in place of the device's storage, and the steps a
 * parent takes through centre, gate and account pages. The constructor writes the servers'
 * settings into the folder, so a test can still change files, start or backend until it makes a
 * Player. Each Begin starts a new game on the same folder and accounts, which lets a test play a
 * second run.
 */
#pragma once
#include "engine/canvas/InputField.h"
#include "engine/device/Files.h"
#include "engine/driver/Player.h"
#include "framework/account/KivAccount.h"
#include "tests/tools/Accounts.h"
#include "tests/tools/OwnFolder.h"
#include <gmock/gmock.h>

/// A parent, a device that remembers, and the maker's servers.
struct AccountStory : testing::Test {
    explicit AccountStory(Accounts::LoginType type = Accounts::EMAIL) : accounts(backend, {}, type) {
        start.scene = "SplashScreen";
        start.headless = true;
        // A fixed day, because the tests expect birthdays counted from it: age four in 2026 gives
        // 2022-01-01.
        start.date = "2026-06-01";
        start.data = folder / "data";
        start.assets = {folder / "assets"};
        Files::Write(folder / "assets/texts/KivBaseBackend.json", backend.Settings());
        Files::Write(folder / "assets/texts/KivAccountBackend.json", accounts.Settings());
    }
    // The sink holds this and writes to log, so it is taken away before the members go.
    ~AccountStory() override { Log::SetSink({}); }

    // A known parent is greeted first, so isKnown waits for that greeting before it waits for the
    // title's button. Without the greeting the run fails here.
    std::unique_ptr<Player> Begin(bool isKnown = false) {
        auto player = std::make_unique<Player>(start);
        Log::SetSink([this](const Log::Line& line) { log += line.text + "\n"; });
        player->shots = "build/shots/Account";
        if (isKnown) {
            player->Until("WelcomeBack/Toast", 20);
            player->Wait(1.5);
            player->Shoot("back");
        }
        player->Until("KivMyCenterUI/Game/Open", 40);
        player->Wait(4);
        return player;
    }
    /// From the title through the gate.
    static void OpenCentre(Player& player) {
        player.Tap("KivMyCenterUI/Game/Open");
        PassGate(player);
    }
    static void PassGate(Player& player) {
        player.Wait(0.7);
        // Keyed in one by one as 1985.
        for (const char* digit : {"1", "9", "8", "5"}) player.Tap("KivParentsLock/Landscape/Panel/Keypad/" + std::string(digit));
        player.Wait(1);
    }
    static void Open(Player& player) {
        OpenCentre(player);
        player.Tap("Centre/Services/KivAccount");
        player.Wait(0.5);
    }
    static void Answer(Player& player, const std::string& button) {
        player.Until("Box/Buttons/" + button, 10);
        player.Wait(0.5);
        player.Tap("Box/Buttons/" + button);
        player.Wait(0.3);
    }
    static KivAccountManager& Manager() { return KivAccount::Instance()->AccountManager; }
    static void Type(Player& player, const std::string& field, const std::string& text) {
        player.Tap(field + "/Box");
        // Typing adds to what a field holds, so the field is emptied after the tap and before the
        // device types.
        player.Find(field + "/Box")->Get<InputField>()->SetValue("");
        The<Device>().Type(text);
        player.Wait(0.2);
    }

    // The order matters: accounts is built upon backend, and the constructor fills start from
    // folder.
    const OwnFolder folder;
    std::string log;
    Backend backend;
    Accounts accounts;
    Start start;
};
