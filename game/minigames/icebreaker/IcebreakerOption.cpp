/*
 * Builds the row of pictures and judges the taps on them. DoGenerateOptions picks the word's
 * picture and some others, gives the hint to the right one and lets them rise one after another
 * with their colliders off. A tap then compares the picture's name with the word: a miss goes to
 * the hint and the points, while a hit also locks that picture, plays its effect and calls
 * OnRightOption, by which the owner of the row learns of it.
 */
#include "IcebreakerOption.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/blocks/BcUpdateGoal.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "game/playables/loop/Difficulty.h"
#include "game/playables/loop/HintSystem.h"
#include "game/presentation/effects/EffectController.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/languages/LanguageUtility.h"

namespace KivoWorld::Playables::CategoryGames::IceBreaker {

using Core::Helpers::Extensions::ListExtensions::Shuffle;

COMPONENT(IcebreakerHint);
COMPONENT(IcebreakerOption);
COMPONENT(IcebreakerOptionController);

static constexpr double ANSWERS = 0.5, BEGINS = 1;          // seconds
static constexpr float RISES = 0.8f, BELOW = -10;           // seconds, units
static constexpr float PICTURE_SIZE = 2.5f;

Routine IcebreakerHint::Correct() {
    if (OnHintStartHandler) OnHintStartHandler();
    AWAIT(Seconds(ANSWERS));
}

// The end handler is called a second after the start handler, with _wrong invoked halfway between.
Routine IcebreakerHint::Wrong() {
    if (OnHintStartHandler) OnHintStartHandler();
    AWAIT(Seconds(ANSWERS));
    if (_wrong) _wrong->InvokeAction();
    AWAIT(Seconds(ANSWERS));
    if (OnHintEndHandler) OnHintEndHandler();
}

// A picture

void IcebreakerOption::Initialize(IcebreakerOptionController& controller, std::string givenName, const std::string& svgAsset, std::string correctWord) {
    _controller = controller;
    _optionName = std::move(givenName);
    _correctWord = std::move(correctWord);
    SetSvg(svgAsset);
}

void IcebreakerOption::SetSvg(const std::string& svgAsset) {
    if (svgAsset.empty()) return;
    _svg->art = svgAsset;
    const Vec2 size = _svg->Area().Size();
    // Scales the mean of width and height to 2.5 units, so wide and tall pictures look about
    // equally large. Art of 300 by 200 gets 2.5 / 250 = 0.01 and ends up 3 by 2. The size is read
    // after the new art is set, as it depends on it.
    _svg->Object().scale = Vec3(PICTURE_SIZE / ((size.x + size.y) / 2));
}

void IcebreakerOption::PlayBubbleBreak(bool bPlayEffect) {
    _iceBubble->Play();
    if (bPlayEffect) After(_iceBubble->Duration(), this, &IcebreakerOption::PlayEffect);
}

void IcebreakerOption::PlayEffect() { _effect->Play(); }

void IcebreakerOption::PlayBounce() {
    StopBounce();
    // A punch of 0.5 seconds and a rest of 2 repeat until StopBounce, which OnDestroy calls as
    // well.
    _bounce = Sequence(this).Append(Punch(Object(), Object().scale, Vec3(0.1f), 0.5f, 8)).Interval(2).Loop(Tween::ENDLESS);
}

void IcebreakerOption::OnTap() {
    const auto points = PlayerSkillPointsToAdd::Instance();
    const auto hint = _controller->Hint;
    if (_optionName != _correctWord) {
        if (hint) hint->HintWrong();
        if (points) points->OnWrongAction();
        return;
    }
    // Goes off before anything else happens, so the right picture can't be counted twice.
    _collider->SetEnabled(false);
    if (hint) hint->HintCorrect();
    if (points) points->OnCorrectAction();
    PlayEffect();
    StopBounce();
    Bingo();
    if (_controller->OnRightOption) _controller->OnRightOption();
}

void IcebreakerOption::Bingo() {
    if (_goal) _goal->OnReceiveTap();
}

// All of them

void IcebreakerOptionController::SetEnableOptionColliders(bool isEnabled) {
    for (const auto& one : _optionColliders) one->SetEnabled(isEnabled);
}

void IcebreakerOptionController::ResetHint(SceneObject& object) {
    const auto hints = HintSystem::Instance();
    if (!hints) return;
    hints->ClearHints();
    auto area = object.GetBelow<Collider>(true);
    // The hint needs a collider to point at, so an object with none at or below it gets a box of
    // its own.
    if (!area) area = object.Add<BoxCollider>();
    hints->AddHintTap(area);
}

// The word is taken by value because the routine goes on after its caller has returned, when a
// reference could be dangling.
Routine IcebreakerOptionController::DoGenerateOptions(int count, std::string correctWord) {
    AWAIT(Seconds(BEGINS));
    _optionColliders.clear();
    const auto& pictures = _spriteLib ? *_spriteLib : Core::Localization::DataOfLanguage<SpriteLibrary>("data/icebreaker/words");
    // A copy, since the entries are erased and shuffled below and the library must keep its own.
    std::vector<SpriteEntry> chosen, others = pictures.Library();
    const auto correct = std::ranges::find(others, correctWord, &SpriteEntry::KeyName);
    if (correct == others.end()) Log::Error(" dont find correct word == " + correctWord, "IcebreakerOptionController");
    else {
        chosen.push_back(*correct);
        others.erase(correct);
    }
    Shuffle(others);
    chosen.insert(chosen.end(), others.begin(), others.end());
    // The cut takes from the back, and the word's picture was put in front, so it stays. A count
    // of 3 leaves it and two random others.
    chosen.resize(std::min(chosen.size(), std::size_t(count)));
    std::vector<Ref<IcebreakerOption>> options;
    for (const SpriteEntry& entry : chosen) {
        const auto option = _optionPrefab->Instantiate(&Object(), [](SceneObject& option) { option.position = {0, BELOW, 0}; })->Get<IcebreakerOption>();
        option->Initialize(*this, entry.KeyName, entry.Svg, correctWord);
        _optionColliders.push_back(option->Get<BoxCollider>());
        options.push_back(option);
    }
    // Has to happen before the shuffle, as long as the word's picture is still the first.
    if (!options.empty()) ResetHint(options.front()->Object());
    Shuffle(options);
    SetEnableOptionColliders(false);
    const float gap = Gap * Object().WorldScale().x;
    // Centres the row on _optionBegin: three pictures with a gap of 3.5 start 3.5 to the left of
    // it and stand at -3.5, 0 and 3.5.
    const Vec3 begin = _optionBegin->WorldPosition() - Vec3(gap * float(count - 1) / 2, 0, 0);
    for (std::size_t i = 0; i < options.size(); ++i) {
        const auto option = options[i];
        option->Object().SetWorldPosition({begin.x + gap * float(i), BELOW, begin.z});
        MoveTo(option->Object(), begin + Vec3(gap * float(i), 0, 0), RISES).Ease(Ease::OutSine).OnDone([option] {
            option->PlayBubbleBreak(true);
            option->PlayBounce();
        });
        // The next picture waits until this one is up, so three take 2.4 seconds.
        AWAIT(Seconds(RISES));
    }
    // A single picture leaves nothing to choose, so its collider stays off.
    if (count > 1) SetEnableOptionColliders(true);          // a hand may show the right one
    Presentation::SoundManagerGame::PlayVoSingleMode("VO_Alphabet_Word_" + correctWord, -1);
}

}
