/*
 * Plays sounds by name or by info and answers with an ID by which each can be steered until it
 * ends. A play takes a source from the first fitting list and an event from the pool, and joins
 * the running sounds, which OnUpdate moves on. Completed events only queue their IDs; OnLateUpdate
 * then removes them, hands source and event back and tells the listeners. Until then a completed
 * sound is still in the running list, so calls that must not touch it check the queue.
 */
#include "SoundPlayer.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"

namespace KivCommon {

COMPONENT(SoundPlayer);

void SoundPlayer::OnCreate() {
    if (autoInitialize) Initialize();
}

void SoundPlayer::Initialize() {
    // Makes a second call do nothing, which would otherwise add the mute listener twice and
    // replace the event pool.
    if (std::exchange(initialized, true)) return;
    mute = !(playMusic ? MusicGameSettingsStates() : SfxGameSettingsState());
    (playMusic ? The<Shared>().onMusicMute : The<Shared>().onSoundsMute).Add(this, &SoundPlayer::SetMute);
    soundEventPool = SoundInternal::SoundEventPool(soundEventPoolSize);
    for (Ref<SoundList>& list : soundLists) {
        // A list that is not a child of this object is copied under it, and the copy takes its
        // place here, so the pools are set up on the player's own list.
        if (list->Object().Parent() != Ref(Object())) list = list->Object().Instantiate(&Object())->Get<SoundList>();
        list->Initialize(soundEventPoolSize);
    }
}

void SoundPlayer::RemoveSoundList(Ref<SoundList> soundList) {
    const auto found = std::find(soundLists.begin(), soundLists.end(), soundList);
    // Only the lookup changes: sounds already begun hold their own info, source and pool.
    if (found != soundLists.end()) soundLists.erase(found);
}

bool SoundPlayer::Has(std::string_view name) const {
    return std::ranges::any_of(soundLists, [&](const auto& list) { return list && list->GetSoundInfo(name); });
}

int SoundPlayer::Play(const std::string& name, Ref<SceneObject> parent, const Vec3& position) {
    // The order of the lists matters, since the first one that can supply the name wins.
    for (const Ref<SoundList>& list : soundLists)
        if (const auto sound = list ? list->GetSound(name) : std::nullopt) return Begin(*sound, parent, position);
    Log::Error("The sound " + name + " is not included on the playlists of the SoundPlayer " + Object().name);
    return -1;
}

int SoundPlayer::Play(const Ref<SoundInfo>& info, Ref<SceneObject> parent) {
    for (const Ref<SoundList>& list : soundLists)
        if (list && list->GetSoundInfo(info->Name()) == info)
            if (const auto sound = list->GetSound(info->Name())) return Begin(*sound, parent, Vec3(0));
    return Play(std::string(info->Name()), parent);
}

int SoundPlayer::Begin(const Sound& sound, Ref<SceneObject> parent, const Vec3& position) {
    if (sound.soundInfo->audioClips.empty()) {
        // GetSound has already taken a source out, which would be lost to its pool without this.
        sound.RecycleAudioSource();
        Log::Error("The sound " + std::string(sound.soundInfo->Name()) + " has no clip", Object().Path());
        return -1;
    }
    const auto event = soundEventPool.GetInstance();
    const int id = eventIDGenerator.GetID();
    event->onComplete.Add(this, &SoundPlayer::Complete);
    event->Start(id, sound, parent, position, mute);
    // Has to follow Start, which chooses the clip whose length the random share is taken of.
    if (sound.soundInfo->beginsAnywhere) event->SetNormalizedTime(The<Whim>().Between(0.0f, 1.0f));
    curPlayingTraceableSounds.push_back(event);
    return id;
}

void SoundPlayer::OnUpdate() {
    // Goes by index and reads the size anew each time, so a sound begun during an update may
    // lengthen the list without upsetting the loop.
    for (std::size_t i = 0; i < curPlayingTraceableSounds.size(); ++i) curPlayingTraceableSounds[i]->Update();
}

void SoundPlayer::Complete(SoundEvent& event) {
    // Only queued, because this can be called while OnUpdate or EachRunning walks the list, where
    // erasing would break the walk.
    soundEventsToStop.push_back(event.EventID());
    // An event must queue its ID only once, as OnLateUpdate relies on finding it in the list. It
    // also leaves the event without this listener for its next play.
    event.onComplete.Remove(this, &SoundPlayer::Complete);
}

void SoundPlayer::OnLateUpdate() {
    while (!soundEventsToStop.empty()) {                // a listener may stop others
        const int id = soundEventsToStop.front();
        soundEventsToStop.erase(soundEventsToStop.begin());
        const auto found = std::find_if(curPlayingTraceableSounds.begin(), curPlayingTraceableSounds.end(), [&](const auto& event) { return event->EventID() == id; });
        // A copy of the shared pointer keeps the event alive once it is erased from the list.
        const auto event = *found;
        curPlayingTraceableSounds.erase(found);
        // The source goes first, while the event still holds the Sound that knows its pool; once
        // pooled, the event may be started anew.
        event->Sound().RecycleAudioSource();
        soundEventPool.Recycle(event);
        // Comes last, so a listener can play another sound at once and reuse what has just been
        // handed back.
        OnSoundComplete(id);
    }
}

// Completed sounds are found too until OnLateUpdate removes them; after that the pointer must not
// be kept, as the event may serve another play.
SoundPlayer::SoundEvent* SoundPlayer::Find(int soundEventID) const {
    for (const auto& event : curPlayingTraceableSounds)
        if (event->EventID() == soundEventID) return event.get();
    return nullptr;
}

bool SoundPlayer::IsStopping(int soundEventID) const {
    return std::find(soundEventsToStop.begin(), soundEventsToStop.end(), soundEventID) != soundEventsToStop.end();
}

template <class Work> void SoundPlayer::EachRunning(const Work& work) const {
    // Work may complete a sound on the spot, as a stop without a fade does; that only lengthens
    // the queue and leaves this list alone.
    for (const auto& event : curPlayingTraceableSounds)
        if (!IsStopping(event->EventID())) work(*event);
}

void SoundPlayer::Stop(int soundEventID, float fadeout) {
    if (SoundEvent* event = FindRunning(soundEventID)) event->Stop(fadeout);
}
void SoundPlayer::Mute(int soundEventID, float fadeout) {
    if (SoundEvent* event = FindRunning(soundEventID)) event->Mute(fadeout);
}
void SoundPlayer::UnMute(int soundEventID, float fadein) {
    if (SoundEvent* event = FindRunning(soundEventID)) event->UnMute(fadein);
}

void SoundPlayer::Stop(const std::string& name, float fadeout) {
    EachRunning([&](SoundEvent& event) { if (event.Name() == name) event.Stop(fadeout); });
}
void SoundPlayer::Mute(const std::string& name, float fadeout) {
    EachRunning([&](SoundEvent& event) { if (event.Name() == name) event.Mute(fadeout); });
}
void SoundPlayer::UnMute(const std::string& name, float fadein) {
    EachRunning([&](SoundEvent& event) { if (event.Name() == name) event.UnMute(fadein); });
}
void SoundPlayer::StopAll() {
    // With -1 each sound takes its own fade-out time, or none if its fading is off.
    EachRunning([](SoundEvent& event) { event.Stop(-1); });
}

void SoundPlayer::SetPitch(int soundEventID, float pitch) {
    if (SoundEvent* event = Find(soundEventID)) event->SetPitch(pitch);
}
void SoundPlayer::SetVolume(int soundEventID, float volume, bool stopFade) {
    if (SoundEvent* event = Find(soundEventID)) event->SetVolume(volume, stopFade);
}
void SoundPlayer::SetVolumeForSoundPlayer(float volume, bool stopFade) {
    for (const auto& event : curPlayingTraceableSounds) event->SetVolume(volume, stopFade);
}
void SoundPlayer::SetNormalizedTime(int soundEventID, float normalizedTime) {
    if (SoundEvent* event = Find(soundEventID)) event->SetNormalizedTime(normalizedTime);
}

float SoundPlayer::GetVolume(int soundEventID) const {
    const SoundEvent* event = Find(soundEventID);
    // An ID that is no longer in the list gives -1, which tells it from a silent sound at 0.
    return event ? event->GetVolume() : -1;
}
float SoundPlayer::GetTargetVolume(int soundEventID) const {
    const SoundEvent* event = Find(soundEventID);
    return event ? event->TargetVolume : -1;
}
float SoundPlayer::GetNormalizedTime(int soundEventID) const {
    const SoundEvent* event = Find(soundEventID);
    return event ? event->GetNormalizedTime() : -1;
}
bool SoundPlayer::IsFadingIn(int soundEventID) const {
    const SoundEvent* event = Find(soundEventID);
    return event && event->IsFadingIn();
}
bool SoundPlayer::IsFadingOut(int soundEventID) const {
    const SoundEvent* event = Find(soundEventID);
    return event && event->IsFadingOut();
}
bool SoundPlayer::IsSoundPlaying(const std::string& soundName) const {
    // Sounds that are muted, fading out or still waiting for their delay count as well.
    return std::any_of(curPlayingTraceableSounds.begin(), curPlayingTraceableSounds.end(), [&](const auto& event) { return event->Name() == soundName; });
}

void SoundPlayer::SetMute(bool isMute) {
    // Nothing is done when the state stays the same. It is kept for sounds begun later, which get
    // it from Begin.
    if (std::exchange(mute, isMute) == isMute) return;
    for (const auto& event : curPlayingTraceableSounds) event->ToggleMute(isMute);
}

}
