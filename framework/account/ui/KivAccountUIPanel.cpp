/*
 * Makes the account's pages and pop-ups when they are first asked for, and shows or hides them by
 * switching their objects on and off. Open and Close tell their listeners only when something
 * changed. A pop-up needs new words before each opening, because closing it uses them up; a page
 * leaves it to the listeners of OnBtnCloseClicked to close it.
 */
#include "KivAccountUIPanel.h"
#include "engine/canvas/BackKey.h"
#include "engine/core/Type.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"

BASE(KivAccountUIPanel);
BASE(KivAccountUIPage);
COMPONENT(KivAccountUIPanelProcessingOverlay);
COMPONENT(KivAccountUIPanelGenericPopUp);
COMPONENT(KivAccountUIPanelGenericFullScreenPopup);
COMPONENT(KivAccountUIManager);
COMPONENT(KivAccountButton);

void FadeIn(Text& text, const std::string& message, float seconds) {
    text.Set(message);
    text.color.a = 0;
    To(text, text.color.a, 1, seconds);
}

// A button's own looks

void KivAccountButton::OnCreate() {
    const auto button = Get<Button>();
    button->reacts = false;
    button->pressed.Add(this, &KivAccountButton::Pressed);
    button->released.Add(this, &KivAccountButton::Released);
    for (auto& effect : buttonPressedEffects) effect.Initialize();
}

void KivAccountButton::OnUpdate() {
    // The exchange stores the new state and returns the old, so colours change only in the frame
    // where the button becomes usable or stops being so. As _isUsable begins as true, a button
    // that starts unusable is painted at its first update.
    if (const bool isUsable = Get<Button>()->IsUsable(); isUsable != std::exchange(_isUsable, isUsable))
        for (auto& effect : buttonPressedEffects) isUsable ? effect.ShowDefaultColors() : effect.ShowDisabledColors();
}

void KivAccountButton::Pressed() {
    if (Get<Button>()->IsUsable()) for (auto& effect : buttonPressedEffects) effect.ShowPressedColors();
}

void KivAccountButton::Released() {
    if (Get<Button>()->IsUsable()) for (auto& effect : buttonPressedEffects) effect.ShowDefaultColors();
}

// Panels

KivAccountUIPanel& KivAccountUIManager::GetPanel(const std::type_info& type) {
    // The exact class counts: asked for the generic pop-up, this passes over the full-screen one
    // that derives from it. A new panel class needs a template under account/ with its class name.
    for (const auto& panel : Object().GetAllBelow<KivAccountUIPanel>(true))
        if (typeid(*panel.Get()) == type) return *panel;
    const auto made = World::Get().Template("account/" + std::string(ClassName(type))).Instantiate(&Object());
    // Open does nothing for a panel that is showing, so a new one must start hidden for
    // OnPanelShown to come.
    made->SetActive(false);
    return *made->Get<KivAccountUIPanel>();
}

void KivAccountUIPanel::Open() {
    if (IsShowing()) return;
    Object().SetActive(true);
    OnPanelShown();
}

void KivAccountUIPanel::Close() {
    if (!IsShowing()) return;
    Object().SetActive(false);
    OnPanelHidden();
}

void KivAccountUIPage::OnCreate() {
    Object().Add<BackKey>()->pressed.Add(this, &KivAccountUIPage::BtnClose);
    for (const char* name : {"Header/Back", "Header/Close"}) Object().Find(name)->Get<Button>()->clicked.Add(this, &KivAccountUIPage::BtnClose);
}

void KivAccountUIPanelProcessingOverlay::BtnCancel() {
    if (_cancel->IsActive()) OnBtnCancelClicked();
}

void KivAccountUIPanelGenericPopUp::ConfiguratePopUp(Words title, Words description, Words button, bool autoCloseOnConfirm) {
    _titleText->Set(title);
    _descriptionText->Set(description);
    _btnText->Set(button);
    _autoCloseOnConfirm = autoCloseOnConfirm;
    _isPopUpConfigurated = true;
}

void KivAccountUIPanelGenericPopUp::ConfigurePopUp(Words title, Words description, Words button, Words watermark, bool autoCloseOnConfirm) {
    ConfiguratePopUp(title, description, button, autoCloseOnConfirm);
    _watermarkText->Set(watermark);
}

void KivAccountUIPanelGenericFullScreenPopup::ConfigurePopUpWithIcon(Words title, Words description, Words button, bool autoCloseOnConfirm, Words icon) {
    ConfiguratePopUp(title, description, button, autoCloseOnConfirm);
    if (!icon.empty()) iconImage->SetArt(icon);
}

void KivAccountUIPanelGenericPopUp::Open() {
    if (_isPopUpConfigurated) return KivAccountUIPanel::Open();
    const std::string name(ClassName(typeid(*this)));
    KivAccountLogger::Log(name, name + ": Can't be open before PopUp if configurated, please call KivSubUIPanelGenericPopUp.ConfiguratePopUp() first");
}

void KivAccountUIPanelGenericPopUp::Close() {
    KivAccountUIPanel::Close();
    // Even a pop-up that wasn't showing loses its words here, so no Close may come between
    // configuring and opening.
    _isPopUpConfigurated = false;
}

void KivAccountUIPanelGenericPopUp::BtnConfirm() {
    // Kept before the listeners run, since one of them may configure the pop-up anew and so change
    // the member.
    const bool closes = _autoCloseOnConfirm;
    OnBtnConfirmClicked();
    if (closes) Close();
}
