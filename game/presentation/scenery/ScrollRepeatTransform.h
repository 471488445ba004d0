#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Presentation {

/// Keeps a pattern near its place: one that is twice the scroll size seems to go on for ever.
class ScrollRepeatTransform : public Component {
public:
    void SetPosition(Vec2 position);
    Vec2 GetPosition() const { return _position; }
    void AppendOffset(Vec2 offset) { SetPosition(_position + offset); }
    /// 1 is the scroll size.
    void SetPositionByProgress(Vec2 progress) { SetPosition(progress * _scrollSize); }
    /// Anywhere.
    void RandomRepeat();
    Vec2 GetScrollSize() const { return _scrollSize; }
    void SetScrollSize(Vec2 size) { _scrollSize = size; }

private:
    Ref<SceneObject> _node;
    Vec2 _scrollSize{1, 1}, _position{0};

    BOOST_DESCRIBE_CLASS(ScrollRepeatTransform, (Component), (SetPosition, AppendOffset, SetPositionByProgress, RandomRepeat, SetScrollSize), (), (_node, _scrollSize))
};

}
