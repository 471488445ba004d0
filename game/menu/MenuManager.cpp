/*
 * Prepares the menu, shows a waiting present, and turns requests for a game or for the way back
 * into departures and messages. InitializeUI deals with the present before it builds the pages,
 * because the present decides which page they open on. The back button works from the page that is
 * shown and the state of the films, and it reaches the pages through a message.
 */
#include "MenuManager.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/rewards/RewardOnRegisterAccount.h"
#include "game/house/rewards/RewardSystem.h"
#include "game/menu/rewards/RewardPopUp.h"
#include "game/menu/tiles/MenuTileDataManager.h"
#include "game/playables/session/Departure.h"
#include "game/playables/session/adventure/Adventure.h"
#include "game/playables/session/adventure/AdventureDatabase.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/data/DefaultRewardsHelper.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/RewardDatabase.h"

namespace KivoWorld::Menu {

using namespace Core::Messaging;
using namespace Core::SceneManagment;
using Data::Manager::GameSession, House::Dialogue::GlobalVariables, House::Database::Resource;
COMPONENT(MenuManager);
COMPONENT(MenuBackFlowManager);

void MenuManager::OnCreate() {
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_GotoPlayables, this, &MenuManager::GotoPlayables);
    Playables::AdventureDatabase::Initilized();
    Playables::Adventure::DestroySingleton();
}

void MenuManager::OnDestroy() {
    if (_menuScrollView) _menuScrollView->Dispose();
    MenuTileDataManager::DestroySingleton();
}

void MenuManager::InitializeUI() {
    // Must stay first: a present clears the last category entered, and the scroll view reads that
    // when it chooses its first page.
    CheckGift();
    _menuScrollView->InitializeUI();
}

void MenuManager::CheckGift() {
    House::DefaultRewardsHelper::TrySetupDefaultRewards();
    if (House::RewardOnRegisterAccount::AccountRewardPending()) House::RewardOnRegisterAccount::GrantReward();
    // Without a last reward box the flag is worked out anew from the last reward: true for
    // furniture, false for other types.
    if (!House::RewardSystem::lastRewardBox()) {
        const int last = Data::Manager::DataManager::Instance().CachedGameData().RemainRewardData.LastRwardId;
        GlobalVariables::Set(GlobalKeys::GiftIsUnlockable, Resource::RewardDatabase()->FindByID(last).Type == Data::RewardType::Furniture);
    }
    // A key that was never set counts as no present.
    if (!GlobalVariables::Get<bool>(GlobalKeys::HasGift).value_or(false)) return;
    // The menu then opens on its first page and not on the one the child came from.
    GameSession::LastCategoryEntered() = GameMenuCategoryType::Unassigned;
    const auto popUp = _rewardPopUpPrefab->Instantiate(&Object())->Get<RewardPopUp>();
    popUp->Initialize();
    popUp->Show();
}

void MenuManager::GotoPlayables(Data::MinigameEntry entry) {
    Playables::Departure::LeaveFor(entry, Data::MinigameEntryType::Menu, SceneID::Menu);
}

// Only the category of the entry is filled in, as that is what the scroll view reads. It ignores
// the message while a page is being dragged.
void MenuManager::ShowMainPage() {
    Data::MinigameEntry main;
    main.MenuCategory = GameMenuCategoryType::Main;
    MessageCenter::Instance().TriggerEvent(MessageID::Common_Switch_Menu, main);
}

void MenuBackFlowManager::GoBack() {
    const GameMenuCategoryType page = _menuManager->CurrentCategoryType();
    const double now = World::Get().time.now;
    // Each press restarts the wait, whatever page it was made on. A press at 10.0 that leads to
    // the main page makes one at 11.0 too soon, while one at 13.0 goes to the title screen.
    const bool isSoon = now - std::exchange(_intervalTime, now) <= COOLDOWN_BACK_SPLASHSCREEN;
    if (page == GameMenuCategoryType::Main) {
        // IsRootUp changes when a move begins, not when it ends. A second press during the
        // lowering therefore finds it false and is held back by IsOnItsWay.
        if (!isSoon) MessageCenter::Instance().TriggerEvent(MessageID::Common_GoToSplashScreen);
    } else if (_menuRootMove && _menuRootMove->IsRootUp()) _menuRootMove->MoveDown();
    else if (!_menuRootMove || !_menuRootMove->IsOnItsWay()) MenuManager::ShowMainPage();       // a double tap closes the films, no more
}

}
