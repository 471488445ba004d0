/*
 * Turns a touch into a message that carries the squid, and passes its moves on to the controller;
 * who is chosen is decided by the listener.
 */
#include "Squid.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/playables/blocks/BcTappable.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

using Core::Messaging::MessageCenter;
using Core::Messaging::MessageID;
using Presentation::SoundManagerGame;

COMPONENT(Squid);

void Squid::OnStart() { Get<KivRaycastReceiver>()->OnTouch.Add(this, &Squid::Touched); }

void Squid::Select(bool playSound) {
    SoundManagerGame::PlaySfx(_selectedSound, Object());
    if (playSound) SoundManagerGame::PlaySfx(_selectedNameSound, Object());
    Controller().Select();
}

// Hidden squids are passed over, so the call can go to all of them.
void Squid::Unselect() { if (Object().IsActive()) Controller().Deselect(); }

void Squid::Popout() {
    Display();
    Controller().Popout();
}

void Squid::EngineEvent_OnSquidTapped() {
    // A tap during the cool-down is dropped; one that gets through starts it anew.
    if (!TappableGlobalCoolDown::IsReady()) return;
    TappableGlobalCoolDown::Use();
    MessageCenter::Instance().TriggerEvent(MessageID::Common_Panter_SquidTapped, Ref(*this));
}

}
