/*
 * Creates the insects that the cells ask for, finds them again by clue and id, and plays their
 * joy, their sorrow and the goal that grows at the end. Each insect owns no path itself: it passes
 * on what its NeonLine adds or removes, with its own clue and id. InsectBuilder keeps the list
 * that BuildInsect fills, and its getters search that list, so they find nothing before it has
 * run.
 */
#include "Insect.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/blocks/BcCachePosition.h"
#include "game/presentation/effects/EffectController.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::SwipeMaze {

using Core::Helpers::Extensions::ListExtensions::RandomEntry;
using Presentation::SoundManagerGame;

COMPONENT(Insect);
ASSET(InsectsLibrary);
COMPONENT(SwipeMazeFinalGoal);

// The first three are seconds; the last is a distance in cells, which a finger must exceed before
// the line grows.
static constexpr float GROWS = 0.5f, POPS = 1, RESTS = 2, BETWEEN_CELLS = 1;

// One of them

void Insect::Setup(int insectID, int clueID, GridIndex origin, const CellTable& cells, Vec2 cellScale, float distanceBetweenCells) {
    _effectControllers = Object().GetAll<Presentation::EffectController>();
    if (_cacheLocalPos) _cacheLocalPos->Initialize();
    InsectID = insectID;
    ClueID = clueID;
    OriginIndex = origin;
    _neonLine->OnAddSegment.Add(this, &Insect::OnAddSegmentToPath);
    _neonLine->OnRemoveSegment.Add(this, &Insect::OnRemoveSegmentFromPath);
    // The origin raises no OnAddSegment, since the line adds it without the event; the insect's
    // own cell therefore keeps its state.
    _neonLine->Setup(origin, *Object().Parent(), cells, cellScale, distanceBetweenCells);
}

void Insect::PlaySuccessfulInsect() {
    IsConnected = true;
    SoundManagerGame::PlaySfx(_loveSound, Object());
    _animator->On(LoveAnimationName);
    _neonLine->PlayGlowEffect();
    for (const auto& effect : _effectControllers) effect->Play(0);
}

void Insect::PlayFailedInsect() {
    SoundManagerGame::PlaySfx(_sadSound, Object());
    _animator->On(SadAnimationName);
    // The glow is stopped on the cells that are still on the path, so this has to come before the
    // path is cut back.
    _neonLine->StopGlowEffect();
    for (const auto& effect : _effectControllers) effect->Stop();
    IsConnected = false;
}

// All of them

const std::vector<Ref<Insect>>& InsectBuilder::BuildInsect(SceneObject& insectRoot) {
    _cells.Each([&](Cell& cell) {
        const CellBasicProperty& property = cell.Property();
        if (property.CellState != CellStateEnum::Insect) return;
        // A clue with no pair in the library throws std::out_of_range here.
        const InsectsPair& pair = _insectsLibrary->Pairs.at(std::size_t(property.ClueId));
        SceneObject& object = *(property.InsectId != 0 ? pair.Female : pair.Male)->Object().Instantiate(&insectRoot);
        object.SetWorldPosition(cell.Object().WorldPosition());
        // Place and size are set before Setup, which moves the line to another parent and keeps
        // its world place.
        object.scale = Vec3(_cellSize, 1);
        const auto insect = object.Get<Insect>();
        insect->Setup(property.InsectId, property.ClueId, property.CellIndex, _cells, _cellSize, BETWEEN_CELLS);
        _insectsList.push_back(insect);
    });
    // The reference is to the builder's own list and is good only as long as the builder lives.
    return _insectsList;
}

static Ref<Insect> First(const std::vector<Ref<Insect>>& insects, const std::function<bool(const Insect&)>& isWanted) {
    const auto found = std::ranges::find_if(insects, [&](const auto& insect) { return isWanted(*insect); });
    return found == insects.end() ? nullptr : *found;
}

