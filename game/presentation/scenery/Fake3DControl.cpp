/*
 * Moves and scales layers by different amounts, which gives a flat scene depth. Moves set a target
 * node within limits that depend on the scale; the follow node trails behind it, and
 * RefreshNodePos places the layers and the nodes pinned to them by the follow node. Each frame the
 * trailing comes first; then a running glide keeps the target to itself, or else a zoom goes on,
 * or else the target is drawn back from the border, unless something is in focus or the fade-in
 * runs.
 */
#include "Fake3DControl.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(Fake3DControl);

static constexpr float USUAL_FOCUS = 0.3f;                  // seconds, for a curve without a length
static constexpr float CALLS_BEFORE_END = 0.1f;             // seconds

static float Passed() { return float(World::Get().time.delta); }

/// As a spring that never swings over.
static Vec3 Trail(const Vec3& from, const Vec3& to, Vec3& speed, float seconds, float passed) {
    // The step is exact for a resting target, so the frame rate hardly matters. With 0.5 seconds
    // the stiffness is 4; from rest and 1 away, after 0.5 seconds, 3 * exp(-2), or about 0.41, is
    // left. The lower bound keeps a time of 0 from dividing by zero.
    const float stiffness = 2 / std::max(seconds, 1e-4f), left = std::exp(-stiffness * passed);
    const Vec3 behind = from - to, push = (speed + stiffness * behind) * passed;
    speed = (speed - stiffness * push) * left;
    return to + (behind + push) * left;
}

// Bounds

Fake3DControl::Bounds Fake3DControl::GetScrollBackLimitLocalPos() const {
    // Zooming in widens the area. From -5 to 5 at an original scale of 1, a scale of 2 makes grown
    // -2.5 and the limits -7.5 and 7.5. A rate of 0.8 then leaves a border of 1.5 on each side, so
    // the inner area runs from -6 to 6.
    const Vec2 middle = _limitRect.Middle(), grown = _limitRect.Size() * (_originScale / _curScale - 1) * 0.5f;
    const Vec2 from = _limitRect.from + grown + middle, to = _limitRect.to - grown + middle;        // scenes count on the middle counting twice
    const Vec2 border = (1 - _scrollBackRate) * 0.5f * (to - from);
    return {from + border, to - border, from, to};
}

NodePosLimitType Fake3DControl::GetNodeLimitType(const Vec3& wantPos) const {
    const Bounds bounds = GetScrollBackLimitLocalPos();
    using enum NodePosLimitType;
    // Standing exactly on a limit counts as touching it, and a corner gives two flags at once.
    return (wantPos.x <= bounds.minLimitPos.x ? Left : None) | (wantPos.x >= bounds.maxLimitPos.x ? Right : None) |
           (wantPos.y >= bounds.maxLimitPos.y ? Top : None) | (wantPos.y <= bounds.minLimitPos.y ? Bottom : None);
}

NodePosLimitType Fake3DControl::LimitTargetNodePos(Vec3& wantPos) const {
    const NodePosLimitType touched = GetNodeLimitType(wantPos);
    const Bounds bounds = GetScrollBackLimitLocalPos();
    wantPos = Vec3(clamp(Vec2(wantPos), bounds.minLimitPos, bounds.maxLimitPos), 0);
    return touched;
}

// Moving

NodePosLimitType Fake3DControl::SetTargetNodePosition(Vec3 newPos) {
    const NodePosLimitType touched = LimitTargetNodePos(newPos);
    _targetNode->position = newPos;
    RefreshNodePos();
    return touched;
}

NodePosLimitType Fake3DControl::SetTargetNodeDelta(const Vec3& delta) {
    StopPlayFadeInAnimation();
    return CheckTargetNodeDelta(delta);
}

NodePosLimitType Fake3DControl::CheckTargetNodeDelta(const Vec3& delta) { return SetTargetNodePosition(_targetNode->position + delta); }
void Fake3DControl::ExecuteFollow() { SetTargetNodePosition(_targetNode->position); }

void Fake3DControl::SetTargetNodeToLimit(NodePosLimitType limitType) {
    using enum NodePosLimitType;
    const Bounds bounds = GetScrollBackLimitLocalPos();
    Vec3& place = _targetNode->position;
    // Right goes before Left and Top before Bottom if both are given; a direction without a flag
    // keeps its place.
    if (Has(limitType, Right)) place.x = bounds.maxLimitPos.x;
    else if (Has(limitType, Left)) place.x = bounds.minLimitPos.x;
    if (Has(limitType, Top)) place.y = bounds.maxLimitPos.y;
    else if (Has(limitType, Bottom)) place.y = bounds.minLimitPos.y;
}

