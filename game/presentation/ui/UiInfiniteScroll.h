#pragma once
#include "engine/canvas/ScrollView.h"

namespace KivoWorld::Presentation {

/// Makes a ring of a list: what has left the view on one side comes in again on the other.
class UiInfiniteScroll : public Component {
public:
    Event<Ref<SceneObject>, Vec3> OnUpdateItemPosition;

    void Initialize(int maxItemInOneRow);
    void Reset(bool isEnableScroll);

private:
    void Wrap();
    bool _isEnableScroll = false;

    BOOST_DESCRIBE_CLASS(UiInfiniteScroll, (Component), (), (), ())
};

}
