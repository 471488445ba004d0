/*
 * Fills the bucket with ice and lets a finger scoop balls from it. Filling drops a half-made ball,
 * sets flavour or pattern, and Refill paints the new ice. StartBall begins a touch, Dragging moves
 * the drag node, and OnUpdate turns the ball's movement into strokes that dig the ice and make the
 * ball grow. Release hands over a ball that is large enough and empties the bucket; a smaller one
 * stays for the next touch. _finger holds the touch in charge, and _baseLayer is null while the
 * bucket is empty.
 */
#include "IceCreamWorkTable.h"
#include "Glacimo.h"
#include "IceCreamTasteReaction.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/playables/loop/HintSystem.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::IceCream {

using Presentation::SoundManagerGame;
COMPONENT(IceCreamWorkTable);

static constexpr int TILE = 256, CHANNELS = 3;
static constexpr float DIG_STEP = 0.2f, MUTE_FADE = 0.5f, HINT_WAY = 1.5f;

/// Tiles of the flavour, with the pattern over them, in the bucket's shape.
static draw::Image Mix(const VectorImage& mask, const VectorImage& flavour, const VectorImage& pattern) {
    const Vec2 size = Sprite::AreaOf(mask).Size() * Sprite::UNITS;
    draw::Image ice = draw::Image::OfDrawing(mask, int(std::max(size.x, size.y)));
    // An empty pattern becomes a single pixel, so the wrapping by remainder below needs no special
    // case.
    const draw::Image below = draw::Image::OfDrawing(flavour, TILE), above = pattern.empty() ? draw::Image(1, 1) : draw::Image::OfDrawing(pattern, TILE);
    // The pattern begins at another place with each filling, while the flavour begins at the
    // corner.
    const int shiftX = The<Random>().Between(0, TILE), shiftY = The<Random>().Between(0, TILE);
    for (int y = 0; y < ice.height; ++y)
        for (int x = 0; x < ice.width; ++x) {
            const std::uint8_t *a = below.At(x % below.width, y % below.height), *b = above.At((x + shiftX) % above.width, (y + shiftY) % above.height);
            // The pattern's alpha weighs the two: 100 below and 200 above at alpha 51 give (100 *
            // 204 + 200 * 51) / 255 = 120. Only the three colours are written, so the alpha of the
            // mask remains and cuts the shape.
            for (int i = 0; i < CHANNELS; ++i) ice.At(x, y)[i] = std::uint8_t((a[i] * (255 - b[CHANNELS]) + b[i] * b[CHANNELS]) / 255);
        }
    return ice;
}

void IceCreamWorkTable::OnCreate() {
    _dragBallPlane->OnTouch.Add(this, &IceCreamWorkTable::StartBall);
    // Moving and lifting come from the input as a whole, not from the plane, so a stroke goes on
    // when the finger leaves the bucket.
    KivInput::Instance()->OnTouching.Add(this, &IceCreamWorkTable::Dragging);
    KivInput::Instance()->OnTouchUp.Add(this, &IceCreamWorkTable::Release);
}

void IceCreamWorkTable::SetCanMakeBall(bool canMakeBall) {
    // Checked when a touch begins; a ball already under the finger can still be finished.
    _canMakeBall = canMakeBall;
    ShowHint();
}

/// Into the bucket with something, or through what is in it.
void IceCreamWorkTable::ShowHint() {
    const auto hints = Playables::HintSystem::Instance();
    if (!hints) return;
    hints->ClearHints();
    hints->ResetTouchTime();
    const Vec3 bucket = _dragBallPlane->Object().WorldPosition();
    if (!_canMakeBall) return;
    if (_baseLayer) hints->AddHintDrag(bucket + Vec3(HINT_WAY, 0, 0), _dragBallPlaneCollider, 0);
    else hints->AddHintDrag(bucket, _ingredientBucket->Ingredient().Get<Collider>(), 0);
}

void IceCreamWorkTable::ResetBucket() {
    _baseLayer = nullptr;
    _pattern = nullptr;
    _eraserPainter->ClearTexture();
    _rollerPositionTransform->UpdateToFactor(0);
    ShowHint();
}

// Filling

void IceCreamWorkTable::ApplyBaseLayer(const IceCreamBaseLayerConfig& config) {
    // The ball being made has the old flavour, so it goes. The pattern stays and lies over the new
    // flavour.
    ReleaseBall();
    PutBaseLayer(config);
    Refill();
}

void IceCreamWorkTable::ApplyBaseLayerIngredientWithoutAnimation(IceCreamIngredient& ingredient) {
    ApplyBaseLayer(ingredient.GetIngredientConfig());
    // Refill has just started the transition; this brings it to its end at once.
    CompleteTweens(*_bucketTransition);
    _ingredientBucket->ResetBaseLayerIngredient();
}

