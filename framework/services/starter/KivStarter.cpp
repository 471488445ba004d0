/*
 * Runs the boot scene from the intro to its own closing. OnCreate prepares the player and the
 * platform step, whose event starts the intro; its end, or a deep link, leads to loading the next
 * scene beside this one. Release then fades the cover and closes the boot scene. Releases hears of
 * that closing and calls those who asked, since the starter itself goes with the scene.
 */
#include "KivStarter.h"
#include "KivStarterLogHelper.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "framework/core/base/KivDeepLinker.h"

COMPONENT(KivStarterBuildPlatformSpecification);
COMPONENT(KivStarter);

static constexpr char BOOT_SCENE[] = "KivStarter";
static constexpr float FADE_DURATION = 1.6f;

/// Lives on when the starter is gone, to tell of it.
struct KivStarter::Releases : Tracked {
    Event<> callbacks;
    void HandleSceneClosed(const std::string& scene) {
        // Other scenes may close meanwhile; the subscription stays until it is the boot scene's
        // turn.
        if (scene != BOOT_SCENE) return;
        World::Get().closed.Remove(this, &Releases::HandleSceneClosed);
        KivStarterLogHelper::Log("Release complete.");
        // The list is emptied before the calls, so each callback runs once and one added during
        // them isn't lost.
        const Event<> complete = std::exchange(callbacks, {});
        complete();
    }
};

void KivStarter::OnReleaseComplete(const Handler<>& callback) {
    // Removing first keeps a callback that is registered twice from being called twice.
    The<Releases>().callbacks.Remove(callback);
    The<Releases>().callbacks.Add(callback);
}

void KivStarter::OnCreate() {
    // A second starter leaves everything to the one already present.
    if (IsPresent()) return;
    KivStarterLogHelper::Log("Initializing.");
    Present<KivStarter>::Is(*this);
    eventSystem->SetParent(World::Get().Root());
    state = KivStarterState::Busy;
    player->Initialize();
    player->OnComplete.Add(this, &KivStarter::HandlePlayerComplete);
    KivStarterLogHelper::Log("Starting build platform specification.");
    // Must be bound before Initialize, which raises this event at once. The player has to be ready
    // by then too, as StartIntro may play it immediately.
    buildPlatformSpecification->OnProcessBuildPlatformPostSteps.Add(this, &KivStarter::StartIntro);
    buildPlatformSpecification->Initialize();
}

void KivStarter::StartIntro() {
    if (KivDeepLinker::HasAccessPointData()) {
        KivStarterLogHelper::Log("Skipping intro video due to deep links.");
        HandlePlayerComplete();
    } else {
        KivStarterLogHelper::Log("Playing intro video.");
        player->Play();
    }
}

void KivStarter::HandlePlayerComplete() {
    // Unbound so that a further completion can't load the next scene again.
    player->OnComplete.Remove(this, &KivStarter::HandlePlayerComplete);
    audioListener->SetEnabled(false);
    Start(LoadNextScene());
}

Routine KivStarter::LoadNextScene() {
    KivStarterLogHelper::Log("Loading the next scene.");
    World& world = World::Get();
    const auto& scenes = world.project.scenes;
    // The scene after the boot scene in the project's list: with the boot scene at 0 it is number
    // 1. If the boot scene is last or not listed, the index lies beyond the end and at() throws.
    const std::string next = scenes.at(std::size_t(std::ranges::find(scenes, BOOT_SCENE) - scenes.begin()) + 1);
    AWAIT(world.OpenBeside(next));
    const auto opened = world.Scene(next);
    if (!opened || !opened->GetBelow<Component>(true)) The<Device>().Quit("scenes/" + next + ".json can't be opened");
    // Only Busy gives way to Idle; a release that has begun during loading keeps its Releasing.
    if (state == KivStarterState::Busy) state = KivStarterState::Idle;
    KivStarterLogHelper::Log("Loading completed. Waiting to be released.");
}

void KivStarter::Release() {
    if (isReleasePending) return KivStarterLogHelper::Log("Release is already pending.");
    KivStarterLogHelper::Log("Trying to release.");
    isReleasePending = true;
    Start(RunRelease());
}

Routine KivStarter::RunRelease() {
    if (state != KivStarterState::Idle) AWAIT(NextFrame());
    KivStarterLogHelper::Log("Releasing.");
    state = KivStarterState::Releasing;
    backgroundFader->FadeOut(FADE_DURATION);
    OnReleaseStart();
    // Waits as long as the fade takes, so the scene isn't closed under a cover still visible.
    AWAIT(Seconds(FADE_DURATION));
    KivStarterLogHelper::Log("Background fade out complete.");
    World& world = World::Get();
    auto& releases = The<Releases>();
    // Removed before it is added, so the closing is heard only once.
    world.closed.Remove(&releases, &Releases::HandleSceneClosed);
    world.closed.Add(&releases, &Releases::HandleSceneClosed);
    world.Close(BOOT_SCENE);
}
