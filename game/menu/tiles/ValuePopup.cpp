/*
 * Fills the card from the data that a message brings, and turns it on.
 */
#include "ValuePopup.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Menu {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(ValuePopup);

void ValuePopup::OnCreate() { MessageCenter::Instance().AddUniqueEventListener(MessageID::Menu_Appear_ValuePopup, this, &ValuePopup::Show); }

void ValuePopup::Show(ValuePopupData data) {
    _picture->art = data.Picture;
    // Without a title of its own, the card is headed by the tile's name.
    _title->Set(data.Title.empty() ? data.TileName : data.Title);
    _description->Set(data.Description);
    _card->SetActive(true);
}

}