void Fake3DControl::SetCurScale(float scale) {
    // The limits move with the scale but the target is not moved here, so whoever needs it inside
    // sets its position afterwards.
    _curScale = std::clamp(scale, _minScale, _maxScale);
    RefreshNodePos();
}

// Layers

Ref<SceneObject> Fake3DControl::GetLayerNode(int index) const {
    return index >= 0 && index < int(_childNodes.size()) ? _childNodes[std::size_t(index)].Trans : nullptr;
}

void Fake3DControl::AddExternalFollowNode(SceneObject& node, int layerIndex, bool allowScale) {
    // The offset is kept for a scale of 1: a node 3 to the right at an original scale of 1.5 is
    // stored as 2, and stands 6 from its layer when that has a scale of 3.
    _externalFollowDatas.push_back({node, (node.WorldPosition() - Object().WorldPosition()) / _originScale, layerIndex, allowScale});
}

void Fake3DControl::RemoveExternalFollowNode(const SceneObject& node) {
    std::erase_if(_externalFollowDatas, [&](const auto& one) { return one.Node.Get() == &node; });
}

void Fake3DControl::RefreshNodePos() {
    for (const Fake3DNode& layer : _childNodes) {
        // A factor of 0.5 moves a layer by 2 when the follow node moves by 4. All layers go first,
        // because the pinned nodes below read their new places.
        layer.Trans->position = _followNode->position * layer.Factor;
        layer.Trans->scale = Vec3(ScaleOf(layer));
    }
    for (const auto& one : _externalFollowDatas) {
        const auto layer = GetLayerNode(one.FollowIndex);
        if (!one.Node || !layer) continue;
        const float scale = ScaleOf(_childNodes[std::size_t(one.FollowIndex)]);
        if (one.AllowScale) one.Node->scale = Vec3(scale);
        one.Node->SetWorldPosition(layer->WorldPosition() + one.Offset * scale);
    }
}

// Each frame

void Fake3DControl::OnStart() { _targetNode->SetWorldPosition(_followNode->WorldPosition()); }

void Fake3DControl::OnUpdate() {
    _followNode->position = Trail(_followNode->position, _targetNode->position, FollowNodeFollowSpeed, _followFactor, Passed());
    // A zoom that was begun waits meanwhile, as its time only runs in Focus.
    if (_focusToNodeRoutine.Running()) return;
    if (_isNeedFocus) Focus();
    else if (!_isInFocus && !_fadeInRoutine.Running()) Scroll();
}

void Fake3DControl::Scroll() {
    const Bounds bounds = GetScrollBackLimitLocalPos();
    Vec3 place = _targetNode->position;
    for (const int axis : {0, 1}) {
        const float now = place[axis], low = bounds.minPos[axis], high = bounds.maxPos[axis];
        if (now >= low && now <= high) continue;
        const float inner = now < low ? low : high, outer = now < low ? bounds.minLimitPos[axis] : bounds.maxLimitPos[axis];
        // Goes from 0 at the inner edge to 1 at the limit: with edges at 6 and 7.5, a target at
        // 6.75 gives 0.5. The curve turns this into a speed.
        _limitAreaRate[axis] = std::abs((now - inner) / (outer - inner));
        if (!_canUseLimit) continue;
        const float step = _scrollBackCurve.At(_limitAreaRate[axis]) * Passed();
        // The inner edge stops the step, so a long frame cannot carry the target past it.
        place[axis] = now < low ? std::min(low, now + step) : std::max(high, now - step);
    }
    SetTargetNodePosition(place);
}

// Zooming in on something

