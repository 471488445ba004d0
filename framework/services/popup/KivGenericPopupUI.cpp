/*
 * Fills a pop-up from its configuration and reports the answer it gets. The texts go in before the
 * sizes of the buttons' words are matched, as the fitted sizes depend on them. The kind of
 * configuration then decides what stands on top: a picture found by name or a copy of a template.
 * Each update fits the canvas to the screen again.
 */
#include "KivGenericPopupUI.h"
#include "engine/core/World.h"
#include "engine/data/Blank.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

COMPONENT(KivGenericPopupUI);

static constexpr char GenericPopupHeaderIconsResourcePath[] = "PopupHeaderIcons/";
static constexpr float PortraitCanvasScalerMatch = 0.25f;

/// It may be turned while the pop-up is open.
void KivGenericPopupUI::MatchScreen() {
    _popupCanvasScaler->match = The<Stage>().IsHigh() ? PortraitCanvasScalerMatch : 1;
}

void KivGenericPopupUI::SetupPopupAndShow(const KivGenericPopupBaseConfiguration& configuration) {
    MatchScreen();
    _backgroundImage->color = configuration.IsTransparent ? _transparentColor : _defaultColor;
    _messageText->Set(configuration.MessageText);
    _rightButtonText->Set(configuration.RightButtonText);
    _leftButtonText->Set(configuration.LeftButtonText);
    _waterMarkText->Set(configuration.WatermarkText);
    _leftButton->SetActive(!configuration.LeftButtonText.empty());
    // One answer looks as weighty as the other.
    if (_leftButton->IsActiveItself()) _leftButtonText->size = _rightButtonText->size = std::min(_leftButtonText->FittedSize(), _rightButtonText->FittedSize());
    if (configuration.EndsSomething) {
        _leftSign->SetArt(_goOnArt);
        _rightSign->SetArt(_endArt);
    }
    // A third kind of configuration would need a branch of its own: the reference cast below
    // throws std::bad_cast for it.
    if (const auto* custom = dynamic_cast<const KivGenericPopupCustomConfiguration*>(&configuration)) SetCustomHeaderIcon(custom->CustomHeaderIconResourcesPath);
    else SetHeaderIcon(dynamic_cast<const KivGenericPopupConfiguration&>(configuration).HeaderIcon);
}

void KivGenericPopupUI::SetHeaderIcon(HeaderIcons icon) {
    const std::string art = GenericPopupHeaderIconsResourcePath + ToText(icon);
    // Kivo_Wave needs art/PopupHeaderIcons/Kivo_Wave.svg; without such a file the picture is
    // hidden.
    const bool isThere = World::Get().resources.Has("art/" + art + ".svg");
    if (isThere) _headerIconImage->SetArt(art);
    _headerIconImage->Object().SetActive(isThere);
}

void KivGenericPopupUI::SetCustomHeaderIcon(const std::string& path) {
    const auto header = IsBlank(path) ? nullptr : World::Get().TryLoad<SceneObject>(path);
    // A blank path or a template that can't be loaded leaves the top as it was.
    if (!header) return;
    const auto copy = header->Instantiate(_headerIconRectTransform.Get());
    copy->pivot = {0.5f, 0};
    copy->anchor = {copy->pivot, copy->pivot};
    copy->position = Vec3(0);
}

void KivGenericPopupUI::PopupButtonOneTapped(bool isRight) {
    // A tap after the end has begun is dropped, so a quick second one gives no second answer.
    if (IsEnding()) return;
    OnPopupButtonOneTapped(isRight);
    OnClosed();
    Dispose();                                      // this one: a listener may have opened another
}
