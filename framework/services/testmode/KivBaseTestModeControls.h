#pragma once
#include "engine/canvas/Picture.h"
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"
#include "framework/core/base/KivBaseTestMode.h"
#include "framework/core/log/KivConsole.h"

/// Drags the whole bar by whatever stands on it.
class KivBaseTestModeButton : public Component {
public:
    Event<Touch&> OnButtonBeginDrag, OnButtonDrag, OnButtonEndDrag;
    bool IsDragged() const { return _isDragged; }

private:
    void OnBeginDrag(Touch& touch) override;
    void OnDrag(Touch& touch) override { if (_isDragged) OnButtonDrag(touch); }
    void OnEndDrag(Touch& touch) override;
    bool _isDragged = false;

    BOOST_DESCRIBE_CLASS(KivBaseTestModeButton, (Component), (), (), ())
};

/// How a button of the bar looks.
struct KivBaseTestModeButtonConfig {
    std::string buttonText;
    Color buttonColor;
    BOOST_DESCRIBE_CLASS(KivBaseTestModeButtonConfig, (), (buttonText, buttonColor), (), ())
};

/// The testers' bar: the test mode's switch, its tier, and the way out. It can be dragged, rests at the upper edge or at one of the sides,
/// and makes room for the console.
class KivBaseTestModeControls : public Component, public IKivBaseTestModeControls, public IKivConsoleListener {
public:
    void EnableControls(bool forcedModeOn) override;
    void DisableControls(bool immediately) override;
    void DisplayTestMode(bool isEnabled, KivBaseTestModeTierType tierType) override;
    void HandleOnConsoleToggled(bool isVisible) override;

    // What its buttons call.
    void ToggleMode();
    void Close();
    void ToggleTiers();
    void ChooseTier(KivBaseTestModeTierType tierType);

private:
    void OnCreate() override;
    void OnDestroy() override;
    void OnResize() override { if (_area->IsActiveItself()) Dock(); }
    void BeginDrag(Touch& touch);
    void Drag(Touch& touch);
    void EndDrag(Touch& touch);
    /// To the nearest edge.
    void Dock();
    bool IsButtonOnClickDenied() const;
    void AnimateButton(SceneObject& button, bool isShown, float duration, float delay = 0);
    float AnimateTiers(bool areShown);
    void ShowTier(KivBaseTestModeTierType tierType);
    void MoveContent(Vec2 place, float turn);
    void MoveBelowConsole();
    bool IsCoveredByConsole() const;
    void SelectTier();
    void QuitForTier();

    Ref<SceneObject> _area, _content, _modeToggle, _tierSelectedButton, _closeButton, _redBar;
    std::vector<Ref<SceneObject>> _tiers;           // by their numbers
    KivBaseTestModeButtonConfig _enabledButtonConfig, _disabledButtonConfig;        // of the switch

    KivBaseTestModeTierType _selectedTierType = KivBaseTestModeTierType::Production;
    bool _areTiersVisible = false, _hasConsoleMovedContent = false;
    Vec2 _dragPositionOffset{0}, _lastContentPosition{0};
    float _lastContentRotation = 0;
    Tween _moving;

    BOOST_DESCRIBE_CLASS(KivBaseTestModeControls, (Component), (ToggleMode, Close, ToggleTiers, ChooseTier), (),
                         (_area, _content, _modeToggle, _tierSelectedButton, _closeButton, _redBar, _tiers, _enabledButtonConfig, _disabledButtonConfig))
};
