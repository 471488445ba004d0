/*
 * Puts hints on the screen: a hand that slides to a target, rests on a thing or follows a path.
 * SetHint must come before PlayHint, which uses the visual unchecked. PlayHint shows the hand,
 * starts _hintSequence anew as its timer and books the points; the end of the sequence or HideHint
 * takes the hand away through TweenFinished. Drags, taps and swipes place the shared hand when
 * they play, while a trace gives its path to the follower in SetHint already.
 */
#include "HintEntry.h"
#include "Difficulty.h"
#include "common/input/KivDrag.h"
#include "engine/data/Describe.h"
#include "engine/physics/Shapes.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/presentation/sound/SoundManagerFeedBack.h"
#include <numeric>

namespace KivoWorld::Playables {

using Core::Messaging::MessageCenter;
using Core::Messaging::MessageID;

COMPONENT(HintEntry);
COMPONENT(DashedLine);
COMPONENT(HintDragVisual);
COMPONENT(HintTapVisual);
COMPONENT(HintSwipeVisual);
COMPONENT(HintTraceVisual);
COMPONENT(HintDrag);
COMPONENT(HintTap);
COMPONENT(HintSwipe);
COMPONENT(HintTrace);

static constexpr float SHOWN_SECONDS = 3, DRAG_SECONDS = 1, LINE_BEHIND = 2;
static constexpr int DRAGS = 3;

void HintEntry::TryRemoveHintPoints() {
    Presentation::SoundManagerFeedBack::PlayFeedbackHint();
    // The sound above is played at each showing; the exchange lets the points be booked at the
    // first alone.
    if (std::exchange(_triggered, true)) return;
    if (const auto points = PlayerSkillPointsToAdd::Instance()) points->OnPlayedHint();
}

static bool CanBeTouched(const Ref<Collider>& collider) { return collider && collider->IsAwake(); }
/// Where a finger takes it. An object's own point may be at its foot or corner; but the middle of a triangle's bounds lies at its edge.
static Vec3 PlaceOf(const Collider& collider) {
    Vec2 middle = collider.Bounds().Middle();
    if (const auto* polygon = dynamic_cast<const PolygonCollider*>(&collider); polygon && !polygon->Paths().empty()) {
        const Path& corners = polygon->Paths().front();
        // The mean of the first path's corners, brought into the world. For (0,0), (3,0), (0,3) it
        // is (1,1), well inside, while the bounds' middle (1.5,1.5) lies on the long side.
        middle = collider.Object().ToWorld() * Vec4(std::accumulate(corners.begin(), corners.end(), Vec2(0)) / float(corners.size()) + collider.Offset(), 0, 1);
    }
    return Vec3(middle, collider.Object().WorldPosition().z);
}

void DashedLine::DrawLine(const Vec3& from, const Vec3& to) {
    // Rounded down: a distance of 5 with a width of 2 gives 2 parts and 3 points. Below one width
    // there are 0 parts, and the test for i == 0 avoids dividing by zero.
    const int parts = int(glm::distance(from, to) / _lineWidth);
    // The line keeps its points in its own space, so the world places are turned back through this
    // matrix.
    const Matrix inner = _dashedLine->Object().FromWorld();
    _dashedLine->points.clear();
    for (int i = 0; i <= parts; ++i) _dashedLine->points.push_back(inner * (i == 0 ? from : Blend(from, to, float(i) / float(parts))));
    _dashedLine->widths = {_lineWidth};
}

// Drag

void HintDrag::SetHint(Ref<SceneObject> slotTransform, Ref<Collider> objectCollider, Ref<HintDragVisual> visual, float zOffset) {
    _slotTransform = slotTransform;
    _objectCollider = objectCollider;
    _hintDragVisual = visual;
    _zOffset = zOffset;
}

void HintDrag::OnCreate() { MessageCenter::Instance().AddUniqueEventListener(MessageID::GamePlay_MinigameLevelOnGoing, this, &HintDrag::OnLevelGoing); }

void HintDrag::OnDestroy() { HideHint(); }

bool HintDrag::IsValid() const { return CanBeTouched(_objectCollider) && _slotTransform && _slotTransform->IsActive(); }

void HintDrag::PlayHint() {
    _hintDragVisual->_finger->SetActive(true);
    _hintDragVisual->_dashedLine->Object().SetActive(true);
    // Sets hand and line before the tween's first step, so that they do not appear where the last
    // hint left them.
    Point(0);
    _hintSequence.Kill();
    // Either end may vanish during the tween, and Point uses both unchecked.
    _hintSequence = To<float>(*this, 0, 1, DRAG_SECONDS, [this](float share) { if (IsValid()) Point(share); });
    // Three runs of one second fill the three seconds that HintSystem pauses after a showing.
    _hintSequence.Ease(Ease::Linear).Loop(DRAGS).OnDone(this, &HintDrag::TweenFinished);
    TryRemoveHintPoints();
}

void HintDrag::Point(float share) {
    const Vec3 from = PlaceOf(*_objectCollider);
    Vec3 to = _slotTransform->WorldPosition();
    const auto drag = _objectCollider->Get<KivCommon::KivDrag>();
    // A piece at x 1 held at x 2 keeps the difference of 1: for a slot at x 5 the hand ends at x
    // 6.
    if (drag && drag->Settings().keepInitialTouchScreenOffset) to += from - _objectCollider->Object().WorldPosition();     // it is carried beside the finger
    const float z = _zOffset != 0 ? _zOffset : std::min(from.z, to.z);
    const Vec2 way(to.x - from.x, to.y - from.y), reference(-1, 1);
    // The signed angle from (-1,1) to the way. For the way (1,1) the cross product is -2 and the
    // dot product 0, which gives -90, and the hand is turned by 0 after the 90 added below. Ends
    // that coincide have no direction and count as 0.
    const float turn = length(way) == 0 ? 0 : glm::degrees(std::atan2(reference.x * way.y - reference.y * way.x, dot(reference, way)));
    SceneObject& finger = *_hintDragVisual->_finger;
    finger.SetWorldPosition(Vec3(Vec2(from) + way * share, z) + HINT_FINGER_Z_OFFSET);
    finger.rotation = Angles(turn + 90);
    // The line lies at z - 2 and the hand at z - 3, so the hand stays in front of its line and
    // both in front of the piece.
    _hintDragVisual->_dashedLine->DrawLine({from.x, from.y, z - LINE_BEHIND}, {to.x, to.y, z - LINE_BEHIND});
}

void HintDrag::HideHint() {
    _hintSequence.Kill();
    TweenFinished();
}

void HintDrag::TweenFinished() {
    // HideHint also runs on destruction, when SetHint may not have been called.
    if (!_hintDragVisual) return;
    _hintDragVisual->_finger->SetActive(false);
    _hintDragVisual->_dashedLine->Object().SetActive(false);
}

// Tap and swipe

template <class Visual> bool HintOnThing<Visual>::IsValid() const { return CanBeTouched(_objectCollider); }

// Also called in each late update while the timer runs, so the hand follows a moving thing.
template <class Visual> void HintOnThing<Visual>::Point() { _hintVisual->_finger->SetWorldPosition(PlaceOf(*_objectCollider)); }

template <class Visual> void HintOnThing<Visual>::PlayHint() {
    Point();
    _hintVisual->_finger->SetActive(true);
    _hintSequence.Kill();
    // An empty interval that serves as a timer; nothing is animated here.
    _hintSequence = Sequence(this).Interval(SHOWN_SECONDS);
    _hintSequence.OnDone([this] { TweenFinished(); });
    TryRemoveHintPoints();
}

template <class Visual> void HintOnThing<Visual>::HideHint() {
    _hintSequence.Kill();
    TweenFinished();
}

// The members are defined in this source, so each kind of visual must be instantiated here for
// others to link to it.
template class HintOnThing<HintTapVisual>;
template class HintOnThing<HintSwipeVisual>;

// Trace

void HintTraceVisual::SetFollower(Ref<Spline> spline, double startPercent) {
    _hintFollower->spline = spline;
    ResetTrace(startPercent);
}

void HintTraceVisual::ResetTrace(double startPercent) {
    _hintFollower->from = startPercent;
    // Cut off at the path's end: with a length of 0.5, a start of 0.2 runs to 0.7 and one of 0.8
    // to 1.
    _hintFollower->to = std::min(1.0, startPercent + _traceLength);
    _hintFollower->Restart();
}

void HintTrace::SetHint(Ref<Spline> splineComputer, double startPercent, Ref<HintTraceVisual> visual) {
    _splineComputer = splineComputer;
    _hintVisual = visual;
    visual->SetFollower(splineComputer, startPercent);
}

void HintTrace::PlayHint() {
    _hintSequence.Kill();
    _hintVisual->Restart();
    _hintVisual->_finger->SetActive(true);
    _hintSequence = Sequence(this).Interval(SHOWN_SECONDS);
    _hintSequence.OnDone(this, &HintTrace::TweenFinished);
    TryRemoveHintPoints();
}

void HintTrace::TweenFinished() {
    // HideHint comes straight here, so the timer has to be stopped too, or it could later hide a
    // hand that was shown anew.
    _hintSequence.Kill();
    if (_hintVisual) _hintVisual->_finger->SetActive(false);
}

}
