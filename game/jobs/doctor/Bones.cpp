/*
 * Lets a child find the right X-ray among several and then put the displaced bones of that body
 * part back. The picture library gives one right entry and fills up with wrong ones, and a tap on
 * the right picture moves the block on to its next task. The bones are then made, one below each
 * area, and some are moved out and left draggable. A bone that lands in an area of its own type is
 * locked there and reported to the block, which counts down the number returned when the bones
 * were made.
 */
#include "Bones.h"
#include "DoctorBlocks.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/physics/Shapes.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Jobs {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using House::DraggableBase, House::Interaction::ActionArea;
ASSET(BonesLibrary);
ASSET(XRayLibrary);
COMPONENT(XRayTap);
COMPONENT(BonesDragItem);
COMPONENT(BonesItemArea);
COMPONENT(BonesPartManage);

static void Feedback(JobFeedback feedback) { MessageCenter::Instance().TriggerEvent(MessageID::Jobs_Actor_Feedback, feedback); }

// Which picture

std::vector<XRayData> XRayLibrary::GetXRayDatas(int count) const {
    if (_XRayData.empty()) return {};
    // The right picture stands first, and the block reads its body part from the front before it
    // shuffles. A count of 3 gives one right and two wrong ones.
    std::vector<XRayData> all{_XRayData.at(std::size_t(The<Random>().Between(0, int(_XRayData.size()))))};
    KivCommon::RandomList<VectorImage> wrong(_wrongXRayAssets);
    while (int(all.size()) < count) all.push_back({XRayBodyPart::None, wrong.GetAny(), nullptr});
    return all;
}

const XRayData* XRayLibrary::GetXRayData(XRayBodyPart bodyPart) const {
    const auto found = std::ranges::find(_XRayData, bodyPart, &XRayData::BodyPart);
    return found == _XRayData.end() ? nullptr : &*found;
}

// A picture counts as right when it names a body part, so None is kept for wrong ones. Only the
// right one gets a hint.
void XRayTap::SetXRayData(const XRayData& data, XRayDoctorBlock& block) {
    _XRayRenderer->art = data.XRayAsset;
    _isRight = data.BodyPart != XRayBodyPart::None;
    _XRayDoctorBlock = block;
    _correctMark->SetActive(false);
    if (const auto hints = Playables::HintSystem::Instance(); hints && _isRight) hints->AddHintTap(Get<Collider>());
}

// The press comes from this picture's own receiver, but the release from the input as a whole,
// since the finger may be somewhere else by then.
void XRayTap::InitializeTap() {
    BcTappable::InitializeTap();
    Get<KivRaycastReceiver>()->OnTouch.Add(this, &XRayTap::Touched);
    KivInput::Instance()->OnTouchUp.Add(this, &XRayTap::OnKivInputTouching);
}

void XRayTap::Touched(KivRaycastHit hit) {
    _touchFingerId = hit.touch->fingerId;
    _shine->SetActive(true);
}

void XRayTap::OnKivInputTouching(KivTouch& touch) {
    const bool isTakenAway = !touch.IsLive() && touch.touchPhase != TouchPhase::Ended;         // as when the game goes to the background
    // An empty id equals no finger, so nothing happens unless this picture is being pressed. A
    // finger lifted over the picture keeps its id, which OnTouchAndRelease needs to accept the
    // choice.
    if (_touchFingerId != touch.fingerId || (!isTakenAway && Get<Collider>()->Contains(Vec2(Camera::Main()->ToWorld(touch.touchPosition, 0))))) return;
    _touchFingerId.reset();
    _shine->SetActive(false);
}

void XRayTap::OnTouchAndRelease(KivRaycastHit hit) {
    // Taking the id out makes one press count once, and a finger that has slid off finds none
    // here.
    if (!std::exchange(_touchFingerId, std::nullopt)) return;
    BcTappable::OnTouchAndRelease(hit);
    if (!_correctMark->IsActive()) _shine->SetActive(false);        // nor is the right one chosen by a finger that slips on it
}

// A wrong picture leaves the block where it is, so the child can choose again. Only the right one
// gets the mark and starts the next task.
void XRayTap::CheckXRay() {
    Feedback(_isRight ? JobFeedback::Positive : JobFeedback::Negative);
    if (!_isRight) return _onWrong();
    _correctMark->SetActive(true);
    _onRight();
    _XRayDoctorBlock->NextTask();
}