void IceCreamWorkTable::ApplyPattern(const IceCreamPatternConfig& config) {
    const auto all = Glacimo::Configuration();
    ReleaseBall();
    // A pattern needs a flavour below it, and Refill reads _baseLayer without asking. An empty
    // bucket gets the pattern's default flavour, or any one if that index has none.
    if (!_baseLayer) {
        const auto base = all->GetByIndex<IceCreamBaseLayerConfig>(config.DefaultBaseLayerIndex);
        PutBaseLayer(*(base ? base : all->GetAny<IceCreamBaseLayerConfig>()));
    }
    _pattern = &config;
    _onApplyPattern();
    _onApplyIngredient();
    _onApplyPattern();
    Refill();
}

void IceCreamWorkTable::PutBaseLayer(const IceCreamBaseLayerConfig& config) {
    // The old value tells whether the bucket was empty; only then are the drag node centred and
    // the roller moved. The address is kept, so the configuration must live as long as its ice is
    // in the bucket.
    if (!std::exchange(_baseLayer, &config)) {
        _makingBallDrag->SetWorldPosition(Vec3(_dragBallPlaneCollider->Bounds().Middle(), 0));
        _rollerPositionTransform->UpdateToFactor(1);
    }
    if (_particleColorUpdater) _particleColorUpdater->ReceiveColor(config.ParticleColor);
    _onApplyBaseLayer();
    _onApplyIngredient();
    _onApplyBaseLayer();
}

void IceCreamWorkTable::Refill() {
    // The old picture must be recorded before CopyTexture replaces it, or the transition would
    // have nothing to start from.
    _bucketTransition->RecordOldTexture();
    _eraserPainter->CopyTexture(Mix(Glacimo::Configuration()->GetRandomBucketMask(), _baseLayer->Image, _pattern ? _pattern->PatternImage : _baseLayer->FakePattern));
    _bucketTransition->StartTransition();
    ShowHint();
}

// Scooping

void IceCreamWorkTable::StartBall(KivRaycastHit hit) {
    const Vec2 place(hit.worldPosition);
    // A second finger is ignored while one is scooping. An empty bucket, an ingredient still being
    // applied, or a touch outside the bounds starts nothing either.
    if (_finger || !_baseLayer || !_canMakeBall || _ingredientBucket->IsInApplyFlow() || !_dragBallPlaneCollider->Bounds().Has(place)) return;
    const auto& config = Glacimo::Configuration()->BallConfig;
    _finger = hit.touch->fingerId;
    _isNewBallArriveSize = false;
    // The circling of a waiting ball stops before the finger takes over the position.
    _makingBallCircleMove->Stop();
    _makingBallDrag->SetWorldPosition(Vec3(place.x, place.y + config.MakeBallOffsetY, 0));
    // A ball that was too small is still here and grows on. A new one comes after the drag node is
    // placed, because MakeBall takes the ball's place as the start of the first stroke.
    if (!_currentDragBall) MakeBall();
    _eraserPainter->DigDitchAtPoint(_currentDragBall->Object().WorldPosition(), config.IceCreamBallBaseSize * ERASE_PIXEL_PER_SIZE);
    _ingredientBucket->SetForbidControl(true);
    ShowBallTasteTypesMessage(_currentDragBall);
    // A new sound starts audible, so the flag must not keep the state of the last one.
    _makingSoundIsMute = false;
    if (_makingBallSound) _makingSoundID = SoundManagerGame::PlaySfx(_makingBallSound, Object());
    if (_makingBallParticle) _makingBallParticle->Play();
}

void IceCreamWorkTable::MakeBall() {
    const auto& config = Glacimo::Configuration()->BallConfig;
    _currentDragBall = config.MakingBallPrefab->Instantiate(&*_makingBallNode)->Get<IceCreamBall>();
    _currentDragBallOldPosition = _currentDragBall->Object().WorldPosition();          // it goes on from there, also from one tap to the next
    _currentDragBall->Mixture().ApplyBaseLayerConfig(_baseLayer);
    _currentDragBall->Mixture().ApplyPatternConfig(_pattern);
    _currentDragBall->Mixture().RandomPeekPattern();
    _currentDragBall->SetSize(config.IceCreamBallBaseSize);
    _currentDragBall->CreatedFromBucket();
    _currentDragBall->SetInMaking(true);
    OnCreateNewBall(*_currentDragBall);
}

void IceCreamWorkTable::Dragging(KivTouch& touch) {
    // With no finger in charge this is unequal too, so touches that did not start a ball are
    // ignored.
    if (_finger != touch.fingerId) return;
    const Vec2 place(Camera::Main()->ToWorld(touch.touchPosition, 0));
    _makingBallDrag->SetWorldPosition(Vec3(place.x, place.y + Glacimo::Configuration()->BallConfig.MakeBallOffsetY, 0));
}

