/*
 * Turns raw touches on one place of the maze into events that carry the cell's index, and shows an
 * obstacle, borders, a glow and a bounce there. Initialize must come before Setup and the other
 * calls, as it prepares the renderer and borders and finds the collider. The cell's state in
 * _property decides which touches are passed on.
 */
#include "Cell.h"
#include "SwipeMazeBorder.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/BcAssetRenderer.h"
#include "game/playables/blocks/TweenerHelper.h"
#include "game/presentation/effects/EffectController.h"

namespace KivoWorld::Playables::CategoryGames::SwipeMaze {

COMPONENT(Cell);

static constexpr float BOUNCE = 1.1f, BOUNCE_TIME = 0.1f;
static constexpr int BOUNCES = 3;

void Cell::Initialize() {
    if (!BeginInitialize()) return;
    _contentAssetRenderer->Initialize();
    _bordersController->Initialize();
    _collider2d = _raycastReceiver->Get<Collider>();
    // Kept so that each bounce can start from the same size.
    _cachedLocalScale = _contentAssetRenderer->Object().scale;
    _raycastReceiver->OnTouch.Add(this, &Cell::OnRaycastReceiverTouch);
    _raycastReceiver->OnTouching.Add(this, &Cell::OnRaycastReceiverTouching);
    KivInput::Instance()->OnTouchUp.Add(this, &Cell::OnRaycastReceiverRelease);
}

void Cell::OnDestroy() { _bounceSequence.Kill(); }

void Cell::Setup(const CellBasicProperty& property) {
    _property = property;
    SetupContentAsset();
}

void Cell::SetupContentAsset() {
    const auto obstacles = _contentAsetLib->Library();
    const bool isShown = _property.CellState == CellStateEnum::Blocker && !obstacles.empty();
    // An id outside the library takes the nearest picture: of three, 7 shows the last and -1 the
    // first.
    if (isShown) _contentAssetRenderer->UpdateAsset(obstacles[std::size_t(std::clamp(_property.ObstacleId, 0, int(obstacles.size()) - 1))], true);
    _contentAssetRenderer->Object().SetActive(isShown);
}

void Cell::RecordValidNeighbours(int mask) { _bordersController->SetBorders(mask); }
void Cell::FadeBorder(bool fadeIn) { _bordersController->Fade(fadeIn); }

void Cell::UpdateCell(CellStateEnum state, int clueId, int insectId) {
    // The old state is tested, not the new one, so a cell without a place in the maze is left
    // alone too.
    if (_property.CellState != CellStateEnum::Available && _property.CellState != CellStateEnum::Occupied) return;
    _property.CellState = state;
    _property.ClueId = clueId;
    _property.InsectId = insectId;
}

void Cell::PlayEffects() {
    const auto& effects = _effectDataLibrary->Effects;
    // A clue of -1, as on a cell where no way passes, plays nothing.
    if (_property.ClueId >= 0 && _property.ClueId < int(effects.size())) _effectControllr->Play(effects[std::size_t(_property.ClueId)], 0);
}

void Cell::StopEffects() { _effectControllr->Stop(); }

void Cell::PlayBounce() {
    if (_bounceSequence.Running()) return;
    SceneObject& content = _contentAssetRenderer->Object();
    content.scale = _cachedLocalScale;
    _bounceSequence = TweenerHelper::BounceItem(content, BOUNCE, BOUNCES, BOUNCE_TIME);
}

void Cell::OnRaycastReceiverTouch(KivRaycastHit hit) {
    // A way can start only at an insect or on a way already drawn, while a moving finger is
    // reported from free cells and obstacles as well.
    if (_property.CellState == CellStateEnum::Insect || _property.CellState == CellStateEnum::Occupied) OnCellTouch(*hit.touch, _property.CellIndex);
}

void Cell::OnRaycastReceiverTouching(KivRaycastHit hit) {
    if (_property.CellState == CellStateEnum::Disable) return;
    // Both places are in the parent's space: a finger at (2.3, 1) over a cell at (2, 1) gives
    // (0.3, 0).
    const Vec2 place = Object().Parent()->FromWorld() * Vec2(hit.worldPosition);         // the maze may lie on its side
    OnCellTouching(*hit.touch, _property.CellIndex, place - Vec2(Object().position));
}

}
