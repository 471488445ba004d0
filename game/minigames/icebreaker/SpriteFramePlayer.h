/*
 * Holds a sequence of pictures with its speed and playing state; updates do nothing until it is
 * started, and stopping leaves the current picture on the sprite.
 */
#pragma once
#include "engine/draw/Sprite.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Playables::CategoryGames::IceBreaker {

/// Flips through pictures on the sprite of its object.
class SpriteFramePlayer : public Component {
public:
    enum class eMode { Once = 0, Loop = 1 };
    BOOST_DESCRIBE_NESTED_ENUM(eMode, Once, Loop)

    std::vector<VectorImage> sprites;
    float framespersecond = 10;
    eMode mode = eMode::Once;
    float time = 0;                                         ///< seconds since it began
    bool playing = false;
    int frameIndex = 0;

    void Play();
    // Keeps time and frameIndex as they are, but Play counts from zero again.
    void Stop() { playing = false; }

private:
    void OnUpdate() override;

    BOOST_DESCRIBE_CLASS(SpriteFramePlayer, (Component), (sprites, framespersecond, mode, time, playing, frameIndex, Play, Stop), (), ())
};

}
