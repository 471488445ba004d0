#pragma once
#include "engine/core/SceneObject.h"
#include "engine/motion/Ease.h"
#include "game/core/helpers/Attributes.h"

namespace KivoWorld::Presentation {

/// Edges that a place touches or has passed; a set.
enum class NodePosLimitType { None = 0, Left = 1, Right = 2, Top = 4, Bottom = 8 };
inline NodePosLimitType operator|(NodePosLimitType a, NodePosLimitType b) { return NodePosLimitType(int(a) | int(b)); }
inline bool Has(NodePosLimitType set, NodePosLimitType one) { return int(set) & int(one); }

/// A layer, and how much of every movement and zoom it takes: 0 stands still, 1 goes all the way.
struct Fake3DNode {
    CommentAttribute("Depth", "0 stands still, 1 moves and zooms with the view") float Factor = 0;
    Ref<SceneObject> Trans;
    BOOST_DESCRIBE_CLASS(Fake3DNode, (), (Factor, Trans), (), ())
};

/// Something that goes with a layer.
struct ExtendFollowNodeData {
    Ref<SceneObject> Node;
    Vec3 Offset{0};
    int FollowIndex = 0;
    bool AllowScale = false;
};

/// Gives a flat picture depth: near layers move and grow more than far ones. One node is where the view wants to be, another trails
/// it smoothly, and the layers follow that. Towards the edges of its area the view springs back.
class Fake3DControl : public Component {
public:
    /// As the target node's parent sees them. Within the inner bounds nothing springs.
    struct Bounds { Vec2 minPos, maxPos, minLimitPos, maxLimitPos; };
    using Action = std::function<void()>;

    /// These move the target, at most to the outer bounds, and say which of them it was asked to touch or pass. A drag ends the fade-in.
    NodePosLimitType SetTargetNodeDelta(const Vec3& delta);
    NodePosLimitType SetTargetNodeDeltaVector2(Vec2 delta) { return SetTargetNodeDelta(Vec3(delta, 0)); }
    int SetTargetNodeDeltaForLua(float x, float y, float z) { return int(SetTargetNodeDelta({x, y, z})); }
    NodePosLimitType CheckTargetNodeDelta(const Vec3& delta);
    NodePosLimitType SetTargetNodePosition(Vec3 newPos);
    void ExecuteFollow();
    /// To the outer bounds on these sides.
    void SetTargetNodeToLimit(NodePosLimitType limitType);

    NodePosLimitType LimitTargetNodePos(Vec3& wantPos) const;
    NodePosLimitType GetNodeLimitType(const Vec3& wantPos) const;
    NodePosLimitType GetCurNodeLimitType() const { return GetNodeLimitType(_followNode->position); }
    Bounds GetScrollBackLimitLocalPos() const;
    /// How far the target is beyond the inner bounds, as a share of the way to the outer ones.
    Vec2 GetLimitAreaRate() const { return _limitAreaRate; }

    void SetCurScale(float scale);
    void RefreshNodePos();
    /// Null for a number that no layer has.
    Ref<SceneObject> GetLayerNode(int index) const;
    void AddExternalFollowNode(SceneObject& node, int layerIndex, bool allowScale);
    void RemoveExternalFollowNode(const SceneObject& node);
    void ClearExternalFollowNodes() { _externalFollowDatas.clear(); }

    /// Zooms in on something that goes with a layer, and stays there; null leads back out.
    void SetScaleFocus(Ref<SceneObject> target, Action finishCallback = {});
    /// Glides sideways until the object is in the middle.
    void SetFocus(Ref<SceneObject> target, Action finishedCallback, float time);
    void StopFocusToNodeAnimtion() { _focusToNodeRoutine.Stop(); }
    void PlayFadeInAnimation();
    void StopPlayFadeInAnimation() { _fadeInRoutine.Stop(); }

private:
    void OnStart() override;
    void OnUpdate() override;
    float ScaleOf(const Fake3DNode& layer) const { return Blend(_originScale, _curScale, layer.Factor); }
    void UpdateFocus(float rate);
    void Focus();
    void Scroll();
    Routine Glide(Ref<SceneObject> target, float time);
    Routine FadeIn();

    NodeEnumAttribute() std::vector<Fake3DNode> _childNodes;
    Ref<SceneObject> _targetNode, _followNode;
    Box _limitRect;
    float _maxScale = 1.5f, _minScale = 0.9f, _originScale = 1, _curScale = 1;
    Curve _fadeInCurve;                                     // share of the zoom over seconds
    Curve _scrollBackCurve;                                 // units a second over the share beyond the inner bounds
    float _scrollBackRate = 0.6f;                           // share of the area in which nothing springs
    Curve _focusInCurve, _focusOutCurve;                    // share of the way over seconds
    float _followFactor = 0.1f;                             // seconds that the view trails behind
    bool _canUseLimit = false;                              // springs back; else it just stops at the edge

    std::vector<ExtendFollowNodeData> _externalFollowDatas;
    bool _isNeedFocus = false, _isInFocus = false;          // a zoom runs; it or its end keeps the view from scrolling
    bool _hasFocusedNode = false;
    float _focusTotalTime = 0, _curFocusTime = 0, _startFocusScale = 0, _targetFocusScale = 0;
    Vec3 _startFocusPos{0}, _focusTargetPos{0}, FollowNodeFollowSpeed{0};
    const Curve* _focusCurve = nullptr;
    Action _focusFinishCallback, _focusToNodeFinishCallback;
    Vec2 _limitAreaRate{0};
    Routine _focusToNodeRoutine, _fadeInRoutine;

    BOOST_DESCRIBE_CLASS(Fake3DControl, (Component), (SetCurScale, ExecuteFollow, PlayFadeInAnimation, StopPlayFadeInAnimation), (),
        (_childNodes, _targetNode, _followNode, _limitRect, _maxScale, _minScale, _originScale, _curScale, _fadeInCurve, _scrollBackCurve,
         _scrollBackRate, _focusInCurve, _focusOutCurve, _followFactor, _canUseLimit))
};

}
