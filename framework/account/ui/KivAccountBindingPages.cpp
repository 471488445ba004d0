/*
 * Fills the pages for binding an account from what the binding manager holds: texts by key, the QR
 * code with its times, and the popups around them. ApplyQRCodeData starts two real-time timers,
 * one that ends the code and one that asks for the binding's status. When the first fires, it
 * stops the second and swaps the message below the code.
 */
#include "KivAccountBindingPages.h"
#include "engine/data/Describe.h"
#include "framework/account/KivAccount.h"
#include "framework/services/popup/KivGenericPopupManager.h"

COMPONENT(KivAccountBindingText);
COMPONENT(KivAccountUIPanelAccountBindingPage);
COMPONENT(KivAccountUIPanelAccountBindingQRCodePage);
COMPONENT(KivAccountUIPanelAccountBindingSucceedPage);
COMPONENT(KivAccountUIPanelBindingPopup);

static KivAccountBindingManager& Binding() { return KivAccount::Instance()->BindingManager; }

void KivAccountBindingText::OnStart() {
    const auto text = Object().GetBelow<Text>();
    text->Set(Binding().GetLocalizedMessage(text->source));
}

void KivAccountUIPanelAccountBindingQRCodePage::ApplyQRCodeData() {
    _tex2DQRCode = std::make_unique<Texture>(draw::Image::FromFile(Binding().QRCodeByes));
    _rawImageQRCode->texture = *_tex2DQRCode;
    ToggleQRCodeMessageText(Binding().QRCodeExpireTime > 0);
    // The timers of an earlier code must go before the early return below, or they would end or
    // query the new code on the old schedule.
    _qrCodeExpireTimer.Cancel();
    _scanQRCodeResultTimer.Cancel();
    // With 0 or less the time-out message is already up, and neither timer starts.
    if (Binding().QRCodeExpireTime <= 0) return;
    _qrCodeExpireTimer = After(double(Binding().QRCodeExpireTime), this, &KivAccountUIPanelAccountBindingQRCodePage::ExpireTick, Clock::Real);
    _boundCheckTimes = Binding().BoundCheckTimes;
    if (_boundCheckTimes > 0) _scanQRCodeResultTimer = Every(Binding().BoundCheckInterval, Binding().BoundCheckInterval, this, &KivAccountUIPanelAccountBindingQRCodePage::AskTick, Clock::Real);
}

void KivAccountUIPanelAccountBindingQRCodePage::ExpireTick() {
    _scanQRCodeResultTimer.Cancel();
    ToggleQRCodeMessageText(false);
}

void KivAccountUIPanelAccountBindingQRCodePage::AskTick() {
    // The count falls before the request, so a start of 3 gives three requests: at 2, at 1 and at
    // 0, where the timer stops but the last one still goes out.
    if (--_boundCheckTimes == 0) _scanQRCodeResultTimer.Cancel();
    Binding().RequestAccountBindingStatus();
}

void KivAccountUIPanelAccountBindingQRCodePage::ToggleQRCodeMessageText(bool isValid) {
    _qRCodeSafeTipMessageObject->SetActive(isValid);
    _qRCodeTimeOutMessageObject->SetActive(!isValid);
}

std::string KivAccountUIPanelAccountBindingSucceedPage::GetSavingQRCodeBytes() const { return draw::Image::OfDrawing(_imageQRCode->art, 512).ToPng(); }

static KivGenericPopupConfiguration Configure(KivAccountUIPanelBindingPopup::HeaderSprites header, const std::string& message, const std::string& ok, const std::string& cancel) {
    // HeaderSprites is the index, so the order must match its values: AnnoyedMibu is 1 and picks
    // Mibu_Annoyed.
    static constexpr HeaderIcons ICONS[] = {HeaderIcons::Kivo_Jolly, HeaderIcons::Mibu_Annoyed, HeaderIcons::Mibu_Happy};
    return {message, ok, cancel, ICONS[header], "", true, true};
}

void KivAccountUIPanelBindingPopup::ShowOneButtonPopup(HeaderSprites header, Words message, Words ok, const Handler<>& read) {
    _popup = KivGenericPopupManager::ShowPopup(Configure(header, message, ok, ""), read);
}

void KivAccountUIPanelBindingPopup::ShowTwoButtonPopup(HeaderSprites header, Words message, Words ok, Words cancel, const Handler<bool>& answered) {
    _popup = KivGenericPopupManager::ShowPopup(Configure(header, message, ok, cancel), answered);
}

void KivAccountUIPanelBindingPopup::HidePopup() {
    // OnDisable comes here too, possibly before a popup was ever shown, hence the test.
    if (_popup) _popup->Dispose();
}
