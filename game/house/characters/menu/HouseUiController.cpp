/*
 * Opens the game menu unasked on two of the ways into the house. Both components start from
 * House_UI_Initialized: a deep link to the menu opens it at once, while arrival from the menu
 * starts a routine that waits and then looks whether the menu is still wanted. To open it is to
 * send House_ShowGameMenu, and the second component listens to that same message to note in Run
 * that the menu has been open.
 */
#include "HouseUiController.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "framework/services/popup/KivGenericPopupUI.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/rewards/RewardOnRegisterAccount.h"
#include "game/house/world/items/DraggingItemManager.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "game/shell/data/HouseTypes.h"
#include "game/shell/scenes/KwLoader.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using Core::SceneManagment::KwLoader, Core::SceneManagment::LoaderType;
COMPONENT(HouseUiController);
COMPONENT(ShowUIFirstTimeOnHouse);

static void ShowGameMenu() {
    MessageCenter::Instance().TriggerEvent(MessageID::House_ShowGameMenu);
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraZoomOut);
}

void HouseUiController::OnCreate() { MessageCenter::Instance().AddUniqueEventListener(MessageID::House_UI_Initialized, this, &HouseUiController::ShowHouseUI); }

void HouseUiController::ShowHouseUI() {
    if (KwLoader::UseLoaderType() == LoaderType::From_DeepLink_To_Menu) ShowGameMenu();
}

// The first time

namespace { struct Run { bool UIWasOpen = false; }; }

void ShowUIFirstTimeOnHouse::OnCreate() {
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_UI_Initialized, this, &ShowUIFirstTimeOnHouse::Begin);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_ShowGameMenu, this, &ShowUIFirstTimeOnHouse::MarkUIAsOpened);
    KivInput::Instance()->OnTouchDown.Add(this, &ShowUIFirstTimeOnHouse::OnTouchDown);
}

void ShowUIFirstTimeOnHouse::MarkUIAsOpened() { The<Run>().UIWasOpen = true; }

void ShowUIFirstTimeOnHouse::Begin() {
    // With an account reward pending the routine is not started at all, rather than put off.
    if (KwLoader::UseLoaderType() == LoaderType::From_Menu_To_House && !RewardOnRegisterAccount::AccountRewardPending()) Start(ShowUIForFirstTime());
}

static bool GiftWaits() { return Dialogue::GlobalVariables::Get<bool>(GlobalKeys::GiftWaits).value_or(false); }
static bool IsQuiet() {
    // A gift variable that was never set counts as no gift.
    if (GiftWaits() || World::Get().First<KivGenericPopupUI>()) return false;
    return ActorBridge::GetActor(int(Actors::KIVO))->IsIdleState() && !DraggingItemManager::Instance().LastDraggable();
}

Routine ShowUIFirstTimeOnHouse::ShowUIForFirstTime() {
    AWAIT(Seconds(_heroesFirst));
    AWAIT(Until(IsQuiet));
    // Both flags are read after the waiting, so a touch or an opened menu at second 2 of the 4
    // still keeps this one from opening.
    if (!The<Run>().UIWasOpen && !_wasTouched) ShowGameMenu();
}

}
