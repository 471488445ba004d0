#pragma once
#include "KivBaseService.h"
#include "KivBaseTestModeDataManager.h"

/// What testers see of it: a template of its own brings that.
class IKivBaseTestModeControls {
public:
    Event<> OnClickTestModeToggle, OnClickTestModeCloseButton;

    virtual ~IKivBaseTestModeControls() = default;
    virtual void EnableControls(bool forcedModeOn) = 0;
    virtual void DisableControls(bool immediately) = 0;
    virtual void DisplayTestMode(const KivBaseTestModeData& data) = 0;
};

/// A state for testers, in which the app says more and may talk to another backend. Who is allowed to have it is told by a server in the
/// makers' house, if the build names one; once it is on, it stays so until it is switched off.
class KivBaseTestMode : public Kiv::Base::KivBaseService<KivBaseTestMode> {
public:
    Event<bool> OnTestModeToggled;
    Event<> OnTestModeHidden;

    /// Tells at once whether it is on.
    void Initialize();
    bool IsAllowed() const { return _permissionStatus == Allowed; }
    bool IsEnabled() const { return _dataManager.Data().isTestModeEnabled && IsAllowed(); }
    KivBaseTestModeTierType TierType() const { return _dataManager.Data().testModeTierType; }
    void Set(bool isEnabled, KivBaseTestModeTierType tierType);

    // What testers do.
    void Toggle();
    void Hide();
    /// From the next start on.
    void SetTierType(KivBaseTestModeTierType tierType) { _dataManager.SetTierType(tierType); }
    /// Ends the app.
    void Quit();

private:
    enum PermissionStatus { Pending, Allowed, Disallowed };

    Routine RequestPermission();
    void ShowControls();

    KivBaseTestModeDataManager _dataManager;
    PermissionStatus _permissionStatus = Pending;
    Ref<IKivBaseTestModeControls> _controls;

    BOOST_DESCRIBE_CLASS(KivBaseTestMode, (Component), (Quit), (), ())
};
