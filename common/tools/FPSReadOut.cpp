#include "FPSReadOut.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"

namespace KivCommon {

COMPONENT(FPSReadOut);

void FPSReadOut::OnStart() {
    World& world = World::Get();
    if (world.All<FPSReadOut>().size() > 1) return Object().Destroy();
    Object().SetParent(world.Root(), Keep::WorldPlace);
    timeleft = updateInterval;
}

void FPSReadOut::OnUpdate() {
    const Time& time = World::Get().time;
    if (time.delta <= 0) return;                            // the game's time stands still
    timeleft -= time.delta;
    accum += time.scale / time.delta;
    ++frames;
    if (timeleft > 0) return;
    char text[32];
    std::snprintf(text, sizeof text, "%.2f", accum / frames);
    Get<Text>()->source = text;
    timeleft = updateInterval;
    accum = frames = 0;
}

}
