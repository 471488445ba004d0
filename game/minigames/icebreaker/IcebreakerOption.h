#pragma once
#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Shapes.h"
#include "game/actions/Invokable.h"
#include "game/playables/loop/SpriteLibrary.h"

namespace KivoWorld::Presentation { class EffectController; }
namespace KivoWorld::Playables {
class BcUpdateGoal;
class SingleSequenceAnimator;
}

namespace KivoWorld::Playables::CategoryGames::IceBreaker {

class IcebreakerOptionController;

/// Answers to taps on pictures.
class IcebreakerHint : public Component {
public:
    std::function<void()> OnHintStartHandler, OnHintEndHandler;

    void HintCorrect() { Start(Correct()); }
    void HintWrong() { Start(Wrong()); }

private:
    Routine Correct();
    Routine Wrong();

    Ref<Invokable> _wrong;

    BOOST_DESCRIBE_CLASS(IcebreakerHint, (Component), (HintCorrect, HintWrong), (), (_wrong))
};

/// A picture in a bubble of ice. It comes up, breaks out, and may be the one of the word.
class IcebreakerOption : public Component {
public:
    void Initialize(IcebreakerOptionController& controller, std::string givenName, const std::string& svgAsset, std::string correctWord);
    void SetSvg(const std::string& svgAsset);
    void PlayBubbleBreak(bool bPlayEffect);
    void PlayEffect();
    void PlayBounce();
    void StopBounce() { _bounce.Kill(); }
    void OnTap();
    void Bingo();

private:
    void OnDestroy() override { StopBounce(); }

    Ref<BcUpdateGoal> _goal;                                // optional
    Ref<Sprite> _svg;
    Ref<SingleSequenceAnimator> _iceBubble;
    Ref<Presentation::EffectController> _effect;
    Ref<BoxCollider> _collider;
    Ref<IcebreakerOptionController> _controller;
    std::string _optionName, _correctWord;
    Tween _bounce;

    BOOST_DESCRIBE_CLASS(IcebreakerOption, (Component), (OnTap, PlayEffect), (), (_goal, _svg, _iceBubble, _effect, _collider))
};

/// Shows the picture of the word, with others if asked for, and says the word.
class IcebreakerOptionController : public Component {
public:
    Ref<IcebreakerHint> Hint;
    float Gap = 3.5f;
    std::function<void()> OnRightOption;                    ///< the picture of the word was found

    void GenerateOptions(int count, std::string correctWord) { Start(DoGenerateOptions(count, correctWord)); }
    void SetEnableOptionColliders(bool isEnabled);
    /// A hand may show where to tap.
    static void ResetHint(SceneObject& object);

private:
    Routine DoGenerateOptions(int count, std::string correctWord);

    Ref<SpriteLibrary> _spriteLib;                          // else the words that the game's language spells
    Ref<SceneObject> _optionPrefab, _optionBegin;           // a template, and the middle of the row
    std::vector<Ref<BoxCollider>> _optionColliders;

    BOOST_DESCRIBE_CLASS(IcebreakerOptionController, (Component), (Hint, Gap), (), (_spriteLib, _optionPrefab, _optionBegin))
};

}
