#pragma once
#include "engine/sound/MixerGroup.h"
#include "game/shell/catalogue/AccessibleContent.h"

namespace KivoWorld::Presentation {

/// Makes everything quieter while the scene is left for another, and all but the voices while somebody speaks.
class MixerSnapShotOnLeaveScene : public Component {
    static constexpr double TRANSITION_TIME = 0.6;          // seconds

    void OnStart() override;
    void OnUpdate() override;
    void Leave() { Start(SoftenUntilGone()); }
    void LeaveFor(Data::MinigameEntry) { Leave(); }
    void Arrive();
    Routine SoftenUntilGone();

    Ref<MixerSnapshot> _normalSnapShot, _loadingSnapshot, _speakingSnapshot;
    bool _isLeaving = false, _isSpeaking = false;

    BOOST_DESCRIBE_CLASS(MixerSnapShotOnLeaveScene, (Component), (), (), (_normalSnapShot, _loadingSnapshot, _speakingSnapshot))
};

}
