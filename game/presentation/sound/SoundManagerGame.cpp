/*
 * Routes the effects, voices and music of a scene to two sound players, one for music and one for
 * the rest. The static calls find the present manager themselves and do without it if there is
 * none. Lists have to be added before a bare name can be played, though an effect given as a
 * SoundInfo brings itself along. The numbers of the current music and the last voice are kept, so
 * that a new one can take over from the old.
 */
#include "SoundManagerGame.h"
#include "VoSoundList.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Presentation {

COMPONENT(SoundManagerGame);

using KivCommon::SoundPlayer;

void SoundManagerGame::Initialize() {
    // Others may call this early, as SoundPreloader does, so BeginInitialize decides whether there
    // is still work to do.
    if (!BeginInitialize()) return;
    // The topmost object tells scenes apart: under the same one this manager is a duplicate and
    // goes, under another it takes the place of the present one.
    if (const auto present = Instance(); present && &present->Object().Top() == &Object().Top()) {
        Log::Error("We can only have one instance of the Sound Manager in the game", Object().Path());
        Object().Destroy();
    } else Present<SoundManagerGame>::Is(*this);
}

void SoundManagerGame::OnStart() {
    using namespace Core::Messaging;
    SoundPlayer::ToggleMusicMute(false);                // the settings alone decide
    SoundPlayer::ToggleSoundsMute(false);
    // Passes the saved effects setting on to the receivers of DES_MESSAGE, so that they start from
    // the same state as the players here.
    MessageCenter::Instance().TriggerEvent(SoundPlayer::SfxGameSettingsState() ? MessageID::DES_CharacterSoundUnMute : MessageID::DES_CharacterSoundMute,
                                           nullptr, MessageReceiverID::DES_MESSAGE);
}

void SoundManagerGame::AddSpecificSoundList(Ref<SoundList> soundList) {
    const auto manager = Instance();
    if (!manager || !soundList) return;
    // A reference to the manager's field, so the assignment further down changes the manager
    // itself.
    Ref<SoundList>& previous = manager->_previousGameSoundList;
    if (soundList == previous) return Log::Info("the list " + soundList->Object().name + " is already added, check your logic");
    // The new list goes in before the old one comes out, and the old one must be out of the player
    // before its object is destroyed, or the player would keep a list that is gone.
    manager->_soundPlayerFx->AddSoundList(soundList);
    if (previous) {
        manager->_soundPlayerFx->RemoveSoundList(previous);
        previous->Object().Destroy();
    }
    previous = soundList;
    soundList->Initialize(soundList->poolSize);
}

void SoundManagerGame::AddSpecificVo(Ref<SoundList> voSoundList) {
    const auto manager = Instance();
    if (!manager || !voSoundList) return;
    manager->_soundPlayerFx->AddSoundList(voSoundList);
    voSoundList->Initialize(voSoundList->poolSize);
    // Only this reference moves on to the new voices; those added earlier stay in the player. It
    // is static and so does not change with the manager.
    _specificSoundList = voSoundList;
}

void SoundManagerGame::AddMusicSoundList(Ref<SoundList> soundList) {
    const auto manager = Instance();
    if (!manager || !soundList || manager->_previousMusicSoundList) return;
    // The player and the manager hold the copy, so the given list is not needed after this call.
    const auto copy = soundList->Object().Instantiate(&manager->Object())->Get<SoundList>();
    manager->_soundPlayerMusic->AddSoundList(copy);
    manager->_previousMusicSoundList = copy;
    copy->Initialize(copy->poolSize);
}

void SoundManagerGame::PlayMusic(Ref<SoundInfo> music, bool playFromLastMusicPoint) {
    if (music) PlayMusic(std::string(music->Name()), playFromLastMusicPoint);
}

void SoundManagerGame::PlayMusic(const std::string& music, bool playFromLastMusicPoint) {
    const auto manager = Instance();
    if (!manager) return;
    // -1 means that no music has begun yet, so there is no fade to wait for. If Play gives -1
    // again, the next call comes this way too.
    if (manager->_musicId == -1) {
        manager->_musicId = manager->_soundPlayerMusic->Play(music);
        return;
    }
    manager->_soundPlayerMusic->StopAll();
    // Drops a change that still waits, so only the last wish counts: with B and then C asked for
    // while A plays, B never begins.
    manager->_musicChange.Stop();
    manager->_musicChange = manager->Start(manager->ChangeMusic(music, playFromLastMusicPoint));
}

Routine SoundManagerGame::ChangeMusic(std::string music, bool playFromLastMusicPoint) {
    // Even a change at once lets one frame pass, so another PlayMusic in the same frame can still
    // replace it.
    AWAIT(NextFrame());
    while (!playFromLastMusicPoint && _soundPlayerMusic->IsFadingOut(_musicId)) AWAIT(NextFrame());
    // Has to be read before _musicId goes over to the new piece. It is a share of the length, not
    // seconds: 48 s into a piece of 120 s gives 0.4, which is 24 s into one of 60 s.
    const float reached = _soundPlayerMusic->GetNormalizedTime(_musicId);
    _musicId = _soundPlayerMusic->Play(music);
    if (playFromLastMusicPoint && reached > 0) _soundPlayerMusic->SetNormalizedTime(_musicId, reached);
}

