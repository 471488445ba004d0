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

protected:
    void OnCreate() override;

private:
    void Tap() { tapped(*this); }

    Ref<Text> _titleText;
    Ref<Picture> _iconImage;

    BOOST_DESCRIBE_CLASS(KivGameSettingsButton, (Component), (id), (), (_titleText, _iconImage))
};

/// A line that is on or off, with a half for each. The one that holds is coloured.
class KivGameSettingsToggleButton : public KivGameSettingsButton {
public:
    static constexpr Color ToggledBackgroundColor{0.77f, 0.92f, 1, 1}, ToggledTextColor{0, 0.51f, 0.8f, 1}, UntoggledBackgroundColor{1, 1, 1, 1},
                           UntoggledTextColor{0, 0, 0, 0.25f};

    bool IsToggledOn() const { return Get<Toggle>()->IsOn(); }
    /// Tells nobody.
    void SetToggledState(bool isOn) { Get<Toggle>()->SetOn(isOn); }

private:
    void OnCreate() override;
    void Redraw(bool isOn);

    Ref<Picture> _onBg, _offBg;
    Ref<Text> _onText, _offText;

    BOOST_DESCRIBE_CLASS(KivGameSettingsToggleButton, (KivGameSettingsButton), (), (), (_onBg, _offBg, _onText, _offText))
};
