/*
 * Runs a game of pairs from laying out to the last match. Setup draws a picture library, deals the
 * cards and starts BeginLevel, which may show all cards briefly before taps count. A tap turns a
 * card up, and when its animation ends CheckCells either remembers it as the first of a try or
 * judges it against the first. Cards are reused between boards, and their colliders are switched
 * off whenever a tap must not count.
 */
#include "MemoryMapController.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "game/core/helpers/GridBuilder.h"
#include "game/playables/blocks/Onlookers.h"
#include "game/playables/loop/LevelGoalTracker.h"
#include "game/playables/loop/MinigameController.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::Memory {

COMPONENT(MemoryMapController);

using State = MemoryCellState;

// What the hand shows

static void Hint(const MemoryCell& card) {
    // The old hint goes first, so that the hand points at one card only.
    HintSystem::Instance()->ClearHints();
    HintSystem::Instance()->AddHintTap(card.TapCollider());
}

void MemoryHintSystem::HintRandomCell() const {
    if (HintSystem::Instance() && !_allActiveCell.empty()) Hint(*_allActiveCell[std::size_t(The<Random>().Between(0, int(_allActiveCell.size())))]);
}

void MemoryHintSystem::HintCorretCell(const MemoryCell& card) const {
    if (!HintSystem::Instance()) return;
    // The instance id keeps the card from being its own partner. If more than two cards share a
    // picture, the first one in the list is taken.
    const auto partner = std::ranges::find_if(_allActiveCell, [&](const auto& other) { return other->InstanceId() != card.InstanceId() && other->CellId() == card.CellId(); });
    if (partner != _allActiveCell.end()) Hint(**partner);
}

void MemoryHintSystem::RemoveCell(std::initializer_list<Ref<MemoryCell>> cards) {
    for (const auto& card : cards) std::erase(_allActiveCell, card);
}

// The board

void MemoryMapController::OnCreate() {
    const auto game = MinigameController::Instance();
    if (!game) return;
    game->OnStartLevelAction.Add(this, &MemoryMapController::OnStartLevelAction);
    game->OnReachedGoalAction.Add(this, &MemoryMapController::DoReachedLevelGoal);
    // The type is static and outlives a board, so a new minigame sets it back, while later boards
    // go on alternating.
    if (game->IsNewMiniGame()) _currentBackgroundType = _firstBackgroundType;
}

void MemoryMapController::OnDestroy() {
    // This moves the cards in play into the pool, so that the loop below disposes of them too.
    RestMap();
    for (const auto& card : _cacheCellPool)
        if (card) card->Dispose();
}

void MemoryMapController::Setup(const std::shared_ptr<const IMinigameParameters>& parameters) {
    const auto memory = std::dynamic_pointer_cast<const MemoryParameters>(parameters);
    if (!memory) return Log::Error("the board needs MemoryParameters", Object().Path());
    // Stands in when there is no running game or no library was drawn. Its limit is zero, so the
    // cards carry no pictures. It only needs to live until the cards are dealt below.
    MemoryCellLibrary none;
    Ref<MemoryCellLibrary> library = none;
    if (const auto game = MinigameController::Instance()) {
        auto& pool = dynamic_cast<MemoryLevelPool&>(*game->DifficultySettings().LevelGeneratorPool());
        if (const auto drawn = pool.RandomPoolList().GetAny()) library = drawn;
        _firstShowTime = pool.FirstShowTime();
    }
    _gridSize = {memory->MapInfo().LineCount, memory->MapInfo().RowCount};
    _cellSize = {memory->CellInfo().CellWidth, memory->CellInfo().CellHeight};
    // Dealt before SetMapData, which takes one entry for each card.
    _memoryCellData.SetCellDatas(*library, _gridSize.x * _gridSize.y);
    RestMap();
    SetMapData();
}

void MemoryMapController::RestMap() {
    // A wrong pair may still be waiting to turn back, and its cards are about to be put away.
    _delayTweener.Kill();
    _filpCell = nullptr;
    _hasOneFlip = false;
    for (const auto& card : std::exchange(_activeCells, {})) {
        if (!card) continue;
        card->OnCellRelease.Remove(this, &MemoryMapController::Tapped);
        card->CleanCellData(FAR_POSITION);
        // CheckCells looks for FilpUp, so an animation that still ends later is ignored.
        card->CellState = State::Normal;
        _cacheCellPool.push_back(card);
    }
}

