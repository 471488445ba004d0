#pragma once
#include "engine/core/Component.h"
#include <string>

namespace KivoWorld::Core::SceneManagment {

/// The scenes that the game switches between; a member's name is the scene's.
enum class SceneID { SplashScreen, House, Playables, Jobs, Adventure, Menu, Glacimo };
BOOST_DESCRIBE_ENUM(SceneID, SplashScreen, House, Playables, Jobs, Adventure, Menu, Glacimo)

/// What a scene's top-level object carries so that it can be switched to.
class IScene {
public:
    virtual ~IScene() = default;
    virtual std::string SceneID() const = 0;
    virtual void SetupScene() = 0;
};

/// Told what the loading screen does.
class ILoaderListener {
public:
    virtual ~ILoaderListener() = default;
    virtual void OnLoadingFadeIn() = 0;             ///< to the old scene: it is covered, and about to end
    virtual void OnLoadingFadeOut() = 0;            ///< to the new scene: it can be seen
    virtual void OnLoaderLoaded() = 0;              ///< to the old scene: the loading screen is there
};

/// The root of a scene. Override what it has to do; a scene without a root class of its own carries this one.
class Scene : public Component, public IScene, public ILoaderListener {
public:
    std::string SceneID() const final;
    /// Once it is in memory: it hears the loader, all touches end, and it starts.
    void SetupScene() final;
    /// For the scene that the game began with, which nobody switched to. Later it does nothing.
    void Initialize();

    /// Overriding ones call this first.
    virtual void StartScene();
    virtual void InitializeUI() {}
    void OnLoadingFadeOut() override { InitializeUI(); }
    void OnLoadingFadeIn() override {}
    void OnLoaderLoaded() override {}

private:
    SceneManagment::SceneID _sceneID{};

    BOOST_DESCRIBE_CLASS(Scene, (Component), (Initialize), (), (_sceneID))
};

}
