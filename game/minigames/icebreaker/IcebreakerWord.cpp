/*
 * Leads the word from its first showing to the end of the level. Reset clears what was there, lays
 * out the letters, picks the missing ones and starts two routines: one shows all letters, the
 * other, half a second behind, drops the missing ones, leaves holes and calls for the first cubes.
 * Each cube that breaks takes one entry off _missingLetters and asks for another round, until the
 * list is empty and AchieveGoal brings the pictures. The first entry of that list is the target of
 * the round, for the bouncing hole as for the cubes.
 */
#include "IcebreakerWord.h"
#include "IceCube.h"
#include "IcebreakerOption.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Stage.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/blocks/BcUpdateGoal.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::IceBreaker {

using namespace Core::Helpers::Extensions;
using Presentation::SoundManagerGame;
using TracingLetters::TracingLettersLetter;

COMPONENT(IcebreakerEmptyLetter);
COMPONENT(IcebreakerWord);

static constexpr float LETTER_PADDING = 0.2f;               // of the mean letter
static constexpr float FRUSTUM_PERCENTAGE_TO_LEFT_EDGE = 0.2f, FRUSTUM_PERCENTAGE_TO_RIGTH_EDGE = 0.1f;
static constexpr double LETTERS_COME = 1, LETTERS_FALL = 1.5, BETWEEN_FALLS = 0.5, BETWEEN_CUBES = 0.5, PICTURE_STAYS = 2;      // seconds
static constexpr float LETTER_GROWS = 0.5f, LETTER_TREMBLES = 0.2f, SHRINKS = 0.3f, CUBES_LEAVE = 0.35f;
static constexpr float SIDE_BY_SIDE = 2;                    // units between two cubes
static constexpr float MOVED = 0.01f;
static constexpr float UPRIGHT_WIDTH = 6.2f, UPRIGHT_SCALE = 1.35f;         // at most

void IcebreakerEmptyLetter::PlayBounce() {
    StopBounce();
    SceneObject& hole = Object();
    // The punch is a fifth of the hole's own scale, so it looks the same in a word that had to be
    // made smaller.
    _bounce = Sequence(this).Append(Punch(hole, hole.scale, hole.scale * Vec3(0.2f, 0.2f, 0), 0.5f, 1)).Interval(1).Loop(Tween::ENDLESS);
}

void IcebreakerWord::Initialize(int missingLetterNums, int icecubeNums, bool isRandomOrder, int optionCount) {
    _missingLetterNums = missingLetterNums;
    _icecubeNums = icecubeNums;
    _isRandomOrder = isRandomOrder;
    _optionCount = optionCount;
}

void IcebreakerWord::Reset(const std::string& word, int maxBreakCount) {
    // Routines and the pending CompleteLevel are stopped first. Otherwise they would go on with
    // letters destroyed below, or end the new level with the old one's timer.
    StopRoutines();
    _completes.Cancel();
    for (const auto& root : {_letterRoot, _emptyLetterRoot, _icecubeRoot})
        for (const auto& child : root->Children()) child->Destroy();
    _letters.clear();
    _emptyLetters.clear();
    // ResetLetterPos may shrink this for a long word; without the full value back, the next word
    // would start out small.
    _letterScale = _fullLetterScale;
    _targetWord = word;
    _maxBreakCount = maxBreakCount;
    ResetLetterPos();
    SetMissingLetters();
    Start(ShowLetters());
    Start(DropLetters());
}

// Where the letters stand

static std::string Capital(char letter) { return std::string(1, char(std::toupper(static_cast<unsigned char>(letter)))); }
const TracingLetters::LetterEntry* IcebreakerWord::EntryOf(std::size_t index) const {
    // Null stands for a blank as well as for a character the library doesn't have; callers treat
    // both as a gap. The lookup uses the capital, while _targetWord keeps its spelling.
    return _targetWord[index] == ' ' ? nullptr : _letterLib->GetEntry(Capital(_targetWord[index]));
}

