#include "WaitingGift.h"
#include "RewardSystem.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include "game/core/helpers/GraphicHelper.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "game/shell/data/DataManager.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
COMPONENT(WaitingGift);

static constexpr float OPENS = 0.35f, RISES = 0.9f;         // seconds; units
static constexpr double IS_SEEN = 1.6, FLIES = 1;           // seconds

static auto& Waiting() { return Data::Manager::DataManager::Instance().CachedGameData().RemainRewardData; }

void WaitingGift::OnStart() {
    const bool waits = Waiting().RemainRewardCount() > 0;
    Dialogue::GlobalVariables::Set(GlobalKeys::GiftWaits, waits);
    Object().SetActive(waits);
}

void WaitingGift::Open() {
    if (std::exchange(_isOpen, true)) return;
    for (const char* key : {GlobalKeys::HasGift, GlobalKeys::GiftWaits}) Dialogue::GlobalVariables::Set(key, false);
    _won = Waiting().RemainRewardList;
    RewardSystem::lastRewardBox() = nullptr;                // it may be the next one
    _thing->Setup();
    _onOpened();
    Start(ShowThings());
}

Routine WaitingGift::ShowThings() {
    To(*_box, _box->scale, Scale(Vec3(0)), OPENS).Ease(Ease::InBack);
    SceneObject& thing = _thing->Object();
    const Vec3 place = thing.position;
    for (const int id : _won) {
        RewardSystem::lastRewardBox() = nullptr;
        _thing->ShowIconByRewardId(id);
        thing.SetActive(true);
        thing.position = place;
        Core::Helpers::GraphicHelper::Adjust(*_thing->Get<Sprite>(), _size, _size);
        const Scale whole = std::exchange(thing.scale, Scale(Vec3(0)));
        To(thing, thing.scale, whole, OPENS).Ease(Ease::OutBack);
        To(thing, thing.position.y, thing.position.y + RISES, OPENS).Ease(Ease::OutQuad);
        AWAIT(Seconds(IS_SEEN));
        MessageCenter::Instance().TriggerEvent(MessageID::DES_GiftFlyToMenu, Ref(thing), MessageReceiverID::DES_MESSAGE);
        AWAIT(Seconds(FLIES));
    }
    Object().SetActive(false);
}

}
