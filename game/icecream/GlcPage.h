#pragma once
#include "game/shell/scenes/GamePauseHelper.h"

namespace KivoWorld::IceCream {

/// A page that covers a step. Time stands still and nothing leads home until it is closed, nor in the moment after: who taps its cross twice stays.
class GlcPage : public Tracked {
public:
    ~GlcPage() override { Close(); }
    /// In place of one that is open.
    SceneObject& Open(const SceneObject& prefab, SceneObject& parent);
    void Close();
    bool IsOpen() const { return _isOpen; }

private:
    Ref<SceneObject> _page;
    Core::SceneManagment::GamePauseHelper _gamePauseHelper;
    Delay _wayHome;
    bool _isOpen = false;
};

}
