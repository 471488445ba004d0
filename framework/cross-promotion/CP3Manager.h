#pragma once
#include "CP3Panel.h"
#include "framework/core/base/KivModuleVersionChecker.h"
#include "framework/core/configuration/KivBaseRuntimeCoreData.h"
#include "framework/core/modules/IKivBaseModuleProxy.h"
#include "framework/services/KivParentsLockManager.h"
#include "framework/services/RemotePictures.h"

/// Shows parents the maker's other apps on the title: which ones, the backend says. Their stores open behind the gate.
class CP3Manager : public Kiv::Base::IKivBaseModuleProxy, public Tracked {
public:
    static constexpr char CP3FirstSessionKey[] = "CP3FirstSessionKey", CP3FirstSessionNotShowKillSwitchKey[] = "CP3FirstSessionNotShowKillSwitch", CP3_DATA_KEY[] = "CP3DataCache";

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

    /// Hands the panel its icons again, unless others are on their way.
    void RequestData();
    /// Forgets what the backend said last.
    static void DeleteAllCPData();

private:
    void ApplyFirstSession();
    void ReceiveData(const std::string& json);
    bool Read(const std::string& json);
    void Process();
    void TellOfPicture(const std::string& url, RemotePictures::Source source) const;
    void PictureCame(int pass, std::size_t index, const std::string& bytes);
    void IconTapped(const CP3IconData& icon, int index);
    void GateAnswered(bool isAdult);
    void SetOnScreen(bool isOnScreen);

    Ref<CP3Panel> _uiPanel;
    CP3Data _data;
    std::string _cachedBackendJSON, _storeUrl;
    std::vector<CP3Panel::Icon> _icons;
    std::size_t _pending = 0;
    int _pass = 0;
    bool _hadFirstSession = false, _isOnScreen = false;
    std::unique_ptr<RemotePictures> _pictures;
};

class CP3ModuleVersionInformation : public Kiv::Base::IModuleVersionInformation {
public:
    std::type_index TargetModuleInformationType() const override { return typeid(Kiv::Base::CrossPromotion3InformationData); }
    std::string ChangelogPath() const override { return "Assets/KivCrossPromotion3/changelog.txt"; }
};

namespace CP3PlatformHelper {
/// Whether the device has one of the maker's apps.
bool IsAppInstalled(const std::string& bundleId);
/// For the log: a list below its heading.
std::string GetCollectionString(const std::string& header, const std::vector<std::string>& collection);
/// With the device's advertising identifier where the address asks for it, or with "none".
std::string TryToAppendIDFA(const std::string& url);
}
