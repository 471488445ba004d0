#include "HouseUiController.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/rewards/RewardOnRegisterAccount.h"
#include "game/house/world/items/DraggingItemManager.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "game/shell/data/HouseTypes.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/startup/UpdateAppTipsManager.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
using Core::SceneManagment::KwLoader, Core::SceneManagment::LoaderType;
COMPONENT(HouseUiController);

namespace { struct Run { bool wasMenuOpen = false; }; }

void HouseUiController::OnCreate() {
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_UI_Initialized, this, &HouseUiController::ShowHouseUI);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_ShowGameMenu, this, &HouseUiController::MarkUIAsOpened);
    KivInput::Instance()->OnTouchDown.Add(this, &HouseUiController::OnTouchDown);
}

void HouseUiController::MarkUIAsOpened() { The<Run>().wasMenuOpen = true; }

static void ShowGameMenu() {
    MessageCenter::Instance().TriggerEvent(MessageID::House_ShowGameMenu);
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraZoomOut);
}

void HouseUiController::ShowHouseUI() {
    if (!Core::StartUp::UpdateAppTipsManager::Offer(_updateAppPopUp) && _isFirstFeaturePopUp && !The<Settings>().Number(FEATURE_POP_UP))
        MessageCenter::Instance().TriggerEvent(MessageID::DES_PopUp, _featurePopUp, MessageReceiverID::DES_MESSAGE);
    if (KwLoader::UseLoaderType() == LoaderType::From_DeepLink_To_Menu) ShowGameMenu();
    else if (KwLoader::UseLoaderType() == LoaderType::From_Menu_To_House && !RewardOnRegisterAccount::AccountRewardPending()) Start(ShowUIForFirstTime());
}

static bool GiftWaits() { return Dialogue::GlobalVariables::Get<bool>(GlobalKeys::GiftWaits).value_or(false); }
static bool IsQuiet() { return !GiftWaits() && ActorBridge::GetActor(int(Actors::KIVO))->IsIdleState() && !DraggingItemManager::Instance().LastDraggable(); }

Routine HouseUiController::ShowUIForFirstTime() {
    AWAIT(Seconds(_heroesFirst));
    AWAIT(Until(IsQuiet));
    if (!The<Run>().wasMenuOpen && !_wasTouched) ShowGameMenu();
}

}
