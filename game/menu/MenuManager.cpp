#include "MenuManager.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/rewards/RewardOnRegisterAccount.h"
#include "game/house/rewards/RewardSystem.h"
#include "game/menu/rewards/RewardPopUp.h"
#include "game/menu/tiles/MenuTileDataManager.h"
#include "game/playables/session/adventure/Adventure.h"
#include "game/playables/session/adventure/AdventureDatabase.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/data/DefaultRewardsHelper.h"
#include "game/shell/data/JobOutfitEntry.h"
#include "game/shell/databases/JobDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/RewardDatabase.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"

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
    MessageCenter::Instance().RemoveEventListener(MessageID::Common_GotoPlayables, this, &MenuManager::GotoPlayables);
    if (_menuScrollView) _menuScrollView->Dispose();
    MenuTileDataManager::DestroySingleton();
}

void MenuManager::InitializeUI() {
    CheckGift();
    _menuScrollView->InitializeUI();
}

void MenuManager::CheckGift() {
    House::DefaultRewardsHelper::TrySetupDefaultRewards();
    if (House::RewardOnRegisterAccount::AccountRewardPending()) House::RewardOnRegisterAccount::GrantReward();
    if (!House::RewardSystem::lastRewardBox()) {
        const int last = Data::Manager::DataManager::Instance().CachedGameData().RemainRewardData.LastRwardId;
        GlobalVariables::Set(GlobalKeys::GiftIsUnlockable, Resource::RewardDatabase()->FindByID(last).Type == Data::RewardType::Furniture);
    }
    if (!GlobalVariables::Get<bool>(GlobalKeys::HasGift).value_or(false)) return;
    GameSession::LastCategoryEntered() = GameMenuCategoryType::Unassigned;
    const auto popUp = _rewardPopUpPrefab->Instantiate(&Object())->Get<RewardPopUp>();
    popUp->Initialize();
    popUp->Show();
}

static void ReportStart(const Data::MinigameEntry& entry) {
    using namespace Analytics;
    const bool isChinese = entry.MenuCategory == GameMenuCategoryType::ChineseVideos;
    const AnalEvent event = entry.StageCategory == StageCategory::Books ? AnalEvent::Book_Start
                          : entry.StageCategory != StageCategory::Tv ? AnalEvent::GameSession_Minigame_Start
                          : isChinese ? AnalEvent::Chinese_Video_Start : AnalEvent::TV_MibuTime_Start;
    AnalHelper::Log(event, {{AnalParam::EntrySource, ToText(Data::MinigameEntryType::Menu)}, {AnalParam::MinigameName, entry.MinigameName},
                            {AnalParam::StageCategory, ToText(entry.MenuCategory)}}, AnalyticsType::Dividi);
}

static void DressForWork(Data::MinigameType job) {
    for (const auto& outfit : Resource::JobDatabase()->GetJobOutfits(job)) {
        const Data::JobOutfitEntry entry = Data::MinigameTypeConstants::ConvertToJobOutfitEntry(outfit);
        MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_ChangeJobOutfit, entry, MessageReceiverID{outfit.ActorID});
    }
}

void MenuManager::GotoPlayables(Data::MinigameEntry entry) {
    ReportStart(entry);
    GameSession::LastCategoryEntered() = entry.MenuCategory;
    MessageCenter::Instance().TriggerEvent(MessageID::House_Confirm_GotoPlayables, entry);
    SceneArgs<Data::MinigameType>::Args() = entry.Type;             // the loader shows it
    const bool isJob = entry.StageCategory == StageCategory::Jobs, isGame = entry.StageCategory == StageCategory::Games;
    if (entry.StageCategory == StageCategory::Unassigned || entry.StageCategory == StageCategory::ComingSoon) return;
    if (isJob) {
        DressForWork(entry.Type);
        GameSession::Instance().StartJobSession(entry.Path, entry.Type);
    } else GameSession::Instance().StartSession(entry.Path, entry.SessionArgs);
    KwLoader::StartLoading() = true;
    KwLoader::UseLoaderType() = isGame || isJob ? LoaderType::From_Menu_To_Game : LoaderType::Generic;
    MessageCenter::Instance().TriggerEvent(MessageID::Common_GoingOutOfTheHouse);
    SceneSwitcher::SwitchScene(isJob ? SceneID::Jobs : SceneID::Playables);
}

void MenuManager::ShowMainPage() {
    Data::MinigameEntry main;
    main.MenuCategory = GameMenuCategoryType::Main;
    MessageCenter::Instance().TriggerEvent(MessageID::Common_Switch_Menu, main);
}

void MenuBackFlowManager::GoBack() {
    const GameMenuCategoryType page = _menuManager->CurrentCategoryType();
    const double now = World::Get().time.now;
    const bool isSoon = now - std::exchange(_intervalTime, now) <= COOLDOWN_BACK_SPLASHSCREEN;
    if (page == GameMenuCategoryType::Main) {
        if (!isSoon) MessageCenter::Instance().TriggerEvent(MessageID::Common_GoToSplashScreen);
    } else if (_menuRootMove && _menuRootMove->IsRootUp()) _menuRootMove->MoveDown();
    else MenuManager::ShowMainPage();
}

}