void SoundManagerGame::StopCurrentMusic() {
    const auto manager = Instance();
    if (!manager) return;
    manager->_musicChange.Stop();                       // nor does the one begin that waits
    // _musicId keeps its number, so the next PlayMusic goes through ChangeMusic and waits for this
    // fade as well.
    manager->_soundPlayerMusic->Stop(manager->_musicId);
}

/// Who names a sound hears it, whether a list holds it or not.
static void Know(SoundPlayer& player, const Ref<KivCommon::SoundInfo>& sound, const Ref<KivCommon::SoundList>& like) {
    if (player.Has(sound->Name())) return;
    // A small list for this one sound. From then on Has finds the name, so later plays make no
    // second list.
    const auto list = World::Get().MakeObject(player.Object(), "Also").Add<KivCommon::SoundList>();
    list->sounds = {sound};
    // The sound borrows the audio source of the game's list, if there is one, to be played like
    // its neighbours.
    if (like) list->standardAudioSource = like->standardAudioSource;
    list->Initialize(0);
    player.AddSoundList(list);
}

int SoundManagerGame::PlaySfx(Ref<SoundInfo> sfx, Ref<SceneObject> parent) {
    if (const auto manager = Instance(); manager && sfx) Know(*manager->_soundPlayerFx, sfx, manager->_previousGameSoundList);
    if (sfx) return PlaySfx(std::string(sfx->Name()), parent);
    Log::Info("Trying to play a sound without sound info, using the transform: " + (parent ? parent->Path() : "none"));
    return -1;
}

int SoundManagerGame::PlaySfx(Ref<SoundInfo> sfx, Ref<SceneObject> parent, float pitch) {
    const int id = PlaySfx(sfx, parent);
    // A number other than -1 proves that a manager played it, so Instance needs no check here.
    if (id != -1) Instance()->SetPitch(id, pitch);
    return id;
}

int SoundManagerGame::PlaySfx(const std::string& sfxName, Ref<SceneObject> parent) {
    if (const auto manager = Instance()) return manager->_soundPlayerFx->Play(sfxName, parent ? parent : Ref(manager->Object()));
    Log::Info("No SoundManagerGame is created to play the " + sfxName + " sound!");
    return -1;
}

void SoundManagerGame::StopSfx(int id, float fadeTime) {
    // A play that came to nothing gives -1, and callers may hand that on; it ends here without a
    // warning.
    if (id == -1) return;
    if (const auto manager = Instance()) manager->_soundPlayerFx->Stop(id, fadeTime);
    else Log::Warning("No SoundManagerGame is created to stop playing the sound with the ID: " + std::to_string(id) + "!");
}

void SoundManagerGame::StopSfx(const std::string& nameSound) {
    if (const auto manager = Instance()) manager->_soundPlayerFx->Stop(nameSound, 0.5f);
    else Log::Warning("No SoundManagerGame is created to stop playing the sound with the name: " + nameSound + "!");
}

void SoundManagerGame::MuteSfx(int id, float fadeout) {
    if (id == -1) return;
    if (const auto manager = Instance()) manager->_soundPlayerFx->Mute(id, fadeout);
    else Log::Warning("No SoundManagerGame is created to mute playing the sound with the ID: " + std::to_string(id) + "!");
}

void SoundManagerGame::UnMuteSfx(int id, float fadeout) {
    if (id == -1) return;
    if (const auto manager = Instance()) manager->_soundPlayerFx->UnMute(id, fadeout);
    else Log::Warning("No SoundManagerGame is created to unmute playing the sound with the ID: " + std::to_string(id) + "!");
}

bool SoundManagerGame::IsPlaying(int soundId) {
    if (soundId == -1) return false;
    if (const auto manager = Instance()) return manager->IsSoundPlaying(soundId);
    Log::Warning("No SoundManagerGame is created to check if is playing the sound with the ID: " + std::to_string(soundId) + "!");
    return false;
}

int SoundManagerGame::PlayVoSingleMode(Ref<SoundInfo> effect, float fadeoutPre) {
    if (!effect) {
        Log::Info("Trying to play a VO without sound info");
        return -1;
    }
    const auto manager = Instance();
    // The other overload takes care of both cases: without a manager it logs and gives -1, and for
    // a name that no list holds it has the voice lists refilled first.
    if (!manager || !manager->_soundPlayerFx->Has(effect->Name())) return PlayVoSingleMode(std::string(effect->Name()), fadeoutPre);
    const int id = manager->_soundPlayerFx->Play(effect, manager->Object());        // a book's word "pop" is not the noise
    // The new line has already begun when the old one is told to fade. The exchange stores the new
    // number in any case, and StopSfx passes over the -1 that stands there before the first line.
    StopSfx(std::exchange(manager->_previousVo, id), fadeoutPre);
    return id;
}

int SoundManagerGame::PlayVoSingleMode(const std::string& effect, float fadeoutPre) {
    const auto manager = Instance();
    if (!manager) {
        Log::Info("No SoundManagerGame is created to play the " + effect + " VO!");
        return -1;
    }
    // Only a name that is missing from the player makes all voice lists of the world refill; the
    // play below then asks by name again.
    if (!manager->_soundPlayerFx->Has(effect))
        for (const auto& voices : World::Get().All<VoSoundList>()) voices->Refill();
    const int id = PlaySfx(effect);
    StopSfx(std::exchange(manager->_previousVo, id), fadeoutPre);
    return id;
}

}
