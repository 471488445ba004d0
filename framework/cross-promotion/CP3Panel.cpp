/*
 * Builds the panel's icons and brings them in and out. RefreshPanel stores what was loaded,
 * TryAnimateInPanel makes fresh icons from it, and CP3PanelAnimator moves them; a tap on an icon
 * goes up through the panel's own OnIconTapped. _isWanted keeps the request and _isShowing what is
 * really there, so either the request or the icons may come first.
 */
#include "CP3Panel.h"
#include "CP3PanelAnimator.h"
#include "engine/canvas/Layout.h"
#include "engine/data/Describe.h"

COMPONENT(CP3PanelIcon);
COMPONENT(CP3Panel);

static constexpr int MOST_ROWS = 3;

void CP3PanelIcon::SetIconData(const CP3IconData& data, const std::string& pictureBytes, int indexOnPanel) {
    _iconData = data;
    _indexOnPanel = indexOnPanel;
    _imageTexture = std::make_unique<Texture>(draw::Image::FromFile(pictureBytes));
    _rawImage->texture = *_imageTexture;
    _badge->SetActive(data.HasBadge());
    _badgeText->Set(data.featureLabelText);
    _badgeText->size = data.featureType == CP3IconFeatureType::Update ? CP3PanelIconTextSize::UpdateTextSize : CP3PanelIconTextSize::DefaultTextSize;
}

void CP3Panel::ToggleInput(bool isOn) const {
    for (const auto& icon : Icons()) icon->ToggleInput(isOn);
}

// Hiding clears _isWanted, so the wish is kept aside and put back. With an empty list the panel
// stays hidden but still wanted.
void CP3Panel::RefreshPanel(std::vector<CP3LoadedIcon> icons) {
    const bool wasWanted = _isWanted;
    TryAnimateOutPanel(true);
    _data = std::move(icons);
    _isWanted = wasWanted;
    if (wasWanted) TryAnimateInPanel(false);
}

void CP3Panel::TryAnimateInPanel(bool instantly) {
    _isWanted = true;
    if (_isShowing || _data.empty()) return;
    _isShowing = true;
    for (const auto& icon : Icons()) icon->Object().Destroy();
    // Four icons give 2 columns and then 2 rows, seven give 3 and 3. The check for empty data
    // above keeps columns from being 0, by which the next line divides.
    const int count = int(_data.size()), columns = (count + MOST_ROWS - 1) / MOST_ROWS;
    _icons->Get<Layout>()->rows = (count + columns - 1) / columns;          // so that none stands alone beside three
    CP3PanelAnimator::Icons made;
    for (const CP3LoadedIcon& icon : _data) {
        const auto& one = made.emplace_back(World::Get().Template("CP3PanelIcon").Instantiate(&*_icons)->Get<CP3PanelIcon>());
        one->SetIconData(icon.data, icon.pictureBytes, int(made.size()) - 1);
        one->OnIconTapped.Add(this, &CP3Panel::Tapped);
    }
    Object().SetActive(true);
    // On the slow way in, taps wait until the animator calls back.
    ToggleInput(instantly);
    const auto animator = Get<CP3PanelAnimator>();
    animator->AnimateInstantly(*_panel, made, instantly);
    if (!instantly) animator->AnimateInPanel(*_panel, made, [this] { ToggleInput(true); });
}

void CP3Panel::TryAnimateOutPanel(bool instantly) {
    _isWanted = false;
    if (!std::exchange(_isShowing, false)) return;
    ToggleInput(false);
    const auto animator = Get<CP3PanelAnimator>();
    // If the panel is asked for again before this ends, the animator drops the call, which would
    // otherwise switch off the new panel.
    if (!instantly) return animator->AnimateOutPanel(*_panel, [this] { Object().SetActive(false); });
    animator->AnimateInstantly(*_panel, {}, false);
    Object().SetActive(false);
}