void IcebreakerWord::ResetLetterPos() {
    std::vector<float> widths;
    for (std::size_t i = 0; i < _targetWord.size(); ++i) {
        const auto* entry = EntryOf(i);
        // A gap is as wide as the letter before it, or 0 at the start of the word.
        widths.push_back(entry ? Sprite::AreaOf(entry->EmptyLetterAsset).Size().x : widths.empty() ? 0 : widths.back());
    }
    // Even an empty word gets one width, so that front() and back() below have something to
    // return.
    if (widths.empty()) widths = {0};
    // FitWindow moves this node, so it goes back to its place before the middle is measured from
    // it.
    _wordCenter->position = _place;
    const Vec3 middle = _middle = _wordCenter->WorldPosition();
    const auto camera = Camera::Main();
    // Turns a share of the screen's width into a world x at the depth of the word. The letters'
    // centres may lie between 20% and 90% of the width.
    const auto edge = [&](float share) { return camera->ToWorld(The<Stage>().size * Vec2(share, 0), middle.z - camera->Object().WorldPosition().z).x; };
    const float left = edge(FRUSTUM_PERCENTAGE_TO_LEFT_EDGE), right = edge(1 - FRUSTUM_PERCENTAGE_TO_RIGTH_EDGE);

    float half = 0, wordLength = 0;
    for (const float width : widths) half += width / 2;
    for (std::size_t i = 0; i + 1 < widths.size(); ++i) wordLength += widths[i];
    _steps.clear();
    // From centre to centre of two neighbours: widths of 2 and 1 give a step of 1.5.
    for (std::size_t i = 1; i < widths.size(); ++i) _steps.push_back((widths[i - 1] + widths[i]) / 2);
    const Vec3 first(std::max(middle.x - half * _letterScale, left), middle.y, middle.z);
    const auto lay = [&] {
        // Starts from the first letter each time, so it can run again once the scale has changed.
        _letterPos = {first};
        for (const float step : _steps) _letterPos.push_back(_letterPos.back() + Vec3(step * _letterScale, 0, 0));
        SetWordPadding(wordLength);
    };
    lay();
    if (_letterPos.back().x > right) {
        // The first letter stays put, and steps and padding both grow with _letterScale, so the
        // second run puts the last centre on the right limit. If the centres span 12 units and 9
        // are free, the scale is multiplied by 0.75.
        _letterScale *= (right - left) / (_letterPos.back().x - first.x);
        lay();
    }
    // The outer edges, half a letter beyond the first and last centres; FitWindow measures the
    // word by them.
    _from = first.x - widths.front() / 2 * _letterScale;
    _to = _letterPos.back().x + widths.back() / 2 * _letterScale;
}

void IcebreakerWord::SetWordPadding(float wordLength) {
    // Letter i moves by i paddings, so the gaps come out equal. Four letters of width 2 give a
    // wordLength of 6, as the last isn't counted, and 6 / 4 * 0.2 = 0.3: at scale 1 they move by
    // 0, 0.3, 0.6 and 0.9.
    for (std::size_t i = 1; i < _letterPos.size(); ++i) _letterPos[i].x += float(i) * _letterScale * (wordLength / float(_letterPos.size()) * LETTER_PADDING);
}

// Letters fall out

void IcebreakerWord::SetMissingLetters() {
    std::vector<int> chosen(_targetWord.size());
    std::iota(chosen.begin(), chosen.end(), 0);
    if (_isRandomOrder) ListExtensions::Shuffle(chosen);
    // Gaps go before the cut, or they would use up places of real letters. Sorting comes after it,
    // so that the letters are asked for from left to right: a draw of 5, 0, 2 becomes 0, 2, 5.
    std::erase_if(chosen, [&](int index) { return !EntryOf(std::size_t(index)); });         // blanks, and what nobody could find
    chosen.resize(std::min(chosen.size(), std::size_t(_missingLetterNums)));
    std::ranges::sort(chosen);
    _missingLetters.clear();
    for (const int index : chosen) _missingLetters.push_back({Capital(_targetWord[std::size_t(index)]), index});
}

int IcebreakerWord::HasMatchedMissingLetter(const std::string& letter) const {
    const auto found = std::ranges::find(_missingLetters, letter, &LetterEntry::Letter);
    // Position 0 is valid, so callers test for >= 0. If both E of PEEL are missing this gives 1,
    // and 2 once RemoveMissingLetter has erased the first entry.
    return found == _missingLetters.end() ? -1 : found->Pos;
}

void IcebreakerWord::RemoveMissingLetter(const std::string& letter) {
    const auto found = std::ranges::find(_missingLetters, letter, &LetterEntry::Letter);
    if (found != _missingLetters.end()) _missingLetters.erase(found);
}

Routine IcebreakerWord::ShowLetters() {
    AWAIT(Seconds(LETTERS_COME));
    for (std::size_t i = 0; i < _letterPos.size(); ++i) {
        const auto* entry = EntryOf(i);
        // A gap is stored as null, so that an index into _letters stays the position in the word.
        _letters.push_back(entry && entry->LetterAsset ? TracingLettersLetter::Make(*entry, *_letterRoot, Vec3(0), Vec3(0)) : nullptr);
        if (!_letters.back()) continue;
        SceneObject& letter = *_letters.back();
        letter.SetWorldPosition(SpotOf(int(i)));
        To<Vec3>(letter, letter.scale, Vec3(_letterScale), LETTER_GROWS).Ease(Ease::OutBack);
    }
}

