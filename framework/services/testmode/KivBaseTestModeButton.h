#pragma once
#include "engine/canvas/Picture.h"
#include "engine/text/Text.h"

/// How a button of the testers' bar looks.
struct KivBaseTestModeButtonConfig {
    std::string buttonText;
    Color buttonColor;
    BOOST_DESCRIBE_CLASS(KivBaseTestModeButtonConfig, (), (buttonText, buttonColor), (), ())
};

/// What stands on the testers' bar. The whole bar is dragged by it.
class KivBaseTestModeButton : public Component {
public:
    Event<Touch&> OnButtonBeginDrag, OnButtonDrag, OnButtonEndDrag;

    /// While it is dragged, or lies under the console.
    bool IsButtonOnClickDenied() const;
    void ApplyConfig(const KivBaseTestModeButtonConfig& config);
    KivBaseTestModeButtonConfig GetConfig() const;
    void AnimateButton(bool animateIn, float duration, float delay = 0);

private:
    void OnCreate() override;
    void OnBeginDrag(Touch& touch) override;
    void OnDrag(Touch& touch) override { if (_isDragged) OnButtonDrag(touch); }
    void OnEndDrag(Touch& touch) override;
    bool _isDragged = false;

    BOOST_DESCRIBE_CLASS(KivBaseTestModeButton, (Component), (), (), ())
};
