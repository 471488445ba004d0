#pragma once
#include "engine/core/Present.h"
#include "KivStarterPlayer.h"

enum class KivStarterState { Idle, Busy, Releasing };
BOOST_DESCRIBE_ENUM(KivStarterState, Idle, Busy, Releasing)

/// What a platform needs before the film begins. So far none needs anything.
class KivStarterBuildPlatformSpecification : public Component, public IKivStarterInitializable {
public:
    Event<> OnProcessBuildPlatformPostSteps;
    void Initialize() override { ProcessBuildPlatformPostSteps(); }
    void ProcessBuildPlatformPostSteps() { OnProcessBuildPlatformPostSteps(); }

    BOOST_DESCRIBE_CLASS(KivStarterBuildPlatformSpecification, (Component), (ProcessBuildPlatformPostSteps), (), ())
};

/// The first thing of all. It covers the screen, plays the film, opens the next scene of the project under its cover, and waits there
/// until the game is ready and releases it.
class KivStarter : public Component {
public:
    /// Null once the boot scene is gone.
    static Ref<KivStarter> Instance() { return Present<KivStarter>::Get(); }
    static bool IsPresent() { return bool(Instance()); }

    Event<> OnReleaseStart;                         ///< the cover begins to fade
    /// Called once when the boot scene is gone.
    void OnReleaseComplete(const Handler<>& callback);

    /// Fades the cover and closes the boot scene.
    void Release();
    bool IsReleasePending() const { return isReleasePending; }

private:
    struct Releases;

    void OnCreate() override;
    void StartIntro();
    void HandlePlayerComplete();
    Routine LoadNextScene();
    Routine RunRelease();

    Ref<SceneObject> eventSystem;                   // serves all scenes after this one
    Ref<Component> audioListener;
    Ref<KivStarterPlayer> player;
    Ref<KivStarterFader> backgroundFader;
    Ref<KivStarterBuildPlatformSpecification> buildPlatformSpecification;
    KivStarterState state = KivStarterState::Idle;
    bool isReleasePending = false;

    BOOST_DESCRIBE_CLASS(KivStarter, (Component), (OnReleaseStart, Release), (), (eventSystem, audioListener, player, backgroundFader, buildPlatformSpecification))
};