Routine IcebreakerWord::DropLetters() {
    // ShowLetters begins after 1 second and its letters grow for 0.5, so they are there at full
    // size when the first one falls.
    AWAIT(Seconds(LETTERS_FALL));
    for (std::size_t i = 0; i < _missingLetters.size(); ++i) {
        const LetterEntry missing = _missingLetters[i];
        if (const auto letter = _letters[std::size_t(missing.Pos)])
            Sequence(*letter).Append(Shake(*letter, letter->rotation, {0, 0, 90}, LETTER_TREMBLES)).Append(To<Vec3>(*letter, letter->scale, Vec3(0), SHRINKS))
                .Call([this, missing] { GenerateEmptyLetter(missing); });
        // Trembling for 0.2 seconds and shrinking for 0.3 fill this pause, so the letters fall one
        // at a time.
        AWAIT(Seconds(BETWEEN_FALLS));
    }
    SpawnIcecubesCoroutine();
}

void IcebreakerWord::GenerateEmptyLetter(const LetterEntry& missing) {
    const auto* entry = _letterLib->GetEntry(missing.Letter);
    const auto hole = _emptyLetterPrefab->Instantiate(_emptyLetterRoot.Get(), [&](SceneObject& hole) { hole.scale *= _letterScale; })->Get<IcebreakerEmptyLetter>();
    hole->Object().SetWorldPosition(SpotOf(missing.Pos));
    hole->SetSvg(entry->EmptyLetterAsset);
    hole->SetLetterColor(entry->LetterColor.Faded(0.3f));
    hole->Letter = missing.Letter;
    hole->Pos = missing.Pos;
    _emptyLetters.push_back(hole);
    HighLightTheTargetEmptyLetter();
}

void IcebreakerWord::HighLightTheTargetEmptyLetter() {
    // The list is tested before front() is read, as it may be empty. Holes are told apart by
    // position, so of two equal letters just one bounces.
    for (const auto& hole : _emptyLetters) HasMissingLetter() && hole->Pos == _missingLetters.front().Pos ? hole->PlayBounce() : hole->StopBounce();
}

void IcebreakerWord::HideEmptyLetter(const std::string& letter) {
    // Holes were added from left to right, so of two equal ones the left is hidden first, in the
    // same order in which HasMatchedMissingLetter gives out the spots.
    for (const auto& hole : _emptyLetters)
        if (hole->Letter == letter && hole->Object().IsActive()) return hole->Object().SetActive(false);
}

void IcebreakerWord::TakeLetter(SceneObject& letter, int spot) {
    letter.SetParent(*_letterRoot, Keep::WorldPlace);
    // Place and scale are set outright, so the letter ends up exactly as ShowLetters leaves the
    // others.
    letter.SetWorldPosition(SpotOf(spot));
    letter.scale = Vec3(_letterScale);
}

// Cubes

std::vector<Ref<IceCube>> IcebreakerWord::Cubes() const { return _icecubeRoot->GetAllBelow<IceCube>(true); }

std::string IcebreakerWord::DrawWrongLetter(const std::vector<std::string>& inThisRound) const {
    std::vector<std::string> legal, fresh;
    const auto cubes = Cubes();
    for (char letter = 'A'; letter <= 'Z'; ++letter) {
        const std::string one(1, letter);
        // Any missing letter is left out, not just the target, so one cube in a round can be
        // cracked and the others are wrong.
        if (HasMatchedMissingLetter(one) >= 0 || std::ranges::find(inThisRound, one) != inThisRound.end()) continue;
        legal.push_back(one);
        if (std::ranges::none_of(cubes, [&](const auto& cube) { return cube->Letter() == one; })) fresh.push_back(one);
    }
    // Letters that no cube has had are preferred; when those run out, one from an earlier round
    // may return. With 10 missing and 5 already drawn, at least 11 of the 26 are still legal.
    return ListExtensions::RandomEntry(fresh.empty() ? legal : fresh);
}

