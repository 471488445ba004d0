/*
 * Lets a hero move and speak, and hides things outside their hours. Greet and React both end in
 * Do, which sends the trigger to the state machine and the line to the speech. The hour is read
 * when it is needed and not watched afterwards.
 */
#include "SplashHost.h"
#include "common/sound/SoundPlayer.h"
#include "engine/core/DateTime.h"
#include "engine/data/Describe.h"
#include "engine/motion/StateMachine.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/languages/SpokenLine.h"

namespace KivoWorld::Splash {

using namespace Core::Messaging;
COMPONENT(SplashHost);
COMPONENT(AtHours);

static int Hour() { return int(std::chrono::floor<std::chrono::hours>(DateTime::Now().TimeOfDay()).count()); }

void SplashHost::OnCreate() {
    // The messages only tell of changes, so the state at the start is read here.
    Get<Speech>()->Source().mute = !KivCommon::SoundPlayer::SfxGameSettingsState();
    MessageCenter& messages = MessageCenter::Instance();
    messages.AddUniqueEventListener(MessageID::DES_CharacterSoundMute, this, &SplashHost::Mute, MessageReceiverID::DES_MESSAGE);
    messages.AddUniqueEventListener(MessageID::DES_CharacterSoundUnMute, this, &SplashHost::UnMute, MessageReceiverID::DES_MESSAGE);
}

void SplashHost::Greet() {
    const int hour = Hour();
    // 5 to 10 is morning, 11 to 16 day, and the rest evening, 4 at night included.
    Do({"wave", hour >= 5 && hour < 11 ? "good-morning" : hour >= 11 && hour < 17 ? "good-day" : "good-evening"});
}

void SplashHost::Do(const Reaction& reaction) {
    if (!reaction.trigger.empty()) Get<StateMachine>()->On(reaction.trigger);
    if (!reaction.line.empty() && !Get<Speech>()->IsTalking()) Say(reaction.line);      // who taps fast lets him finish
}

void SplashHost::Say(std::string line) {
    // Without a clip for the line he stays silent.
    if (const auto clip = Core::Localization::SpokenLine(_folder + "/" + line)) Get<Speech>()->Say(clip);
}

void AtHours::OnCreate() {
    const int hour = Hour();
    // From 19 to 6 holds at 23 and at 3, but not at 12. Equal ends hold all day.
    const bool isTime = _from < _to ? hour >= _from && hour < _to : hour >= _from || hour < _to;
    if (!isTime) Object().SetActive(false);
}

}
