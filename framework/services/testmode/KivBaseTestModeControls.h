#pragma once
#include "KivBaseTestModeTierSelector.h"
#include "engine/motion/Tween.h"
#include "framework/core/base/KivBaseTestMode.h"
#include "framework/core/log/KivConsole.h"

/// The switch's looks.
struct KivBaseTestModeButtonSettings {
    KivBaseTestModeButtonConfig enabledButtonConfig, disabledButtonConfig;
    BOOST_DESCRIBE_CLASS(KivBaseTestModeButtonSettings, (), (enabledButtonConfig, disabledButtonConfig), (), ())
};

/// The testers' bar: the test mode's switch, its tier, and the way out. It can be dragged, rests at the upper edge or at one of the sides,
/// and makes room for the console.
class KivBaseTestModeControls : public Component, public IKivBaseTestModeControls, public IKivConsoleListener {
public:
    void EnableControls(bool forcedModeOn) override;
    void DisableControls(bool immediately) override;
    void DisplayTestMode(const KivBaseTestModeData& data) override;
    void HandleOnConsoleToggled(bool isVisible) override;

    // What its buttons call.
    void ToggleMode();
    void Close();

private:
    void OnCreate() override;
    void OnDestroy() override;
    void OnResize() override { if (_area->IsActiveItself()) Dock(); }
    void BeginDrag(Touch& touch);
    void Drag(Touch& touch);
    void EndDrag(Touch& touch);
    /// To the nearest edge.
    void Dock();
    void MoveContent(Vec2 place, float turn);
    void MoveBelowConsole();
    bool IsCoveredByConsole() const;
    void SelectTier(KivBaseTestModeTierType tierType);
    void QuitForTier();

    Ref<SceneObject> _area, _content, _redBar;
    KivBaseTestModeButtonSettings _modeToggleSettings;
    Ref<KivBaseTestModeButton> _modeToggle, _closeButton;
    Ref<KivBaseTestModeTierSelector> _tierSelector;

    KivBaseTestModeTierType _nextTierType = KivBaseTestModeTierType::Production;
    bool _hasConsoleMovedContent = false;
    Vec2 _dragPositionOffset{0}, _lastContentPosition{0};
    float _lastContentRotation = 0;
    Tween _moving;

    BOOST_DESCRIBE_CLASS(KivBaseTestModeControls, (Component), (ToggleMode, Close), (),
                         (_area, _content, _redBar, _modeToggleSettings, _modeToggle, _closeButton, _tierSelector))
};
