#pragma once
#include "KivUpdaterAlertController.h"
#include "framework/core/base/KivBaseService.h"
#include "framework/core/base/KivModuleVersionChecker.h"
#include "framework/core/configuration/KivBaseRuntimeCoreData.h"
#include "framework/core/modules/IKivBaseModuleProxy.h"

/// Tells that there is a newer version. There is no such module before the framework brings it into the world.
class KivUpdater : public Component {
public:
    /// Null without the module.
    static Ref<KivUpdater> Instance() { return World::Get().First<KivUpdater>(); }
    static bool IsInitialized() { return bool(Instance()); }

    Event<> OnAlertPending, OnGameCustomisableAlertReceived;
    bool IsAlertPending() const { return _isAlertPending; }
    bool HasGameCustomisableAlert() const { return _hasGameCustomisableAlert; }
    /// The one that the game shows in its own way.
    const KivUpdaterData::AlertData& GameCustomisableAlert() const { return data.gameCustomisable; }

    /// The one that the device shows.
    void ShowAlert();
    /// The device's answer: the number of the button.
    void OnAlertClosed(const std::string& alertValue);

private:
    void OnCreate() override;
    void OnDataReceived(const std::string& json);

    KivUpdaterData data;
    KivUpdaterAlertController alertController;
    bool _isAlertPending = false, _hasGameCustomisableAlert = false;

    BOOST_DESCRIBE_CLASS(KivUpdater, (Component), (OnAlertPending, ShowAlert, OnAlertClosed), (), ())
};

class KivUpdaterProxy : public Kiv::Base::IKivBaseModuleProxy {
public:
    void LoadAndInitializeModule() override;
    std::string GetModuleKey() const override;
    bool IsModuleOnScreen() const override { return false; }
    bool IsModuleInTheBackground() const override { return false; }
    bool TryMoveModuleToScreen() override { return false; }
    bool TryMoveModuleToBackground() override { return false; }
};

class KivUpdaterModuleVersionInformation : public Kiv::Base::IModuleVersionInformation {
public:
    std::type_index TargetModuleInformationType() const override { return typeid(Kiv::Base::UpdaterInformationData); }
    std::string ChangelogPath() const override { return "Assets/KivUpdater/changelog.txt"; }
};

/// Compares versions such as "1.10.2". What is no version is neither higher nor equal.
struct KivBaseVersionChecker {
    static bool IsVersionHigher(const std::string& currentVersion, const std::string& targetVersion);
    static bool IsVersionEqualOrHigher(const std::string& currentVersion, const std::string& targetVersion);
    /// No iPhone's system is around this program.
    static bool IsEqualOrHigheriOSVersionThan(const std::string&) { return false; }
};
