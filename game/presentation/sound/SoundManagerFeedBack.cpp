/*
 * Plays a game's answers by name. A game does two things first: it adds a list that holds the
 * sounds, and it sets the names for great, positive, negative, idle and hint. Each answer looks up
 * its current name only when it is played, so lists and names may be handed over in either order.
 */
#include "SoundManagerFeedBack.h"
#include "engine/data/Blank.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(SoundManagerFeedBack);

void SoundManagerFeedBack::OnCreate() {
    if (Instance()) {
        Log::Error("We can only have one instance of the SoundManagerFeedBack in the game", Object().Path());
        Object().Destroy();
    } else Present<SoundManagerFeedBack>::Is(*this);
}

/// A game that has ended took its sounds along.
void SoundManagerFeedBack::Play(std::string SoundManagerFeedBack::* sound) {
    // The argument points to one of the name members, so one check serves all five answers.
    // *manager.*sound reads as (*manager).*sound, the name this manager holds now. Has is asked
    // first because a name stays here after its list has gone.
    if (const auto manager = Instance(); manager && manager->_soundPlayerFx->Has(*manager.*sound)) PlaySpecificSfx(*manager.*sound);
}

void SoundManagerFeedBack::PlayFeedbackHint() {
    if (Instance()) Log::Info("[FEEDBACK] PlayFeedbackHint");
    Play(&SoundManagerFeedBack::_feedbackHint);
}

int SoundManagerFeedBack::PlaySpecificSfx(const std::string& sfxName, Ref<SceneObject> parent) {
    const auto manager = Instance();
    if (!manager || IsBlank(sfxName)) return -1;
    return manager->_soundPlayerFx->Play(sfxName, parent ? parent : Ref(manager->Object()));
}

void SoundManagerFeedBack::AddSpecificSoundList(Ref<KivCommon::SoundList> soundlist) {
    const auto manager = Instance();
    if (!manager || !soundlist) return;
    manager->_soundPlayerFx->AddSoundList(soundlist);
    soundlist->Initialize(soundlist->poolSize);
}

void SoundManagerFeedBack::ReplaceHintsSounds(Ref<SoundInfo> greatSoundInfo, Ref<SoundInfo> positiveSoundInfo, Ref<SoundInfo> negativeSoundInfo,
                                              Ref<SoundInfo> idleSoundInfo, Ref<SoundInfo> hintSoundInfo) {
    const auto manager = Instance();
    if (!manager) return;
    // Only the name is taken over, not the sound; a list that holds it must be added as well, or
    // Play stays silent.
    const auto replace = [](std::string& name, const Ref<SoundInfo>& sound) { if (sound) name = sound->Name(); };
    replace(manager->_feedBackGreat, greatSoundInfo);
    replace(manager->_feedbackPositive, positiveSoundInfo);
    replace(manager->_feedbackNegative, negativeSoundInfo);
    replace(manager->_feedbackIdle, idleSoundInfo);
    replace(manager->_feedbackHint, hintSoundInfo);
}

}
