#pragma once
#include "KivGameSettingsButton.h"

class ScrollView;

enum class KivCoreGameSettingType { SFX = 0, Music = 1 };
BOOST_DESCRIBE_ENUM(KivCoreGameSettingType, SFX, Music)

/// The page on which parents switch sounds and music, and whatever else the game adds. It only shows and reports; KivGameSettings
/// stores and tells the others.
class KivGameSettingsOverlay : public Component {
public:
    Event<KivCoreGameSettingType, bool> OnCoreSettingToggled;
    Event<const std::string&, bool> OnCustomSettingToggled;         ///< id, whether it is on
    Event<const std::string&> OnCustomSettingButtonTapped;          ///< id
    Event<> OnCloseButtonTapped;

    /// Once, before it is shown.
    void Initialize();
    void Show() { Object().SetActive(true); }
    /// The next time it begins at its top.
    void Hide();
    bool IsShowing() const { return Object().IsActiveItself(); }
    void SetSFXAndMusicButtonState(bool sfx, bool music);

    /// An id goes to the first who asks for it, whether button or switch.
    void AddCustomButton(const std::string& id, const std::string& title, const std::string& pathInResources);
    void AddCustomToggleButton(const std::string& id, const std::string& title, const std::string& pathInResources, bool isOn);
    /// Tells nobody.
    void SetCustomToggleButtonState(const std::string& id, bool targetState);

    void Close() { OnCloseButtonTapped(); }

private:
    void OnSFXButtonToggled(KivGameSettingsButton& button);
    void OnMusicButtonToggled(KivGameSettingsButton& button);
    void OnCustomButtonTapped(KivGameSettingsButton& button);
    /// Null if the id is taken.
    Ref<KivGameSettingsButton> Make(const std::string& resource, const std::string& id, const std::string& title, const std::string& pathInResources);

    Ref<SceneObject> _buttonParent;
    Ref<KivGameSettingsToggleButton> _sfxButton, _musicButton;
    Ref<ScrollView> _scrollRect;
    Ref<Text> _versionText;
    std::map<std::string, Ref<KivGameSettingsButton>> _customButtonsDict;

    BOOST_DESCRIBE_CLASS(KivGameSettingsOverlay, (Component), (Close), (), (_buttonParent, _sfxButton, _musicButton, _scrollRect, _versionText))
};
