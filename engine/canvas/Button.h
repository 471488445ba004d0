#pragma once
#include "engine/core/World.h"

/// Something to tap. It sinks a little under the finger and pales while it can't be used.
class Button : public Component {
public:
    Event<> clicked;                        ///< listeners hear it in the order in which they were added, those from data first
    Event<> pressed, released;
    bool interactable = true;
    bool reacts = true;                     ///< for the eye; off for those with a look of their own

    /// Neither locked itself nor by a group above.
    bool IsUsable() const;
    /// As if tapped, usable or not.
    virtual void Click() { clicked(); }

protected:
    void OnShade(View& view) override;
    void OnDisable() override { Release(); }

private:
    void OnPointerDown(Touch&) override;
    void OnPointerUp(Touch&) override { Release(); }
    void OnPointerClick(Touch&) override { if (IsUsable()) Click(); }
    void Release();
    /// From 0, up, to 1, pressed.
    float Depth() const;

    bool _isHeld = false;
    double _since = -1;
    float _depthThen = 0;

    BOOST_DESCRIBE_CLASS(Button, (Component), (clicked, pressed, released, interactable, reacts, Click), (), ())
};
