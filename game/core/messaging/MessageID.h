/*
 * Lists the messages as rows of name, number and carried types, in one macro that takes another
 * macro and applies it to each row. Whoever expands it decides what a row becomes, so the enum and
 * the type texts come from the same rows and can't drift apart. The third column is plain text
 * which the compiler doesn't hold against a listener's signature. MessageCenter compares the
 * values at dispatch instead, by count and type, so a row, its senders and its listeners have to
 * be changed together. No row names more than two types, which is also the most that TriggerEvent
 * sends.
 */
#pragma once
#include "engine/data/Enum.h"

/// Every message of the game by its number, which stands in scenes and assets and never moves, and what it carries: the types that
/// its listeners take. "Object" is any object, component or asset, or nothing.
#define MESSAGE_IDS(MESSAGE) \
    MESSAGE(None, 0, "") \
    MESSAGE(Common_GotoHouse, 1001, "MinigameEntry") \
    MESSAGE(Common_GotoPlayables, 1002, "MinigameEntry") \
    MESSAGE(Common_GotoMenu, 1003, "") \
    MESSAGE(Common_ReferralStateChanged, 1006, "") \
    MESSAGE(Common_ReferralRequested, 1007, "") \
    MESSAGE(Common_PausePopUp, 1008, "") \
    MESSAGE(Common_ResumePopUp, 1009, "") \
    MESSAGE(Common_GoToSplashScreen, 1010, "") \
    MESSAGE(Common_GoingBack, 1011, "") \
    MESSAGE(Common_GotoAvdenture, 1012, "MinigameEntry") \
    MESSAGE(Common_GoingOutOfTheHouse, 1013, "") \
    MESSAGE(Common_Switch_Menu, 1014, "MinigameEntry") \
    MESSAGE(Common_Switch_Menu_Bar, 1015, "GameMenuCategoryType") \
    MESSAGE(Common_Playables_Ready, 1016, "") \
    MESSAGE(Common_Message_Forward, 1017, "") \
    MESSAGE(Common_Message_ForwardWithArg, 1018, "") \
    MESSAGE(Common_Hint_DraggingItem, 1019, "DraggableBase") \
    MESSAGE(Common_Hint_StopDraggingItem, 1020, "DraggableBase") \
    MESSAGE(Common_Panter_SquidTapped, 1021, "Squid") \
    MESSAGE(Common_Panter_SelectColor, 1022, "ColorId") \
    MESSAGE(Common_AdventureGotoPlayables, 1023, "") \
    MESSAGE(House_ShowGameMenu, 2003, "") \
    MESSAGE(House_HideGameMenu, 2004, "") \
    MESSAGE(House_MenuOnReachedPage, 2007, "int") \
    MESSAGE(House_CameraVerticalMoveStart, 2010, "") \
    MESSAGE(House_CameraVerticalMoveEnd, 2011, "Object") \
    MESSAGE(House_CaughtHatFromSplashScreen, 2012, "") \
    MESSAGE(House_GameMenuTargetLocation, 2013, "Vec3") \
    MESSAGE(House_ResetUICamera, 2014, "Vec3, int") \
    MESSAGE(House_OnGameMenuOpened, 2018, "") \
    MESSAGE(House_Start_GotoPlayables, 2020, "IEntry") \
    MESSAGE(House_Confirm_GotoPlayables, 2021, "MinigameEntry") \
    MESSAGE(House_UI_Initialized, 2022, "") \
    MESSAGE(House_TriggerOnEnterHouseEvent, 2024, "") \
    MESSAGE(House_UpdateNewTagStateInMenu, 2027, "BaseTileEntry") \
    MESSAGE(House_PutInClosetFinishes, 2028, "") \
    MESSAGE(House_CameraZoomIn, 2029, "") \
    MESSAGE(House_CameraZoomOut, 2030, "") \
    MESSAGE(House_CameraToHouseAreaDirection, 2031, "Directions") \
    MESSAGE(House_OnCameraReachHouseArea, 2032, "HouseArea") \
    MESSAGE(House_CameraToHouseArea, 2033, "HouseArea") \
    MESSAGE(House_UI_Open_Collection, 2035, "") \
    MESSAGE(House_UI_Close_Collection, 2036, "") \
    MESSAGE(House_UI_Switch_Furniture, 2037, "int") \
    MESSAGE(House_OnDraggingThrowables, 2038, "bool") \
    MESSAGE(House_OnDraggingActor, 2039, "bool") \
    MESSAGE(House_CameraSnapToPosition, 2040, "Vec3") \
    MESSAGE(House_OpenCloset, 2041, "") \
    MESSAGE(House_MoveActorsToFloor, 2042, "int") \
    MESSAGE(Gameplay_ComeHereItemClicked, 3001, "ItemToReachInfo") \
    MESSAGE(Gameplay_DarkenAmbientLight, 3002, "AffectAmbientEntry, bool") \
    MESSAGE(Gameplay_BrightenAmbientLight, 3003, "AffectAmbientEntry, bool") \
    MESSAGE(Gameplay_CameraMovingEnds, 3004, "int") \
    MESSAGE(Gameplay_DialogueRequired, 3005, "DialogueGraph") \
    MESSAGE(Gameplay_Bark, 3006, "int") \
    MESSAGE(Gameplay_StartActivity, 3007, "BaseActivity") \
    MESSAGE(Gameplay_StopActivity, 3008, "") \
    MESSAGE(Gameplay_ActivityActor, 3009, "BaseActivity") \
    MESSAGE(Gameplay_ActorDirectionChangedToRightSide, 3010, "bool") \
    MESSAGE(Gameplay_DialogueStarted, 3011, "") \
    MESSAGE(Gameplay_DialogueEnds, 3012, "") \
    MESSAGE(Gameplay_GoToItemCancelled, 3013, "") \
    MESSAGE(Gameplay_CameraChangedFloor, 3014, "") \
    MESSAGE(Gameplay_ChangeOutfit, 3015, "OutfitEntry") \
    MESSAGE(Gameplay_ChangeJobOutfit, 3016, "JobOutfitEntry") \
    MESSAGE(Gameplay_ChangeOutfitComment, 3017, "OutfitEntry") \
    MESSAGE(Gameplay_FoodInMouthDectected, 3018, "") \
    MESSAGE(Gameplay_DraggableTriggerSlotCorrect, 3019, "BcSlot") \
    MESSAGE(Gameplay_DraggableTriggerSlotWrong, 3020, "BcSlot") \
    MESSAGE(GamePlay_Tangram_Piece_PickUp, 3021, "TangramDraggable") \
    MESSAGE(GamePlay_Tangram_Piece_PutDown, 3022, "TangramDraggable") \
    MESSAGE(GamePlay_Tangram_Piece_FallApart, 3023, "TangramShape") \
    MESSAGE(GamePlay_OnReplayPopup, 3024, "bool") \
    MESSAGE(GamePlay_RewardCartoonOnScreen, 3025, "bool") \
    MESSAGE(GamePlay_MinigameLevelOnGoing, 3026, "bool") \
    MESSAGE(GamePlay_MoveToNextPage, 3027, "") \
    MESSAGE(GamePlay_MoveToLastPage, 3028, "") \
    MESSAGE(GamePlay_CompleteTransition, 3029, "") \
    MESSAGE(Jobs_Kitchen_Stop_Spray, 4002, "") \
    MESSAGE(Jobs_Kitchen_Click_Sprayer, 4003, "SprayPaintItem") \
    MESSAGE(Jobs_Kitchen_Update_Spray, 4004, "Vec2") \
    MESSAGE(Jobs_Kitchen_Try_StartSpray, 4005, "") \
    MESSAGE(Jobs_Kitchen_LaunchBlock, 4006, "") \
    MESSAGE(Jobs_Kitchen_LaunchKivo, 4007, "BlockHasKivoTimeline") \
    MESSAGE(Jobs_Kitchen_Try_Click_Sprayer, 4009, "SprayPaintItem") \
    MESSAGE(Jobs_Doctor_Drag_Medicine_Start, 4010, "MedicineDragItem") \
    MESSAGE(Jobs_Doctor_Drag_Medicine_End, 4011, "MedicineDragItem") \
    MESSAGE(Jobs_Pizzeria_Cut_Complete, 4012, "") \
    MESSAGE(Jobs_Pizzeria_Automatic_Complete, 4013, "DraggableItem") \
    MESSAGE(Jobs_Pizzeria_Bake_Complete, 4014, "") \
    MESSAGE(Jobs_Actor_Feedback, 4997, "JobFeedback") \
    MESSAGE(Jobs_Actor_Barks, 4998, "JobTimeLineName") \
    MESSAGE(Jobs_Finished, 4999, "bool") \
    MESSAGE(SplashScreen_CompletedCharacterAnimation, 5001, "") \
    MESSAGE(SplashScreen_CompletedLoadMenu, 5002, "") \
    MESSAGE(SplashScreen_CompletedMoveUpCamera, 5003, "") \
    MESSAGE(SplashScreen_StartMovingDownCamera, 5004, "") \
    MESSAGE(SplashScreen_CompletedMoveDownCamera, 5005, "") \
    MESSAGE(SplashScreen_Show, 5006, "") \
    MESSAGE(SplashScreen_Hide, 5007, "") \
    MESSAGE(SplashScreen_StartCharacterAnimation, 5008, "") \
    MESSAGE(SplashScreen_CompletedLoadKivFramework, 5009, "") \
    MESSAGE(Menu_Appear_ValuePopup, 6001, "ValuePopupData") \
    MESSAGE(Menu_Show_Reward_Items, 6002, "int") \
    MESSAGE(Menu_Start_Appear_Chinese_Video, 6003, "MinigameEntry") \
    MESSAGE(Menu_End_Appear_Chinese_Video, 6004, "bool") \
    MESSAGE(Menu_Update_Chinese_Video_Data, 6005, "BaseTileEntry") \
    MESSAGE(DES_GiftReachFrontDoor, 10001, "") \
    MESSAGE(DES_EnableInput, 10002, "") \
    MESSAGE(DES_DisableInput, 10003, "") \
    MESSAGE(DES_KivoTalkAboutGift, 10004, "") \
    MESSAGE(DES_GiftReachFrontDoor_Book, 10005, "") \
    MESSAGE(DES_MoveKivoBesideDoor, 10006, "") \
    MESSAGE(DES_MoveCameraToCloset, 10007, "") \
    MESSAGE(DES_PutGiftIntoTheCloset, 10008, "") \
    MESSAGE(DES_GiftFlyToMenu, 10009, "") \
    MESSAGE(DES_GiftTakeMe, 10010, "") \
    MESSAGE(DES_WayPointPlaceTo, 10011, "") \
    MESSAGE(DES_LookAtMe, 10012, "") \
    MESSAGE(DES_CloseCloset, 10013, "") \
    MESSAGE(DES_MoveCameraTo2ndFloor, 10014, "") \
    MESSAGE(DES_KivoLookAtGift, 10015, "") \
    MESSAGE(DES_KivoStopLookingAt, 10016, "") \
    MESSAGE(DES_CharacterSoundMute, 10017, "Object") \
    MESSAGE(DES_CharacterSoundUnMute, 10018, "Object") \
    MESSAGE(DES_MoveMibuBesideDoor, 10019, "") \
    MESSAGE(DES_WayPointPlaceMibuTo, 10020, "") \
    MESSAGE(DES_ClosetIsClosed, 10021, "") \
    MESSAGE(DES_ClosetIsOpened, 10022, "") \
    MESSAGE(DES_MoveCameraTo1stFloor, 10023, "") \
    MESSAGE(DES_OpenGameMenu, 12001, "") \
    MESSAGE(DES_OpenGameMenuCompleted, 12002, "") \
    MESSAGE(DES_CloseGameMenu, 12003, "") \
    MESSAGE(DES_KivoCheckOutMenuButton, 12004, "") \
    MESSAGE(DES_CloseGameMenuCompleted, 12006, "") \
    MESSAGE(DES_PopUp, 13001, "Object") \
    MESSAGE(DES_DestroyPopUp, 13002, "Object") \
    MESSAGE(DES_House_BounceToys, 13003, "") \
    MESSAGE(DES_House_BounceBasket, 13004, "") \
    MESSAGE(DES_House_BouncePepper, 13005, "") \
    MESSAGE(DES_House_BounceGlobe, 13006, "") \
    MESSAGE(DES_House_BounceTelescope, 13007, "") \
    MESSAGE(DES_House_BounceSink, 13008, "") \
    MESSAGE(DES_House_MoveToToys, 13009, "") \
    MESSAGE(DES_House_MoveToBasket, 13010, "") \
    MESSAGE(DES_House_MoveToPepper, 13011, "") \
    MESSAGE(DES_House_MoveToGlobe, 13012, "") \
    MESSAGE(DES_House_MoveToTelescope, 13013, "") \
    MESSAGE(DES_House_MoveToSink, 13014, "") \
    MESSAGE(DES_UI_BounceMenuButton, 14001, "") \
    MESSAGE(DES_GamePlay_Show_NextButton, 16001, "") \
    MESSAGE(DES_GamePlay_Show_LanguageDropdown, 16002, "") \
    MESSAGE(DES_GamePlay_Hide_LanguageDropdown, 16003, "") \
    MESSAGE(DES_GamePlay_MoveTo_NextPage, 16004, "") \
    MESSAGE(DES_HideBackButton, 20001, "Object") \
    MESSAGE(DES_ShowBackButton, 20002, "Object") \
    MESSAGE(Glc_GotoGame, 30001, "") \
    MESSAGE(Glc_GotoSplashScreen, 30002, "")

namespace KivoWorld::Core::Messaging {

// Rows stand in rising order of number with gaps between them: 1003 is followed by 1006, and 10023
// by 12001. A number is therefore no index into the table, and a cast integer may hit no member.
// None is 0 and is what listeners and senders hold until a scene sets them. These numbers are
// apart from those of MessageReceiverID: 10000 there says who is meant, while 10001 here says what
// happened. For values other than references the type must match exactly, so a row with "bool" is
// not served by sending an int, and "Vec3, int" needs both values in that order.
ENUM_TABLE(MessageID, MESSAGE_IDS)

/// What listeners of a message take, as the table says; empty for a number that is no member.
std::string_view ArgumentsOf(MessageID message);

}
