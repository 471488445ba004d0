#pragma once
#include "game/playables/session/Playables.h"

namespace KivoWorld::Playables {

/// The scene in which the adventure begins, beside the menu. The ways home are those of the games' scene.
class StageAdventure : public Playables {
public:
    static constexpr char ARRIVED_TO_ADVENTURE_SCREEN_KEY[] = "ArrivedToAdventureScreenKey";
    static constexpr int ADVENTURE_COMPLETED = 9999;

    void StartScene() override;
    void InitializeUI() override;

    BOOST_DESCRIBE_CLASS(StageAdventure, (Playables), (), (), ())
};

}