void Fake3DControl::SetScaleFocus(Ref<SceneObject> target, Action finishCallback) {
    if (target) {
        const auto pinned = std::ranges::find(_externalFollowDatas, target, &ExtendFollowNodeData::Node);
        _hasFocusedNode = pinned != _externalFollowDatas.end();
        if (_hasFocusedNode) _focusTargetPos = _targetNode->position - _targetNode->FromWorld() * target->WorldPosition();
        _isInFocus = true;
    } else {
        _hasFocusedNode = false;
        // Zooming out leads back to where the last zoom began. This must be read before
        // _startFocusPos is set anew below.
        _focusTargetPos = _startFocusPos;
    }
    _targetFocusScale = target ? _maxScale : _originScale;
    _focusCurve = target ? &_focusInCurve : &_focusOutCurve;
    _isNeedFocus = true;
    _startFocusScale = _curScale;
    _focusFinishCallback = std::move(finishCallback);
    _startFocusPos = _targetNode->position;
    _focusTotalTime = _focusCurve->keys.size() > 1 ? _focusCurve->Length() : USUAL_FOCUS;
    _curFocusTime = 0;
    UpdateFocus(0);
}

void Fake3DControl::UpdateFocus(float rate) {
    const float scale = Blend(_startFocusScale, _targetFocusScale, rate);
    // The scale goes first, because the limits for the place are reckoned from it.
    SetCurScale(scale);
    const Vec3 way = _focusTargetPos - _startFocusPos, place = _startFocusPos + way * rate + way * (_targetFocusScale - scale);
    // The follow node is put there directly instead of trailing, so place and scale change
    // together.
    _followNode->position = place;
    SetTargetNodePosition(place);
}

void Fake3DControl::Focus() {
    _curFocusTime += Passed();
    UpdateFocus(_focusCurve->At(_curFocusTime));
    // The callback comes a little before the end, with 0.3 seconds in all once 0.2 have passed. It
    // is taken out before the call, so it runs once and may itself begin another zoom.
    if (_curFocusTime > _focusTotalTime - CALLS_BEFORE_END)
        if (const Action call = std::exchange(_focusFinishCallback, {})) call();
    if (_curFocusTime <= _focusTotalTime) return;
    _isNeedFocus = false;
    // Ends on the exact scale, whatever value the curve stops at.
    SetCurScale(_targetFocusScale);
    // With a pinned node in focus the flag stays, which keeps Scroll from pulling the target away
    // until the zoom out is done.
    if (!_hasFocusedNode) _isInFocus = false;
}

// Gliding to something

void Fake3DControl::SetFocus(Ref<SceneObject> target, Action finishedCallback, float time) {
    _focusToNodeRoutine.Stop();
    // Takes the place of the callback of a stopped glide, which is then not called. It is set
    // before the start because a glide without a target goes straight to the call.
    _focusToNodeFinishCallback = std::move(finishedCallback);
    _focusToNodeRoutine = Start(Glide(target, time));
}

Routine Fake3DControl::Glide(Ref<SceneObject> target, float time) {
    if (target) {
        const Bounds bounds = GetScrollBackLimitLocalPos();
        // The target node moves against the thing sought: from 1, with the thing at 3, it goes to
        // -2. Only x is used, so the height stays unless the bounds change it.
        const Vec3 start = _targetNode->WorldPosition(), goal = start - target->WorldPosition();
        for (float passed = Passed();; passed += Passed()) {
            Vec3 place = _targetNode->WorldPosition();
            // A time of 0 is never divided by; the first step then goes all the way.
            place.x = Blend(start.x, goal.x, passed < time ? passed / time : 1);
            _targetNode->SetWorldPosition(place);
            SetTargetNodePosition(Vec3(clamp(Vec2(_targetNode->position), bounds.minPos, bounds.maxPos), 0));
            if (passed > time) break;
            AWAIT(NextFrame());
        }
    }
    if (const Action call = std::exchange(_focusToNodeFinishCallback, {})) call();
}

// Fading in

void Fake3DControl::PlayFadeInAnimation() {
    _fadeInRoutine.Stop();
    _fadeInRoutine = Start(FadeIn());
}

Routine Fake3DControl::FadeIn() {
    const double start = World::Get().time.now;
    for (double passed = 0; passed < _fadeInCurve.Length(); passed = World::Get().time.now - start) {
        SetCurScale(Blend(_minScale, _originScale, _fadeInCurve.At(float(passed))));
        // Asked for anew in each frame, since the bounds shift with the growing scale and Scroll
        // does not run during the fade.
        const Bounds bounds = GetScrollBackLimitLocalPos();
        SetTargetNodePosition(Vec3(clamp(Vec2(_targetNode->position), bounds.minPos, bounds.maxPos), 0));
        AWAIT(NextFrame());
    }
    // Sets the exact scale at the end, and at once if the curve has no length.
    SetCurScale(_originScale);
}

}