// Takes the card put away last, or makes and initializes one when the pool is empty.
Ref<MemoryCell> MemoryMapController::TakeCell() {
    if (_cacheCellPool.empty()) {
        const auto card = _cellPrefab->Object().Instantiate(_mapRoot.Get())->Get<MemoryCell>();
        card->Initialize();
        return card;
    }
    const auto card = _cacheCellPool.back();
    _cacheCellPool.pop_back();
    card->Object().SetParent(*_mapRoot);
    return card;
}

void MemoryMapController::SetMapData() {
    using enum MemoryCellAnimationType;
    static const std::map<BackgroundType, std::vector<MemoryCellAnimationType>> LOOKS{{BackgroundType::Pond, {LeafClip}}, {BackgroundType::Land, {GrassSVG, StoneSVG}}};
    _firstBackgroundType = _currentBackgroundType;
    const auto& looks = LOOKS.at(_currentBackgroundType);
    const MemoryCellAnimationType look = looks[std::size_t(The<Random>().Between(0, int(looks.size())))];
    for (int x = 0; x < _gridSize.x; ++x)
        for (int y = 0; y < _gridSize.y; ++y) {
            const auto card = TakeCell();
            card->Object().name = "Cell_" + std::to_string(x) + "_" + std::to_string(y);
            card->OnCellRelease.Add(this, &MemoryMapController::Tapped);
            // The instance id equals the card's index in _activeCells, column by column: with
            // three rows, column 2 and row 1 give 7.
            card->SetCellInfomarion(_memoryCellData.GetRandomCellData(), x * _gridSize.y + y, look);
            _activeCells.push_back(card);
        }
    LayOut();
    // No taps until BeginLevel allows them.
    SetColliders(false);
    // The next board gets the other background.
    _currentBackgroundType = _currentBackgroundType == BackgroundType::Pond ? BackgroundType::Land : BackgroundType::Pond;
    Start(BeginLevel());
}

/// How large cards can be that lie in so many rows.
static float SizeInRows(int rows, int cards, Vec2 board) {
    static constexpr float OPEN = 0.4f;                     // of a card: so much wider is a row when all its tufts are open
    // The division rounds up to the longest row. Eight cards in three rows on 8 by 8 units: min(8
    // / 3.4, 8 / 3) is about 2.35, more than two rows (1.82) or four rows (2) allow.
    return std::min(board.x / (float((cards + rows - 1) / rows) + OPEN), board.y / float(rows));
}

/// In a high window the rows are as many as make the cards largest, and as equally long as can be.
void MemoryMapController::LayOut() {
    using namespace Core::Helpers;
    _isHigh = The<Stage>().IsHigh();
    const int count = int(_activeCells.size());
    int rows = 1;
    // Only a real gain adds a row, so on a tie the fewer rows stay.
    for (int more = 2; more <= count; ++more)
        if (SizeInRows(more, count, _uprightSize) > SizeInRows(rows, count, _uprightSize)) rows = more;
    const float size = _isHigh ? SizeInRows(rows, count, _uprightSize) : _cellSize.y;
    // Index of the first card of a row, the inverse of the division in the loop. Eight cards in
    // three rows begin at 0, 3 and 6, which makes rows of 3, 3 and 2.
    const auto first = [&](int row) { return (row * count + rows - 1) / rows; };
    for (int i = 0; i < count; ++i) {
        SceneObject& card = _activeCells[std::size_t(i)]->Object();
        const int row = i * rows / count;
        // The middle of each row lies at x = 0, also for a shorter one: cards 6 and 7 get -0.5 and
        // 0.5 times the size. Row 0 is at the top.
        card.position = _isHigh ? size * Vec3(float(i) - float(first(row) + first(row + 1) - 1) / 2, float(rows - 1) / 2 - float(row), 0)
                                : GridHelper::CalculateLocalPositionByIndex(i / _gridSize.y, i % _gridSize.y, _gridSize, _cellSize, StartCorner::LowerMiddle);
        card.scale = Vec3(size, size, 1);
    }
}

void MemoryMapController::OnUpdate() {
    if (_isHigh != The<Stage>().IsHigh()) LayOut();
}

void MemoryMapController::SetColliders(bool enabled) {
    for (const auto& card : _activeCells) card->TapCollider()->SetEnabled(enabled);
}

// The beginning of a level

Routine MemoryMapController::BeginLevel() {
    if (_firstShowTime > 0) {
        AWAIT(Seconds(WAIT_TIME));
        // Set before the first card turns, because each card counts this down when it is hidden
        // again.
        _shownCells = int(_activeCells.size());
        for (const auto& card : _activeCells) {
            card->CellState = State::FilpUp;
            // Only the first card plays the sound, or all would sound at once.
            card->PlayFilpAnimation(State::FilpUp, [self = Ref(this)](MemoryCell& shown) { if (self) self->ShowBriefly(shown); }, card == _activeCells.front());
        }
        co_return;
    }
    SetColliders(true);
    AWAIT(NextFrame());
    LetPlay();
}

