#pragma once
#include "engine/core/World.h"
#include "framework/services/permissions/KivAccountPhotoSaver.h"

/// Keeps a picture among the photos of the device.
using KivMyCenterUtils_PhotoSaver = KivAccountPhotoSaver;

/// Opens another app that is installed, by its identifier.
class KivMyCenterUtils_AppLauncher : public Tracked {
public:
    Event<> OnLaunchAppSuccess, OnLaunchAppFailed;

    KivMyCenterUtils_AppLauncher();
    ~KivMyCenterUtils_AppLauncher() override;
    void LaunchApp(const std::string& appIdentifier);

private:
    void Succeeded(const std::string&) { OnLaunchAppSuccess(); }
    void Failed(const std::string&) { OnLaunchAppFailed(); }
    Ref<SceneObject> _callbackObject;
};

/// Hears what the phone answers, by its object's name.
class KivMyCenterUtils_GenericNativeCallbackHandler : public Component {
public:
    Event<const std::string&> OnSuccess, OnFailed;
    void HandleOnSuccess(const std::string& message) { OnSuccess(message); }
    void HandleOnFailed(const std::string& message) { OnFailed(message); }

    BOOST_DESCRIBE_CLASS(KivMyCenterUtils_GenericNativeCallbackHandler, (Component), (HandleOnSuccess, HandleOnFailed), (), ())
};
