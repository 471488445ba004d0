#pragma once
#include "KivMyCenterMarketingPopup.h"
#include "KivMyCenterSupportSubService.h"
#include "KivMyCenterUI.h"
#include "about/KivMyCenterAboutUsSubService.h"
#include "framework/core/base/KivModuleVersionChecker.h"
#include "framework/core/configuration/KivBaseModuleKeys.h"
#include "framework/core/configuration/KivBaseRuntimeCoreData.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/languages/KivBaseLanguageTextSnippet.h"
#include "framework/core/modules/IKivBaseModuleProxy.h"
#include "news/KivMyCenterNewsPage.h"

/// The parents' centre: over the game a small button, behind it and the gate a page with the buttons of all services. A module asks for one by
/// OnSecondaryServiceInitialized.
class KivMyCenter : public Kiv::Base::IKivBaseModuleProxy, public Tracked {
public:
    /// Never null; before the framework has loaded the module, one that does nothing.
    static KivMyCenter& Instance();

    void ShowMyCenter() { Toggle(true, false); }
    void ShowMyCenterInstantly() { Toggle(true, true); }
    void HideMyCenter() { Toggle(false, false); }
    void HideMyCenterInstantly() { Toggle(false, true); }
    /// Whether its button is wished on the screen.
    bool IsShown() const { return _ui && _ui->IsOpenMyCenterButtonActive; }
    /// As if its button were tapped.
    void TryOpenMyCenter();
    void CloseMyCenter() { TryToggleFullScreenOverlay(false); }
    void UnloadMyCenter();

    void LoadAndInitializeModule() override;
    std::string GetModuleKey() const override;
    bool IsModuleOnScreen() const override { return _ui && (_ui->IsShowing || _aboutUs.IsShowing() || _support.IsShowing() || _newsPage.IsOnScreen() || HasMarketingPopup()); }
    bool IsModuleInTheBackground() const override { return _isInBackground; }
    bool TryMoveModuleToScreen() override;
    bool TryMoveModuleToBackground() override;

private:
    /// Once.
    void InitializeModule();
    void Toggle(bool isShown, bool instantly);
    bool TryToggleFullScreenOverlay(bool enable);
    void SendOnModuleOnScreenEvent();
    void AddPrimaryService(const std::string& service, int order, Ref<Button> button);
    void AddCustomSecondaryService(const std::string& service, int order, Ref<Button> button);
    void AddSecondaryService(const std::string& service, int order, Ref<SceneObject> content, const Handler<>& open);
    void RemoveService(const std::string& service);
    // The centre gives way to a service's own page, and comes back only after that.
    void HandleServiceTriggered(const std::string& service, bool isOpened);
    void OnServiceOpened(const std::string& service) { HandleServiceTriggered(service, true); }
    void OnServiceClosed(const std::string& service) { HandleServiceTriggered(service, false); }
    void OnBackendDataReceived(const std::string& json);
    void OpenURL(const std::string& address);
    bool HasMarketingPopup() const { return _marketingPopup && _marketingPopup->IsOnScreen(); }
    void CentreShown() { if (_marketingPopup) _marketingPopup->ShowPopup(); }
    void BackButtonPressed();

    Ref<KivMyCenterUI> _ui;
    KivMyCenterAboutUsSubService _aboutUs;
    KivMyCenterSupportSubService _support;
    KivMyCenterNewsPage _newsPage;
    std::shared_ptr<KivMyCenterMarketingPopup> _marketingPopup;
    std::string _hiddenFor;                             // the service that covers it
    bool _isInBackground = false;
};

/// Words of this module: texts/KivMyCenter/Language.
class KivMyCenterLanguageTextSnippet : public KivBaseLanguageTextSnippet {
public:
    std::string GetModuleKey() const override { return Kiv::Base::KivBaseModuleKeys::KivMyCenter; }

    BOOST_DESCRIBE_CLASS(KivMyCenterLanguageTextSnippet, (KivBaseLanguageTextSnippet), (), (), ())
};

class KivMyCenterModuleVersion : public Kiv::Base::IModuleVersionInformation {
public:
    std::type_index TargetModuleInformationType() const override { return typeid(Kiv::Base::MyCenterInformationData); }
    std::string ChangelogPath() const override { return "Assets/KivMyCenter/changelog.txt"; }
};
