#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Playables {

struct LoopNodeAnimationNode {
    Ref<SceneObject> Node;
    float NodeWidth = 0;
    BOOST_DESCRIBE_CLASS(LoopNodeAnimationNode, (), (Node, NodeWidth), (), ())
};

/// A strip of things one after the other that goes round: what leaves it at one end comes in at the other.
class NodeCyclicScroll : public Component {
public:
    void SetOffsetScale(float scale) { _offsetScale = scale; }
    void SetOffset(float offset);

private:
    void OnCreate() override;

    std::vector<LoopNodeAnimationNode> _nodes;
    Vec3 _direction{0};
    float _offsetScale = 1, _totalWidth = 0;

    BOOST_DESCRIBE_CLASS(NodeCyclicScroll, (Component), (SetOffsetScale, SetOffset), (), (_nodes, _direction, _offsetScale))
};

}
