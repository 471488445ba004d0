#pragma once
#include "game/playables/session/Playables.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/catalogue/AccessibleContent.h"

namespace KivoWorld::House {

/// The root of the house's scene. Who leaves from here for a game comes back here.
class HouseStage : public Playables::Playables {
public:
    void StartScene() override;
    void InitializeUI() override;

private:
    void OnCreate() override;
    void OnDestroy() override;
    void GotoPlayables(Data::MinigameEntry entry);

    Ref<Presentation::SoundManagerGame> _soundManager;
    Ref<KivCommon::SoundInfo> _music;

    BOOST_DESCRIBE_CLASS(HouseStage, (Playables), (), (), (_soundManager, _music))
};

}
