#pragma once
#include "Squid.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

class SquidParticle;

/// Lets squids come up or go, one after the other.
class SquidPopper {
public:
    static Routine Popout(std::vector<Ref<Squid>> squids, float interval) { return Pop(std::move(squids), interval, &Squid::Popout); }
    static Routine Popoff(std::vector<Ref<Squid>> squids, float interval) { return Pop(std::move(squids), interval, &Squid::Popoff); }

private:
    static Routine Pop(std::vector<Ref<Squid>> squids, float interval, void (Squid::*how)());
};

/// All squids of the game, and the line in which some of them wait for a picture.
class Squids : public Component {
public:
    using List = std::vector<Ref<Squid>>;

    void Initialize();
    /// Null if there is none of that colour.
    Ref<Squid> GetSquid(ColorId colorId) const;
    Ref<SquidParticle> Ink() const { return _squidParticle; }
    List GetRandomSquidAmong(const std::vector<ColorId>& colorIds, int count) const { return Draw(colorIds, true, count); }
    List GetRandomSquidExcept(const std::vector<ColorId>& colorIds, int count) const { return Draw(colorIds, false, count); }

    /// Lines up those of the colours, and others until there are so many; 'last' stands at the end.
    List InitializeSquids(const std::vector<ColorId>& colorIds, int count, Squid& last);
    Routine PopoutSquids(List squids) { return SquidPopper::Popout(std::move(squids), _poppingTimeInterval); }
    /// All of the line go.
    void PopoffSquids() { Start(SquidPopper::Popoff(_selectedSquids, _poppingTimeInterval)); }

    void DisableSquids();
    void UnselectSquidsExcept(const Squid& squid);
    void EnableSquidClick(const Ref<Squid>& except);
    void DisableSquidClick();

private:
    void OnUpdate() override;
    void LineUp();
    List Draw(const std::vector<ColorId>& colorIds, bool areAmong, int count) const;

    Ref<ColorsConfigManager> _colorsConfiguration;
    Ref<SquidParticle> _squidParticle;
    Ref<SceneObject> _startPosition, _endPosition;          // of a row, which goes to the left; the next one begins as much lower as it ends
    Ref<SceneObject> _selectedPosition;                     // at the easel
    float _poppingDistanceInterval = 2.2f, _poppingTimeInterval = 0.3f;
    List _squids, _selectedSquids;
    Vec3 _linedUpFrom{0};

    BOOST_DESCRIBE_CLASS(Squids, (Component), (), (), (_colorsConfiguration, _squidParticle, _startPosition, _endPosition, _selectedPosition, _poppingDistanceInterval, _poppingTimeInterval))
};

}
