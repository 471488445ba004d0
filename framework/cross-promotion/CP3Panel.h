#pragma once
#include "CP3Data.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Picture.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Texture.h"
#include "engine/text/Text.h"

/// Of the letters on badges, which are smaller where the badge has no room.
struct CP3PanelIconTextSize { static constexpr float UpdateTextSize = 33, DefaultTextSize = 45; };

/// An app on the panel, with a badge if the backend gives it one.
class CP3PanelIcon : public Component {
public:
    Event<const CP3IconData&, int> OnIconTapped;        ///< the app, and its place from 0

    void SetIconData(const CP3IconData& data, const std::string& pictureBytes, int indexOnPanel);
    void ToggleInput(bool isOn) { Get<Button>()->interactable = isOn; }
    Ref<SceneObject> Badge() const { return _badge; }

private:
    void OnStart() override { Get<Button>()->clicked.Add(this, &CP3PanelIcon::Tapped); }
    void Tapped() { OnIconTapped(_iconData, _indexOnPanel); }

    Ref<SceneObject> _badge;
    Ref<Text> _badgeText;
    Ref<Picture> _rawImage;
    CP3IconData _iconData;
    int _indexOnPanel = 0;
    std::unique_ptr<Texture> _imageTexture;

    BOOST_DESCRIBE_CLASS(CP3PanelIcon, (Component), (), (), (_badge, _badgeText, _rawImage))
};

/// A row of icons that pops up, one after the other. Asked to come before it has any, it comes with them.
class CP3Panel : public Component {
public:
    Event<const CP3IconData&, int> OnIconTapped;

    /// For how many it has room on every screen, whatever the server would like.
    int Places() const { return _places; }
    void RefreshPanel(std::vector<CP3LoadedIcon> icons);
    void TryAnimateInPanel(bool instantly);
    void TryAnimateOutPanel(bool instantly);
    /// For its own close button: gone until it is asked for again.
    void Close() { TryAnimateOutPanel(false); }

private:
    void Tapped(const CP3IconData& icon, int index) { OnIconTapped(icon, index); }
    std::vector<Ref<CP3PanelIcon>> Icons() const { return _icons->GetAllBelow<CP3PanelIcon>(true); }
    void ToggleInput(bool isOn) const;

    Ref<SceneObject> _panel, _icons;
    int _places = 0;
    std::vector<CP3LoadedIcon> _data;
    bool _isWanted = false, _isShowing = false;

    BOOST_DESCRIBE_CLASS(CP3Panel, (Component), (Close), (), (_panel, _icons, _places))
};
