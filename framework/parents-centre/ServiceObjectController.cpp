/*
 * Keeps rows of service buttons sorted by order. The list and the children of the row's object are
 * changed together, so a place in one is the same place in the other. Ids aren't checked here; the
 * caller asks Has first.
 */
#include "ServiceObjectController.h"
#include "KivMyCenterLogger.h"
#include "engine/data/Describe.h"
#include "framework/core/configuration/AppText.h"

COMPONENT(ServiceObjectController);
COMPONENT(SecondaryServiceObjectController);

void ServiceObjectController::AddNewServiceObject(const std::string& id, int order, SceneObject& button) {
    button.name = id;
    button.SetParent(Object());
    // Finds the first entry with a higher order, so equal ones keep the order of their adding:
    // with 10, 20, 20, 40, a new 20 gets index 3.
    const auto place = std::ranges::upper_bound(_serviceObjects, order, {}, &ServiceObject::Order);
    // The index is taken before the insert, which makes the iterator invalid.
    button.SetIndex(int(place - _serviceObjects.begin()));
    _serviceObjects.insert(place, {id, order, button});
}

void ServiceObjectController::Remove(const std::string& id) {
    const auto found = std::ranges::find(_serviceObjects, id, &ServiceObject::ID);
    if (found == _serviceObjects.end()) return;
    // The button goes first, as erasing drops the reference to it.
    found->ObjectTransform->Destroy();
    _serviceObjects.erase(found);
}

void SecondaryServiceObjectController::AddNewServiceObject(const std::string& id, int order, SceneObject& content, const Handler<>& open) {
    const auto button = World::Get().Template(DefaultSecondaryServiceButtonName).Instantiate(&Object());
    button->Get<Button>()->clicked.Add(open);
    content.SetParent(*button);
    AddNewServiceObject(id, order, *button);
}

std::optional<int> KivMyCenterServicesLayoutUtils::TryGetOrderBySubServicesID(const std::string& id) {
    std::map<std::string, int> orders;                  // of this product
    ReadAppText("MyCenterServicesOrder", orders);
    if (orders.empty()) KivMyCenterLogger::Log("KivMyCenterServicesLayoutUtils", "Can not find this file in Resource Folder: ServicesOrderData");
    const auto own = orders.find(id);
    return own == orders.end() ? std::nullopt : std::optional(own->second);
}
