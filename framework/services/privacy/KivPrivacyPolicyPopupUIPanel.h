#pragma once
#include "engine/canvas/Group.h"
#include "engine/core/World.h"

/// Lets a question of the consent grow into the screen.
class KivPrivacyPolicyPopupUIPanelAnimation : public Component {
public:
    Event<> OnPopupAnimateInDone;
    void AnimateIn();

private:
    static constexpr float _animateInDuration = 0.5f;
    void Done() { OnPopupAnimateInDone(); }

    Ref<SceneObject> _popupTransform;

    BOOST_DESCRIBE_CLASS(KivPrivacyPolicyPopupUIPanelAnimation, (Component), (AnimateIn), (), (_popupTransform))
};

/// One question of the consent. Nobody agrees to what has yet to arrive.
class KivPrivacyPolicyPopupUIPanel : public Component {
public:
    Event<> OnAgreeButtonTapped, OnQuitButtonTapped, OnPopupHidden;
    Event<const std::string&> OnHrefTextTapped;

    void Show(bool instantly);
    void Hide();

    // What its buttons and words call.
    void TapAgreeButton() { OnAgreeButtonTapped(); }
    void TapQuitButton() { OnQuitButtonTapped(); }
    void TapHrefText(const std::string& link) { OnHrefTextTapped(link); }

private:
    void TakeAnswers() { _controls->interactable = true; }

    Ref<Group> _controls;
    Ref<KivPrivacyPolicyPopupUIPanelAnimation> _uiPanelAnimation;

    BOOST_DESCRIBE_CLASS(KivPrivacyPolicyPopupUIPanel, (Component), (TapAgreeButton, TapQuitButton, TapHrefText), (), (_controls, _uiPanelAnimation))
};