// Its bones

VectorImage BonesLibrary::GetAsset(BonesType type) const {
    const auto found = std::ranges::find(_BoneyDatas, type, &BonesData::Type);
    return found == _BoneyDatas.end() ? VectorImage() : found->Asset;
}

void BonesDragItem::SetBonesData(BonesType type, const VectorImage& picture) {
    _currentBonesType = type;
    Object().GetBelow<Sprite>()->art = picture;
    const auto collider = Get<BoxCollider>();
    // Width and height are compared separately: a collider of 1 by 1 with a picture of 0.4 by 3
    // becomes 1 by 3.
    collider->SetSize(max(collider->Size(), Sprite::AreaOf(picture).Size()));       // thin ones have room for a finger
}

// The place is relative to the bone's area. It is set before KeepPlace, so that a failed drop
// brings the bone back here and not to its right place.
void BonesDragItem::Break(Vec2 place) {
    _isBreaking = true;
    Object().position = Vec3(place, 0);
    KeepPlace();
    EnableDraggable(true);
}

// This also notes a refusal, which a later match does not clear. A bone dropped where no area asks
// about it is therefore not commented on as wrong.
bool BonesDragItem::Fits(BonesType type) {
    _isRefused |= type != _currentBonesType;
    return type == _currentBonesType;
}

/// Another place under it may have been the right one, so this is the moment to comment.
void BonesDragItem::OnTriggerAreaFailed() {
    ReturningItem::OnTriggerAreaFailed();
    if (std::exchange(_isRefused, false)) Feedback(JobFeedback::Negative);
}

// Serves bones that were put back as well as those that were never broken.
void BonesDragItem::Complete() {
    _isBreaking = false;
    ForceStopDragging();
    EnableDraggable(false);
    EnableCollider(false);
}

bool BonesItemArea::CanItemTriggerArea(DraggableBase& item, bool ignoreActiveStatus) {
    const auto bone = item.Get<BonesDragItem>();
    // The base check comes before Fits, because Fits remembers a refusal and an area that is ruled
    // out anyway must not cause one.
    if (!bone || !ActionArea::CanItemTriggerArea(item, ignoreActiveStatus)) return false;
    return bone->Fits(_bonesType);
}

// The wanted position is ignored: a bone goes to the middle of the area wherever it was dropped.
bool BonesItemArea::TriggerAction(DraggableBase& item, bool useTween, std::optional<Vec2>, House::Interaction::ForceReposition forceReposition) {
    return ActionArea::TriggerAction(item, useTween, Vec2(Object().WorldPosition()), forceReposition);
}

void BonesItemArea::OnItemPositioned(DraggableBase& item) {
    ActionArea::OnItemPositioned(item);
    item.Object().position = Vec3(0);
    // The bone is locked before the block hears of it, since the last one ends the block.
    item.Get<BonesDragItem>()->Complete();
    XRayDoctor->CampareBones();
}

int BonesPartManage::CreateAllBones(Ref<KivPlane> plane, XRayDoctorBlock& block) {
    std::vector<int> order;                                 // the first ones are broken
    int broken = 0;
    for (int i = 0; i < int(_boneAreas.size()); ++i) order.push_back(i);
    The<Random>().Shuffle(std::span(order));
    // One draw is made for each area, and only the number of hits matters; the shuffled order
    // decides which bones they are. With 9 areas, one hit still gives 2 broken bones, while four
    // hits give 4.
    const int byChance = int(std::ranges::count_if(order, [&](int) { return The<Random>().Chance(_wrongBonesChange); })), wrong = std::max(MIN_WRONG_BONES, byChance);
    for (const int i : order) {
        BonesItemArea& area = *_boneAreas[std::size_t(i)];
        area.XRayDoctor = block;
        const VectorImage picture = _BonesLibrary->GetAsset(area.BonesType());
        area.Object().GetBelow<Sprite>()->art = picture;            // its shadow
        const auto bone = _boneItem->Instantiate(&area.Object())->Get<BonesDragItem>();
        bone->SetBonesData(area.BonesType(), picture);
        bone->OverrideDragPlane = plane;
        // The rest are locked at once and do not count. With fewer areas than the minimum all are
        // broken, and the result is the true number.
        if (broken >= wrong) {
            bone->Complete();
            continue;
        }
        ++broken;
        bone->Break(area.DropPosition());
        bone->AddHint(area.Object());
    }
    return broken;
}

}
