#include "CP3Panel.h"
#include "engine/canvas/Layout.h"
#include "engine/data/Describe.h"
#include "framework/core/tweens/KivTweenTransform.h"

COMPONENT(CP3PanelIcon);
COMPONENT(CP3Panel);

static constexpr int MOST_ROWS = 3;

namespace CP3PanelAnimationConfig {
static constexpr float PanelScaleUpDuration = 0.3f, PanelScaleDownDuration = 0.4f, PanelDelayBetweenIcons = 0.1f, PanelIconScaleUpDuration = 0.3f, PanelDelayToShowBadge = 0.05f,
                       PanelIconBadgeScaleUpDuration = 0.2f;
}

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
    _animation.Stop();
    KivTweenTransform::StopAll(*_panel);                    // it may still be shrinking
    for (const auto& icon : Icons()) icon->Object().Destroy();
    const int count = int(_data.size()), columns = (count + MOST_ROWS - 1) / MOST_ROWS;
    _icons->Get<Layout>()->rows = (count + columns - 1) / columns;          // so that none stands alone beside three
    int index = 0;
    for (const CP3LoadedIcon& icon : _data) {
        const auto made = World::Get().Template("CP3PanelIcon").Instantiate(&*_icons)->Get<CP3PanelIcon>();
        made->SetIconData(icon.data, icon.pictureBytes, index++);
        made->OnIconTapped.Add(this, &CP3Panel::Tapped);
        made->Object().scale = made->Badge()->scale = Vec3(instantly ? 1.0f : 0.0f);
    }
    Object().SetActive(true);
    ToggleInput(instantly);
    _panel->scale = Vec3(instantly ? 1.0f : 0.0f);
    if (!instantly) _animation = Start(AnimateIn());
}

Routine CP3Panel::AnimateIn() {
    using namespace CP3PanelAnimationConfig;
    KivTweenTransform::KivScale(*_panel, Vec3(1), PanelScaleUpDuration, KivTweenEaseType::LinearNone);
    AWAIT(Seconds(PanelScaleUpDuration));
    for (const auto& icon : Icons()) {
        AWAIT(Seconds(PanelDelayBetweenIcons));
        KivTweenTransform::KivScale(icon->Object(), Vec3(1), PanelIconScaleUpDuration, KivTweenEaseType::BackOut);
        if (!icon->Badge()->IsActiveItself()) continue;
        AWAIT(Seconds(PanelDelayToShowBadge));
        KivTweenTransform::KivScale(*icon->Badge(), Vec3(1), PanelIconBadgeScaleUpDuration, KivTweenEaseType::BackOut);
    }
    AWAIT(Seconds(PanelIconScaleUpDuration));
    ToggleInput(true);
}

void CP3Panel::TryAnimateOutPanel(bool instantly) {
    _isWanted = false;
    if (!std::exchange(_isShowing, false)) return;
    _animation.Stop();
    ToggleInput(false);
    KivTweenTransform::StopAll(*_panel);
    if (instantly) Object().SetActive(false);
    else _animation = Start(AnimateOut());
}

Routine CP3Panel::AnimateOut() {
    using namespace CP3PanelAnimationConfig;
    KivTweenTransform::KivScale(*_panel, Vec3(0), PanelScaleDownDuration, KivTweenEaseType::BackIn);
    AWAIT(Seconds(PanelScaleDownDuration));
    Object().SetActive(false);
}
