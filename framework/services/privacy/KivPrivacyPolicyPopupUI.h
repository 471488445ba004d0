#pragma once
#include "KivPrivacyPolicyPopupUIPanel.h"

/// Fades what stands behind the questions.
class KivPrivacyPolicyPopupUIAnimation : public Component {
public:
    void AnimateIn();
    void AnimateOut();

private:
    static constexpr float _animateInDuration = 0.5f, _animateOutDuration = 0.3f;

    Ref<Group> _backgroundContainer;

    BOOST_DESCRIBE_CLASS(KivPrivacyPolicyPopupUIAnimation, (Component), (AnimateIn, AnimateOut), (), (_backgroundContainer))
};

/// The two questions: who says no to the first is asked once more.
class KivPrivacyPolicyPopupUI : public Component {
public:
    Event<> OnAgreePrivacyPolicy, OnDisagreePrivacyPolicy;
    Event<const std::string&> OnHrefTextTapped;             ///< as the text names the link

    /// A template of the caller's fades in behind the questions.
    void LoadUI(const Ref<SceneObject>& customBackground);

private:
    static constexpr double _delayToShowPopupTime = 0.3;

    void AgreeFirstStep() { AnswerFirstStep(true); }
    void CancelFirstStep() { AnswerFirstStep(false); }
    void AnswerFirstStep(bool hasAgreed);
    void FirstStepHidden();
    void AgreeSecondStep();
    void SecondStepHidden() { OnAgreePrivacyPolicy(); }
    void CancelSecondStep() { OnDisagreePrivacyPolicy(); }
    void TapHrefText(const std::string& link) { OnHrefTextTapped(link); }

    Ref<SceneObject> _customBackgroundRectTransform;
    Ref<KivPrivacyPolicyPopupUIAnimation> _uiAnimation;
    Ref<KivPrivacyPolicyPopupUIPanel> _firstStepPanel, _secondStepPanel;

    BOOST_DESCRIBE_CLASS(KivPrivacyPolicyPopupUI, (Component), (), (), (_customBackgroundRectTransform, _uiAnimation, _firstStepPanel, _secondStepPanel))
};
