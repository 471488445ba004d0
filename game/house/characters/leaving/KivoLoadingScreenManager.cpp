/*
 * Brings Kivo out of the house into a game. GotoPlayables chooses between Walk and Play by the
 * game's category. Both start with Prepare, which takes input, menu and camera control away, then
 * move Kivo or the camera while the background turns white, and end in Leave. That calls the ready
 * callback and waits for the loader; if the house is still there afterwards, StayAtHome gives back
 * what was taken. Meanwhile _isLeaving turns further requests down.
 */
#include "KivoLoadingScreenManager.h"
#include "common/input/KivInput.h"
#include "common/input/KivRaycaster.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/CameraExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/characters/menu/UiCharacterCamera.h"
#include "game/playables/session/Departure.h"
#include "game/shell/data/HouseTypes.h"
#include "game/shell/scenes/SceneFader.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using Core::SceneManagment::KwLoader, Core::SceneManagment::SceneFader;
COMPONENT(KivoLoadingScreenManager);

static constexpr float MENU_LEAVES = 0.35f;         // seconds; he sets out behind it
static constexpr float COMES = 0.4f;                // until the picture of the game is there

void KivoLoadingScreenManager::OnCreate() { MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_GotoPlayables, this, &KivoLoadingScreenManager::GotoPlayables); }
void KivoLoadingScreenManager::GotoPlayables(Data::MinigameEntry entry) {
    if (_isLeaving || entry.StageCategory == StageCategory::Unassigned || entry.StageCategory == StageCategory::ComingSoon) return;
    MessageCenter::Instance().TriggerEvent(MessageID::House_Start_GotoPlayables, std::shared_ptr<Data::IEntry>(std::make_shared<Data::MinigameEntry>(entry)));
    // Holds a copy of the entry, because it runs only after the animation, long after this method
    // has returned.
    const Ready ready = [entry] { Playables::Departure::LeaveFor(entry, Data::MinigameEntryType::Dialogue, Core::SceneManagment::SceneID::House); };
    const auto timeline = _timelines.find(entry.StageCategory);
    // A timeline goes first. Without one, he walks on into Games, but for other categories he
    // stops and turns white.
    if (timeline == _timelines.end()) StartLoadingAnimation(ready, entry.StageCategory == StageCategory::Games);
    else StartLoadingTimeline(timeline->second, ready);
}

void KivoLoadingScreenManager::StartLoadingAnimation(Ready ready, bool keepsWalking) { Start(Walk(std::move(ready), keepsWalking)); }
void KivoLoadingScreenManager::StartLoadingTimeline(std::string timeline, Ready ready) { Start(Play(std::move(timeline), std::move(ready))); }

void KivoLoadingScreenManager::DisableStateKivo() {
    _kivo = ActorBridge::GetActor(int(Actors::KIVO));
    // Bound to this object; StayAtHome enables it again with the same one.
    KivInput::Instance()->DisableInput(*this);
    _kivo->Actor()->DisableActor();
    _kivo->Actor()->RemoveHideGameMenuListener();
}

void KivoLoadingScreenManager::Prepare() {
    _isLeaving = true;
    // Before House_HideGameMenu is sent, since it takes Kivo's own listener for that away. It also
    // sets _kivo, which all the rest relies on.
    DisableStateKivo();
    MessageCenter::Instance().TriggerEvent(MessageID::House_HideGameMenu);
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraZoomIn);
    _kivRaycastCamera->SetEnabled(false);
    _uiSections->SetActive(false);
    // Walk and Play move this object with tweens, so the controller must not steer it as well.
    _cameraController->SetEnabled(false);
    if (!_kivo->IsIn(VisibilityZone::CAMERA)) {     // behind the menu nobody sees how he comes
        _kivo->Actor()->GoToFloor(_cameraController->CurrentFloorLevelID());
        _kivo->PlaceToX(_cameraController->Object());
    }
}

void KivoLoadingScreenManager::OnLateUpdate() {
    // Also guards _kivo: the routines turn this camera on only after Prepare has found him.
    if (!_loadingCamera->IsEnabled()) return;
    UiCharacterCamera::SetOwnLayer(_kivo->Object());        // he may have changed his clothes
    const Camera& eye = *_cameraController->Camera;
    // Position, size and width follow the main camera, so that Kivo over the white stands exactly
    // where the house shows him.
    _loadingCamera->Object().SetWorldPosition(eye.Object().WorldPosition());
    _loadingCamera->size = eye.size;
    _loadingCamera->width = eye.width;
}

