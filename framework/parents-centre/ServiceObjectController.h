#pragma once
#include "engine/canvas/Button.h"

/// A service's button in the centre.
struct ServiceObject {
    std::string ID;
    int Order = 0;
    Ref<SceneObject> ObjectTransform;
};

/// A row of such buttons. Lower orders come first, equal ones as they were added.
class ServiceObjectController : public Component {
public:
    void AddNewServiceObject(const std::string& id, int order, SceneObject& button);
    bool Has(const std::string& id) const { return std::ranges::find(_serviceObjects, id, &ServiceObject::ID) != _serviceObjects.end(); }
    /// Nothing if it is not here.
    void Remove(const std::string& id);

private:
    std::vector<ServiceObject> _serviceObjects;

    BOOST_DESCRIBE_CLASS(ServiceObjectController, (Component), (), (), ())
};

/// The row of small ones. Most look alike but for what stands on them.
class SecondaryServiceObjectController : public ServiceObjectController {
public:
    static constexpr char DefaultSecondaryServiceButtonName[] = "MyCenterSecondaryServiceButton";

    using ServiceObjectController::AddNewServiceObject;
    void AddNewServiceObject(const std::string& id, int order, SceneObject& content, const Handler<>& open);

    BOOST_DESCRIBE_CLASS(SecondaryServiceObjectController, (ServiceObjectController), (), (), ())
};

namespace KivMyCenterServicesLayoutUtils {
/// The place that the text MyCenterServicesOrder gives a service; nothing where it doesn't name it.
std::optional<int> TryGetOrderBySubServicesID(const std::string& id);
}
