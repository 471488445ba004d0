#pragma once
#include "engine/canvas/Picture.h"
#include "engine/canvas/Toggle.h"
#include "engine/text/Text.h"

/// A line of the settings' page that leads somewhere.
class KivGameSettingsButton : public Component {
public:
    std::string id;                                 ///< of one that stands in the page's template; others get theirs from who adds them

    /// Without a path there is no icon.
    void SetVisuals(const std::string& title, const std::string& pathInResources);
    /// A switch has its new state by then.
    Event<KivGameSettingsButton&> tapped;

private:
    void OnCreate() override;
    void Tap() { tapped(*this); }

    Ref<Text> _titleText;
    Ref<Picture> _iconImage;

    BOOST_DESCRIBE_CLASS(KivGameSettingsButton, (Component), (id), (), (_titleText, _iconImage))
};

/// A line that is on or off.
class KivGameSettingsToggleButton : public KivGameSettingsButton {
public:
    bool IsToggledOn() const { return Get<Toggle>()->IsOn(); }
    /// Tells nobody.
    void SetToggledState(bool isOn) { Get<Toggle>()->SetOn(isOn); }

    BOOST_DESCRIBE_CLASS(KivGameSettingsToggleButton, (KivGameSettingsButton), (), (), ())
};