/// Also while the ball circles by itself.
void IceCreamWorkTable::OnUpdate() {
    if (!_currentDragBall) return;
    // The last place moves on outside the bucket as well, so a ball that comes back does not dig
    // its whole way round.
    const Vec3 place = _currentDragBall->Object().WorldPosition(), last = std::exchange(_currentDragBallOldPosition, place);
    if (_dragBallPlaneCollider->Bounds().Has(Vec2(place))) Scoop(last, place);
}

/// Piece by piece, so that fast fingers leave no gaps.
void IceCreamWorkTable::Scoop(const Vec3& from, const Vec3& to) {
    const auto& config = Glacimo::Configuration()->BallConfig;
    const Vec2 way(to - from);
    const float distance = length(way), farthest = _limitScrollSpeed * float(World::Get().time.delta);
    // A way of 0.5 gives ceil(2.5) = 3 pieces, dug at 1/3, 2/3 and the end. Without movement there
    // is one piece of length 0, which adds no size.
    const int steps = std::max(1, int(std::ceil(distance / DIG_STEP)));
    bool isFresh = false;
    for (int i = 1; i <= steps; ++i) {
        const float size = _currentDragBall->GetSize();
        // Where nothing is left to dig the ball does not grow. Size is read anew for each piece,
        // so the ditch widens with the ball.
        if (_eraserPainter->DigDitchAtPoint(mix(from, to, float(i) / float(steps)), size * ERASE_PIXEL_PER_SIZE) <= 0) continue;
        _currentDragBall->SetSize(std::min(config.IceCreamBallMaxSize, size + distance / float(steps) * config.IceCreamBallGrowFactor));
        isFresh = true;
    }
    MuteMakingSound(!isFresh);
    // The rolling is limited to the way allowed in this frame: at a limit of 10 and 0.02 seconds
    // that is 0.2, so a way of 0.5 is scaled by 0.4. Standing still must be left out, as it would
    // divide by zero.
    if (distance > 0) _currentDragBall->ScrollByOffset(way * std::min(1.0f, farthest / distance));
    // Reported once for each touch, since StartBall resets the flag.
    if (!_isNewBallArriveSize && _currentDragBall->GetSize() > config.IceCreamBallDefaultSize) {
        _isNewBallArriveSize = true;
        OnNewBallArriveSize(*_currentDragBall);
    }
    if (_makingBallParticle) _makingBallParticle->Object().SetWorldPosition(to);
}

void IceCreamWorkTable::Release(KivTouch& touch) {
    if (_finger != touch.fingerId) return;
    const auto& config = Glacimo::Configuration()->BallConfig;
    _finger.reset();
    StopSound();
    _ingredientBucket->SetForbidControl(false);
    if (_currentDragBall->GetSize() >= config.IceCreamBallDefaultSize) {
        // The ball leaves the table before OnFinishBall, so a refill by a handler cannot destroy
        // it through ReleaseBall.
        const auto ball = std::exchange(_currentDragBall, nullptr);
        ball->FinishMaking();
        ShowTasteTypeListMessage({}, "");
        OnFinishBall(*ball);
        return ResetBucket();
    }
    // It waits in the bucket to be made larger.
    const Box area = _dragBallPlaneCollider->Bounds();
    // A finger lifted outside leaves the drag node at the nearest edge of the bucket, where the
    // ball can be scooped further.
    _makingBallDrag->SetWorldPosition(Vec3(clamp(Vec2(_makingBallDrag->WorldPosition()), area.from, area.to), 0));
    if (_currentDragBall->GetSize() < config.BallCircleShowSize) _makingBallCircleMove->Play();
}

void IceCreamWorkTable::ReleaseBall() {
    _makingBallCircleMove->Stop();
    if (_currentDragBall) _currentDragBall->Object().Destroy();
    _currentDragBall = nullptr;
}

// What is heard

void IceCreamWorkTable::MuteMakingSound(bool isMuted) {
    // The sound is touched only when the state changes, so a long stroke does not restart the fade
    // in each frame. Below 0 no sound is playing, as when the ball circles by itself.
    if (_makingSoundID < 0 || std::exchange(_makingSoundIsMute, isMuted) == isMuted) return;
    if (isMuted) SoundManagerGame::MuteSfx(_makingSoundID, MUTE_FADE);
    else SoundManagerGame::UnMuteSfx(_makingSoundID, 0);
}

void IceCreamWorkTable::StopSound() {
    // The number is set back to -1 as it is handed over, so a second call does not stop the sound
    // again.
    if (_makingSoundID >= 0 && SoundManagerGame::Instance()) SoundManagerGame::StopSfx(std::exchange(_makingSoundID, -1), 0);
    if (_makingBallParticle) _makingBallParticle->Stop();
}

}
