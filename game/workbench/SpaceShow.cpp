#include "SpaceShow.h"
#include "common/tools/AnimationHelper.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"

COMPONENT(PosedClip);
COMPONENT(WristWatch);

static constexpr float TICK = 0.1f;                         // seconds

void PosedClip::Pose(float share) { KivCommon::AnimationHelper::SetToPercentage(*Get<ClipPlayer>(), share); }

Routine WristWatch::Run() {
    for (;;) {
        char text[32];
        std::snprintf(text, sizeof text, "%.1f", _watch.GetTime());
        Get<Text>()->Set(text);
        AWAIT(KivCommon::CoroutineUtil::WaitForRealSeconds(TICK));
    }
}