Routine KivoLoadingScreenManager::Walk(Ready ready, bool keepsWalking) {
    Prepare();
    AWAIT(Seconds(MENU_LEAVES));
    const Camera& eye = *_cameraController->Camera;
    const Vec3 here = _kivo->Object().WorldPosition();
    // From the middle of the picture to a point _percentageToWalk left of it. In a view 20 units
    // wide with 0.1, that point is 8 units from the left edge, so the way is 2.
    const float way = eye.Object().WorldPosition().x - Core::Helpers::Extensions::CameraExtensions::GetWorldLeftEdge(eye, here.z, 0.5f - _percentageToWalk).x;
    // He walks towards the middle of the floor: with its centre at 0, from 5 he goes to 3, and
    // from -5 to -3. Exactly at the centre he goes right.
    const float end = here.x > CameraFloorLevelContainer::GetFloorCenter(_kivo->Actor()->CurrentFloor).x ? here.x - way : here.x + way;
    // The walk's length also times the white and the camera, so that all three end together.
    const float seconds = _kivo->WalkToX(end);
    if (keepsWalking) _kivo->DoWalkingAnimationIndefinetely(true);
    _loadingCamera->SetEnabled(keepsWalking);
    To(*_whiteBackground, _whiteBackground->color.a, 1, seconds);
    To(_cameraController->Object(), _cameraController->Object().position.x, end, seconds).Ease(Ease::InOutSine);
    AWAIT(Seconds(seconds));
    if (keepsWalking) {
        _kivo->StopMovingButKeepWalking();
        // Not awaited: it waits for a SceneFader, while ready, which begins the switch, is only
        // called in Leave below. The side is 1 if he walks right, -1 if left.
        _following = Start(Follow(end > here.x ? 1 : -1));
    }
    AWAIT(Leave(ready));
}

Routine KivoLoadingScreenManager::Follow(float side) {
    AWAIT(Until([] { return bool(World::Get().First<SceneFader>()); }));
    World::Get().First<SceneFader>()->SlideInLoadingImage(side, COMES);
}

Routine KivoLoadingScreenManager::Play(std::string timeline, Ready ready) {
    Prepare();
    AWAIT(To(_cameraController->Object(), _cameraController->Object().position.x, _kivo->Object().WorldPosition().x, TIME_TO_CENTER_CAMERA_BEFORE_TIMELINE).Over());
    _loadingCamera->SetEnabled(true);
    // At 0 seconds there is nothing to wait for, and he leaves without the white.
    if (const double seconds = _kivo->PlayTimeline(timeline)) {
        To(*_whiteBackground, _whiteBackground->color.a, 1, TIME_TO_FINISH_TIMELINE);
        // A timeline of 1.2 seconds still waits the 2 that the white needs; one of 5 waits all 5.
        AWAIT(Seconds(std::max(seconds, double(TIME_TO_FINISH_TIMELINE))));         // whatever becomes of him behind the white
    }
    AWAIT(Leave(ready));
}

/// Goes on only if the other scene could not be brought.
Routine KivoLoadingScreenManager::Leave(Ready ready) {
    ready();
    // Gives the loading that ready asked for a frame to begin; asked too early, IsLoading could
    // still say no and StayAtHome would follow at once.
    AWAIT(NextFrame());
    AWAIT(Until([] { return !KwLoader::IsLoading(); }));
    StayAtHome();
}

void KivoLoadingScreenManager::StayAtHome() {
    _isLeaving = false;
    // It may still be waiting for a fader, and would slide the picture in during some later change
    // of scene.
    _following.Stop();
    _loadingCamera->SetEnabled(false);
    _whiteBackground->color.a = 0;
    _cameraController->SetEnabled(true);
    _uiSections->SetActive(true);
    _kivRaycastCamera->SetEnabled(true);
    _kivo->StopWalking();
    if (const auto& stage = _kivo->Model()->Stage()) stage->SetEnabled(true);
    _kivo->Actor()->AddHideGameMenuListener();
    _kivo->Actor()->EnableActor();
    KivInput::Instance()->EnableInput(*this);
}

}
