/*
 * Leads through the two questions as a chain of panel events. An agreement, or the answer to the
 * first question, is kept in KivPrivacyPolicyPopupAnalytics and hides its panel, and the panel's
 * OnPopupHidden decides what follows. A yes to either question ends in OnAgreePrivacyPolicy. A no
 * to the first brings up the second after a pause, while a no to the second raises
 * OnDisagreePrivacyPolicy without hiding the panel.
 */
#include "KivPrivacyPolicyPopupUI.h"
#include "KivPrivacyPolicyPopupAnalytics.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"

COMPONENT(KivPrivacyPolicyPopupUI);
COMPONENT(KivPrivacyPolicyPopupUIAnimation);

void KivPrivacyPolicyPopupUIAnimation::AnimateIn() { To(*_backgroundContainer, _backgroundContainer->alpha, 1, _animateInDuration).Unscaled(); }
void KivPrivacyPolicyPopupUIAnimation::AnimateOut() { To(*_backgroundContainer, _backgroundContainer->alpha, 0, _animateOutDuration).Unscaled(); }

void KivPrivacyPolicyPopupUI::LoadUI(const Ref<SceneObject>& customBackground) {
    _firstStepPanel->OnAgreeButtonTapped.Add(this, &KivPrivacyPolicyPopupUI::AgreeFirstStep);
    _firstStepPanel->OnQuitButtonTapped.Add(this, &KivPrivacyPolicyPopupUI::CancelFirstStep);
    _firstStepPanel->OnPopupHidden.Add(this, &KivPrivacyPolicyPopupUI::FirstStepHidden);
    _secondStepPanel->OnAgreeButtonTapped.Add(this, &KivPrivacyPolicyPopupUI::AgreeSecondStep);
    _secondStepPanel->OnQuitButtonTapped.Add(this, &KivPrivacyPolicyPopupUI::CancelSecondStep);
    _secondStepPanel->OnPopupHidden.Add(this, &KivPrivacyPolicyPopupUI::SecondStepHidden);
    for (const auto& panel : {_firstStepPanel, _secondStepPanel}) panel->OnHrefTextTapped.Add(this, &KivPrivacyPolicyPopupUI::TapHrefText);
    if (customBackground) customBackground->Instantiate(&*_customBackgroundRectTransform);
    _uiAnimation->AnimateIn();
    // The first question grows in and takes answers once it has arrived; the second, shown with
    // true, takes them at once.
    _firstStepPanel->Show(false);
}

void KivPrivacyPolicyPopupUI::AnswerFirstStep(bool hasAgreed) {
    // Must be set before Hide, which raises OnPopupHidden within the call: FirstStepHidden reads
    // it there.
    The<KivPrivacyPolicyPopupAnalytics>().PrivacyPolicyPopup_1_Agree = hasAgreed;
    _firstStepPanel->Hide();
}

void KivPrivacyPolicyPopupUI::FirstStepHidden() {
    if (The<KivPrivacyPolicyPopupAnalytics>().PrivacyPolicyPopup_1_Agree) return OnAgreePrivacyPolicy();
    After(_delayToShowPopupTime, Ref<Component>(*this), [this] { _secondStepPanel->Show(true); }, Clock::Real);
}

void KivPrivacyPolicyPopupUI::AgreeSecondStep() {
    The<KivPrivacyPolicyPopupAnalytics>().PrivacyPolicyPopup_2_Agree = true;
    _secondStepPanel->Hide();
}
