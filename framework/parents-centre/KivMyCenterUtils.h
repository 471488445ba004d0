#pragma once
#include "engine/core/World.h"
#include "framework/services/permissions/KivAccountPhotoSaver.h"

// What the parents' centre can ask of the phone.

/// Hears what the phone answers, by its object's name. Each bridge has its own.
class KivMyCenterUtils_GenericNativeCallbackHandler : public Component {
public:
    Event<const std::string&> OnSuccess, OnFailed;
    void HandleOnSuccess(const std::string& message) { OnSuccess(message); }
    void HandleOnFailed(const std::string& message) { OnFailed(message); }
    static Ref<KivMyCenterUtils_GenericNativeCallbackHandler> Make();

    BOOST_DESCRIBE_CLASS(KivMyCenterUtils_GenericNativeCallbackHandler, (Component), (HandleOnSuccess, HandleOnFailed), (), ())
};

/// Hands pictures to the phone by a class of the centre's own.
class KivMyCenterUtils_PhotoSavingHelper : public KivAccountPhotoSavingHelper {
public:
    KivMyCenterUtils_PhotoSavingHelper();
    ~KivMyCenterUtils_PhotoSavingHelper() override { if (_callbackHandler) _callbackHandler->Object().Destroy(); }
    void SavePhotoToDevice(const std::string& photoPath) override;

private:
    void OnSucceedSavePhoto(const std::string&);
    void OnFailedSavePhoto(const std::string&);
    Ref<KivMyCenterUtils_GenericNativeCallbackHandler> _callbackHandler;
};

/// Keeps a picture among the photos of the device, like the account's.
class KivMyCenterUtils_PhotoSaver : public KivAccountPhotoSaver {
public:
    KivMyCenterUtils_PhotoSaver();

private:
    void HandleAuthorized();
    void HandleDenied();
};

/// Opens another app that is installed, by its identifier.
class KivMyCenterUtils_AppLauncher : public Tracked {
public:
    Event<> OnLaunchAppSuccess, OnLaunchAppFailed;

    KivMyCenterUtils_AppLauncher();
    ~KivMyCenterUtils_AppLauncher() override { if (_callbackHandler) _callbackHandler->Object().Destroy(); }
    void LaunchApp(const std::string& appIdentifier);

private:
    void HandleOnLaunchAppSuccess(const std::string&);
    void HandleOnLaunchAppFailed(const std::string&);
    Ref<KivMyCenterUtils_GenericNativeCallbackHandler> _callbackHandler;
};
