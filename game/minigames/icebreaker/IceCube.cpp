/*
 * Takes an ice cube from its arrival to the moment its letter flies into the word. Until Arrive
 * has waited, the collider is off and taps fail. Then a tap shakes the cube or, if the word still
 * misses its letter, cracks it, and the last crack starts DoBreak. That routine sends the letter
 * off, strikes it from the word's list, and has the word clear the other cubes and begin the next
 * round or the ending. Both DoBreak and Leave take the cube off the touch event.
 */
#include "IceCube.h"
#include "IcebreakerOption.h"
#include "IcebreakerWord.h"
#include "common/input/KivInput.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SortingGroup.h"
#include "engine/motion/StateMachine.h"
#include "game/playables/blocks/EyesController.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "game/playables/loop/Difficulty.h"
#include "game/playables/loop/HintSystem.h"
#include "game/presentation/effects/EffectController.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::IceBreaker {

using Presentation::SoundManagerGame;

COMPONENT(IceCube);

static constexpr double ARRIVES = 2.7, STEP = 0.5;          // seconds
static constexpr float FADES = 0.2f, TREMBLES = 0.3f, FLIES = 0.7f, GROWS = 1;
static constexpr float RIM = 0.3f;                          // of the ice: a crack begins further in, over the letter
static constexpr Color COLD{0.62f, 0.92f, 0.97f};           // cannot be tapped yet
static constexpr int JOLTS = 20, IN_FRONT = 100;

static Random& Chance() { return The<Random>(); }

void IceCube::Initialize(IcebreakerWord& word, const std::string& letter, int maxBreakCount) {
    KivInput::Instance()->OnTouchDown.Add(this, &IceCube::OnTap);
    _icebreakerWord = word;
    // Each crack fills one of the four parts of _rotAngles, so more taps than MAX_TAP_COUNT would
    // write past its end: 6 becomes 4, and 0 becomes 1.
    _breakCount = std::clamp(maxBreakCount, 1, MAX_TAP_COUNT);
    SetLetter(letter);
    _collider->SetEnabled(false);
    for (const auto& ice : _ice) ice->color = COLD;
    Start(Arrive());
}

void IceCube::SetLetter(const std::string& letter) {
    _letter = letter;
    const auto* entry = _letterLibrary->GetEntry(letter);
    if (!entry) return;
    _frozen = TracingLetters::TracingLettersLetter::Make(*entry, *_letterRoot, Vec3(0), Vec3(1))->Get<TracingLetters::TracingLettersLetter>();
    _frozen->Eyes()->SetEyeLerpSpeed(0);
    _frozen->Eyes()->SetEyeCloseTime(0);
}

void IceCube::ShowCracks() {
    MaterialUse& material = _mrIceCube->material;
    material.Set("tapCount", float(_tapCount));
    for (const char* places : {"uvOffset12", "uvOffset34"}) material.Set(places, Vec4(_tapUV, _tapUV));
    material.Set("rotAngles", _rotAngles);
}

Routine IceCube::Arrive() {
    AWAIT(Seconds(ARRIVES));
    SoundManagerGame::PlaySfx(_splashSound, Object());
    for (const auto& ice : _ice) ice->color = Color();
    _enterRippleAnimation->Play();
    _collider->SetEnabled(true);
    // A result of -1 means the word doesn't miss this letter, so a wrong cube leaves the hint
    // where it is.
    if (_icebreakerWord->HasMatchedMissingLetter(_letter) >= 0) IcebreakerOptionController::ResetHint(Object());
}

void IceCube::OnTap(KivTouch& touch) {
    if (!Object().IsActive() || _isBroken) return;
    const auto camera = Camera::Main();
    const Vec2 place(camera->ToWorld(touch.touchPosition, Object().WorldPosition().z - camera->Object().WorldPosition().z));
    // The exchange stands last so that it runs just for a touch that hits this cube. Touches
    // elsewhere reach this handler too, and would otherwise use up the flag and make the cube deaf
    // for 0.3 seconds.
    if (touch.isOverUI || !_collider->IsAwake() || !_collider->Contains(place) || !std::exchange(_isTouchable, false)) return;
    After(TOUCH_DELAY_TIME, this, &IceCube::BecomeTouchable);
    _tapRippleAnimation->Object().rotation = Angles(float(Chance().Between(0, 360)));
    _tapRippleAnimation->Object().SetWorldPosition(Vec3(place, Object().WorldPosition().z));
    _tapRippleAnimation->Stop();
    _tapRippleAnimation->Play();
    if (_icebreakerWord->HasMatchedMissingLetter(_letter) >= 0) return Crack(place);
    Shake(Object(), Object().position, {0.2f, 0.2f, 0}, TREMBLES, JOLTS);
    SoundManagerGame::PlaySfx(_wrongCubeSound, Object());
    if (const auto points = PlayerSkillPointsToAdd::Instance()) points->OnWrongAction();
}

