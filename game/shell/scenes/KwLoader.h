#pragma once
#include "Scene.h"
#include "engine/core/World.h"

namespace KivoWorld::Core::SceneManagment {

class SceneFader;

/// How the old scene is covered and the new one uncovered; all but two take the place of everything that is open.
enum class LoaderType {
    None,                                           ///< the loading screen fades out
    Generic,                                        ///< white comes and goes
    From_Menu_To_Game,                              ///< the picture of the game, then white comes and goes; becomes Generic when it is over
    From_Splash_To_Menu,                            ///< opens beside the old scene; both see to their own covers, as in the next one
    From_AnyTypeGames_To_Menu,
    From_DeepLink_To_Menu,                          ///< as None
    From_Adventure_To_Game,                         ///< the picture of the game leaves without white
    From_Menu_To_House,                             ///< as Generic
    From_Menu_To_Splash,                            ///< white comes, and the new scene takes it over
    Additive                                        ///< as None, beside the old scene
};
BOOST_DESCRIBE_ENUM(LoaderType, None, Generic, From_Menu_To_Game, From_Splash_To_Menu, From_AnyTypeGames_To_Menu, From_DeepLink_To_Menu,
                    From_Adventure_To_Game, From_Menu_To_House, From_Menu_To_Splash, Additive)

/// Brings a scene behind a loading screen, which stands in the scene "Loader". One load at a time, and touches are off meanwhile.
class KwLoader : public Component {
public:
    static constexpr char LOADER_SCENE[] = "Loader";

    /// For the next load, and all after it until somebody changes it.
    static LoaderType& UseLoaderType() { return The<Load>().useLoaderType; }
    /// Set by who begins a switch to a game, so that nobody switches touches on before it is there.
    static bool& StartLoading() { return The<Load>().startLoading; }
    /// From its beginning until the new scene can be seen.
    static bool IsLoading() { return The<Load>().isLoading; }
    /// One at a time: the root of the present scene.
    static void SetListener(Ref<ILoaderListener> listener);

    /// Does nothing while another load runs. The callback comes when the scene is in memory, or could not be brought.
    static Routine LoadScene(std::string sceneName, bool animation, std::function<void()> onCompletedLoad, float additionalFadeTime);

private:
    struct Load : Tracked {
        LoaderType useLoaderType{};
        bool startLoading = false, isLoading = false;
        Ref<ILoaderListener> listener;
    };

    Routine Cover(LoaderType type, bool animation);
    Routine Uncover(LoaderType type);
    static void Tell(void (ILoaderListener::*news)());

    Ref<SceneFader> _sceneFader;

    BOOST_DESCRIBE_CLASS(KwLoader, (Component), (), (), (_sceneFader))
};

}
