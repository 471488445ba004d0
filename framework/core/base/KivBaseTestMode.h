#pragma once
#include "KivBaseService.h"

enum class KivBaseTestModeTierType { Production = 0, Preview = 1, Staging = 2 };
BOOST_DESCRIBE_ENUM(KivBaseTestModeTierType, Production, Preview, Staging)

/// What testers see of it: a template of its own brings that.
class IKivBaseTestModeControls {
public:
    virtual ~IKivBaseTestModeControls() = default;
    virtual void EnableControls(bool forcedModeOn) = 0;
    virtual void DisableControls(bool immediately) = 0;
    virtual void DisplayTestMode(bool isEnabled, KivBaseTestModeTierType tierType) = 0;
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
    bool IsEnabled() const { return _data.isTestModeEnabled && IsAllowed(); }
    KivBaseTestModeTierType TierType() const { return _data.testModeTierType; }
    void Set(bool isEnabled, KivBaseTestModeTierType tierType);

    // What testers do.
    void Toggle();
    void Hide();
    /// From the next start on.
    void SetTierType(KivBaseTestModeTierType tierType);
    /// Ends the app.
    void Quit();

private:
    enum PermissionStatus { Pending, Allowed, Disallowed };
    struct Data {
        bool isTestModeEnabled = false;
        KivBaseTestModeTierType testModeTierType = KivBaseTestModeTierType::Production;
        BOOST_DESCRIBE_CLASS(Data, (), (isTestModeEnabled, testModeTierType), (), ())
    };

    void LoadData();
    void SaveData();
    Routine RequestPermission();
    void ShowControls();

    Data _data;
    PermissionStatus _permissionStatus = Pending;
    Ref<IKivBaseTestModeControls> _controls;

    BOOST_DESCRIBE_CLASS(KivBaseTestMode, (Component), (Quit), (), ())
};
