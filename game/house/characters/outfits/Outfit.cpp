/*
 * Carries a change of clothes from message to model, and runs the closet around it. Outfit hears
 * the messages sent to its actor's id and hands the result to Dressed; OutfitComment answers a
 * related message with a dialogue, and KivoHatHelper follows the hat that is worn.
 * ClosetController records the changes while the closet is open and logs them when it closes.
 * ComeToClosetBroadcaster brings the actor there, waiting for hand and camera and repeating the
 * call as a reminder.
 */
#include "Outfit.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "game/core/helpers/CameraExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/characters/dialogue/Broadcasters.h"
#include "game/house/characters/states/HandStates.h"
#include "game/house/characters/states/WalkingStates.h"
#include "game/house/characters/triggers/SignalTriggers.h"
#include "game/house/characters/walking/ItemToReachInfo.h"
#include "game/house/world/camera/CameraController.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/scenes/KwLoader.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
using Data::RewardDatas, Data::RewardType;
COMPONENT(Outfit);
COMPONENT(OutfitComment);
COMPONENT(KivoHatHelper);
COMPONENT(ClosetController);
COMPONENT(ComeToClosetBroadcaster);
COMPONENT(OnPutInClosetNotifier);

static constexpr float FALLS = 3;                   // units
static constexpr char CHANGE_OOUTFIT_SFX[] = "S_Boat_Scroll_Deploy";

void Outfit::OnStart() {
    _actorBridge = Get<ActorBridge>();
    Listen(true);
}

void Outfit::OnDestroy() {
    // Without a bridge OnStart has not run, and there is no actor id to unhook from.
    if (_actorBridge) Listen(false);
}

SceneObject& Outfit::Model() const { return _actorBridge->Model()->Object(); }

void Outfit::Listen(bool isOn) {
    // Adding and removing share this list, so that each listener is taken off with the same
    // message, action and id it was added with.
    const auto hear = [&]<class... Args>(MessageID message, void (Outfit::*action)(Args...), MessageReceiverID id) {
        if (isOn) MessageCenter::Instance().AddUniqueEventListener(message, this, action, id);
        else MessageCenter::Instance().RemoveEventListener(message, this, action, id);
    };
    const MessageReceiverID id{_actorBridge->ActorId()};
    hear(MessageID::Gameplay_ChangeOutfit, &Outfit::ChangeOutfit, id);
    hear(MessageID::Gameplay_ChangeJobOutfit, &Outfit::ChangeJobOutfit, id);
    using Core::SceneManagment::KwLoader, Core::SceneManagment::LoaderType;
    // Added only on arrival from the menu, but removed whatever the loader type is by then.
    if (!isOn || KwLoader::UseLoaderType() == LoaderType::From_Menu_To_House) hear(MessageID::House_CaughtHatFromSplashScreen, &Outfit::Arrive, {});
}

void Outfit::Arrive() {
    bool isDressed = false;
    for (const RewardType kind : {RewardType::Clothes, RewardType::Hat})
        if (Worn(kind) != RewardDatas::NULL_REWARD_ID) {
            isDressed = true;
            // Puts the NULL_REWARD_ID look on first, so that there is something to change when the
            // actor becomes idle. What is equipped stays as it is in the data.
            Model().Get<Dressed>()->PutOn(Dressed::Find(_actorBridge->ActorId(), kind, RewardDatas::NULL_REWARD_ID));
        }
    if (isDressed) _actorBridge->Actor()->OnBecomeIdle.Add(this, &Outfit::DressUp);
    MessageCenter::Instance().RemoveEventListener(MessageID::House_CaughtHatFromSplashScreen, this, &Outfit::Arrive);
}

int Outfit::Worn(RewardType kind) const { return Data::Manager::DataManager::Instance().CachedGameData().GetRewardDatas(_actorBridge->ActorId()).GetEquipped(kind); }

void Outfit::DressUp() {
    const bool hasHat = Worn(RewardType::Hat) != RewardDatas::NULL_REWARD_ID;
    _actorBridge->Actor()->OnBecomeIdle.Add(this, &Outfit::ChangeOutfitToEquipped);       // also if something comes between
    // A hat decides: with hat and clothes both equipped the hat state is taken, and the clothes
    // state only when there is no hat.
    _actorBridge->Actor()->ChangeState(hasHat ? _actorBridge->CatchHatSate() : _actorBridge->WearOutfitState());
}

void Outfit::ChangeOutfitToEquipped() { Model().Get<Dressed>()->Refresh(); }

void Outfit::DropHat() {
    const auto puppet = Model().Get<Puppet>();
    puppet->Wear("");
    SceneObject& hat = World::Get().MakeObject(Model(), "Hat");
    hat.SetWorldPosition(puppet->Slot("hat").WorldPosition() + Vec3(0, FALLS, 0));
    // The art comes from the equipped id and not from the model, which Arrive has put into the
    // NULL_REWARD_ID look. The id must therefore belong to a hat.
    hat.Add<Sprite>()->art = Dressed::Find(_actorBridge->ActorId(), RewardType::Hat, Worn(RewardType::Hat)).Hat->HatAsset;
    puppet->Catch(hat);
}

