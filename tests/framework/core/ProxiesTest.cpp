/*
 * Checks how the proxy managers take up a module for their interface, and what they answer without
 * one. A test first writes the list of implementers in KivBaseReflectionHelper and then builds a
 * manager, in that order, since the manager finds its module through the list. Modules and
 * listener append words to the shared HEARD, which is compared as a whole, so the order and number
 * of calls count too.
 */
#include "framework/core/modules/KivBaseAccountProxyManager.h"
#include "framework/core/modules/KivBaseHuaweiProxyManager.h"
#include "framework/core/modules/KivGameSettingsProxyManager.h"
#include <gtest/gtest.h>

using namespace Kiv::Base;
using enum GameSettings::KivGameSettingsProxySetting;

static std::string HEARD;

struct MusicOn : GameSettings::IKivGameSettingsProxy {
    void Dispose() override { HEARD += "disposed "; }
    bool GetSettingState(GameSettings::KivGameSettingsProxySetting setting) const override { return setting == Music; }
};

struct Phone : Huawei::IKivBaseHuaweiProxy {
    void Initialize() override { HEARD += "initialized "; }
    void AccountSignIn() override { OnAccountSignIn("welcome", true); }
    void AccountSignOut() override {}
    void AccountCancelSignIn() override {}
    void RevokeAccountAccess() override {}
};

struct Proxies : testing::Test, Tracked {
    Proxies() { HEARD.clear(); }
    template <class Interface, class... Classes> static void Use() {
        KivBaseReflectionHelper::GetInterfaceImplementers<Interface>() = KivBaseReflectionHelper::ListOf<Interface, Classes...>();
    }
    void HearSignIn(const std::string& result, bool) { HEARD += result + " "; }
    World world;
};

TEST_F(Proxies, TheFirstManagerHasTheFirstModule) {
    // The class is listed twice. Once both managers exist, one Dispose has been heard, the first
    // knows that Music is on, and the second answers false.
    Use<GameSettings::IKivGameSettingsProxy, MusicOn, MusicOn>();
    GameSettings::KivGameSettingsProxyManager first, second;
    EXPECT_EQ(HEARD, "disposed ");
    EXPECT_TRUE(first.GetSettingState(Music));
    EXPECT_FALSE(first.GetSettingState(SFX));
    EXPECT_FALSE(second.GetSettingState(Music));
    EXPECT_EQ(GameSettings::KivGameSettingsProxyManager::Instance().Get(), &first);
}

TEST_F(Proxies, WithoutAModuleTheyAnswerNeutrally) {
    KivBaseReflectionHelper::GetInterfaceImplementers<Account::IKivBaseAccountProxy>().clear();
    Account::KivBaseAccountProxyManager account;
    account.OpenAccountModule("menu");
    EXPECT_FALSE(account.IsUserLoggedIn() || account.GetAccountUserID());
    EXPECT_EQ(account.GetAccountToken(), "");
}

TEST_F(Proxies, TheAccountServiceOfAPhoneMustBeReady) {
    EXPECT_FALSE(Huawei::KivBaseHuaweiProxyManager::IsInitialized());
    // Static, because the factory below captures nothing and stays in the list after the test; the
    // reset at the end makes it return null from then on.
    static std::shared_ptr<Phone> phone;
    phone = std::make_shared<Phone>();
    KivBaseReflectionHelper::GetInterfaceImplementers<Huawei::IKivBaseHuaweiProxy>() = {{"Phone", [] () -> std::shared_ptr<Huawei::IKivBaseHuaweiProxy> { return phone; }}};
    Huawei::KivBaseHuaweiProxyManager manager;
    manager.OnAccountSignIn.Add(this, &Proxies::HearSignIn);
    manager.AccountSignIn();
    // Nothing has been forwarded so far. A sign-in passes between OnInitialized(true) and
    // OnInitialized(false), so one of the three calls adds welcome.
    EXPECT_EQ(HEARD, "initialized ");
    phone->OnInitialized(true);
    manager.AccountSignIn();
    phone->OnInitialized(false);
    manager.AccountSignIn();
    EXPECT_EQ(HEARD, "initialized welcome ");
    phone.reset();
}
