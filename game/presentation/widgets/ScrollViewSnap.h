#pragma once
#include "engine/canvas/ScrollView.h"
#include "engine/motion/Tween.h"

namespace KivoWorld::Presentation {

/// Where the content of a list has to go so that an item stands at the view's own point, and which item that is.
struct ContentInfo {
    Vec3 TargetPos{0};
    int SelectedIndex = -1;
};

/// Lets a list that runs to the side come to rest with an item at the view's own point. It stands on the scroll view, and tells with
/// House_MenuOnReachedPage when an item has come.
class ScrollViewSnap : public Component {
public:
    void Initialize(bool isHorizontal, bool isVertical);
    /// The content's children are its items. Begins at one of them, at once.
    void Reset(bool enableSnap, std::optional<int> tileIndex = {});
    /// Only goes to an item if it is asked to.
    void Reset(bool enableSnap, std::vector<Ref<SceneObject>> items, std::optional<int> tileIndex = {});
    void GotoSpecificTile(int index, bool instantly, float duration);
    /// To the item beside the one at the view's own point.
    void NextScreen() { GotoSpecificTile(ClampNewPageIndex(GetClosestIndexLeft(), true), false, _snapDuration); }
    void PreviousScreen() { GotoSpecificTile(ClampNewPageIndex(GetClosestIndexLeft(), false), false, _snapDuration); }

    /// -1 if there are none.
    int GetClosestIndexLeft() const;
    Vec3 GetTargetPosLeft(int tileIndex) const { return GetSpecificPageInfo(tileIndex).TargetPos + _snapOffset; }
    /// For its right edge.
    Vec3 GetTargetPosRight(int pageIndex) const;
    ContentInfo GetSpecificPageInfo(int index) const;
    /// The item beside it; after the last one comes the first.
    int ClampNewPageIndex(int index, bool nextPage) const;
    float SnapDuration() const { return _snapDuration; }
    void SetSnapOffset(const Vec3& offset) { _snapOffset = offset; }

private:
    struct Goal { std::optional<Vec3> place; float seconds = 0; bool isAtOnce = false; };       // without a place: to the nearest item

    void OnEnable() override { _goal.emplace(); }
    void OnUpdate() override;
    void OnDestroy() override { _moveTween.Kill(); }
    void OnBeginDrag(Touch&) override;
    void OnDrag(Touch&) override { _goal.reset(); }
    void OnEndDrag(Touch&) override { _isAllowedCheckPos = true; }
    /// False while it is too far.
    bool Go(const Goal& goal);
    /// Of a point in an item, as seen from the view.
    float PlaceOf(int index, float x = 0) const;

    float _snapDuration = 0.3f, _snapVelocity = 0.5f;       // slower than this, a list that was let go looks for its rest
    Vec3 _snapOffset{0};
    float _maxSqrDistanceToSnap = std::numeric_limits<float>::max();

    Ref<ScrollView> _scrollRect;
    std::vector<Ref<SceneObject>> _items;
    int _currentTileIndex = 0;
    std::optional<Goal> _goal;
    Tween _moveTween;
    bool _enableSnap = false, _isAllowedCheckPos = false;

    BOOST_DESCRIBE_CLASS(ScrollViewSnap, (Component), (NextScreen, PreviousScreen), (), (_snapDuration, _snapVelocity, _snapOffset, _maxSqrDistanceToSnap))
};

}