Routine IcebreakerWord::SpawnAndSetupIcecubes() {
    // Reached with an empty list when the word had no letter that could fall; the level then goes
    // straight to its pictures.
    if (!HasMissingLetter()) {
        AchieveGoal();
        co_return;
    }
    LayIcecubes();
    // A copy, as the routine waits several times before it is done with it.
    const std::string target = _missingLetters.front().Letter;
    AWAIT(Seconds(BETWEEN_CUBES));
    HighLightTheTargetEmptyLetter();
    const int correct = ListExtensions::RandomInt(_icecubeNums);
    std::vector<std::string> inThisRound;
    for (int i = 0; i < _icecubeNums; ++i) {
        inThisRound.push_back(i == correct ? target : DrawWrongLetter(inThisRound));
        const auto cube = _icecubePrefab->Instantiate(_icecubeRoot.Get())->Get<IceCube>();
        cube->Object().SetWorldPosition(Vec3(_icecubesPos[std::size_t(i)], _icecubeRoot->WorldPosition().z));
        cube->Initialize(*this, inThisRound.back(), _maxBreakCount);
        AWAIT(Seconds(BETWEEN_CUBES));
    }
}

/// Anywhere on the ice, but each in a stretch of its own. Those that find no room side by side stand in two rows, if the ice is deep enough.
void IcebreakerWord::LayIcecubes() {
    _ice = _colliderArea->Bounds();
    const Vec2 ice = _ice.Size();
    const float side = SIDE_BY_SIDE * _icecubeRoot->WorldScale().x;
    // On ice 10 wide and 4 deep, with a side of 2, five cubes fit in a row. Six would need 12, so
    // they stand in two rows of three, each stretch 3.33 wide with a leeway of 0.67 to both sides.
    const bool isRow = float(_icecubeNums) * side <= ice.x || ice.y < side;
    const int columns = isRow ? _icecubeNums : (_icecubeNums + 1) / 2;
    const float stretch = ice.x / float(columns), leeway = std::max(0.0f, stretch - side) / 2;
    _icecubesPos.clear();
    for (int i = 0; i < _icecubeNums; ++i) {
        const float x = _ice.from.x + (float(i % columns) + 0.5f) * stretch + The<Random>().Between(-leeway, leeway);
        // A single row scatters over the whole depth, while two rows keep to the far edges so as
        // not to overlap.
        _icecubesPos.push_back({x, isRow ? The<Random>().Between(_ice.from.y, _ice.to.y) : i < columns ? _ice.to.y : _ice.from.y});
    }
    ListExtensions::Shuffle(_icecubesPos);
}

void IcebreakerWord::FitWindow() {
    const bool isHigh = The<Stage>().IsHigh();
    // A word 12.4 wide is halved to fit 6.2; one of 4 would get 1.55 and is held at 1.35. The
    // lower limit of 1 keeps a word without width from dividing by zero.
    const float scale = isHigh ? std::min(UPRIGHT_WIDTH / std::max(_to - _from, 1.0f), UPRIGHT_SCALE) : 1;
    _wordCenter->scale = Vec3(scale);
    _wordCenter->position.x = isHigh ? scale * (_middle.x - (_from + _to) / 2) : _place.x;
}

/// When the window is turned the ice is elsewhere.
void IcebreakerWord::OnUpdate() {
    FitWindow();
    // There are no places before the first round. Moves of less than 0.01 are passed over, so the
    // cubes aren't dealt new places in every frame.
    if (_icecubesPos.empty() || distance(_colliderArea->Bounds().from, _ice.from) < MOVED) return;
    LayIcecubes();
    auto place = _icecubesPos.begin();
    for (const auto& cube : Cubes()) {
        // A cube whose letter is in the word, or that has shrunk away, takes no place from those
        // still in play.
        if (cube->IsCorrect() || !cube->Object().IsActive() || place == _icecubesPos.end()) continue;
        CompleteTweens(cube->Object());                     // one that trembles would go back to its old place
        cube->Object().SetWorldPosition(Vec3(*place++, _icecubeRoot->WorldPosition().z));
    }
}

void IcebreakerWord::CleanUnCorrectIcecube() {
    for (const auto& cube : Cubes())
        if (!cube->IsCorrect()) cube->Leave(CUBES_LEAVE);
}

// The end

void IcebreakerWord::AchieveGoal() {
    // The timer is kept in _completes so that Reset can cancel it.
    const auto complete = [this] { _completes = After(PICTURE_STAYS, this, &IcebreakerWord::CompleteLevel); };
    if (_optionCount > 1) _icebreakerOptionController->OnRightOption = complete;
    else complete();
    _icebreakerOptionController->GenerateOptions(_optionCount, _targetWord);
}

void IcebreakerWord::CompleteLevel() {
    _goal->OnReceiveTap();
    SoundManagerGame::PlaySfx(_levelClearSound, Object());
}

}