Ref<Insect> InsectBuilder::GetInsect(int clueId, int insectId) const {
    return First(_insectsList, [&](const Insect& insect) { return insect.ClueID == clueId && insect.InsectID == insectId; });
}

std::vector<Ref<Insect>> InsectBuilder::GetInsects(int clueId) const {
    auto all = _insectsList;
    std::erase_if(all, [&](const auto& insect) { return insect->ClueID != clueId; });
    return all;
}

Ref<Insect> InsectBuilder::GetRenderringInsect(int clueId) const {
    // A line counts as drawn once it holds a cell beyond its origin.
    return First(_insectsList, [&](const Insect& insect) { return insect.ClueID == clueId && insect.NeonRenderingLine().IsRenderringLine(); });
}

std::pair<Ref<Collider>, Ref<SceneObject>> InsectBuilder::GetRandomInsectTarget() const {
    if (_insectsList.empty()) return {};
    const auto insect = RandomEntry(_insectsList);
    const auto all = GetInsects(insect->ClueID);
    // The partner is the first of the same clue that is not the chosen insect; one that is alone
    // gets null.
    const auto partner = std::ranges::find_if(all, [&](const auto& other) { return other != insect; });
    return {_cells.At(insect->OriginIndex)->CellCollider2d(), partner == all.end() ? nullptr : Ref((*partner)->Object())};
}

std::pair<Ref<Collider>, Ref<SceneObject>> InsectBuilder::GetRandomInsectNearestPath() const {
    if (_insectsList.empty()) return {};
    const GridIndex origin = RandomEntry(_insectsList)->OriginIndex;
    Ref<SceneObject> free;
    // Sides are tried left, right, up, down, and the first free cell wins: with obstacles at the
    // left and free cells at the right and above, it is the right one. If none is free, the second
    // result is null.
    for (const GridIndex& index : _gridDetector.GetNeighbors(origin))
        if (const auto cell = _cells.At(index); !free && cell && cell->Property().CellState == CellStateEnum::Available) free = cell->Object();
    return {_cells.At(origin)->CellCollider2d(), free};
}

// What they are glad of

void SwipeMazeFinalGoal::Initialize() {
    if (!BeginInitialize()) return;
    if (!_scaleTransform) _scaleTransform = Object();
    // Both start at nothing, so the goal stays unseen until InvokeAction lets it grow.
    _scaleTransform->scale = _bubbleTransform->scale = Vec3(0);
}

void SwipeMazeFinalGoal::InvokeAction() {
    Invokable::InvokeAction();
    if (_animator) _animator->On(WalkingName);
    _scaleTargetTween.Kill();
    // Growth starts from the present scale, so a call in the middle of it doesn't jump back to
    // zero.
    _scaleTargetTween = To<Vec3>(*_scaleTransform, _scaleTransform->scale, Vec3(1), GROWS).OnDone(this, &SwipeMazeFinalGoal::Arrived);
}

void SwipeMazeFinalGoal::Arrived() {
    // The bubble waits for the full size, and walking ends at the same moment.
    _bounceBubbleCoroutine = Start(BounceBubble());
    if (_animator) _animator->Off(WalkingName);
}

Routine SwipeMazeFinalGoal::BounceBubble() {
    for (;;) {
        _scaleBubbleTween.Kill();
        _bubbleTransform->scale = _bubbleOriginScale;
        _scaleBubbleTween = To<Vec3>(*_bubbleTransform, _bubbleTransform->scale, Vec3(1), POPS).Ease(Ease::OutElastic);
        // The wait runs along with the tween: the bubble springs for one second and is still for
        // another before it drops to its origin scale again.
        AWAIT(Seconds(RESTS));
    }
}

void SwipeMazeFinalGoal::OnDestroy() {
    _scaleTargetTween.Kill();
    _scaleBubbleTween.Kill();
    // The loop has no end of its own, so it must be stopped here.
    _bounceBubbleCoroutine.Stop();
}

}
