#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/Toggle.h"
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"
#include "framework/core/languages/KivBaseLanguage.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Presentation {

/// A language to choose: its name in a font that can write it, and its flag.
struct DropdownOptionData {
    KivBaseLanguage OptionLanguage{};
    std::string OptionFont, OptionText;
    VectorImage OptionSvgAsset;
    BOOST_DESCRIBE_CLASS(DropdownOptionData, (), (OptionLanguage, OptionFont, OptionText, OptionSvgAsset), (), ())
};

/// A line of the unfolded list.
class DropdownItem : public Toggle {
public:
    KivBaseLanguage ItemLanguage{};
    float TargetLocalPositionY = 0;                         ///< when it is unfolded

    void ResetItem(const DropdownOptionData& option, bool isSelected);

private:
    void OnCreate() override;

    Ref<Text> _itemTextMesh;
    Ref<Picture> _itemSvgImage;
    Color _originalColor;

    BOOST_DESCRIBE_CLASS(DropdownItem, (Toggle), (), (), (_itemTextMesh, _itemSvgImage))
};

/// Shows the language of the books. A tap unfolds the others below it, and a tap on one of those chooses it. Without a list of its own it
/// offers all in which books are told. Where children play, a finger has to rest on it until a ring is full.
class DropdownMenu : public Button {
public:
    static constexpr float MOVE_DURATION = 0.5f, HOLD_DURATION = 1;
    static constexpr int TOP_SORTING_ORDER = 30000;

    /// Another language was chosen: its number, as UiLanguageSwitcher takes it.
    Event<int> ValueChanged;

    KivBaseLanguage SelectedLanguage() const { return _selectedLanguage; }
    void SetSelectedLanguage(KivBaseLanguage language);
    Ref<Text> CaptionTextMesh() const { return _captionTextMesh; }
    void SetCaptionTextMesh(Ref<Text> text) { _captionTextMesh = text; RefreshCaption(); }
    Ref<Picture> CaptionImage() const { return _captionImage; }
    void SetCaptionImage(Ref<Picture> image) { _captionImage = image; RefreshCaption(); }
    bool IsShown() const { return _isShown; }
    void Show();
    void Hide();
    void Click() override;

private:
    void OnCreate() override;
    void OnDestroy() override { _menuMoveSequence.Kill(); }
    void OnSubmit() override { Show(); }
    void OnCancel() override { Hide(); }
    void Setup();
    void Fill();
    void RefreshCaption();
    /// The panel, its window and the lines, to their places of one state.
    Sequence Fold(bool isShown);
    void Choose();
    void Hold();
    void LetGo();

    Ref<SceneObject> _template, _viewport;                  // the panel, and its window on the lines
    Ref<SceneObject> _itemTemplate, _itemsRoot;
    float _secondItemOffsetY = -5;                          // between the chosen line and the others
    float _longest = 0;                                     // what unfolds at most, if it is not 0: then the viewport must scroll
    Ref<Text> _captionTextMesh;
    Ref<Picture> _captionImage;
    std::vector<DropdownOptionData> _optionDatas;
    Ref<Picture> _ring;                                     // null: a tap is enough

    KivBaseLanguage _selectedLanguage{};
    std::vector<Ref<DropdownItem>> _dropdownItems;
    Tween _menuMoveSequence, _filling;
    float _viewPortSizeMin = 0, _templateSizeMin = 0, _unfolded = 0;
    bool _isShown = false, _wasHeld = false;

    BOOST_DESCRIBE_CLASS(DropdownMenu, (Button), (ValueChanged, Show, Hide), (),
        (_template, _viewport, _itemTemplate, _itemsRoot, _secondItemOffsetY, _longest, _captionTextMesh, _captionImage, _optionDatas, _ring))
};

}
