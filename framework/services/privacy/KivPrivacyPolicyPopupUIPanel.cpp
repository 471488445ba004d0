/*
 * Shows a question at once or lets it grow, with its controls off until the growth is done.
 */
#include "KivPrivacyPolicyPopupUIPanel.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"

COMPONENT(KivPrivacyPolicyPopupUIPanel);
COMPONENT(KivPrivacyPolicyPopupUIPanelAnimation);

void KivPrivacyPolicyPopupUIPanelAnimation::AnimateIn() {
    // Starts from nothing whatever scale the object had; OutBack then goes a little past 1 before
    // it settles there.
    _popupTransform->scale = Vec3(0);
    To(*_popupTransform, _popupTransform->scale, Vec3(1), _animateInDuration).Ease(Ease::OutBack).Unscaled().OnDone(this, &KivPrivacyPolicyPopupUIPanelAnimation::Done);
}

void KivPrivacyPolicyPopupUIPanel::Show(bool instantly) {
    Object().SetActive(true);
    _controls->interactable = instantly;
    if (instantly) return;
    _uiPanelAnimation->OnPopupAnimateInDone.Add(this, &KivPrivacyPolicyPopupUIPanel::TakeAnswers);
    _uiPanelAnimation->AnimateIn();
}

void KivPrivacyPolicyPopupUIPanel::Hide() {
    // Nothing moves on the way out: OnPopupHidden is raised before Hide returns.
    Object().SetActive(false);
    OnPopupHidden();
}
