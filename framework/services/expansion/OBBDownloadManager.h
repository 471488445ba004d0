#pragma once
#include "KivAndroidNativePopUpManager.h"

/// Some builds come in two parts. Makes sure that the second, the expansion file, is on the device: asks for the storage and lets the phone's
/// downloader fetch it, again at each return to the app, until it is there.
class GoogleOBBHandler : public Component {
public:
    Event<> OnDownloadComplete;

    void Initialize(const std::string& key, const std::string& packageName, int versionNumber);
    bool IsExternalStorageAllowed() const { return _isExternalStorageAccessAllowed; }
    /// The address of something inside the expansion file.
    static std::string GetFilePathInOBB(const std::string& entry);

private:
    void OnPause(bool isPaused) override;
    void AskForStorage();
    void Explain() { _popUps.TriggerNativePopUp(KivAndroidNativePopUpLocalisation::GetPopUpLocalisation()); }
    void Answered(UserResponse answer);
    void Authorized(const std::string& permission);
    void Denied(const std::string& permission);
    void StopListening();
    void Proceed();
    void Fetch();

    KivAndroidNativePopUpManager _popUps;
    std::string _key;
    bool _isExternalStorageAccessAllowed = false, _initialized = false, waitingForUserToManuallyEnablePermission = false;

    BOOST_DESCRIBE_CLASS(GoogleOBBHandler, (Component), (), (), ())
};

/// The scene before the game's first, in builds that come in two parts.
class OBBDownloadManager : public Component {
    void OnStart() override;
    void GoOn();

    std::string _publicKey, _packageName;
    int _bundleVersionNumber = 0;

    BOOST_DESCRIBE_CLASS(OBBDownloadManager, (Component), (), (), (_publicKey, _packageName, _bundleVersionNumber))
};
