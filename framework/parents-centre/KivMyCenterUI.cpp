/*
 * Leads a parent from the small button to the centre's page. A tap raises IsShowing and asks the
 * parents' gate; an adult's answer switches the overlay on, and the other answer lowers the flag
 * again. Listeners are told after the flag has changed, so they may read it in their handlers. The
 * buttons of the services go into two rows, and an id may stand in only one of them.
 */
#include "KivMyCenterUI.h"
#include "KivMyCenterAnalytics.h"
#include "KivMyCenterLogger.h"
#include "engine/canvas/Group.h"
#include "engine/data/Describe.h"
#include "framework/core/base/KivBase.h"
#include "framework/services/KivParentsLockManager.h"

COMPONENT(KivMyCenterUI);
COMPONENT(OpenCenterButton);

static constexpr float SCALE_DURATION = 1;          // seconds

void OpenCenterButton::ToggleButton(bool isShown, bool instantly) {
    // A button that is already off stays off: going on would switch it on below just to shrink it.
    if (!isShown && !Object().IsActiveItself()) return;
    // The earlier motion must not finish, or its arrive would set the state that this call
    // replaces.
    _motion.Kill();
    const auto lock = Object().GetOrAdd<Group>();       // a button that is switched off itself would be pale meanwhile
    const auto arrive = [=, this] {
        lock->interactable = isShown;
        Object().SetActive(isShown);
    };
    // It has to be on to be seen growing; after shrinking, arrive switches it off.
    Object().SetActive(true);
    lock->interactable = false;
    const Vec3 scale(isShown ? 1.0f : 0.0f);
    // The motion starts from the present scale, so a button caught halfway turns round without a
    // jump.
    if (!instantly) _motion = To<Vec3>(Object(), Object().scale, scale, SCALE_DURATION).Ease(isShown ? Ease::OutQuint : Ease::InQuint).OnDone(arrive);
    else {
        Object().scale = scale;
        arrive();
    }
}

void KivMyCenterUI::Initialize() {
    ToggleOpenMyCenterButton(false, true);
    _fullScreenOverlay->SetActive(false);
}

void KivMyCenterUI::OnOpenCenterButtonPressed() {
    if (Kiv::Base::KivBase::IsOnScreen()) return;
    KivMyCenterAnalytics::SendMyCenterEntryTapEvent();
    IsShowing = true;
    OnParentsLockToggled();
    KivParentsLockManager::Show({this, &KivMyCenterUI::GateAnswered});
}

void KivMyCenterUI::GateAnswered(bool isAdult) {
    if (isAdult) {
        KivMyCenterAnalytics::SendMyCenterEnterEvent();
        return ShowFullScreenOverlay();
    }
    KivMyCenterAnalytics::SendMyCenterEnterFailEvent();
    IsShowing = false;
    OnParentsLockToggled();
}

void KivMyCenterUI::ShowFullScreenOverlay() {
    IsShowing = true;
    _fullScreenOverlay->SetActive(true);
    _scrollRect->SetShare({0, 1});
    OnShowFullScreenOverlay();
}

void KivMyCenterUI::HideFullScreenOverlay() {
    IsShowing = false;
    _fullScreenOverlay->SetActive(false);
    OnHideFullScreenOverlay();
}

bool KivMyCenterUI::CanAddNewObject(const std::string& service) const {
    // Both rows are searched, which keeps an id unique across them.
    const bool isNew = !_primaryServiceObjectController->Has(service) && !_secondaryServiceObjectController->Has(service);
    if (!isNew) KivMyCenterLogger::LogError("KivMyCenterUI", "A service with the ID: " + service + " already exists in My Center.");
    return isNew;
}

void KivMyCenterUI::AddPrimaryService(const std::string& service, int order, SceneObject& button) {
    if (CanAddNewObject(service)) _primaryServiceObjectController->AddNewServiceObject(service, order, button);
}

void KivMyCenterUI::AddCustomSecondaryServiceButton(const std::string& service, int order, SceneObject& button) {
    if (CanAddNewObject(service)) _secondaryServiceObjectController->AddNewServiceObject(service, order, button);
}

void KivMyCenterUI::AddSecondaryServiceButton(const std::string& service, int order, SceneObject& content, const Handler<>& open) {
    if (!CanAddNewObject(service)) return;
    // An order listed for the product wins over the caller's: a service that passes 40 but is
    // listed with 5 is placed by 5.
    _secondaryServiceObjectController->AddNewServiceObject(service, KivMyCenterServicesLayoutUtils::TryGetOrderBySubServicesID(service).value_or(order), content, open);
}

void KivMyCenterUI::RemoveServiceObject(const std::string& service) {
    // The caller needn't know the row, since a row without the id does nothing.
    _primaryServiceObjectController->Remove(service);
    _secondaryServiceObjectController->Remove(service);
}
