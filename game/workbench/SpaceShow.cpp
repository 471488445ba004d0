/*
 * Gives three tools a face in a scene: clips are posed by a share, a watch's time is written again
 * and again, and an object's x and y are drawn at its place.
 */
#include "SpaceShow.h"
#include "common/tools/AnimationHelper.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"
#include "game/core/helpers/DebugHelper.h"

COMPONENT(PosedClip);
COMPONENT(WristWatch);
COMPONENT(Whereabouts);

static constexpr float TICK = 0.1f;                         // seconds

void PosedClip::Pose(float share) { KivCommon::AnimationHelper::SetToPercentage(*Get<ClipPlayer>(), share); }

Routine WristWatch::Run() {
    for (;;) {
        char text[32];
        std::snprintf(text, sizeof text, "%.1f", _watch.GetTime());
        // The time is read from the watch and not summed up from ticks, so late wake-ups add no
        // error.
        Get<Text>()->Set(text);
        AWAIT(KivCommon::CoroutineUtil::WaitForRealSeconds(TICK));
    }
}

void Whereabouts::OnSketch(const Sketchbook& book) {
    const Vec3 place = Object().WorldPosition();
    char text[64];
    std::snprintf(text, sizeof text, "%.1f, %.1f", place.x, place.y);
    KivoWorld::Core::Helpers::DebugDrawUtils::DrawText(book, text, place, {}, 24, 0.6f);
}
