#pragma once
#include "KivAccountBindingManager.h"
#include "KivAccountDataManager.h"
#include "KivAccountManager.h"
#include "KivAccountThirdPartyLoginManager.h"
#include "flow/KivAccountFlow.h"

class KivAccountUIManager;

/// The account module: parents sign up, sign in, and give their children profiles. It stands in the world once the framework has loaded it.
class KivAccount : public Component {
public:
    /// Null without the module.
    static Ref<KivAccount> Instance() { return World::Get().First<KivAccount>(); }
    /// Its texts are there, and it can be launched.
    static bool IsInitialized() { return Instance() && Instance()->_isInitialized; }
    static bool IsOnScreen() { return Instance() && Instance()->_isOnScreen; }
    /// Whether the game wants an account, so that parents can't skip it.
    static bool IsNonSkippableFlowEnabled();

    Event<> OnAccountRegistered, OnAccountLogin, OnNonSkippableFlowActivateGameRewards, OnInitialModuleIsOutOffScreen;
    Event<std::int64_t> OnActiveKidChanged;

    KivAccountManager AccountManager;
    KivAccountBindingManager BindingManager;
    KivAccountThirdPartyLoginManager ThirdPartyLoginManager;
    KivAccountDataManager DataManager;
    KivAccountFlowManager FlowManager;
    Ref<KivAccountUIManager> UIManager;

    void Initialize(std::function<void()> onInitialized);
    /// Once, when the game is ready for pages over it.
    void Launch();
    /// Its first page has been closed, or there was none.
    bool IsInitialModuleOutOffScreen() const { return _isInitialModuleOutOffScreen; }
    void ReportInitialModuleOutOffScreen();

    /// Only while no page of it is open. The access point says from where.
    void OpenAccountModule(const std::string& accessPoint) { OnOpenAccountModule(accessPoint, false); }
    void OpenAccountModuleWithoutParentsLock(const std::string& accessPoint) { OnOpenAccountModule(accessPoint, true); }
    Event<const std::string&, bool> OnOpenAccountModule;

    // A text of the game's for the child who plays.
    void UploadGameData(const std::string& gameData, const KivAccountGameDataManager::Done& done);
    void DownloadGameData(const std::string& gameData, const KivAccountGameDataManager::Done& done);

private:
    void HandleRefresh(int code);
    void HandleRegistration();
    void HandleLogin() { OnAccountLogin(); }
    void HandleActiveKid(std::int64_t kidId) { OnActiveKidChanged(kidId); }
    void HandleScreen(bool isOnScreen);

    KivAccountGameDataManager _gameDataManager;
    bool _isInitialized = false, _isLaunched = false, _isOnScreen = false, _isInitialModuleOutOffScreen = false;

    BOOST_DESCRIBE_CLASS(KivAccount, (Component), (), (), ())
};

/// What one step leaves for another.
struct KivAccountHelper {
    static constexpr char LastAppVersionOpenedKey[] = "KivAccount_LastAppVersion";

    std::string SignUpStartPointFrom, LoginStartPointFrom, WelcomePagePointFrom;    ///< reported and forgotten
    std::string SignUpAccessPoint, LoginAccessPoint;    ///< the last of the first two
    std::string Email;                                  ///< typed on one page, and wanted on the next
    bool CanSkipParentsLock = false;                    ///< it was opened from behind the gate
    KidProfileData CurrentKidForEditing;

    void SetStartPoint(const std::string& from) { SignUpStartPointFrom = LoginStartPointFrom = WelcomePagePointFrom = from; }
    static bool IsFirstRunOrUpdate();
    static void SaveCurrentAppVersion();
};
