#pragma once
#include "CP3DataManager.h"
#include "CP3Panel.h"
#include "CP3PlatformHelperManager.h"
#include "framework/core/base/KivModuleVersionChecker.h"
#include "framework/core/configuration/KivBaseRuntimeCoreData.h"
#include "framework/core/modules/IKivBaseModuleProxy.h"

/// Shows parents the maker's other apps on the title: which ones, the backend says. Their stores open behind the gate.
class CP3Manager : public Kiv::Base::IKivBaseModuleProxy, public Tracked {
public:
    static constexpr char CP3FirstSessionKey[] = "CP3FirstSessionKey", CP3FirstSessionNotShowKillSwitchKey[] = "CP3FirstSessionNotShowKillSwitch";

    /// Null before the framework has loaded it.
    static Ref<CP3Manager> Instance();
    /// Nothing in the very first session, unless the maker wants it.
    void AnimateIn(bool instantly);
    void AnimateOut(bool instantly);

    void LoadAndInitializeModule() override;
    std::string GetModuleKey() const override;
    bool IsModuleOnScreen() const override { return _isOnScreen; }
    bool IsModuleInTheBackground() const override { return false; }
    bool TryMoveModuleToScreen() override { return false; }
    bool TryMoveModuleToBackground() override { return false; }

private:
    void ApplyFirstSession();
    /// They may come after the panel was asked for.
    void ApplyRemoteSettings();
    void HandleOnDataLoaded(const std::vector<CP3LoadedIcon>& icons);
    void IconTapped(const CP3IconData& icon, int index);
    void HandleOnParentsLockOpened() { SetOnScreen(true); }
    void HandleOnParentsLockClosed() { SetOnScreen(false); }
    void SetOnScreen(bool isOnScreen);

    Ref<CP3Panel> _uiPanel;
    CP3DataManager _dataManager;
    CP3PlatformHelperManager _platformHelper;
    bool _hadFirstSession = false, _isWanted = false, _isOnScreen = false;
};

class CP3ModuleVersionInformation : public Kiv::Base::IModuleVersionInformation {
public:
    std::type_index TargetModuleInformationType() const override { return typeid(Kiv::Base::CrossPromotion3InformationData); }
    std::string ChangelogPath() const override { return "Assets/KivCrossPromotion3/changelog.txt"; }
};
