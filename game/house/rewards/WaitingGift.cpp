#include "WaitingGift.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include "game/core/helpers/GraphicHelper.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
COMPONENT(WaitingGift);

static constexpr float OPENS = 0.35f, RISES = 0.9f;         // seconds; units
static constexpr double IS_SEEN = 1.6, FLIES = 1;           // seconds

void WaitingGift::OnStart() { Object().SetActive(Dialogue::GlobalVariables::Get<bool>(GlobalKeys::HasGift).value_or(false)); }

void WaitingGift::Open() {
    if (std::exchange(_isOpen, true)) return;
    Dialogue::GlobalVariables::Set(GlobalKeys::HasGift, false);
    _onOpened();
    Start(ShowThing());
}

Routine WaitingGift::ShowThing() {
    SceneObject& thing = _thing->Object();
    thing.SetActive(true);
    _thing->Setup();
    Core::Helpers::GraphicHelper::Adjust(*_thing->Get<Sprite>(), _size, _size);
    const Scale whole = std::exchange(thing.scale, Scale(Vec3(0)));
    To(*_box, _box->scale, Scale(Vec3(0)), OPENS).Ease(Ease::InBack);
    To(thing, thing.scale, whole, OPENS).Ease(Ease::OutBack);
    To(thing, thing.position.y, thing.position.y + RISES, OPENS).Ease(Ease::OutQuad);
    AWAIT(Seconds(IS_SEEN));
    MessageCenter::Instance().TriggerEvent(MessageID::DES_GiftFlyToMenu, Ref(_thing->Object()), MessageReceiverID::DES_MESSAGE);
    AWAIT(Seconds(FLIES));
    Object().SetActive(false);
}

}
