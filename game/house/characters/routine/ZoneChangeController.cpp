/*
 * Changes the odds of the idle events with the part of the house that the camera looks at. Zones
 * first turn their colliders into plain boxes; then the camera's place is compared with them at
 * the start, on touches and when a camera move ends. Entering a zone overwrites the weights in the
 * PeriodicEventController on the same object.
 */
#include "ZoneChangeController.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/physics/Collider.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(HouseZone);
COMPONENT(ZoneChangeController);

void HouseZone::Setup() {
    const auto collider = Get<Collider>();
    // The bounds must be read before the collider goes. Contain answers from this copy, so Setup
    // can run just once for a zone.
    _bounds = collider->Bounds();
    collider->Destroy();
}

void ZoneChangeController::OnCreate() {
    for (const auto& zone : _zones) zone->Setup();
}

void ZoneChangeController::OnEnable() {
    KivInput::Instance()->OnTouching.Add(this, &ZoneChangeController::OnTouching);
    MessageCenter::Instance().AddEventListener(MessageID::Gameplay_CameraMovingEnds, this, &ZoneChangeController::OnCameraMovingEnds);
}

void ZoneChangeController::OnDisable() {
    // The input may already be gone when this is disabled, hence the test that OnEnable does
    // without.
    if (const auto input = KivInput::Instance()) input->OnTouching.Remove(this, &ZoneChangeController::OnTouching);
    MessageCenter::Instance().RemoveEventListener(MessageID::Gameplay_CameraMovingEnds, this, &ZoneChangeController::OnCameraMovingEnds);
}

void ZoneChangeController::CheckOverlappingZone() {
    const Vec2 place(Camera::Main()->Object().WorldPosition());
    // The current zone holds as long as it contains the camera, even where one earlier in the list
    // overlaps it.
    if (_currentZone && _currentZone->Contain(place)) return;
    const auto zone = std::ranges::find_if(_zones, [&](const auto& one) { return one->Contain(place); });
    if (zone == _zones.end()) return;
    _currentZone = *zone;
    EnterZone(*_currentZone);
}

void ZoneChangeController::EnterZone(const HouseZone& zone) const {
    auto& categories = Get<PeriodicEventController>()->WeightedCategories;
    const auto& weights = zone.Weights();
    if (weights.size() != categories.size()) Log::Error("the zone has not as many weights as there are categories", zone.Object().Path());
    // Weights go to categories by their place in the list. With 3 weights for 5 categories, the
    // last two keep the weights they had.
    for (std::size_t i = 0; i < std::min(weights.size(), categories.size()); ++i) categories[i].Weight = weights[i];
}

}