void Outfit::PutAllOn() {
    ChangeOutfitToEquipped();
    if (_effectController) _effectController->Play();
    Presentation::SoundManagerGame::PlaySfx(CHANGE_OOUTFIT_SFX, Object());
}

void Outfit::ChangeOutfit(OutfitEntry entry) {
    Model().Get<Dressed>()->PutOn(Dressed::Find(entry.ActorID, entry.OutfitType, entry.OutfitID));
    if (entry.OutfitType == RewardType::Clothes) {
        // The routine of the last change is stopped first, so two quick changes do not leave two
        // of them running on the same eyes.
        _stopEyeTrack.Stop();
        _stopEyeTrack = Start(_actorBridge->StopEyeTrack());
    }
    if (_effectController) _effectController->Play();
}

void Outfit::ChangeJobOutfit(Data::JobOutfitEntry entry) {
    Database::Base::HatEntry hat;
    Database::Base::ClothesEntry clothes;
    hat.HatAsset = entry.HatSVG;
    clothes.ClothesTexturePath = entry.ClothTexturePath;
    clothes.ClothesSvgAsset = entry.ClothSVG;
    const int id = _actorBridge->ActorId();
    // Starts from the NULL_REWARD_ID look and replaces only what the job brings: a job with
    // clothes but no hat asset gets that look's hat with its own clothes.
    auto wornHat = Dressed::Find(id, RewardType::Hat, RewardDatas::NULL_REWARD_ID), wornClothes = Dressed::Find(id, RewardType::Clothes, RewardDatas::NULL_REWARD_ID);
    // These pointers lead to locals, so nobody may keep them after this call returns.
    if (!hat.HatAsset.empty()) wornHat.Hat = &hat;
    if (!entry.ClothTexturePath.empty() || !entry.ClothSVG.empty()) wornClothes.Clothes = &clothes;
    Model().Get<Dressed>()->PutOn(wornHat);
    Model().Get<Dressed>()->PutOn(wornClothes);
}

// What it says

void OutfitComment::OnEnable() {
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Gameplay_ChangeOutfitComment, this, &OutfitComment::Comment, MessageReceiverID{Get<ActorBridge>()->ActorId()});
}

void OutfitComment::OnDisable() {
    MessageCenter::Instance().RemoveEventListener(MessageID::Gameplay_ChangeOutfitComment, this, &OutfitComment::Comment, MessageReceiverID{Get<ActorBridge>()->ActorId()});
}

void OutfitComment::Comment(OutfitEntry entry) {
    const auto outfit = Dressed::Find(entry.ActorID, entry.OutfitType, entry.OutfitID);
    // The piece's own comment goes before the default, and -1 stands for none: own 12 plays 12,
    // own -1 with default 7 plays 7, and two times -1 says nothing.
    const int own = outfit.Hat ? outfit.Hat->CommentDialogueID : outfit.Clothes ? outfit.Clothes->CommentDialogueID : -1;
    const int dialogue = own != -1 ? own : outfit.DefaultCommentDialogueID;
    if (dialogue != -1) Dialogue::AskForDialogue(dialogue);
}

// The cap

void KivoHatHelper::OnStart() {
    const int id = int(_kivoActorId);
    const SceneObject& model = Get<ActorBridge>()->Model()->Object();
    _puppet = model.Get<Puppet>();
    // The late update knows the cap by its art, so this has to be the same asset that the default
    // look puts on.
    _cap = Dressed::Find(id, RewardType::Hat, RewardDatas::NULL_REWARD_ID).Hat->HatAsset;
    isFacingRightSide = model.scale.x > 0;
    for (const auto& side : {_leftSideStripes, _rightSideStripes}) side->SetParent(_puppet->Slot("hat"));
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Gameplay_ActorDirectionChangedToRightSide, this, &KivoHatHelper::OnTurn, MessageReceiverID{id});
}

/// At once: not one frame shows the letter reversed.
void KivoHatHelper::OnTurn(bool isRight) {
    isFacingRightSide = isRight;
    OnLateUpdate();
}

/// Hats come from the closet and out of presents; in bed he wears none. Who shows his new clothes, or spins, turns the other side to the child.
void KivoHatHelper::OnLateUpdate() {
    const auto hat = _puppet->Hat();
    // A mirrored root turns the side round: facing right with a root scale of 1 shows the right
    // badge, with -1 the left one. Any other hat, or none, hides both.
    const bool isUsingDefaultHat = hat && hat->Get<Sprite>()->art == _cap, isRight = isFacingRightSide != (_puppet->Part("root")->scale.x < 0);
    _leftSideStripes->SetActive(isUsingDefaultHat && !isRight);
    _rightSideStripes->SetActive(isUsingDefaultHat && isRight);
}

// The closet

static constexpr MessageReceiverID BOTH[] = {{int(Actors::KIVO)}, {int(Actors::MIBU)}};

void ClosetController::OnCreate() {
    for (const auto id : BOTH) MessageCenter::Instance().AddEventListener(MessageID::Gameplay_ChangeOutfit, this, &ClosetController::RecordOutfitChangeForAnalytics, id);
}

