#pragma once
#include "Mask.h"
#include "engine/core/World.h"

/// A window on a larger content, its child, that fingers push about. Between frames it remembers distances, never places: so code may
/// move, re-order and add content at any time, also inside 'moved'.
class ScrollView : public Mask {
public:
    Event<> moved;                          ///< the content has another place or size than in the last frame, by whatever hand, or the window another size
    bool horizontal = false, vertical = true;
    bool elastic = true;                    ///< comes back to its ends; off: has none
    bool inertia = true;                    ///< rolls on when the finger lifts

    /// How far the content has left its ends behind; 0 while it fills the window.
    Vec2 Excess() const;
    /// Which part of the content is seen, from 0 at the left and the bottom to 1 at the right and the top; 0 if all of it is.
    Vec2 Share() const;
    void SetShare(Vec2 share);
    /// Brings a part of the content to the middle, as near as the ends allow.
    void Centre(const SceneObject& part);
    /// Units a second.
    Vec2 Velocity() const { return _velocity; }
    bool IsDragged() const { return _finger != NONE; }
    void Stop();
    /// Brings the content softly to a place that is this far away.
    void GlideBy(Vec2 way);
    const Ref<SceneObject>& Content() const { return _content; }

private:
    static constexpr int NONE = -2;

    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnDraw(const View& view) override;
    void OnBeginDrag(Touch& touch) override;
    void OnDrag(Touch& touch) override;
    void OnEndDrag(Touch& touch) override;
    /// A tap on a rolling list stops it and does nothing else.
    void Touched(Touch& touch);
    Vec2 Excess(Vec2 shift) const;
    /// The content's box as seen from the window's lower left corner.
    Box Inside() const;

    Ref<SceneObject> _content;
    int _finger = NONE;
    Vec2 _velocity{0, 0}, _pushed{0, 0};    // pushed: by the finger, since the last update
    Vec2 _way{0, 0};
    bool _isGliding = false;
    std::pair<Box, Vec2> _shown;            // the content, and the window's size

    BOOST_DESCRIBE_CLASS(ScrollView, (Mask), (moved, horizontal, vertical, elastic, inertia, SetShare, Stop, GlideBy), (), (_content))
};
