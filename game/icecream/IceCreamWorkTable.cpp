#include "IceCreamWorkTable.h"
#include "Glacimo.h"
#include "engine/data/Describe.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::IceCream {

using Presentation::SoundManagerGame;
COMPONENT(IceCreamWorkTable);

static constexpr float FILL_TIME = 0.5f, FILL_DEPTH = 2, DIG_STEP = 0.12f, SOME = 0.05f;

void IceCreamWorkTable::OnCreate() {
    _dragBallPlane->OnTouch.Add(this, &IceCreamWorkTable::StartBall);
    KivInput::Instance()->OnTouching.Add(this, &IceCreamWorkTable::Dragging);
    KivInput::Instance()->OnTouchUp.Add(this, &IceCreamWorkTable::Release);
    _makingBallDrag->SetActive(false);
}

void IceCreamWorkTable::OnDestroy() {
    if (_makingSoundID >= 0) SoundManagerGame::StopSfx(_makingSoundID);
}

void IceCreamWorkTable::ApplyBaseLayer(int flavour) {
    if (_finger || !_canMakeBall) return;
    const auto config = Glacimo::Configuration();
    if (_currentDragBall) _currentDragBall->Object().Destroy();
    _currentDragBall = nullptr;
    _makingBallDrag->SetActive(false);
    _flavour = flavour;
    const auto fresh = config->GetNew<IceCreamPatternConfig>();
    _pattern = fresh ? fresh : config->GetAny<IceCreamPatternConfig>();
    _eraserPainter->Fill(config->BaseLayerConfigs[std::size_t(flavour)].Image, _pattern->PatternImage);
    SceneObject& level = _eraserPainter->Object();
    KillTweens(level);
    level.position.y = -FILL_DEPTH;
    To<float>(level, level.position.y, 0, FILL_TIME).Ease(Ease::OutQuad);
    OnApplyIngredient();
}

// Scooping

void IceCreamWorkTable::StartBall(KivRaycastHit hit) {
    if (_finger || _flavour < 0 || !_canMakeBall) return;
    _finger = hit.touch->fingerId;
    _makingBallDrag->SetActive(true);
    _makingBallDrag->SetWorldPosition(hit.worldPosition);
    if (_makingBallSound) _makingSoundID = SoundManagerGame::PlaySfx(_makingBallSound, Object());
    if (_currentDragBall) return;
    const auto config = Glacimo::Configuration();
    _currentDragBall = config->BallConfig.MakingBallPrefab->Instantiate(&*_makingBallDrag)->Get<IceCreamBall>();
    _currentDragBall->Mixture().ApplyBaseLayerConfig(config->GetByIndex<IceCreamBaseLayerConfig>(_flavour));
    _currentDragBall->Mixture().ApplyPatternConfig(_pattern);
    _currentDragBall->SetSize(config->BallConfig.IceCreamBallBaseSize);
    _currentDragBall->SetInMaking(true);
    OnCreateNewBall();
}

void IceCreamWorkTable::Dragging(KivTouch& touch) {
    if (_finger == touch.fingerId) ScoopTo(Vec3(Vec2(Camera::Main()->ToWorld(touch.touchPosition, 0)), 0));
}

/// Piece by piece, so that fast fingers leave no gaps.
void IceCreamWorkTable::ScoopTo(const Vec3& place) {
    const auto& config = Glacimo::Configuration()->BallConfig;
    const Vec3 from = _makingBallDrag->WorldPosition(), way = place - from;
    const int steps = std::max(1, int(std::ceil(length(way) / DIG_STEP)));
    for (int i = 1; i <= steps; ++i) {
        const float size = _currentDragBall->GetSize();
        if (_eraserPainter->DigDitchAtPoint(from + way * (float(i) / float(steps)), size * _currentDragBall->GetRadius()) > SOME)
            _currentDragBall->SetSize(std::min(config.IceCreamBallMaxSize, size + length(way) / float(steps) * config.IceCreamBallGrowFactor));
    }
    _currentDragBall->ScrollByOffset(Vec2(way));
    _makingBallDrag->SetWorldPosition(place);
}

void IceCreamWorkTable::Release(KivTouch& touch) {
    if (_finger != touch.fingerId) return;
    _finger.reset();
    if (_makingSoundID >= 0) SoundManagerGame::StopSfx(std::exchange(_makingSoundID, -1));
    if (_currentDragBall->GetSize() < Glacimo::Configuration()->BallConfig.IceCreamBallDefaultSize) {
        MoveTo(*_makingBallDrag, _dragBallPlane->Object().WorldPosition(), FILL_TIME).Ease(Ease::OutQuad);      // it waits there to be made larger
        return;
    }
    const auto ball = std::exchange(_currentDragBall, nullptr);
    _flavour = -1;
    SceneObject& level = _eraserPainter->Object();
    To<float>(level, level.position.y, -FILL_DEPTH, FILL_TIME).Ease(Ease::InQuad);
    ball->FinishMaking();
    OnFinishBall(*ball);
    _makingBallDrag->SetActive(false);
}

}
