#pragma once
#include "engine/core/World.h"

namespace KivoWorld::Core::Helpers {

/// Makes sure that photos may be kept, and explains to parents why it asks; the device's settings lie behind their gate. One question at a
/// time: a later one takes the place of an earlier.
class CameraPermissionHelper : public Tracked {
public:
    /// True when the permission is there already; else one of the callbacks tells later.
    static bool CheckPermission(const Handler<>& successCallback, const Handler<>& failCallback);

private:
    void Explained(bool isAgreed);
    void Reminded(bool isAgreed);
    void GateAnswered(bool isAdult);
    void OnAuthorized(const std::string& permission);
    void OnDenied(const std::string& permission);
    void Answer(Event<>& callback);

    Event<> _permissionSuccessCallback, _failCallback;
};

}
