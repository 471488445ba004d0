#pragma once
#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Shapes.h"
#include "game/minigames/tracing/LetterLibrary.h"
#include "game/playables/loop/DifficultyModifier.h"

namespace KivCommon { class SoundInfo; }
namespace KivoWorld::Playables { class BcUpdateGoal; }

namespace KivoWorld::Playables::CategoryGames::IceBreaker {

class IceCube;
class IcebreakerOptionController;

/// A letter that has fallen out of the word.
struct LetterEntry {
    std::string Letter;                                     ///< a capital one
    int Pos = 0;                                            ///< in the word
};

/// The hole that it left. It bounces while its letter is looked for.
class IcebreakerEmptyLetter : public Component {
public:
    std::string Letter;
    int Pos = 0;                                            ///< in the word: letters may be missing twice

    void SetSvg(const std::string& art) { _coloredSvg->art = art; }
    void SetLetterColor(Color color) { _coloredSvg->color = color; }
    void PlayBounce();
    void StopBounce() { _bounce.Kill(); }

private:
    void OnDestroy() override { StopBounce(); }

    Ref<Sprite> _coloredSvg;
    Tween _bounce;

    BOOST_DESCRIBE_CLASS(IcebreakerEmptyLetter, (Component), (Letter), (), (_coloredSvg))
};

/// A word from which letters fall. For each of them ice cubes come, one of which holds it. When the word is whole again, its picture appears.
/// In a window that is higher than wide the word is as wide as that.
class IcebreakerWord : public Component {
public:
    /// Among several pictures the child looks for the one of the word.
    void Initialize(int missingLetterNums, int icecubeNums, bool isRandomOrder, int optionCount = 1);
    /// Another word, in place of the one that it had.
    void Reset(const std::string& word, int maxBreakCount);

    const std::string& TargetWord() const { return _targetWord; }
    const std::vector<Vec3>& LetterPos() const { return _letterPos; }
    float LetterScale() const { return _letterScale; }
    /// Where a letter belongs now, and how large it is there: in the world.
    Vec3 SpotOf(int letter) const { return _wordCenter->ToWorld() * (_letterPos[std::size_t(letter)] - _middle); }
    float SizeThere() const { return _letterScale * _wordCenter->WorldScale().x; }
    const std::vector<LetterEntry>& MissingLetters() const { return _missingLetters; }
    bool HasMissingLetter() const { return !_missingLetters.empty(); }
    /// Where the first one of it is missing; -1 if none is.
    int HasMatchedMissingLetter(const std::string& letter) const;
    void RemoveMissingLetter(const std::string& letter);
    void HideEmptyLetter(const std::string& letter);
    /// A letter is back at its place, and stays there.
    void TakeLetter(SceneObject& letter, int spot);
    void CleanUnCorrectIcecube();
    void SpawnIcecubesCoroutine() { Start(SpawnAndSetupIcecubes()); }
    void AchieveGoal();

private:
    void OnCreate() override {
        _fullLetterScale = _letterScale;
        _place = _wordCenter->position;
    }
    void OnUpdate() override;
    void FitWindow();
    const TracingLetters::LetterEntry* EntryOf(std::size_t index) const;
    void ResetLetterPos();
    void SetWordPadding(float wordLength);
    void SetMissingLetters();
    Routine ShowLetters();
    Routine DropLetters();
    void GenerateEmptyLetter(const LetterEntry& missing);
    void HighLightTheTargetEmptyLetter();
    Routine SpawnAndSetupIcecubes();
    void LayIcecubes();
    std::vector<Ref<IceCube>> Cubes() const;
    /// For a wrong cube: none of those that are missing or were seen on another cube. When all have been seen they come again, but not twice
    /// in a round.
    std::string DrawWrongLetter(const std::vector<std::string>& inThisRound) const;
    void CompleteLevel();

    Ref<KivCommon::SoundInfo> _levelClearSound;
    Ref<BcUpdateGoal> _goal;
    Ref<TracingLetters::LetterLibrary> _letterLib;
    Ref<SceneObject> _wordCenter;                           // holds the letters and holes
    Ref<SceneObject> _emptyLetterPrefab, _icecubePrefab;    // templates
    Ref<BoxCollider> _colliderArea;                         // where the feet of the cubes stand
    Ref<IcebreakerOptionController> _icebreakerOptionController;
    Ref<SceneObject> _letterRoot, _emptyLetterRoot, _icecubeRoot;
    float _letterScale = 0.5f;                              // less for a word that is too wide

    int _missingLetterNums = 2, _icecubeNums = 3, _maxBreakCount = 1, _optionCount = 1;
    bool _isRandomOrder = true;
    std::string _targetWord;
    float _fullLetterScale = 0;
    std::vector<Vec3> _letterPos;                           // in the world, in a lying window
    Vec3 _place, _middle;                                   // of the word there, below its parent and in the world
    float _from = 0, _to = 0;                               // its edges there
    std::vector<float> _steps;                              // from each letter's middle to the next, in full size
    std::vector<Ref<SceneObject>> _letters;
    std::vector<Ref<IcebreakerEmptyLetter>> _emptyLetters;
    std::vector<LetterEntry> _missingLetters;               // in their order in the word
    std::vector<Vec2> _icecubesPos;                         // of this round
    Box _ice;                                               // where they were laid
    Delay _completes;

    BOOST_DESCRIBE_CLASS(IcebreakerWord, (Component), (), (), (_levelClearSound, _goal, _letterLib, _wordCenter, _emptyLetterPrefab, _icecubePrefab, _colliderArea,
                         _icebreakerOptionController, _letterRoot, _emptyLetterRoot, _icecubeRoot, _letterScale))
};

}
