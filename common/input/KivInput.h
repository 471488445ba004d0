#pragma once
#include "KivTouch.h"

/// Where every touch of the game's world comes in: told once when it lands, in each frame while it stays, and once when it ends. One
/// that outlives scenes is made when first asked for; while the game quits there is none.
///
/// Whoever needs touches to be off blocks them as their owner, and never switches them on for others:
///     KivInput::Instance()->DisableInput(*this);      // off, whoever else blocks them, too
///     KivInput::Instance()->EnableInput(*this);       // no longer because of this one
/// A forgotten block harms nobody: it ends when its owner is disabled, inactive or destroyed.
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

    /// While nobody blocks it.
    bool IsEnableInput();
    /// Ends all touches. The same owner may block twice: it still has one block.
    void DisableInput(const Ref<Tracked>& owner);
    /// Fingers that are down already stay unknown until they land again.
    void EnableInput(const Ref<Tracked>& owner) { std::erase(_blockers, owner); }
    /// Each with the phase that it had. New ones may land at once.
    void EndTouches();
    /// Tells of a touch that its maker keeps and has written, whether input is on or off.
    void HandleFakeTouch(KivTouch& touch);

private:
    void OnUpdate() override;
    void OnPause(bool) override { EndTouches(); }
    void Follow(const Touch& finger);
    void Begin(KivTouch& touch);
    void End(KivTouch& touch);

    std::array<KivTouch, MaximumTouchesCount> _records;
    std::vector<KivTouch*> _touchPool;
    std::vector<Ref<KivTouch>> _touchList;
    std::vector<Ref<Tracked>> _blockers;

    BOOST_DESCRIBE_CLASS(KivInput, (Component), (), (), ())
};