void ClosetController::OpenCloset() {
    for (const auto& item : _outfitItems) item->Setup();
    // Changes heard before the opening are dropped, so only what happens in this visit is logged.
    _changed.clear();
    if (const auto camera = World::Get().First<CameraController>()) camera->ShowInItsRoom(Object());
}

// A later change overwrites the earlier one of the same actor and kind: hats 4 and then 9 leave a
// single event with 9.
void ClosetController::RecordOutfitChangeForAnalytics(OutfitEntry entry) { _changed[{entry.ActorID, entry.OutfitType}] = entry.OutfitID; }

void ClosetController::CloseCloset() {
    using namespace Analytics;
    for (const auto& [kind, id] : _changed) {
        const bool isHat = kind.second == RewardType::Hat;
        const AnalEvent event = kind.first == int(Actors::KIVO) ? isHat ? AnalEvent::HatChanged_Kivo : AnalEvent::ClothesChanged_Kivo : isHat ? AnalEvent::HatChanged_Mibu : AnalEvent::ClothesChanged_Mibu;
        AnalHelper::Log(event, {{AnalParam::OutfitID, std::to_string(id)}}, AnalyticsType::All);
    }
    _changed.clear();
    // Items that are not being dragged ignore this, so it takes back just what the child still
    // holds.
    for (const auto& item : _outfitItems) item->MoveBackCloset();
}

void OnPutInClosetNotifier::OnEnable() {
    MessageCenter::Instance().TriggerEvent(_messageId);
    _onEnable();
}

// Come here

static constexpr double REMINDS = 1;                // seconds

bool ComeToClosetBroadcaster::HasToWait() const {
    const auto body = ActorBridge::GetActor(int(_actor));
    const auto state = body ? body->Actor()->CurrentState() : nullptr;
    const auto camera = World::Get().First<CameraController>();
    // An actor that is absent or has no state gives no reason to wait; then the camera alone
    // decides.
    return (camera && camera->IsMoving()) || (state && (dynamic_cast<DraggedState*>(state.Get()) || dynamic_cast<DroppingState*>(state.Get())));
}

void ComeToClosetBroadcaster::Broadcast(bool come) {
    // A new call replaces the old one: a waiting call must not come through afterwards with the
    // old value of come, nor may its reminder go on. With come false no new reminder starts.
    _later.Stop();
    _reminder.Cancel();
    if (come) _reminder = Every(REMINDS, REMINDS, this, &ComeToClosetBroadcaster::Remind);
    if (HasToWait()) _later = Start(CallLater(come));
    else Call(come);
}

/// Not when the child has scrolled on: there they keep it company.
void ComeToClosetBroadcaster::Remind() {
    const auto body = ActorBridge::GetActor(int(_actor));
    if (!Core::Helpers::Extensions::Vector3Extensions::IsInsideCameraX(Object().WorldPosition(), *Camera::Main(), 0)) return;
    // Only an actor idling in its comfort zone is called again, so one that is still walking or
    // dressing is not disturbed.
    if (body && dynamic_cast<IdleOnComfortZoneState*>(body->Actor()->CurrentState().Get()) && !HasToWait()) Call(true);
}

void ComeToClosetBroadcaster::GoToDressingState() {
    // A state without this trigger cannot lead to dressing, and the request is dropped.
    if (const auto way = ActorBridge::GetActor(int(_actor))->Actor()->CurrentState()->GetTrigger<DressingStateTrigger>()) way->GoToDressingState(Object());
}

Routine ComeToClosetBroadcaster::CallLater(bool come) {
    AWAIT(Until([this] { return !HasToWait(); }));
    Call(come);
}

void ComeToClosetBroadcaster::Call(bool come) {
    namespace CameraExtensions = Core::Helpers::Extensions::CameraExtensions;
    const auto camera = Camera::Main();
    const float middle = camera->Object().WorldPosition().x;
    Ref<SceneObject> nearest;
    for (const auto& point : _targetPoints) {
        const Vec3 at = point->WorldPosition();
        // The edges are taken at the depth of each point, as the visible width may differ with it.
        // A point right on an edge counts as outside.
        if (at.x <= CameraExtensions::GetWorldLeftEdge(*camera, at.z, 0).x || at.x >= CameraExtensions::GetWorldRightEdge(*camera, at.z, 0).x) continue;
        // On a tie the later point wins: with the middle at 0 and points at -3, 2 and -2, the
        // choice goes from -3 to 2 and ends at -2.
        if (!nearest || std::abs(at.x - middle) <= std::abs(nearest->WorldPosition().x - middle)) nearest = point;
    }
    // With no point in view nobody is called now; a running reminder tries again.
    if (!nearest) return;
    ItemToReachInfo place;
    place.Position = nearest->WorldPosition();
    place.Offset = _actorOffset;
    place.Come = come;
    place.ReachExactPosition = true;
    // The walk may outlast this component, so the callback holds a handle and tests it on arrival.
    place.OnPositionReached = [self = Ref(this)] { if (self) self->_onPositionReached(); };
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_ComeHereItemClicked, place, MessageReceiverID{int(_actor)});
}

}
