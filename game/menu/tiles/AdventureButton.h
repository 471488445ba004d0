#pragma once
#include "MainMenuTile.h"
#include "engine/core/DateTime.h"

namespace KivoWorld::Menu {

/// The way to the adventure. After a journey it rests for some hours, and shows how long still.
class AdventureButton : public MainMenuTile {
public:
    static constexpr int SECONDS_AT_ONE_MIUTES = 60;
    static constexpr char COOLDOWN_FORMAT[] = "AdventureButtonCoolDown", COOLDOWN_FORMAT_HOURS[] = "Hours", COOLDOWN_FORMAT_MINTUES[] = "Minutes";
    static constexpr float ADVENTURE_BOUNCE_SCALE = 1.1f;

    void Initialize() override;
    void Dispose() override;

    /// Looks after the lock when this is the main page; elsewhere nobody sees the time.
    void UpdateAdventureState(Data::MinigameEntry entry);
    /// Draws the eye, unless it rests.
    void CheckAdventureMode();
    void HideGameMenu() { _countdown.Cancel(); }
    void UpdateTimer();
    void Invite();
    /// What is shown of a time: whole hours or minutes, "0" for less.
    static std::string Countdown(TimeSpan remaining);

protected:
    bool OnClick() override;
    void Release() override;

private:
    void OnPause(bool isPaused) override;

    Ref<SceneObject> _lockCoverObj;                 // while it rests
    Ref<SceneObject> _lockObj;                      // always hidden: an adventure rests, but is never locked
    Ref<::Text> _cooldownText;
    Event<> _onClickLockButton;
    bool _bounceAnimation = false;
    Ref<SceneObject> _block;                        // until somebody has set out for the first time

    bool _isLockAdventure = false;
    Scale _cacheScale;
    Delay _countdown;
    Data::MinigameEntry _mainMinigameEntry;

    BOOST_DESCRIBE_CLASS(AdventureButton, (MainMenuTile), (Invite), (), (_lockCoverObj, _lockObj, _cooldownText, _onClickLockButton, _bounceAnimation, _block))
};

}
