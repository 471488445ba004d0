#include "AboutUsOverlay.h"
#include "engine/data/Describe.h"
#include "framework/core/base/KivBase.h"

COMPONENT(AboutUsOverlay);

void AboutUsOverlay::Initialize(const std::string& appIconPath) {
    _appIconImage->Object().SetActive(!appIconPath.empty());
    if (!appIconPath.empty()) _appIconImage->SetArt(appIconPath);
    _versionNumberText->Set(Kiv::Base::KivBase::Instance()->RuntimeCoreData().buildInformationData.bundleVersion);
    Object().SetActive(false);
}

void AboutUsOverlay::SetAddresses(const KivMyCenterAboutData& data) {
    for (const auto& [button, address] : {std::pair(brandIntroductionButton, &data.brandIntroductionURL), std::pair(writeReviewButton, &data.appReviewURL),
                                          std::pair(privacyPolicyButton, &data.privacyURL), std::pair(newsletterButton, &data.newsletterURL)})
        button->Object().SetActive(!address->empty());
}

void AboutUsOverlay::Hide() {
    Object().SetActive(false);
    OnOverlayHidden();
}
