#pragma once
#include "engine/core/SceneObject.h"
#include "game/core/base/IInitializable.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

class SequenceItem;
class TracingNumberLevel;

/// As many leaves as the number says, in rows, which are shorter in a window that is higher than wide. The child taps and counts them in any
/// order; then all leave.
class SequenceItemController : public Component, public Core::Base::Initializable {
public:
    void Initialize() override;
    void Setup(TracingNumberLevel& level);
    void ShowAllItems();
    void InstantiateItems();
    /// One more was counted.
    void TryDetectAllItemsCompleted();
    /// The next count to say.
    int SquenceIndex() const { return _squenceIndex; }

private:
    void OnUpdate() override;
    void OnDestroy() override;
    void LayOut();
    Routine MoveInItems();
    Routine MoveOutItems();

    Ref<SceneObject> _item;                                 // a template
    int _count = 0, _maxCountPerLine = 5, _maxCountPerUprightLine = 3;
    Vec2 _gap{1.8f, -1.8f};
    Ref<TracingNumberLevel> _tracingNumberLevel;
    std::vector<Ref<SequenceItem>> _sequentialItems;        // from the last to the first
    int _squenceIndex = 0;
    bool _isHigh = false;

    BOOST_DESCRIBE_CLASS(SequenceItemController, (Component), (ShowAllItems, InstantiateItems), (), (_item, _count, _maxCountPerLine, _maxCountPerUprightLine, _gap))
};

}
