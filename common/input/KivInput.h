#pragma once
#include "KivTouch.h"

/// Where every touch of the game's world comes in: told once when it lands, in each frame while it stays, and once when it ends. One
/// that outlives scenes is made when first asked for; while the game quits there is none.
class KivInput : public Component {
public:
    using KivInputHandler = Handler<KivTouch&>;
    static constexpr int MouseFingerId = Fingers::MOUSE, MaximumTouchesCount = 16;

    Event<KivTouch&> OnTouchDown, OnTouching, OnTouchUp;

    static Ref<KivInput> Instance();
    /// The live ones, in the order in which they began.
    static const std::vector<Ref<KivTouch>>& Touches() { return Instance()->_touchList; }
    static int TouchCount() { return int(Touches().size()); }
    /// Null if there is none.
    static Ref<KivTouch> GetTouch(int fingerId);

    bool IsEnableInput() const { return _enableInput; }
    /// Fingers that are down already stay unknown until they land again.
    void EnableInput() { _enableInput = true; }
    /// Ends all touches, each with the phase that it had.
    void DisableInput();
    /// Tells of a touch that its maker keeps and has written, whether input is on or off.
    void HandleFakeTouch(KivTouch& touch);

private:
    void OnUpdate() override;
    void OnPause(bool) override { EndAll(); }
    void Follow(const Touch& finger);
    void Begin(KivTouch& touch);
    void End(KivTouch& touch);
    void EndAll();

    std::array<KivTouch, MaximumTouchesCount> _records;
    std::vector<KivTouch*> _touchPool;
    std::vector<Ref<KivTouch>> _touchList;
    bool _enableInput = true;

    BOOST_DESCRIBE_CLASS(KivInput, (Component), (EnableInput, DisableInput), (), ())
};
