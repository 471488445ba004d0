#pragma once
#include "AboutUsVersionInfoPopup.h"
#include "engine/canvas/Button.h"
#include "framework/parents-centre/KivMyCenterData.h"

/// Who made the game, with ways to their pages.
class AboutUsOverlay : public Component {
public:
    Event<> OnOverlayHidden;
    Ref<Button> brandIntroductionButton, writeReviewButton, privacyPolicyButton, newsletterButton;

    /// Once, before it is shown.
    void Initialize();
    /// Without a path there is none.
    void SetAppIconImage(const std::string& path);
    /// What has no address has no button.
    void SetAddresses(const KivMyCenterAboutData& data);
    void SetBackendDataIndicatorStateToReceived() { _popup->SetPawToBackendDataReceivedColor(); }
    void Show() { Object().SetActive(true); }
    void Hide();

private:
    Ref<Picture> _appIconImage;
    Ref<Text> _versionNumberText;
    Ref<AboutUsVersionInfoPopup> _popup;

    BOOST_DESCRIBE_CLASS(AboutUsOverlay, (Component), (brandIntroductionButton, writeReviewButton, privacyPolicyButton, newsletterButton, Hide), (),
                         (_appIconImage, _versionNumberText, _popup))
};
