/*
 * Stands between the framework and the account in both directions. KivAccountProxy takes the
 * framework's requests to load, show or hide the module and turns account events into its button;
 * KivBaseAccountProxy passes the questions and orders of other modules on to KivAccount. Neither
 * holds account data: answers are read from KivAccount at the time of asking, with false or an
 * empty string before it is initialised. The remaining classes supply the button's text, the
 * module's texts and its version details.
 */
#pragma once
#include "KivAccount.h"
#include "engine/text/Text.h"
#include "framework/core/base/KivModuleVersionChecker.h"
#include "framework/core/configuration/KivBaseModuleKeys.h"
#include "framework/core/configuration/KivBaseRuntimeCoreData.h"
#include "framework/core/languages/KivBaseLanguageTextSnippet.h"
#include "framework/core/modules/IKivBaseModuleProxy.h"
#include "framework/core/modules/IServiceImplementer.h"
#include "framework/core/modules/KivBaseAccountProxyManager.h"

/// Brings the account into the framework, and its button into the parents' centre where there are accounts.
class KivAccountProxy : public Kiv::Base::IKivBaseModuleProxy, public Kiv::Base::IServiceImplementer, public Tracked {
public:
    void LoadAndInitializeModule() override;
    std::string GetModuleKey() const override { return Kiv::Base::KivBaseModuleKeys::KivAccount; }
    bool IsModuleOnScreen() const override;
    bool IsModuleInTheBackground() const override;
    // Both moves only set the flag and report success; neither can refuse.
    bool TryMoveModuleToScreen() override { _isInBackground = false; return true; }
    // The single equals sign is meant: it sets the flag and returns the new value, true.
    bool TryMoveModuleToBackground() override { return _isInBackground = true; }
    std::string ServiceName() const override { return GetModuleKey(); }
    int ServiceOrder() const override { return 30; }

private:
    void OnModuleInitialized();
    void StatusChanged(KivAccountDataManager::DataStatusType status);
    void LoadService();
    void UnloadService();
    void CentreUnloaded();
    void Open();
    void ScreenGranted(const std::string& moduleKey);
    void ScreenDenied(const std::string& moduleKey);

    // _accountServiceLoaded is true from LoadService to UnloadService and guards against
    // publishing the button twice.
    bool _isInBackground = false, _accountServiceLoaded = false;
    bool _hasCentre = false;                            // it is only there on the title, and the backend may answer later
};

/// The button's face in the parents' centre: it says whether somebody is signed in, and that the servers can't be reached.
class KivAccountMyCenterButton : public Component {
    void OnUpdate() override;
    // OnUpdate uses it without a test, so it must be set before the first update.
    Ref<Text> _buttonText;
    BOOST_DESCRIBE_CLASS(KivAccountMyCenterButton, (Component), (), (), (_buttonText))
};

/// Words of this module: texts/KivAccount/Language.
class KivBaseLanguageTextSnippetAccount : public KivBaseLanguageTextSnippet {
public:
    std::string GetModuleKey() const override { return Kiv::Base::KivBaseModuleKeys::KivAccount; }

    BOOST_DESCRIBE_CLASS(KivBaseLanguageTextSnippetAccount, (KivBaseLanguageTextSnippet), (), (), ())
};

// Holds constants only, so it can be asked before the account is initialised.
class KivAccountModuleVersionInformation : public Kiv::Base::IModuleVersionInformation {
public:
    std::type_index TargetModuleInformationType() const override { return typeid(Kiv::Base::AccountInformationData); }
    std::string ChangelogPath() const override { return "Assets/KivAccount/changelog.txt"; }
};

/// Answers what other modules ask about the account.
class KivBaseAccountProxy : public Kiv::Base::Account::IKivBaseAccountProxy, public Tracked {
public:
    /// Null before the framework has started.
    static Ref<KivBaseAccountProxy> Instance();
    // IsInitialized() stands first here and in the getters below, so the account's managers are
    // not touched before they are ready.
    bool HasInitialUserData() const override { return KivAccount::IsInitialized() && KivAccount::Instance()->AccountManager.HasInitialUserData; }
    void Initialize() override;
    bool IsUserLoggedIn() const override { return KivAccount::IsInitialized() && KivAccount::Instance()->AccountManager.IsUserLoggedIn(); }
    bool IsAccountEnabled() const override { return KivAccount::IsInitialized() && KivAccount::Instance()->DataManager.AccountFlowType() != KivAccountData::None; }
    // Empty before initialisation; afterwards the stored id as it is, with no check here that
    // somebody is signed in.
    std::string GetAccountUserID() const override { return KivAccount::IsInitialized() ? KivAccount::Instance()->AccountManager.AccountUserData.data.id : ""; }
    std::string GetAccountToken() const override { return KivAccount::IsInitialized() ? KivAccount::Instance()->AccountManager.AuthorizationToken() : ""; }
    void RefreshAccountData() override { if (KivAccount::IsInitialized()) KivAccount::Instance()->AccountManager.RefreshAccountData(); }
    // Tests only that the object exists, not that it is initialised, so a request made while it
    // still loads reaches KivAccount too.
    void OpenAccountModule(const std::string& accessPoint) override { if (KivAccount::Instance()) KivAccount::Instance()->OpenAccountModule(accessPoint); }
    void OpenAccountModuleWithoutParentsLock(const std::string& accessPoint) override {
        if (KivAccount::Instance()) KivAccount::Instance()->OpenAccountModuleWithoutParentsLock(accessPoint);
    }
    void PlayLoginGuidance(bool isLocalized, int specificLanguage) override;
    // IsUserLoggedIn() includes the test for initialisation, so Instance() is there when LogOut is
    // called.
    void LogOutUser() override { if (IsUserLoggedIn()) KivAccount::Instance()->AccountManager.LogOut(); }
};
