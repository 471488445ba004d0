#pragma once
#include "ColorCanvas.h"
#include "Squids.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

/// One picture, from the first squid to the last stroke.
class Level : public Tracked {
public:
    Level(ColorCanvas& canvas, Squids& squids, int squidCount);
    ~Level() override;

    Event<> OnRightAnswer, OnWrongAnswer, OnLevelEnded;

    void Run();
    /// The picture wakes up, and the squids go.
    Routine EndLevel();

private:
    void SelectSquid(Squid& squid, bool playSound);
    void OnPanterSquidTapped(Ref<Squid> squid);
    void OnSquidPoppedOut(bool);
    void DoCanvasPainted(bool isPainted) { _canvasPainted = isPainted; }
    void DoWrongColorPainted() { OnWrongAnswer(); }
    void DoColoringStopped();
    void SetHintForChangingSquid();

    const Ref<ColorCanvas> _canvas;
    Squids& _squids;
    const int _squidCount;
    Ref<Squid> _selectedSquid;
    bool _canvasPainted = false;
};

}
