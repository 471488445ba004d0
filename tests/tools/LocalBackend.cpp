// Stands in for the outer world while somebody plays: LocalBackend FOLDER. Writes into the folder what the game must know to find it, and
// runs until it is ended. Parents sign in with an e-mail address; with ACCOUNTS=phone in the environment by mobile number.
#include "Accounts.h"
#include "Icons.h"
#include "engine/core/World.h"
#include "engine/device/Files.h"
#include <iostream>

int main(int count, char** words) {
    if (count != 2) {
        std::cerr << "LocalBackend FOLDER\n";
        return 1;
    }
    World world;
    world.resources.folders = {"assets", "build/content"};
    Backend backend;
    ServeIcons(backend);
    const char* kind = std::getenv("ACCOUNTS");
    Accounts accounts(backend, [](const std::string& mail) { std::cout << "\nSent " << mail << std::endl; }, kind && kind == std::string("phone") ? Accounts::PHONE : Accounts::EMAIL);
    backend.Serve("/settings", [](const auto&) { return Backend::Reply{R"({"AnalyticsOptOutEnabled": "true"})"}; });
    const std::filesystem::path texts = std::filesystem::path(words[1]) / "texts";
    if (!Files::Write(texts / "KivBaseBackend.json", backend.Settings()) || !Files::Write(texts / "KivAccountBackend.json", accounts.Settings()) ||
        !Files::Write(texts / "RemoteSettings.json", "{ \"address\": \"" + backend.Address() + "/settings\" }")) {
        std::cerr << "can't write into " << words[1] << '\n';
        return 1;
    }
    std::cout << "Your own backend: " << backend.Address() << "   (ask for /mood/silent, slow, broken, cut-off, wrong or well)" << std::endl;
    for (;;) std::this_thread::sleep_for(std::chrono::hours(1));
}
