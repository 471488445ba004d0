/*
 * Plays the sounds of the HubSounds that is present, through static calls that end in
 * SoundManagerGame. The two triggers use the same calls: one when its object comes into sight or
 * leaves it, the other when a clip names a sound.
 */
#include "HubSounds.h"
#include "SoundManagerGame.h"
#include "engine/data/Describe.h"
#include "game/shell/scenes/SceneSwitcher.h"

namespace KivoWorld::Presentation {

COMPONENT(HubSounds);
COMPONENT(HubSoundTrigger);
COMPONENT(HubSoundAnimationTrigger);

static constexpr float SHARE_BEFORE_FADING = 0.72f;         // of the sound of a choice

void HubSounds::PlayEffect(Ref<SoundInfo> sound) {
    if (const auto hub = Present<HubSounds>::Get()) SoundManagerGame::PlaySfx(sound, hub->Object());
}

void HubSounds::StopEffect(Ref<SoundInfo> sound) {
    if (sound) SoundManagerGame::StopSfx(std::string(sound->Name()));
}

void HubSounds::Play(Ref<SoundInfo> HubSounds::* sound) {
    // The member pointer picks the field on the hub found here, so callers need no instance.
    if (const auto hub = Present<HubSounds>::Get()) PlayEffect(*hub.*sound);
}

void HubSounds::StopGiftReeling() {
    if (const auto hub = Present<HubSounds>::Get()) StopEffect(hub->_giftReeling);
}

void HubSounds::PlayIslandSelection() {
    const auto hub = Present<HubSounds>::Get();
    if (!hub) return;
    // The fade time is set before the sound starts: a length of 2 gives 0.72 * 2 = 1.44. Without a
    // clip it stays unchanged.
    if (const auto clip = hub->_islandSelection ? hub->_islandSelection->GetAudioClip() : nullptr)
        Core::SceneManagment::SceneSwitcher::AdditionalFadeTime() = SHARE_BEFORE_FADING * float(clip->Length());
    PlayEffect(hub->_islandSelection);
}

void HubSoundAnimationTrigger::TriggerSound(std::string name) {
    const auto found = std::ranges::find(_entries, name, &Entry::SoundName);
    // A missing renderer counts as unseen, and an unknown name is passed over in silence.
    if (found == _entries.end() || !_renderer || !_renderer->IsSeen()) return;
    HubSounds::PlayEffect(found->Sound);
    SoundManagerGame::PlaySfx(found->Sound, Object());
}

}
