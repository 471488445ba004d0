#pragma once
#include "HideAndSeekRole.h"
#include "engine/motion/ClipPlayer.h"

namespace KivoWorld::Playables::CategoryGames::HideAndSeek {

struct HideAndSeekShelterData;

/// A place to hide. Tapped, it shows who is there.
class HideAndSeekShelter : public HideAndSeekSortable {
public:
    int ShelterID() const { return _shelterID; }
    bool HasHiddenRole() const { return !_hiddingRoles.empty(); }
    const std::vector<Ref<HideAndSeekRole>>& HiddenRoles() const { return _hiddingRoles; }
    void HideRole(HideAndSeekRole& role);
    void SetTouchable(bool isTouchable);
    bool IsTouchable() const { return _touchable; }

    /// How it stands here, as an entry of a level's data.
    void FillShelterData(HideAndSeekShelterData& data) const;
    void SetJumpOutPoints(std::vector<Vec2> points) { _jumpOutPositions = std::move(points); }
    // Points of the world; its own place when it has none.
    Vec2 GetRandomJumpoutPoint() const;
    Vec2 GetNearestJumpoutPoint(Vec2 place) const;

protected:
    void Initialize() override;
    /// Each tap that counts.
    virtual void OnTouch() {}

private:
    void HandleOnTouch(KivRaycastHit);
    void FindOutRoles();
    std::vector<Vec2> JumpoutPoints() const;

    int _shelterID = 0;
    Ref<KivRaycastReceiver> _raycastReceiver;
    std::vector<Vec2> _jumpOutPositions;            // as it sees them
    float _tapCoolDown = 1;                         // seconds
    std::vector<Ref<Invokable>> _OnHideRole, _OnCorrect, _OnWrong;

    std::vector<Ref<HideAndSeekRole>> _hiddingRoles;
    bool _touchable = true;
    double _lastTapTime = -1e9;

    BOOST_DESCRIBE_CLASS(HideAndSeekShelter, (HideAndSeekSortable), (), (), (_shelterID, _raycastReceiver, _jumpOutPositions, _tapCoolDown, _OnHideRole, _OnCorrect, _OnWrong))
};

/// Those who hide can't keep quiet: now and then one looks out and giggles, while the child may look for them, if the level wants it.
class HideAndSeekGiggle : public Component {
    void OnCreate() override { Wait(); }
    void OnUpdate() override;
    void Wait();
    void Peek();

    Ref<HideAndSeekShelter> _shelter;
    Ref<SceneObject> _place, _shown;                // where it looks out, and who does
    Ref<ClipPlayer> _peek;
    float _from = 2, _to = 7;                       // seconds

    BOOST_DESCRIBE_CLASS(HideAndSeekGiggle, (Component), (), (), (_shelter, _place, _peek, _from, _to))
};

}
