#include "KivAccountBindingPages.h"
#include "engine/data/Describe.h"
#include "framework/account/KivAccount.h"

COMPONENT(KivAccountBindingText);
COMPONENT(KivAccountUIPanelAccountBindingPage);
COMPONENT(KivAccountUIPanelAccountBindingQRCodePage);
COMPONENT(KivAccountUIPanelAccountBindingSucceedPage);

static KivAccountBindingManager& Binding() { return KivAccount::Instance()->BindingManager; }

void KivAccountBindingText::OnStart() {
    const auto text = Object().GetBelow<Text>();
    text->Set(Binding().GetLocalizedMessage(text->source));
}

void KivAccountUIPanelAccountBindingQRCodePage::ApplyQRCodeData() {
    _tex2DQRCode = std::make_unique<Texture>(draw::Image::FromFile(Binding().QRCodeByes));
    _rawImageQRCode->texture = *_tex2DQRCode;
    ToggleQRCodeMessageText(Binding().QRCodeExpireTime > 0);
    _qrCodeExpireTimer.Cancel();
    _scanQRCodeResultTimer.Cancel();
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
    if (--_boundCheckTimes == 0) _scanQRCodeResultTimer.Cancel();
    Binding().RequestAccountBindingStatus();
}

void KivAccountUIPanelAccountBindingQRCodePage::ToggleQRCodeMessageText(bool isValid) {
    _qRCodeSafeTipMessageObject->SetActive(isValid);
    _qRCodeTimeOutMessageObject->SetActive(!isValid);
}

std::string KivAccountUIPanelAccountBindingSucceedPage::GetSavingQRCodeBytes() const { return draw::Image::OfDrawing(_imageQRCode->art, 512).ToPng(); }
