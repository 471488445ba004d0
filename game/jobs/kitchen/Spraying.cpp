/*
 * Lets a finger steer a sprayer and leaves pieces of paint where it sprays. Touching a sprayer
 * claims it for that finger; while the touch lasts, Spray aims it and raises OnSpray, and
 * StopSpray turns it back and sends the stop message. A receiver takes an entry and a position,
 * keeps pieces of one paint apart and gets them from a pool, where the oldest return when there
 * are too many. OnCompleteSpray reports the piece, and ItemsCoverOtherPercentage uses that to tell
 * when enough places are covered.
 */
#include "Spraying.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/draw/SortingGroup.h"
#include "framework/core/log/KivLogger.h"
#include "game/core/base/SceneObjectPool.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/presentation/tweens/Followers.h"

namespace KivoWorld::Jobs {

using Core::Base::SceneObjectPool, Core::Messaging::MessageCenter, Core::Messaging::MessageID, Presentation::SoundManagerGame;
ASSET(PaintItemLibrary);
COMPONENT(SprayPaintItem);
COMPONENT(SprayPaintReceiver);
COMPONENT(ItemsCoverOtherPercentage);

static constexpr float SPRAY_TURNS_BACK = 0.5f, RESET_STRETCH_DURATION = 0.2f, SPRAYED_NEAR = 0.45f;
// Both are ranges from x to y, not points in the plane.
static constexpr Vec2 SPRAY_DRIP_DISTANCE{-0.6f, -0.3f}, SPRAY_DRIPPING_DURATION{0.3f, 0.8f};

std::vector<PaintEntry> PaintItemLibrary::TakeRandomEntries(int amount) const {
    // From an amount equal to the library's size upwards, the entries come in their own order,
    // filled up with the first: A, B and an amount of 4 give A, B, A, A. An empty library then
    // gives an empty list.
    if (amount < int(_paintItemEntries.size())) return Core::Helpers::Extensions::ListExtensions::RandomEntries(_paintItemEntries, amount);
    KivLogger::Log("amount large that one in the paint library. Disable the randomness. And fill the first entry to the end.");
    auto all = _paintItemEntries;
    if (!all.empty()) all.resize(std::size_t(amount), all.front());
    return all;
}

// The sprayer

void SprayPaintItem::Initialize(const PaintEntry& entry) {
    _entry = entry;
    _svgRenderer->art = entry.PainterSVG;
    _squidParticle->Initialized();
    _squidParticle->SetParent(*_particlePoint);
    _squidParticle->SetColor(entry.PaintColor);
    Get<KivRaycastReceiver>()->OnTouch.Add(this, &SprayPaintItem::OnTouch);
    // These input events are not bound to one sprayer, so the handlers compare the finger's id
    // with their own.
    KivInput::Instance()->OnTouching.Add(this, &SprayPaintItem::Spray);
    KivInput::Instance()->OnTouchUp.Add(this, &SprayPaintItem::TouchEnds);
}

void SprayPaintItem::OnTouch(KivRaycastHit hit) {
    MessageCenter::Instance().TriggerEvent(MessageID::Jobs_Kitchen_Try_Click_Sprayer, Ref(*this));
    const auto all = Object().Parent()->GetAllBelow<SprayPaintItem>();
    if (!IsAwake() || std::ranges::any_of(all, [](const auto& one) { return bool(one->_finger); })) return;    // one at a time
    _finger = hit.touch->fingerId;
    // The way back would otherwise turn and shrink the sprayer against the finger.
    _wayBack.Kill();
    // StopSpray takes this step back, so the two must stay paired.
    ++Get<SortingGroup>()->order;                           // before its neighbours
    if (_pourFrostingSound) _pourFrostingSoundId = SoundManagerGame::PlaySfx(_pourFrostingSound, Object());
    Squeeze(true);
    MessageCenter::Instance().TriggerEvent(MessageID::Jobs_Kitchen_Click_Sprayer, Ref(*this));
}

void SprayPaintItem::Squeeze(bool isSqueezing) {
    if (_animator) _animator->Set("Squeezing", isSqueezing);
}

void SprayPaintItem::Spray(KivTouch& touch) {
    if (_finger != touch.fingerId) return;
    const auto camera = Camera::Main();
    const Vec2 middle = Object().WorldPosition(), way = Vec2(camera->ToWorld(touch.touchPosition, 0)) - middle, nozzle = _nozzlePoint->position;
    // The stretch is a square: with the nozzle 2 away and the finger 3 away, it is 9 / 4 = 2.25.
    // From 1 on, the finger is at the nozzle's distance or beyond, and the stream runs.
    const float reach = distance(middle, Vec2(_nozzlePoint->WorldPosition())), stretch = dot(way, way) / (reach * reach);
    // The nozzle's own direction is subtracted, so that the nozzle and not the x axis points at
    // the finger: a finger at 135 degrees and a nozzle at 90 give a turn of 45.
    Object().rotation = Angles(glm::degrees(std::atan2(way.y, way.x) - std::atan2(nozzle.y, nozzle.x)));
    if (stretch >= 1) _stretchingPivot->scale.y = std::min(stretch, _stretchingSize);
    _squidParticle->SetPosition(touch.touchPosition);
    if (!_squidParticle->IsPlaying()) _squidParticle->PlayOnlySplashFX();
    _squidParticle->ActivateStream(stretch >= 1);
    MessageCenter::Instance().TriggerEvent(MessageID::Jobs_Kitchen_Update_Spray, touch.touchPosition);
    OnSpray(*this, touch.touchPosition);
}

void SprayPaintItem::TouchEnds(KivTouch& touch) {
    if (_finger == touch.fingerId) StopSpray();
}

void SprayPaintItem::StopSpray() {
    // Emptying _finger first makes a second call do nothing, so the sorting order falls once per
    // touch and the message goes out once. PaintItemJobBlock needs this, as it stops all its
    // sprayers whether they spray or not.
    if (!std::exchange(_finger, std::nullopt)) return;
    --Get<SortingGroup>()->order;
    Squeeze(false);
    _wayBack = Sequence(Object());
    _wayBack.Append(TurnTo(Object(), {}, SPRAY_TURNS_BACK).Ease(Ease::OutBack));
    // Inserted at 0, it runs beside the turn and ends before it, after 0.2 of 0.5 seconds.
    _wayBack.Insert(0, To<Vec3>(Object(), _stretchingPivot->scale, Vec3(1), RESET_STRETCH_DURATION));
    _squidParticle->Stop();
    if (_pourFrostingSoundId >= 0) SoundManagerGame::StopSfx(std::exchange(_pourFrostingSoundId, -1));
    MessageCenter::Instance().TriggerEvent(MessageID::Jobs_Kitchen_Stop_Spray);
}

// What is sprayed

void SprayPaintReceiver::OnCreate() { MessageCenter::Instance().AddEventListener(MessageID::Jobs_Kitchen_Stop_Spray, this, &SprayPaintReceiver::StopSpray); }
void SprayPaintReceiver::Spray(const PaintEntry& entry, const Vec3& position) {
    const auto last = _sprayingPositions.find(entry.PaintConfig.Get());
    // With a PaintingDistance of 0.3, a point 0.2 from the last one is skipped, while one 0.4 away
    // is sprayed and becomes the new last one. Other paints are measured from their own last
    // position.
    if (last != _sprayingPositions.end() && distance(last->second, position) <= entry.PaintingDistance) return;
    _sprayingPositions[entry.PaintConfig.Get()] = position;
    SprayPiece(*entry.PaintConfig, position);
}

void SprayPaintReceiver::SprayPiece(SpawningStepConfig& config, const Vec3& position) {
    if (config.StepSvgs().empty()) return;
    const auto piece = SceneObjectPool::Instance()->Obtain(*config.ClipPrefab());
    piece->SetParent(Object());
    piece->SetWorldPosition(position);
    const auto look = piece->Get<Presentation::ClippedRandomizer>();
    look->SetScaleOffset(config.MinScale(), config.MaxScale(), config.PositionOffset());
    look->SetRotation(config.MinZRotation(), config.MaxZRotation());
    // The counter runs per config and wraps: three pictures come as 0, 1, 2, 0.
    look->SetEntry(config.StepSvgs()[_next[&config]++ % config.StepSvgs().size()], config.OnPopSound());
    look->SetSortingOrder(_origialSortingOrder++);
    // Switched on after its picture, place and order are set, so it does not show what it was in
    // its last use.
    piece->SetActive(true);
    _sprays.push_back(piece);
    OnCompleteSpray(position);
    if (_isDripping)
        To<float>(*piece, piece->position.y, piece->position.y + The<Random>().Between(SPRAY_DRIP_DISTANCE.x, SPRAY_DRIP_DISTANCE.y),
            The<Random>().Between(SPRAY_DRIPPING_DURATION.x, SPRAY_DRIPPING_DURATION.y)).Ease(Ease::OutCubic);
    if (_sprays.size() <= MAX_SPRAYS_COUNT) return;
    // A drip that is still running would go on moving the piece after the pool has taken it back.
    KillTweens(*_sprays.front());
    SceneObjectPool::Instance()->Release(*_sprays.front());
    _sprays.pop_front();
}

bool SprayPaintReceiver::IsSprayed(const Vec3& place) const {
    // Depth is left out, and pieces that went back to the pool no longer count.
    return std::ranges::any_of(_sprays, [&](const auto& piece) { return distance(Vec2(piece->WorldPosition()), Vec2(place)) < SPRAYED_NEAR; });
}

void ItemsCoverOtherPercentage::Initialized() {
    // One toggle per place. The area must not gain places after this, as Sprayed uses the same
    // index for both.
    _toggles.assign(_feakItemArea->Positions().size(), false);
    for (const auto& receiver : _sprayPaintReceivers) receiver->OnCompleteSpray.Add(this, &ItemsCoverOtherPercentage::Sprayed);
}

void ItemsCoverOtherPercentage::Sprayed(Vec3 position) {
    if (_isTriggerComplete) return;
    const auto places = _feakItemArea->Positions();
    for (std::size_t i = 0; i < places.size(); ++i)
        if (distance(places[i], position) < SPRAYED_NEAR) _toggles[i] = true;
    // The share has to be exceeded, not just reached: with 8 places and 0.5, four are too few and
    // the fifth completes it.
    if (float(std::ranges::count(_toggles, true)) <= _minCoverPercentage * float(places.size())) return;
    _isTriggerComplete = true;
    OnCompleteCover();
}

}
