/*
 * Runs rounds in which items are sprayed and then served. When the block is ready, the sprayers
 * are set to drop in and the first round starts; ServingBlock asks NextItems for more until it
 * returns an empty list. A sprayer reports touch positions through OnSpray, TrySprayingOnItems
 * passes them to the receivers found there, and the stop message closes the stroke, which counts
 * as work only if it met a receiver. The sprayers stay through the rounds and are destroyed when
 * the block ends.
 */
#include "PaintItemJobBlock.h"
#include "engine/data/Describe.h"
#include "engine/physics/PhysicsWorld.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Jobs {

COMPONENT(PaintItemJobBlock);

static constexpr int MAX_HITS = 5;
static constexpr float SPRAYER_MOVING_IN_DELAY = 0.3f, SPRAYER_MOVING_IN_DURATION = 0.3f, SPRAYER_MOVING_START_OFFSET = 3;

void PaintItemJobBlock::OnCreate() {
    ServingBlock::OnCreate();
    Core::Messaging::MessageCenter::Instance().AddEventListener(Core::Messaging::MessageID::Jobs_Kitchen_Stop_Spray, this, &PaintItemJobBlock::StrokeEnds);
}

void PaintItemJobBlock::OnBlockReady() {
    ServingBlock::OnBlockReady();
    InitializeSprayers();
    NextRound();
}

void PaintItemJobBlock::InitializeSprayers() {
    const auto entries = _paintLibrary->TakeRandomEntries(_sprayersCount);
    _sprayerArea->UpdateItemCount(_sprayersCount);
    const auto places = _sprayerArea->Positions();
    _sprayerSequence = Sequence(Object());
    _sprayerSequence.Interval(SPRAYER_MOVING_IN_DELAY);
    // An area with a grid layout chooses its own number of places, and the library may be empty,
    // so the smaller count decides.
    for (std::size_t i = 0; i < std::min(places.size(), entries.size()); ++i) {
        const auto object = _sprayerPrefab->Instantiate(&_sprayerArea->Object());
        object->SetWorldPosition(places[i] + Vec3(0, SPRAYER_MOVING_START_OFFSET, 0));
        const auto sprayer = object->GetBelow<SprayPaintItem>();
        sprayer->Initialize(entries[i]);
        sprayer->OnSpray.Add(this, &PaintItemJobBlock::TrySprayingOnItems);
        _sprayers.push_back(sprayer);
        object->SetActive(false);                           // nothing hangs in the air until it drops
        _sprayerSequence.Call([this, object] {
            object->SetActive(true);
            if (_sprayerComingOutSound) Presentation::SoundManagerGame::PlaySfx(_sprayerComingOutSound);
        });
        _sprayerSequence.Append(GlideTo(*object, places[i], SPRAYER_MOVING_IN_DURATION).Ease(Ease::OutBack));
        _sprayerSequence.Interval(SPRAYER_MOVING_IN_DURATION);
    }
}

std::vector<Ref<SceneObject>> PaintItemJobBlock::NextItems() {
    std::vector<Ref<SceneObject>> items;
    // Counts down before the test: 3 steps give three rounds, and the fourth call returns nothing,
    // which ends the block.
    if (_itemPrefabs.empty() || --_totalSteps < 0) return items;
    if (!_prefabsInTurn) _prefabsInTurn.emplace(_itemPrefabs);
    for (int i = 0; i < _itemCount; ++i) items.push_back(_prefabsInTurn->GetAny()->Instantiate(&_itemArea->Object()));
    return items;
}

void PaintItemJobBlock::DragStarted(House::DraggableBase&) {
    for (const auto& sprayer : _sprayers) sprayer->StopSpray();
}

bool PaintItemJobBlock::CanSprayAt(Vec2 position) const {
    const auto camera = Camera::Main();
    Ref<Collider> hit;
    if (!camera) return false;
    // An empty spot is allowed, and so is a hit on something other than this block's sprayers.
    if (!The<PhysicsWorld>().AtPoint(camera->ToWorld(position, 0), std::span(&hit, 1))) return true;
    return std::ranges::find(_sprayers, hit->Object().GetAbove<SprayPaintItem>()) == _sprayers.end();
}

void PaintItemJobBlock::TrySprayingOnItems(SprayPaintItem& sprayer, Vec2 position) {
    // The depth is flattened to 0, since receivers measure distances between these points in three
    // dimensions.
    const Vec3 place(Vec2(Camera::Main()->ToWorld(position, 0)), 0);
    Ref<Collider> hits[MAX_HITS];
    const int count = The<PhysicsWorld>().AtPoint(place, hits, _itemLayer);
    for (const auto& hit : std::span(hits, std::size_t(count)))
        if (const auto receiver = hit->Get<SprayPaintReceiver>()) {
            receiver->Spray(sprayer.Entry(), place);
            // Set even when the receiver drops the spot as too near its last one; meeting the item
            // is enough for the stroke to count.
            _hasSprayed = true;
        }
}

/// One long stroke may have been everywhere.
bool PaintItemJobBlock::IsWorkedOn(const SceneObject& place) const {
    const auto receiver = place.Parent()->GetBelow<SprayPaintReceiver>();
    return receiver && receiver->IsSprayed(place.WorldPosition());
}

void PaintItemJobBlock::StrokeEnds() {
    if (std::exchange(_hasSprayed, false)) WorkedOn();
}

void PaintItemJobBlock::OnBlockEnded(int jobInput, int jobOutput) {
    ServingBlock::OnBlockEnded(jobInput, jobOutput);
    // The list is emptied before the sprayers go, so Tool has nothing to offer from here on.
    for (const auto& sprayer : std::exchange(_sprayers, {})) sprayer->Object().Destroy();
}

void PaintItemJobBlock::OnDestroy() {
    ServingBlock::OnDestroy();
    // Its steps hold a pointer to this block and must not run after it is gone.
    _sprayerSequence.Kill();
}

}
