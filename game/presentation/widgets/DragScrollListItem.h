#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Presentation {

/// What a list that makes its items while it is dragged asks of them.
class DragScrollListItem : public Component {
public:
    int Index = 0;                                          ///< of what it shows

    virtual Vec2 GetSize() const = 0;
    /// Its middle, as seen from its place.
    virtual Vec2 GetCenter() const = 0;

private:
    BOOST_DESCRIBE_CLASS(DragScrollListItem, (Component), (Index), (), ())
};

}
