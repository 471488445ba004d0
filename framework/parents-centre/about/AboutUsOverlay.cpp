/*
 * Fills the page about the makers and switches its parts on or off by what data there is.
 * Initialize leaves it hidden until Show.
 */
#include "AboutUsOverlay.h"
#include "engine/data/Describe.h"
#include "framework/core/base/KivBase.h"

COMPONENT(AboutUsOverlay);

void AboutUsOverlay::Initialize() {
    _versionNumberText->Set(Kiv::Base::KivBase::Instance()->RuntimeCoreData().buildInformationData.bundleVersion);
    Object().SetActive(false);
}

void AboutUsOverlay::SetAppIconImage(const std::string& path) {
    _appIconImage->Object().SetActive(!path.empty());
    if (!path.empty()) _appIconImage->SetArt(path);
}

void AboutUsOverlay::SetAddresses(const KivMyCenterAboutData& data) {
    // Each call sets all four buttons both ways, so later data can bring back a button that
    // earlier data had hidden.
    for (const auto& [button, address] : {std::pair(brandIntroductionButton, &data.brandIntroductionURL), std::pair(writeReviewButton, &data.appReviewURL),
                                          std::pair(privacyPolicyButton, &data.privacyURL), std::pair(newsletterButton, &data.newsletterURL)})
        button->Object().SetActive(!address->empty());
}

void AboutUsOverlay::Hide() {
    // Hidden before the event, so a listener that asks whether the page is showing hears no.
    Object().SetActive(false);
    OnOverlayHidden();
}
