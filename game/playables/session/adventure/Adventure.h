#pragma once
#include "common/sound/SoundInfo.h"
#include "game/core/base/Singleton.h"

namespace KivoWorld::Playables {

/// Brings the map of the adventure. It outlives scenes: each game begins behind it, and when the game is won it comes back.
class Adventure : public Core::Base::ComponentSingleton<Adventure> {
public:
    void Appear();
    void Disappear() { ShowMap(false); }
    /// Begins the game of the next stop.
    void GotoRandomPlayables();
    void ZoomInAndZoomOut() { _onZoomInAndZoomOut(); }

private:
    void OnCreate() override;
    void OnDestroy() override;
    void ShowMap(bool isShown) { if (_adventureMap) _adventureMap->SetActive(isShown); }
    void BeReady() { _onGameReady(); }
    void Uncover() { _onGameBehind(); }

    Ref<SceneObject> _adventureMap;
    float _appearAnimationTime = 0;
    Event<> _onAppearAnimation, _onGameReady, _onZoomInAndZoomOut;
    Event<> _onGameBehind;                          // the game is there, and the map may go
    Ref<KivCommon::SoundInfo> _music;
    Delay _appearTween;

    BOOST_DESCRIBE_CLASS(Adventure, (Component), (Appear, Disappear, GotoRandomPlayables, ZoomInAndZoomOut), (),
        (_adventureMap, _appearAnimationTime, _onAppearAnimation, _onGameReady, _onZoomInAndZoomOut, _onGameBehind, _music))
};

}
