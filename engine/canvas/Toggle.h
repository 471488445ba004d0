#pragma once
#include "Button.h"

/// A button that stays on or off, and shows one thing while it is on, another while off.
class Toggle : public Button {
public:
    Event<bool> changed;

    bool IsOn() const { return _on; }
    void SetOn(bool on);
    /// Switches first, so that listeners of the click read the new state.
    void Click() override;

private:
    void OnCreate() override { Show(); }
    void Show();

    bool _on = false;
    Ref<SceneObject> _mark, _blank;

    BOOST_DESCRIBE_CLASS(Toggle, (Button), (changed, SetOn), (), (_on, _mark, _blank))
};