void MemoryMapController::ShowBriefly(MemoryCell& card) {
    card.TapCollider()->SetEnabled(false);
    After(_firstShowTime, Ref<Component>(this), [this, card = Ref(card)] {
        card->CellState = State::FilpDown;
        card->PlayFilpAnimation(State::FilpDown, [self = Ref(this)](MemoryCell& hidden) {
            hidden.CellState = State::Normal;
            hidden.TapCollider()->SetEnabled(true);
            // Each card can be tapped as soon as it lies face down, but the hand waits for the
            // last one.
            if (self && --self->_shownCells == 0) self->LetPlay();
        }, false);
    }, Clock::Real);
}

/// The hand would not point at a card that can't be tapped yet.
void MemoryMapController::LetPlay() {
    // The hint system gets its own copy of the list, so taking found cards out of it leaves the
    // board's list whole.
    _hintSystem.Setup(_activeCells);
    _hintSystem.HintRandomCell();
}

void MemoryMapController::OnStartLevelAction() {
    MinigameController::Instance()->OnStartLevelAction.Remove(this, &MemoryMapController::OnStartLevelAction);
    // One goal for each pair: eight cards make four.
    for (std::size_t i = 0; i < _activeCells.size(); i += 2) LevelGoalTracker::Instance()->IncreaseGoal();
}

// Taps

void MemoryMapController::Tapped(MemoryCell& card) {
    if (!card.TapCollider()->IsEnabled()) return;           // a second finger, while two cards are judged
    card.CellState = State::FilpUp;
    // The flag is set on the tap, whereas _filpCell is set only after the animation. A quick
    // second tap is therefore still counted as the second, and closes the board for a third.
    if (std::exchange(_hasOneFlip, true)) SetColliders(false);
    card.PlayFilpAnimation(State::FilpUp, [self = Ref(this)](MemoryCell& shown) { if (self) self->CheckCells(shown); }, true);
}

void MemoryMapController::CheckCells(MemoryCell& card) {
    if (card.CellState != State::FilpUp) return;            // it was taken away meanwhile
    // The card whose animation ends first becomes the first of the try.
    if (!_filpCell) {
        _filpCell = card;
        return _hintSystem.HintCorretCell(card);
    }
    _hasOneFlip = false;
    // The exchange empties _filpCell, so that the next card starts a new try.
    if (card.MatchCell(_filpCell->CellId())) return Success(card, *std::exchange(_filpCell, nullptr));
    // A wait that is still open is finished before its tween is replaced.
    _delayTweener.Complete();
    _delayTweener = Sequence(this).Interval(_delayAnimationBackTime);
    _delayTweener.Unscaled().OnDone([this, card = Ref(card)] { Failure(*card, *std::exchange(_filpCell, nullptr)); });
}

void MemoryMapController::Success(MemoryCell& card, MemoryCell& first) {
    SetColliders(true);
    card.SetCellFipState(State::Correct);
    first.SetCellFipState(State::Correct);
    if (const auto tracker = LevelGoalTracker::Instance()) tracker->IncreaseScore();
    if (_correctSound) Presentation::SoundManagerGame::PlaySfx(_correctSound);
    // Before the new hint, or the hand could point at a card already found.
    _hintSystem.RemoveCell({card, first});
    _hintSystem.HintRandomCell();
    Onlookers::Cheer();
}

void MemoryMapController::Failure(MemoryCell& card, MemoryCell& first) {
    SetColliders(true);
    TurnDown(card, true);
    TurnDown(first, true);
    if (_wrongSound) Presentation::SoundManagerGame::PlaySfx(_wrongSound);
    _hintSystem.HintRandomCell();
    Onlookers::Wonder();
}

void MemoryMapController::TurnDown(MemoryCell& card, bool playSound) {
    // The card counts as face down only once the animation has ended. Until then its state is
    // FilpDown, which MemoryCellBody answers with a shake.
    card.CellState = State::FilpDown;
    card.PlayFilpAnimation(State::FilpDown, [](MemoryCell& hidden) { hidden.CellState = State::Normal; }, playSound);
}

void MemoryMapController::DoReachedLevelGoal() {
    MinigameController::Instance()->OnReachedGoalAction.Remove(this, &MemoryMapController::DoReachedLevelGoal);
    if (const auto points = PlayerSkillPointsToAdd::Instance()) points->OnCorrectAction();
}

}
