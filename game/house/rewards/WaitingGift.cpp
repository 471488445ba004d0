/*
 * Lets the child open the box of rewards that wait at home and shows them one after another. Open
 * starts ShowThings, which takes the ids from the saved list; ShowThing presents each and either
 * has PutOn bring it to its hero or sends it to the menu. An id leaves the list only after its
 * thing was shown in view, so whatever was not seen is still waiting next time. RewardSystem's
 * current box carries the thing from the icon to the routines.
 */
#include "WaitingGift.h"
#include "RewardSystem.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include "game/core/helpers/CameraExtensions.h"
#include "game/core/helpers/GraphicHelper.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/GameRewardDatabase.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
COMPONENT(WaitingGift);

static constexpr float OPENS = 0.35f, RISES = 0.9f;         // seconds; units
static constexpr double IS_SEEN = 1.6, FLIES = 1;           // seconds
static constexpr float NEARLY = 0.15f;                      // a share of the screen: who sees half the box can open it
static constexpr float TO_A_HERO = 0.6f, ON_THE_HEAD = 0.5f;         // seconds; units

static auto& Waiting() { return Data::Manager::DataManager::Instance().CachedGameData().RemainRewardData; }

void WaitingGift::OnStart() {
    const bool waits = Waiting().RemainRewardCount() > 0;
    Dialogue::GlobalVariables::Set(GlobalKeys::GiftWaits, waits);
    // Without waiting rewards the box is not in the scene, and it does not listen to the camera
    // either.
    Object().SetActive(waits);
    if (!waits) return;
    MessageCenter::Instance().AddEventListener(MessageID::House_CameraZoomOut, this, &WaitingGift::OnZoomOut);
    MessageCenter::Instance().AddEventListener(MessageID::House_CameraZoomIn, this, &WaitingGift::OnZoomIn);
}

void WaitingGift::Open() {
    // A second tap does nothing, so ShowThings runs only once.
    if (std::exchange(_isOpen, true)) return;
    Dialogue::GlobalVariables::Set(GlobalKeys::HasGift, false);
    Waiting().LastRewardList.clear();                       // nobody needs to take them home any more
    RewardSystem::lastRewardBox() = nullptr;                // it may be the next one
    // Stops at the first id the game still knows: an unknown one leaves the current box null, and
    // the next is tried.
    for (const int id : Waiting().RemainRewardList)         // the hero who gets the first thing is glad of it
        if (!RewardSystem::lastRewardBox()) _thing->ShowIconByRewardId(id);
    _onOpened();
    Start(ShowThings());
}

bool WaitingGift::IsInView() const {
    return !_isFar && Core::Helpers::Extensions::Vector3Extensions::IsInsideCameraFrustum(Object().WorldPosition(), *Camera::Main(), -NEARLY);
}

/// Whoever leaves before all have been seen finds the others here.
Routine WaitingGift::ShowThings() {
    // Not awaited: the box shrinks while the first thing may already appear.
    To(*_box, _box->scale, Scale(Vec3(0)), OPENS).Ease(Ease::InBack);
    // ShowThing moves the thing, so each one needs this place to begin from again.
    const Vec3 place = _thing->Object().position;
    while (Waiting().RemainRewardCount() > 0) {
        AWAIT(Until([this] { return IsInView(); }));
        // ShowIconByRewardId keeps a current box and ignores the id, so without this the first
        // thing would be shown again and again.
        RewardSystem::lastRewardBox() = nullptr;
        _thing->ShowIconByRewardId(Waiting().RemainRewardList.front());
        if (RewardSystem::lastRewardBox()) AWAIT(ShowThing(place));         // else the game does not know it any more
        if (!IsInView()) continue;                          // the thing is shown again
        // Taken off and saved one by one, so that leaving after the second of three things leaves
        // one. An unknown id is dropped here without being shown.
        Waiting().TakeFirst();
        Data::Manager::DataManager::Instance().SaveData();
    }
    Dialogue::GlobalVariables::Set(GlobalKeys::GiftWaits, false);
    Object().SetActive(false);
}

Routine WaitingGift::ShowThing(Vec3 place) {
    const auto& box = *RewardSystem::lastRewardBox();
    const int id = box.ContentID;
    // Unlockables get an empty result, so no hero matches and they fly to the menu.
    const auto reward = box.Type == Data::GameRewardType::ActorReward ? Database::Resource::RewardDatabase()->FindByID(id) : Database::RewardDatabase::Result();
    SceneObject& thing = _thing->Object();
    thing.SetActive(true);
    thing.position = place;
    Core::Helpers::GraphicHelper::Adjust(*_thing->Get<Sprite>(), _size, _size);
    // Read after Adjust has fitted the picture, as the size to grow back to from nothing.
    const Scale whole = std::exchange(thing.scale, Scale(Vec3(0)));
    To(thing, thing.scale, whole, OPENS).Ease(Ease::OutBack);
    To(thing, thing.position.y, thing.position.y + RISES, OPENS).Ease(Ease::OutQuad);
    AWAIT(Seconds(IS_SEEN));
    // If the child has looked away, the thing vanishes without being delivered, and ShowThings
    // keeps it for later.
    thing.SetActive(IsInView());
    if (!thing.IsActiveItself()) co_return;
    for (const auto& hero : World::Get().All<Dressed>())
        if ((reward.Hat || reward.Clothes) && hero->ActorId() == reward.ActorID) {
            AWAIT(PutOn(hero, reward, id));
            co_return;
        }
    // For whatever nobody here can wear, such as furniture or clothes of a hero who is not in the
    // scene.
    MessageCenter::Instance().TriggerEvent(MessageID::DES_GiftFlyToMenu, Ref(thing), MessageReceiverID::DES_MESSAGE);
    AWAIT(Seconds(FLIES));
}

Routine WaitingGift::PutOn(Ref<Dressed> hero, Database::RewardDatabase::Result reward, int id) {
    SceneObject& thing = _thing->Object();
    const auto puppet = hero->Get<Puppet>();
    const Vec3 from = thing.WorldPosition(), place = reward.Hat ? puppet->Slot("hat").WorldPosition() + Vec3(0, ON_THE_HEAD, 0) : puppet->Part("body")->WorldPosition();
    // Keeps the thing's own depth. From (0, 1, -2) to a body at (4, 0, 3) it ends at (4, 0, -2),
    // and the middle of its path lies at (2, 1.4, -2).
    const Vec3 to(Vec2(place), from.z);
    AWAIT(Along(thing, {from, (from + to) * 0.5f + Vec3(0, RISES, 0), to}, TO_A_HERO).Ease(Ease::InOutQuad).Over());
    // Hidden on arrival, just before the hero wears it, so that it is not seen twice.
    thing.SetActive(false);
    hero->Keep(reward, id);
    _onPutOn();
}

}
