#include "KivMyCenterUI.h"
#include "KivMyCenterLogger.h"
#include "engine/canvas/Group.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/configuration/AppText.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/services/KivParentsLockManager.h"

COMPONENT(KivMyCenterUI);
COMPONENT(OpenCenterButton);

static constexpr char SERVICE_BUTTON[] = "MyCenterSecondaryServiceButton", SERVICES_ORDER[] = "MyCenterServicesOrder";
static constexpr float SCALE_DURATION = 1;          // seconds

static void Report(const std::string& event) {
    using namespace Kiv::Base::EventAggregator;
    KivBaseEventAggregator::GetEvent<OnAnalyticsReported>().Publish(event, {});
}

void OpenCenterButton::ToggleButton(bool isShown, bool instantly) {
    if (!isShown && !Object().IsActiveItself()) return;
    _motion.Kill();
    const auto lock = Object().GetOrAdd<Group>();       // a button that is switched off itself would be pale meanwhile
    const auto arrive = [=, this] {
        lock->interactable = isShown;
        Object().SetActive(isShown);
    };
    Object().SetActive(true);
    lock->interactable = false;
    const Vec3 scale(isShown ? 1.0f : 0.0f);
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
    Report("MyCenter_Entry_Tap");
    IsShowing = true;
    OnParentsLockToggled();
    KivParentsLockManager::Show({this, &KivMyCenterUI::GateAnswered});
}

void KivMyCenterUI::GateAnswered(bool isAdult) {
    Report(isAdult ? "MyCenter_Enter" : "MyCenter_Enter_Fail");
    if (isAdult) return ShowFullScreenOverlay();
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
    const bool isNew = std::ranges::find(_serviceObjects, service, &ServiceObject::id) == _serviceObjects.end();
    if (!isNew) KivMyCenterLogger::LogError("KivMyCenterUI", "A service with the ID: " + service + " already exists in My Center.");
    return isNew;
}

void KivMyCenterUI::AddObject(const std::string& service, int order, SceneObject& button, SceneObject& row) {
    if (!CanAddNewObject(service)) return;
    button.name = service;
    button.SetParent(row);
    const auto place = std::ranges::upper_bound(_serviceObjects, order, {}, &ServiceObject::order);
    button.SetIndex(int(std::count_if(_serviceObjects.begin(), place, [&](const auto& one) { return one.row == Ref(row); })));
    _serviceObjects.insert(place, {service, order, button, row});
}

void KivMyCenterUI::AddSecondaryServiceButton(const std::string& service, int order, Ref<SceneObject> content, const Handler<>& open) {
    if (!CanAddNewObject(service)) return;
    std::map<std::string, int> orders;                  // of this product
    ReadAppText(SERVICES_ORDER, orders);
    if (orders.empty()) KivMyCenterLogger::Log("KivMyCenterServicesLayoutUtils", "Can not find this file in Resource Folder: ServicesOrderData");
    if (const auto own = orders.find(service); own != orders.end()) order = own->second;
    const auto button = World::Get().Template(SERVICE_BUTTON).Instantiate(&*_services);
    button->Get<Button>()->clicked.Add(open);
    content->SetParent(*button);
    AddObject(service, order, *button, *_services);
}

void KivMyCenterUI::RemoveServiceObject(const std::string& service) {
    const auto found = std::ranges::find(_serviceObjects, service, &ServiceObject::id);
    if (found == _serviceObjects.end()) return;
    found->button->Destroy();
    _serviceObjects.erase(found);
}
