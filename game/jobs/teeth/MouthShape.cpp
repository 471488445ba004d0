/*
 * Pushes the lips away under a toothbrush. CheckShapeWeight lets _followPoint trail the brush and
 * turns its distance from each lip point into a weight, which ModeBlendShape turns into a place
 * between the mouth's middle and the pushed-out one. Those places must be stored before the shapes
 * are first closed.
 */
#include "MouthShape.h"
#include "ToothbrushItem.h"
#include "engine/data/Describe.h"
#include "engine/physics/Contact.h"

namespace KivoWorld::Jobs {

COMPONENT(ModeBlendShape);
COMPONENT(CheckShapeWeightPoint);
COMPONENT(CheckShapeWeight);

static constexpr float WEIGHT_PER_UNIT = 10;

void ModeBlendShape::OnCreate() {
    for (const auto& shape : _blendShapes) _pushedOut.push_back(shape->WorldPosition());
    OpenOneAndCloseOther(0, 0);
}

std::vector<std::string> ModeBlendShape::GetBlendShapes() const {
    std::vector<std::string> names;
    for (const auto& shape : _blendShapes) names.push_back(shape->Parent()->name);
    return names;
}

void ModeBlendShape::SetBlendShapeWeight(int index, float weight) {
    _blendShapes.at(std::size_t(index))->SetWorldPosition(mix(Object().WorldPosition(), _pushedOut[std::size_t(index)], weight / MAX_WEIGHT));
}

void ModeBlendShape::OpenOneAndCloseOther(int index, float weight) {
    for (int i = 0; i < int(_blendShapes.size()); ++i) SetBlendShapeWeight(i, i == index ? weight : 0);
}

void CheckShapeWeight::OnCreate() {
    for (const auto& point : _mouthShapePoint) point->Initialized(_mouthShape);
}

void CheckShapeWeight::OnContactEnter(const Contact& contact) {
    if (ToothbrushItem::Of(contact)) _followPoint = contact.other.Object().WorldPosition();
}

void CheckShapeWeight::OnContactStay(const Contact& contact) {
    if (!ToothbrushItem::Of(contact)) return;
    // The share is capped at 1, so a long frame can't carry the point past the brush. At speed 2,
    // a frame of 0.1 seconds closes a fifth of the gap.
    _followPoint += (contact.other.Object().WorldPosition() - _followPoint) * std::min(1.0f, float(World::Get().time.delta) * _moveSpeed);
    for (const auto& point : _mouthShapePoint) {
        // Whole units count: 3.7 becomes 3 and gives 100 - 30 = 70. From 10 units on the weight is
        // 0.
        const float units = std::floor(distance(point->Object().WorldPosition(), _followPoint));
        point->SetMouthShapeByWeight(std::max(ModeBlendShape::MAX_WEIGHT - WEIGHT_PER_UNIT * units, 0.0f));
    }
}

}
