#pragma once
#include "engine/video/VideoPlayer.h"
#include "game/playables/loop/MinigameController.h"
#include "game/shell/catalogue/AccessibleContent.h"

namespace KivoWorld::Playables {

/// Plays the film that its session asks for, and goes back to the menu when it is over.
class FilmPlayer : public MinigameArgsHandler {
public:
    void HandleArgs(std::string minigameArgs) override;

private:
    void OnUpdate() override { if (_player->IsPlaying()) _seconds = float(_player->Time()); }
    void OnDestroy() override;
    void Ended();
    void Failed(const std::string& problem);
    /// That the child has seen it to its end, or left.
    void Report(bool isCompleted);

    Ref<VideoPlayer> _player;
    VideoArgs _film;
    Ref<VideoClip> _clip;
    bool _isWatched = false;
    float _seconds = 0;                             // seen; the player forgets them when it ends before this

    BOOST_DESCRIBE_CLASS(FilmPlayer, (MinigameArgsHandler), (), (), (_player))
};

}
