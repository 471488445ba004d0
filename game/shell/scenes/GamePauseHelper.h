#pragma once
#include "engine/sound/AudioSource.h"

namespace KivoWorld::Core::SceneManagment {

/// Makes the game stand still, with all sounds but those that loop.
class GamePauseHelper {
public:
    /// Once more changes nothing.
    void PauseGame();
    void ResumeGame();

private:
    std::vector<std::pair<Ref<AudioSource>, float>> audioSourcePitchs;
};

}
