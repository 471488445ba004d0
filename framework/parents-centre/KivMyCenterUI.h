#pragma once
#include "ServiceObjectController.h"
#include "engine/canvas/ScrollView.h"
#include "engine/core/SceneObject.h"
#include "engine/motion/Tween.h"

/// The small button over the game. It can't be tapped while it grows or shrinks.
class OpenCenterButton : public Component {
public:
    void ToggleButton(bool isShown, bool instantly);

private:
    Tween _motion;

    BOOST_DESCRIBE_CLASS(OpenCenterButton, (Component), (), (), ())
};

/// What parents see of their centre: the button that opens it, and a page with a button for each service.
class KivMyCenterUI : public Component {
public:
    Event<> OnParentsLockToggled, OnShowFullScreenOverlay, OnHideFullScreenOverlay, OnBackButtonPressed;

    bool IsShowing = false;                             ///< from the tap on, so also while the gate asks
    bool IsOpenMyCenterButtonActive = false;            ///< wished on the screen, also while another module hides it

    void Initialize();
    /// The gate has been passed, and its page is seen.
    bool IsOpen() const { return _fullScreenOverlay->IsActiveItself(); }
    void ToggleOpenMyCenterButton(bool isShown, bool instantly) { _openCenterButton->ToggleButton(isShown, instantly); }
    void OnOpenCenterButtonPressed();
    void ShowFullScreenOverlay();
    void HideFullScreenOverlay();
    void PressBackButton() { OnBackButtonPressed(); }
    // An id goes to the first who asks for it.
    /// A large button of the service's own.
    void AddPrimaryService(const std::string& service, int order, SceneObject& button);
    /// A small one of its own.
    void AddCustomSecondaryServiceButton(const std::string& service, int order, SceneObject& button);
    /// A small one like all others, with this content. The product may give it another order.
    void AddSecondaryServiceButton(const std::string& service, int order, SceneObject& content, const Handler<>& open);
    void RemoveServiceObject(const std::string& service);

private:
    void GateAnswered(bool isAdult);
    bool CanAddNewObject(const std::string& service) const;

    Ref<OpenCenterButton> _openCenterButton;
    Ref<SceneObject> _fullScreenOverlay;
    Ref<ServiceObjectController> _primaryServiceObjectController;
    Ref<SecondaryServiceObjectController> _secondaryServiceObjectController;
    Ref<ScrollView> _scrollRect;

    BOOST_DESCRIBE_CLASS(KivMyCenterUI, (Component), (OnOpenCenterButtonPressed, HideFullScreenOverlay, PressBackButton), (),
                         (_openCenterButton, _fullScreenOverlay, _primaryServiceObjectController, _secondaryServiceObjectController, _scrollRect))
};
