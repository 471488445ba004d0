#include "Jobs.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "framework/core/base/KivBaseTestMode.h"
#include "game/shell/catalogue/GameSession.h"

namespace KivoWorld::Jobs {

COMPONENT(Jobs);

static constexpr double HURRY = 6;

void Jobs::OnStart() {
    Initialize();
    const auto& entered = Data::Manager::GameSession::LastMinigameEntered();
    const std::string job = entered ? entered->MinigamePath : _fallbackJob;
    if (job.empty()) return;
    try {
        World::Get().Template(job).Instantiate(&Object());
    } catch (const std::exception& error) {
        Log::Error(error.what(), job);
        GoBackToMenu();                             // the child must not sit before an empty scene
    }
}

/// Testers make the game hurry by A, and calm it by D.
void Jobs::OnUpdate() {
    if (!KivBaseTestMode::Instance()->IsEnabled()) return;
    if (The<Device>().IsHeld(Key::A)) World::Get().time.scale = HURRY;
    else if (The<Device>().IsHeld(Key::D)) World::Get().time.scale = 1;
}

}
