/*
 * Runs a worm through appearing, resting, being held, singing and vanishing, with a face
 * animation, a body state and sounds for each. The end of the appearing animation leads to Idle,
 * and so do letting go and a song after which it stays. Some drawings are shown only at rest, so
 * each other state hides them first.
 */
#include "OrderedItem.h"
#include "engine/data/Describe.h"
#include "engine/draw/SortingGroup.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::PanFlute {

using Presentation::SoundManagerGame;

COMPONENT(OrderedItem);

static constexpr int BEFORE_THE_HOLES = 30;

void OrderedItem::OnCreate() {
    // They stay hidden until the appearing animation is complete and calls Idle.
    ShowIdle(false);
    _appearAnim->OnComplete.Add(this, &OrderedItem::Idle);
}

void OrderedItem::ShowIdle(bool isIdle) const {
    for (const auto& part : _activeOnIdle) part->SetEnabled(isIdle);
}

void OrderedItem::Play(const Ref<SingleSequenceAnimator>& face, const char* motion) const {
    if (face) face->Play();
    if (_body) _body->Play(motion);
}

Routine OrderedItem::AppearLater(float seconds) {
    // Scale zero hides the worm while it waits its turn; index 2 with a delay of 0.5 waits one
    // second. The animation starts before the scale returns, so the worm is not seen in another
    // pose.
    Object().scale = Vec3(0);
    AWAIT(Seconds(seconds));
    SoundManagerGame::PlaySfx(_onSing, Object());
    SoundManagerGame::PlaySfx(_onEnter, Object());
    if (_startNumberFx) After(0.1, Ref<Component>(this), [this] { _startNumberFx->InvokeAction(); }, Clock::Real);
    Play(_appearAnim, "appear");
    Object().scale = Vec3(1);
}

void OrderedItem::Idle() {
    Play(_idleAnim, "idle");
    ShowIdle(true);
}

void OrderedItem::StopPickedSounds() const {
    // They are stopped by name, because StartTapped keeps no handle for the first of them.
    for (const auto& sound : {_onPicked, _onPickedLoop})
        if (sound) SoundManagerGame::StopSfx(std::string(sound->Name()));
}

void OrderedItem::BringForward(bool isHeld) const {
    if (const auto group = Get<SortingGroup>()) group->order = isHeld ? BEFORE_THE_HOLES : 0;
}

void OrderedItem::StartTapped() {
    BringForward(true);
    StopPickedSounds();
    SoundManagerGame::PlaySfx(_onPicked, Object());
    if (_onPickedLoop) _pickedLoop = SoundManagerGame::PlaySfx(_onPickedLoop, Object());
    ShowIdle(false);
    if (_idleAnim) _idleAnim->Stop();
    Play(_tappedAnim, "tapped");
}

void OrderedItem::StopTapped() {
    BringForward(false);
    if (_tappedAnim) _tappedAnim->Stop();
    // The handle is cleared as it is used, so a later call cannot stop a sound that has since been
    // given the same number.
    SoundManagerGame::StopSfx(std::exchange(_pickedLoop, -1));
    StopPickedSounds();
    Idle();
}

void OrderedItem::StopAllAnimation() {
    for (const auto& face : {_idleAnim, _appearAnim, _singAnim, _tappedAnim, _disapearAnim})
        if (face) face->Stop();
}

Routine OrderedItem::Sing(float delay) {
    AWAIT(NextFrame());
    // The faces stop before the delay, so the worm holds still until it sings.
    StopAllAnimation();
    AWAIT(Seconds(delay));
    ShowIdle(false);
    SoundManagerGame::PlaySfx(_onSing, Object());
    Play(_singAnim, "sing");
    if (_endNumberFx) _endNumberFx->InvokeAction();
    // Whoever awaits this goes on only when the song is over: with a delay of 0.5 and a song of
    // 1.2, about 1.7 seconds later.
    AWAIT(Seconds(_singAnim->Duration()));
}

Routine OrderedItem::SingAndStay(float delay) {
    AWAIT(Sing(delay));
    Idle();
}

Routine OrderedItem::DisapearSequence(float delay) {
    // The effect gets the delay itself and so is started before the wait, not after it.
    if (_noteFx) _noteFx->Play(delay);
    AWAIT(Sing(delay));
    Play(_disapearAnim, "disappear");
    SoundManagerGame::PlaySfx(_onVanish, Object());
    AWAIT(Seconds(_disapearAnim->Duration()));
}

}
