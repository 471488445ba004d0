/*
 * Picks the picture by elapsed time rather than by counting updates, so playback keeps its speed
 * at uneven frame rates.
 */
#include "SpriteFramePlayer.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::IceBreaker {

COMPONENT(SpriteFramePlayer);

void SpriteFramePlayer::Play() {
    time = 0;
    playing = true;
}

void SpriteFramePlayer::OnUpdate() {
    if (!playing || sprites.empty()) return;
    time += float(World::Get().time.delta);
    // At 10 a second, 0.25 s gives index 2; the remainder brings a loop of 8 pictures back to 0 at
    // 0.8 s.
    frameIndex = int(time * framespersecond) % int(sprites.size());
    Get<Sprite>()->art = sprites[std::size_t(frameIndex)];
    if (mode == eMode::Once && frameIndex + 1 == int(sprites.size())) Stop();
}

}
