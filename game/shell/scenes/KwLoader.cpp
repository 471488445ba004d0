/*
 * Changes scenes behind a cover that is itself a scene. LoadScene runs the whole course: open the
 * cover, hide the old scene, wait for the new one's data, swap, uncover, clean up. The state of
 * the load is shared and outlives each loader component, so scenes can set the type and the
 * listener for the next load. Errors in the cover, the listener or the callback are logged and the
 * load goes on, since input is enabled again only at its end.
 */
#include "KwLoader.h"
#include "SceneFader.h"
#include "common/input/KivInput.h"
#include "engine/data/Ahead.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Core::SceneManagment {

COMPONENT(KwLoader);

static constexpr int MOST_FRAMES = 120;                             // that the new scene's templates may take under the cover, and its drawings

/// What a scene does wrong must not leave the child before a loading screen.
static void Try(const std::function<void()>& work) {
    try {
        work();
    } catch (const std::exception& error) {
        Log::Write({Log::EXCEPTION, error.what(), KwLoader::LOADER_SCENE});
    }
}
static Routine Try(Routine work) {
    try {
        AWAIT(work);
    } catch (const std::exception& error) {
        Log::Write({Log::EXCEPTION, error.what(), KwLoader::LOADER_SCENE});
    }
}

void KwLoader::SetListener(Ref<ILoaderListener> listener) {
    if (The<Load>().listener) Log::Error("An object is already listening to the loader. Only one object can listen to loader between two loading session");
    // The new listener takes the place of the old one even when the error is logged.
    The<Load>().listener = listener;
}

void KwLoader::Tell(void (ILoaderListener::*news)()) {
    if (const auto listener = The<Load>().listener) Try([&] { ((*listener).*news)(); });
}

Routine KwLoader::LoadScene(std::string sceneName, bool animation, std::function<void()> onCompletedLoad, float additionalFadeTime) {
    Load& load = The<Load>();
    // A refused call ends after one frame without running its callback.
    if (load.isLoading) {
        AWAIT(NextFrame());
        co_return;
    }
    load.isLoading = true;
    const LoaderType type = load.useLoaderType;                     // while this load runs, the scenes may choose for the next
    KivInput::Instance()->DisableInput(load);

    World& world = World::Get();
    The<Ahead>().Read(sceneName);
    AWAIT(world.OpenBeside(LOADER_SCENE));
    const Ref<KwLoader> loader = world.First<KwLoader>();          // null if the cover is broken: then the scene comes without one
    if (loader) Try([&] { loader->_sceneFader->Initialize(); });
    Tell(&ILoaderListener::OnLoaderLoaded);
    float arrival = 0;
    if (loader && type == LoaderType::From_Menu_To_Game) Try([&] { arrival = loader->_sceneFader->FadeInLoadingImage(); });
    // The picture's own arrival time wins: if it takes 2 seconds, additionalFadeTime is ignored.
    // It counts only when nothing arrives.
    AWAIT(Seconds(arrival > 0 ? arrival : additionalFadeTime));

    if (loader) {
        loader->Object().SetParent(world.Root());                   // outlives its scene, and all others
        AWAIT(Try(loader->Cover(type, animation)));
    }
    // Waits for the data, but gives up after 120 frames, about two seconds at 60 frames per
    // second, so a slow read cannot hold the load for ever.
    for (int frame = 0; frame < MOST_FRAMES && The<Ahead>().IsBusy(); ++frame) AWAIT(NextFrame());
    world.MakeReady(sceneName);
    AWAIT(NextFrame());
    Tell(&ILoaderListener::OnLoadingFadeIn);
    // Emptied before the target opens, so that its root can register without an error. The old
    // listener is kept in case nobody does.
    const Ref<ILoaderListener> oldScene = std::exchange(load.listener, nullptr);
    if (type == LoaderType::Additive || type == LoaderType::From_Splash_To_Menu) world.OpenBeside(sceneName);
    else world.Open(sceneName);
    AWAIT(world.Close(LOADER_SCENE));                               // in the same moment, so the target is set up before it is seen
    if (onCompletedLoad) Try(onCompletedLoad);
    load.startLoading = false;

    for (int frame = 0; frame < MOST_FRAMES && The<Stage>().IsWaiting(); ++frame) AWAIT(NextFrame());
    if (loader) AWAIT(Try(loader->Uncover(type)));
    Tell(&ILoaderListener::OnLoadingFadeOut);
    if (loader) loader->Object().Destroy();
    if (!load.listener) load.listener = oldScene;                   // the target could not be brought
    // Looks at the present choice, not at the type of this load, so another type chosen meanwhile
    // is kept.
    if (load.useLoaderType == LoaderType::From_Menu_To_Game) load.useLoaderType = LoaderType::Generic;
    load.isLoading = false;
    KivInput::Instance()->EnableInput(load);
}

Routine KwLoader::Cover(LoaderType type, bool animation) {
    // The capture is started and not awaited, so it runs on while the load continues.
    if (type == LoaderType::From_Menu_To_Game) _sceneFader->Start(_sceneFader->CaptureLoadingScreen());
    if (type != LoaderType::Generic && type != LoaderType::From_Menu_To_House && type != LoaderType::From_Menu_To_Splash) co_return;
    AWAIT(_sceneFader->FadeInWhiteOverlay());
    if (animation) _sceneFader->PlayAnimation();
}

Routine KwLoader::Uncover(LoaderType type) {
    switch (type) {
    case LoaderType::Generic:
    case LoaderType::From_Menu_To_House:
        AWAIT(_sceneFader->FadeOutWhiteOverlay());
        break;
    case LoaderType::From_Menu_To_Game:
    case LoaderType::From_Adventure_To_Game:
        AWAIT(_sceneFader->FadeInOutWhiteOverlay(type));
        break;
    case LoaderType::None:
    case LoaderType::From_DeepLink_To_Menu:
    case LoaderType::Additive:
        _sceneFader->HideAnimation();
        AWAIT(_sceneFader->Fade(FadeType::Out));
        break;
    // The types not named above get no uncovering here; the loader is simply destroyed afterwards.
    default:
        break;
    }
}

}
