/*
 * Offers languages in a list that unfolds from a button. OnCreate collects the options and picks
 * the starting language; the first Show builds the lines, and Fill sets them anew whenever the
 * list opens. Fold makes the motion for both directions, kept in _menuMoveSequence so that Show
 * and Hide can cut each other short. A tapped line leads to Choose, which sets the language and
 * folds the list. SetSelectedLanguage is the one place that changes the selection and fires
 * ValueChanged.
 */
#include "DropdownMenu.h"
#include "engine/canvas/ScrollView.h"
#include "engine/data/Describe.h"
#include "game/shell/databases/LanguageDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/languages/LanguageUtility.h"

namespace KivoWorld::Presentation {

using Core::Localization::LanguageUtility;
COMPONENT(DropdownItem);
COMPONENT(DropdownMenu);

// An option without a font leaves the text's present font, and one without art hides the flag.
static void Label(const DropdownOptionData& option, const Ref<Text>& text, const Ref<Picture>& flag) {
    if (text) text->source = option.OptionText;
    if (text && !option.OptionFont.empty()) text->font = option.OptionFont;
    if (!flag) return;
    flag->art = option.OptionSvgAsset;
    flag->SetEnabled(!option.OptionSvgAsset.empty());
}

void DropdownItem::OnCreate() {
    reacts = false;                                         // those that can't be chosen now are not pale
    if (_itemTextMesh) _originalColor = _itemTextMesh->color;
}

void DropdownItem::ResetItem(const DropdownOptionData& option, bool isSelected) {
    ItemLanguage = option.OptionLanguage;
    Label(option, _itemTextMesh, _itemSvgImage);
    SetOn(isSelected);
    if (_itemTextMesh) _itemTextMesh->color = isSelected ? Color() : _originalColor;
    Object().SetActive(true);
}

/// To change from one Chinese to the other is no choice: only that of the books is offered, or that of the game.
static bool IsOtherChinese(KivBaseLanguage language) {
    using enum KivBaseLanguage;
    const auto isChinese = [](KivBaseLanguage one) { return one == ChineseSimplified || one == ChineseTraditional; };
    // The first Chinese in this order is the one kept. With books in Traditional, Simplified is
    // left out; with English for both, the last entry keeps Simplified and leaves Traditional out.
    for (const KivBaseLanguage present : {LanguageUtility::MiniBookLanguage(), LanguageUtility::CurrentLanguage(), ChineseSimplified})
        if (isChinese(present)) return isChinese(language) && language != present;
    return false;
}

void DropdownMenu::OnCreate() {
    if (_ring) {
        pressed.Add(this, &DropdownMenu::Hold);
        released.Add(this, &DropdownMenu::LetGo);
    }
    if (_optionDatas.empty())
        for (const auto& language : *House::Database::Resource::LanguageDatabase())
            if (language.Books && !IsOtherChinese(language.Value)) _optionDatas.push_back({language.Value, "", language.Name, {}});
    // With options present, this already fires ValueChanged; a fallback below fires it once more.
    SetSelectedLanguage(LanguageUtility::MiniBookLanguage());
    if (_viewport) _viewPortSizeMin = _viewport->size.y;
    if (_template) _templateSizeMin = _template->size.y, _template->SetActive(false);
    const auto isOffered = [&](KivBaseLanguage language) { return std::ranges::find(_optionDatas, language, &DropdownOptionData::OptionLanguage) != _optionDatas.end(); };
    if (isOffered(_selectedLanguage)) return;
    const bool isChinese = _selectedLanguage == KivBaseLanguage::ChineseTraditional && isOffered(KivBaseLanguage::ChineseSimplified);       // books have one Chinese
    SetSelectedLanguage(isChinese ? KivBaseLanguage::ChineseSimplified : LanguageUtility::FeedbackLanguage());
}

void DropdownMenu::SetSelectedLanguage(KivBaseLanguage language) {
    if (_optionDatas.empty()) return;
    _selectedLanguage = language;
    RefreshCaption();
    ValueChanged(int(language));
}

void DropdownMenu::RefreshCaption() {
    const auto chosen = std::ranges::find(_optionDatas, _selectedLanguage, &DropdownOptionData::OptionLanguage);
    if (chosen != _optionDatas.end()) Label(*chosen, _captionTextMesh, _captionImage);
}

void DropdownMenu::Setup() {
    _template->name = "Dropdown List";
    _template->GetOrAdd<Canvas>();
    float height = 0;
    for (std::size_t i = 0; i < _optionDatas.size(); ++i) {
        const auto item = _itemTemplate->Instantiate(_itemsRoot.Get())->Get<DropdownItem>();
        item->Object().SetActive(false);
        item->Object().position = Vec3(0);
        height = i ? height : item->Object().Extent().y;
        // With a height of 40 and an offset of -5, the second line goes to -45 and the third to
        // -85.
        item->TargetLocalPositionY = i ? _secondItemOffsetY - float(i) * height : 0;
        item->clicked.Add(this, &DropdownMenu::Choose);
        _dropdownItems.push_back(item);
    }
    // Three such lines need 40 * 2 + 5 = 85 beyond the chosen one.
    _unfolded = _dropdownItems.size() > 1 ? height * float(_dropdownItems.size() - 1) + std::abs(_secondItemOffsetY) : 0;
    if (_longest > 0 && _unfolded > _longest) {
        // With _longest at 60, the root still gets the full 125 to scroll through, while the panel
        // unfolds by 60 only.
        _itemsRoot->size.y = height + _unfolded;
        _unfolded = _longest;
    }
}

Sequence DropdownMenu::Fold(bool isShown) {
    const float more = isShown ? _unfolded : 0, scale = _template->scale.y;
    Sequence all(*this);
    // Insertions at 0 run together, so panel, window and lines keep step.
    all.Insert(0, To(*_template, _template->size.y, _templateSizeMin + more / scale, MOVE_DURATION));
    if (_viewport) all.Insert(0, To(*_viewport, _viewport->size.y, _viewPortSizeMin + more * _viewport->scale.y * scale, MOVE_DURATION));
    for (const auto& item : _dropdownItems)
        all.Insert(0, To(item->Object(), item->Object().position.y, isShown ? item->TargetLocalPositionY : 0, MOVE_DURATION));
    return all;
}

// After a full hold, the same finger's click finds _wasHeld set and leaves the list open; the next
// press clears it, so a tap then closes the list. With a ring, a short tap does not open it.
void DropdownMenu::Click() {
    if (_isShown && !_wasHeld) Hide();
    else if (!_ring) Show();
    Button::Click();
}

void DropdownMenu::Hold() {
    _wasHeld = false;
    if (!_isShown) _filling = To(*_ring, _ring->filled, 1.0f, HOLD_DURATION).OnDone([this] {
        Show();
        _wasHeld = true;                                    // the finger that lifts now does not close it
    });
}

void DropdownMenu::LetGo() {
    _filling.Kill();
    _ring->filled = 0;
}

void DropdownMenu::Show() {
    if (!IsAwake() || !IsUsable() || _optionDatas.empty()) return;
    if (!_template)
        return Log::Error("the list has no template: set 'template' to an object that holds the line with its toggle", Object().Path());
    if (_dropdownItems.empty()) Setup();
    Fill();
    _template->SetActive(true);
    _template->Get<Canvas>()->order = TOP_SORTING_ORDER;
    _menuMoveSequence.Kill();
    _menuMoveSequence = Fold(true);
    _isShown = true;
}

/// The chosen one on top.
void DropdownMenu::Fill() {
    // With A, B, C and B chosen, the lines are B, A, C. If none is chosen, the numbers run from 1
    // to 3 and the last one fails the check below.
    std::size_t next = 1;
    for (const auto& option : _optionDatas) {
        const bool isSelected = option.OptionLanguage == _selectedLanguage;
        const std::size_t line = isSelected ? 0 : next++;
        if (line >= _dropdownItems.size()) {                // none of them is chosen
            Log::Error(" out range index = " + std::to_string(line) + " count = " + std::to_string(_dropdownItems.size()), Object().Path());
            break;
        }
        _dropdownItems[line]->ResetItem(option, isSelected);
        _dropdownItems[line]->interactable = true;
    }
}

void DropdownMenu::Hide() {
    // Stops a second call, and also one for a list that was not opened and may have no template.
    if (!std::exchange(_isShown, false)) return;
    for (const auto& item : _dropdownItems) item->interactable = false;
    if (const auto scroll = _viewport ? _viewport->Get<ScrollView>() : nullptr) scroll->SetShare({0, 1});
    _menuMoveSequence.Kill();
    _template->Get<Canvas>()->order.reset();
    // The panel is turned off only at the end, so that the folding is seen.
    _menuMoveSequence = Fold(false).OnDone([this] { _template->SetActive(false); });
}

void DropdownMenu::Choose() {
    // The line chosen before may still be on, so the language has to differ too. The lines keep
    // their order until the next Show.
    for (const auto& item : _dropdownItems)
        if (item->IsOn() && item->ItemLanguage != _selectedLanguage) {
            SetSelectedLanguage(item->ItemLanguage);
            break;
        }
    Hide();                                                 // also when it was the one on top, which lies over this
}

}
