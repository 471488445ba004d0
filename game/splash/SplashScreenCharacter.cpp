/*
 * Moves the title's character by messages: welcome or idle when shown, a stop when hidden, and the
 * entry into the game when the menu is called. Whether the welcome has been played is kept outside
 * the component, so a new one in the same run starts with the idle.
 */
#include "SplashScreenCharacter.h"
#include "engine/data/Describe.h"
#include "framework/account/KivAccount.h"
#include "framework/core/base/KivBase.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Splash {

using namespace Core::Messaging;
COMPONENT(SplashScreenCharacter);

namespace { struct Welcome { bool isPlayed = false; }; }

void SplashScreenCharacter::Initialize() {
    MessageCenter& messages = MessageCenter::Instance();
    messages.AddUniqueEventListener(MessageID::SplashScreen_Show, this, &SplashScreenCharacter::Show);
    messages.AddUniqueEventListener(MessageID::SplashScreen_Hide, this, &SplashScreenCharacter::Hide);
    messages.AddUniqueEventListener(MessageID::Common_GotoMenu, this, &SplashScreenCharacter::PlayIntroAnimation);
}

void SplashScreenCharacter::Show() {
    // Asked before the mark is set, or a covered welcome would be used up unseen.
    if (Kiv::Base::KivBase::IsOnScreen()) return;           // called again when that has gone
    if (std::exchange(The<Welcome>().isPlayed, true)) return PlayIdleAnimation();
    _playTimelineTime = World::Get().time.now;
    _playableDirector->Play(_welcomeLocalizedList->Timeline());
}

void SplashScreenCharacter::Hide() {
    const Time& time = World::Get().time;
    const bool isCovered = KivAccount::IsOnScreen() || Kiv::Base::KivBase::IsOnScreen();
    // With frames of 0.02 s, a welcome begun at 10.00 and covered by 10.02 is given back and plays
    // at the next Show; covered at 10.50 it counts as seen.
    if (isCovered && time.now - _playTimelineTime <= time.delta) The<Welcome>().isPlayed = false;       // nobody has seen it
    _playableDirector->Stop();
}

void SplashScreenCharacter::PlayIdleAnimation() { _playableDirector->Play(_idleAsset); }

void SplashScreenCharacter::PlayIntroAnimation() {
    MessageCenter::Instance().TriggerEvent(MessageID::SplashScreen_StartCharacterAnimation);
    _playableDirector->Play(_enterGameAsset);
}

void SplashScreenCharacter::OnCompletedCharacterAnimation() {
    // Announced while the objects are still active; they are hidden afterwards.
    MessageCenter::Instance().TriggerEvent(MessageID::SplashScreen_CompletedCharacterAnimation);
    for (const auto& object : _hiddenObjects) object->SetActive(false);
}

}
