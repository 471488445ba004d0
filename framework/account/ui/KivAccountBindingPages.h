#pragma once
#include "KivAccountPages.h"
#include "engine/draw/Texture.h"
#include "framework/services/popup/KivGenericPopupUI.h"

// Binding to a social app, which brings all texts of these pages.

/// Of this object or its button's label: a text that comes from the app, by the key that it holds at first.
class KivAccountBindingText : public Component {
    void OnStart() override;
    BOOST_DESCRIBE_CLASS(KivAccountBindingText, (Component), (), (), ())
};

class KivAccountUIPanelAccountBindingPage : public KivAccountUIPage {
public:
    Ref<Button> btnAccountBinding, btnSkip;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelAccountBindingPage, (KivAccountUIPage), (btnAccountBinding, btnSkip), (), ())
};

/// A code to scan with the app on another device. It expires, and meanwhile asks now and then whether somebody has scanned it.
class KivAccountUIPanelAccountBindingQRCodePage : public KivAccountUIPage {
public:
    Ref<UIClickableText> clickableTextQrCodeTimeOut;    ///< any link of it asks for a new code

    /// Shows the code that the binding manager has, and begins anew.
    void ApplyQRCodeData();

private:
    void ExpireTick();
    void AskTick();
    void ToggleQRCodeMessageText(bool isValid);

    Ref<Picture> _rawImageQRCode;
    Ref<SceneObject> _qRCodeSafeTipMessageObject, _qRCodeTimeOutMessageObject;
    std::unique_ptr<Texture> _tex2DQRCode;
    Delay _qrCodeExpireTimer, _scanQRCodeResultTimer;
    int _boundCheckTimes = 0;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelAccountBindingQRCodePage, (KivAccountUIPage), (clickableTextQrCodeTimeOut), (),
                         (_rawImageQRCode, _qRCodeSafeTipMessageObject, _qRCodeTimeOutMessageObject))
};

class KivAccountUIPanelAccountBindingSucceedPage : public KivAccountUIPage {
public:
    Ref<Button> btnSaveQRCodeAndOpenApp;
    /// The picture to keep, as a PNG file's bytes.
    std::string GetSavingQRCodeBytes() const;

private:
    Ref<Picture> _imageQRCode;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelAccountBindingSucceedPage, (KivAccountUIPage), (btnSaveQRCodeAndOpenApp), (), (_imageQRCode))
};

/// The ground for questions and news about the binding, and for the wait while the app works.
class KivAccountUIPanelBindingPopup : public KivAccountUIPage {
public:
    enum HeaderSprites { JollyKivo = 0, AnnoyedMibu = 1, HappyMibu = 2 };
    using Words = const std::string&;

    /// The back key answers, too.
    void ShowOneButtonPopup(HeaderSprites header, Words message, Words ok, const Handler<>& read);
    /// Tells whether it was the first; the back key is the second.
    void ShowTwoButtonPopup(HeaderSprites header, Words message, Words ok, Words cancel, const Handler<bool>& answered);
    void HidePopup();

private:
    void OnDisable() override { HidePopup(); }
    Ref<KivGenericPopupUI> _popup;

    BOOST_DESCRIBE_CLASS(KivAccountUIPanelBindingPopup, (KivAccountUIPage), (), (), ())
};
