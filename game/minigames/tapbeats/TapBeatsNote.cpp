/*
 * A note taken from the pool lives from Initialize to Uninitialize: it fades in, opens when its
 * moment comes, answers a correct tap, and then fades out or sinks. The collider is switched off
 * at both ends of that playable time, and within this code only GetIntoCorrectRhythm switches it
 * on. Touches go to the action given to Initialize, which decides whether to call PlayCorrect.
 * Scale and place have a tween each, so a note can drift while it shrinks.
 */
#include "TapBeatsNote.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"
#include "game/presentation/effects/EffectController.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

using InvokeExtensions::InvokeArray;

COMPONENT(TapBeatsNote);

Ref<Collider> TapBeatsNote::CacheCollider() {
    if (!_collider2D) _collider2D = Get<Collider>();
    return _collider2D;
}

// From the pool and back

void TapBeatsNote::Initialize(TapBeatsConfiguration& configuration, const TapBeatsMidiMessage& message, NoteAction tapAction) {
    _configuration = configuration;
    Message = message;
    _onTapAction = std::move(tapAction);
    _hasPlayedGetIntoRhythm = _hasPlayedOnTap = IsInCorrectRhythm = false;
    IsInLife = true;
    if (_raycastReceiver) {
        // Removed first, so that a second Initialize without an Uninitialize between does not
        // leave the handler registered twice.
        _raycastReceiver->OnTouch.Remove(this, &TapBeatsNote::HandleOnTouch);
        _raycastReceiver->OnTouch.Add(this, &TapBeatsNote::HandleOnTouch);
    }
    CacheCollider()->SetEnabled(false);
    _image->art = _normalImage;
    _character.Create(configuration, message.KeyIndex, *_characterNode);
    if (message.KeyIndex == 0 && configuration.ShortLinePrefab) _shortLine = Borrow(*configuration.ShortLinePrefab, Object());
    _character.SetColor(_normalColor);
}

void TapBeatsNote::Uninitialize() {
    Stop();
    GiveBack(_shortLine);
    _character.Release();
    if (_musicalNoteEffect) _musicalNoteEffect->SetActive(false);
    GiveBack(_musicalNoteEffect);
    if (std::exchange(_leadingRole, nullptr)) IsInLife = false;
    if (IsInCorrectRhythm) GetOutOfRhythm();
    if (_raycastReceiver) _raycastReceiver->OnTouch.Remove(this, &TapBeatsNote::HandleOnTouch);
    // The animal that sits here is destroyed with the note's life, while the leading role above is
    // merely let go. Whoever wants to keep the seated one has to call TakeOffAnimal before.
    if (const auto animal = TakeOffAnimal()) animal->Object().Destroy();
    _onTapAction = nullptr;
}

// The tweens' end callbacks capture this, so no tween may outlive the note.
void TapBeatsNote::OnDestroy() {
    _scaleTweener.Kill();
    _moveTweener.Kill();
}

void TapBeatsNote::Stop() {
    OnDestroy();
    if (_hintTapTimeline) _hintTapTimeline->Stop();
}

void TapBeatsNote::PlayFadein() {
    if (_hintTapTimeline) _hintTapTimeline->Stop();
    // The life before may have left the node at 0 after a fade, or at 0.4 after sinking.
    _visualNode->scale = Vec3(1);
    InvokeArray(_onFadein);
}

void TapBeatsNote::PlayFadeout(NoteAction action) {
    // This kills the move tween too, so a drift that shall accompany the fade must be started
    // after this call.
    Stop();
    IsInLife = false;
    _scaleTweener = To<Vec3>(*_visualNode, _visualNode->scale, Vec3(0), FADES).OnDone([this, action = std::move(action)] { action(*this); });
    InvokeArray(_onFadeout);
}

// Its moment

void TapBeatsNote::GetIntoCorrectRhythm() {
    // Works once in each life: GetOutOfRhythm does not clear the flag, only Initialize does.
    if (std::exchange(_hasPlayedGetIntoRhythm, true)) return;
    PlayTouchHint();
    InvokeArray(_onInRhythm);
    _image->art = _arriveImage;
    IsInCorrectRhythm = true;
    CacheCollider()->SetEnabled(true);
    _character.SetColor(_highLightColor);
}

void TapBeatsNote::GetOutOfRhythm() {
    _image->art = _normalImage;
    _character.SetColor(_normalColor);
    IsInCorrectRhythm = false;
}

void TapBeatsNote::PlayCorrect() {
    CacheCollider()->SetEnabled(false);
    if (!std::exchange(_hasPlayedOnTap, true)) InvokeArray(_onTapOnce);
    InvokeArray(_onTap);
}

void TapBeatsNote::PlayNoteEffect() {
    const auto original = _configuration->GetNoteEffectByKeyIndex(Message.KeyIndex);
    // Borrowed at the first call and kept until Uninitialize, so later calls replay the same
    // effect.
    if (!_musicalNoteEffect && original) _musicalNoteEffect = Borrow(original->Object(), Object());
    if (!_musicalNoteEffect) return;
    for (const auto& effect : _musicalNoteEffect->GetAllBelow<Presentation::EffectController>()) {
        effect->ReceiveColor(_configuration->GetNoteColor(Message.KeyIndex));
        effect->ReceiveSecondColor(_configuration->GetNoteColor(Message.KeyIndex));
    }
    _musicalNoteEffect->Get<LocalizeSelector>()->InvokeAction();
}

void TapBeatsNote::PlayTouchHint() {
    if (_hintTapTimeline) _hintTapTimeline->Replay();
}

void TapBeatsNote::HandleOnTouch(KivRaycastHit) {
    if (_onTapAction) _onTapAction(*this);
}

void TapBeatsNote::StartFalldown(NoteAction action) {
    CacheCollider()->SetEnabled(false);
    // Sinking and fading share this tween, so whichever starts last replaces the other and its end
    // action.
    _scaleTweener.Kill();
    _scaleTweener = To<Vec3>(*_visualNode, _visualNode->scale, Vec3(SUNK), SINKS).OnDone([this, action = std::move(action)] { action(*this); });
}

void TapBeatsNote::DoLocalMove(const Vec3& target, float seconds) {
    _moveTweener.Kill();
    _moveTweener = To(Object(), Object().position, target, seconds);
}

void TapBeatsNote::AddAnimal(TapBeatsAnimal& animal) {
    // Whoever sat here before is destroyed, so the animal passed in must not be the one already
    // seated.
    if (const auto old = TakeOffAnimal()) old->Object().Destroy();
    _animal = animal;
    animal.Object().SetParent(*_animalNode);
    animal.Object().position = Vec3(0);
    animal.SetIsInWater(false, true);
    animal.PlayIdle();
}

}