void IceCube::Crack(Vec2 place) {
    SoundManagerGame::PlaySfx(_breakSound, Object());
    const Box ice = _mrIceCube->Area();
    // The first tap becomes a share of the ice's width and height, kept away from the rim. On ice
    // 2 units wide, a tap 0.2 from the left edge gives 0.1, which is raised to 0.3.
    if (_tapCount == 0) _tapUV = glm::clamp((_mrIceCube->Object().FromWorld() * place - ice.from) / ice.Size(), RIM, 1 - RIM);
    _rotAngles[_tapCount++] = glm::radians(float(Chance().Between(0, 90)));
    ShowCracks();
    if (_tapCount >= _breakCount) Start(DoBreak());
    else Shake(Object(), Object().position, {0.1f, 0.1f, 0}, TREMBLES, JOLTS);
}

Routine IceCube::DoBreak() {
    // Set ahead of the first wait, so OnTap turns touches away for the rest of the routine and no
    // second break can start.
    _isBroken = true;
    if (const auto points = PlayerSkillPointsToAdd::Instance()) points->OnCorrectAction();
    if (const auto hints = HintSystem::Instance()) hints->ClearHints();
    SoundManagerGame::PlaySfx(_explosionSound, Object());
    _collider->SetEnabled(false);
    KivInput::Instance()->OnTouchDown.Remove(this, &IceCube::OnTap);
    Get<SortingGroup>()->order = IN_FRONT;
    _anim->Set("danceId", float(Chance().Between(1, 4)));
    _anim->On("Dance");
    for (const auto& ice : _ice) To(*ice, ice->color.a, 0, FADES);
    _breakEffect->Play();
    AWAIT(Seconds(STEP));
    SoundManagerGame::PlayVoSingleMode("VO_Alphabet_Phonics_" + _letter, -1);
    _frozen->Eyes()->ForceClose(0.55f);
    AWAIT(Seconds(STEP));
    _frozen->Eyes()->SetEyeCloseTime(0.18f);
    SoundManagerGame::PlaySfx(_letterInSound, Object());
    AWAIT(Seconds(STEP));
    _anim->SetEnabled(false);
    // The spot is looked up while the letter is still listed; once it is removed, the same
    // question would give -1 or the spot of a twin.
    if (const int spot = _icebreakerWord->HasMatchedMissingLetter(_letter); spot >= 0) {
        MoveLetterToSpot(spot);
        _icebreakerWord->RemoveMissingLetter(_letter);
        // Must be set before CleanUnCorrectIcecube, which makes every cube without it shrink away.
        // The flying letter is a child of this cube and would shrink with it.
        _isCorrect = true;
    }
    _icebreakerWord->CleanUnCorrectIcecube();
    if (_icebreakerWord->HasMissingLetter()) _icebreakerWord->SpawnIcecubesCoroutine();
    else _icebreakerWord->AchieveGoal();
}

void IceCube::MoveLetterToSpot(int spot) {
    const Vec3 target = _icebreakerWord->SpotOf(spot);
    SceneObject& letter = *_letterRoot;
    letter.SetParent(Object(), Keep::WorldPlace);
    // The path bends through a point halfway to the spot, shifted sideways by up to 3 units.
    const Vec3 from = letter.WorldPosition(), way = Blend(from, target, 0.5f) + Vec3(Chance().Between(-3.0f, 3.0f), 0, 0);
    TurnTo(letter, Angles(0), FLIES).Ease(Ease::InSine);
    Along(letter, {way, target}, FLIES).Ease(Ease::InSine).OnDone([word = _icebreakerWord, name = _letter] { if (word) word->HideEmptyLetter(name); });
    // The letter hangs below the cube, so the cube's own scale is divided out: a wanted size of
    // 0.6 in a cube of scale 0.5 needs 1.2. This tween lasts 1 second and the flight 0.7, so the
    // hole is hidden first, and the word takes the letter over when both are done.
    To<Vec3>(letter, letter.scale, Vec3(_icebreakerWord->SizeThere()) / Object().WorldScale(), GROWS).Ease(Ease::Linear)
        .OnDone([word = _icebreakerWord, &letter, spot] { if (word) word->TakeLetter(letter, spot); });
}

void IceCube::Leave(float seconds) {
    _anim->SetEnabled(false);
    _collider->SetEnabled(false);
    KivInput::Instance()->OnTouchDown.Remove(this, &IceCube::OnTap);
    // The cube is put to sleep, not destroyed. It stays below its root until IcebreakerWord::Reset
    // clears that.
    To<Vec3>(Object(), Object().scale, Vec3(0), seconds).OnDone([this] { Object().SetActive(false); });
}

}
