/*
 * Picks squids for a picture, puts them in rows and lets them come and go at intervals. It keeps
 * two lists: all squids found below it, and those in line now. Initialize fills the first and
 * gives the squids their colours; InitializeSquids draws the second from it. Popping off and a
 * turned window concern the line, while clicks and hiding go over the full list.
 */
#include "Squids.h"
#include "game/painting/SquidParticle.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

using namespace Core::Helpers::Extensions;

COMPONENT(Squids);

Routine SquidPopper::Pop(std::vector<Ref<Squid>> squids, float interval, void (Squid::*how)()) {
    for (const auto& squid : squids) {
        // The first goes at once, so three squids take two intervals.
        if (squid != squids.front()) AWAIT(Seconds(interval));
        if (squid) ((*squid).*how)();                       // else the level has ended
    }
}

void Squids::Initialize() {
    if (!_squids.empty()) return;
    _squids = Object().GetAllBelow<Squid>();
    for (const auto& squid : _squids) {
        squid->SetColor(_colorsConfiguration->GetRealColorById(squid->ColorId()));
        squid->Controller().SelectedPosition = _selectedPosition;
    }
    if (_squidParticle) _squidParticle->Initialized();
}

Ref<Squid> Squids::GetSquid(ColorId colorId) const {
    const auto found = std::ranges::find(_squids, colorId, [](const auto& squid) { return squid->ColorId(); });
    return found == _squids.end() ? nullptr : *found;
}

Squids::List Squids::Draw(const std::vector<ColorId>& colorIds, bool areAmong, int count) const {
    List all = _squids;
    std::erase_if(all, [&](const auto& squid) { return (std::ranges::find(colorIds, squid->ColorId()) != colorIds.end()) != areAmong; });
    ListExtensions::Shuffle(all);
    // A negative count gives none: if 2 are to stand in line and 3 have the right colours, -1
    // others are asked for.
    all.resize(std::min(all.size(), std::size_t(std::max(count, 0))));
    return all;
}

Squids::List Squids::InitializeSquids(const std::vector<ColorId>& colorIds, int count, Squid& last) {
    // All squids with colours of the picture are taken, even if they are more than 'count'.
    List wanted = GetRandomSquidAmong(colorIds, int(_squids.size()));
    _selectedSquids = GetRandomSquidExcept(colorIds, count - int(wanted.size()));
    std::erase(wanted, Ref(last));
    for (const auto& squid : wanted) {
        // Those of other colours stay as they are until EnableSquidClick.
        squid->EnableClickable();
        _selectedSquids.insert(_selectedSquids.begin() + ListExtensions::RandomInt(int(_selectedSquids.size()) + 1), squid);
    }
    _selectedSquids.push_back(last);

    LineUp();
    for (const auto& squid : _selectedSquids) {
        // Needs the places from LineUp; from here they rise when they pop out.
        squid->Object().SetWorldPosition(squid->Controller().LevelOriginalPosition);
        squid->Display();
    }
    return _selectedSquids;
}

void Squids::LineUp() {
    const Vec3 start = _linedUpFrom = _startPosition->WorldPosition(), end = _endPosition->WorldPosition();
    Vec3 place = start;
    for (const auto& squid : _selectedSquids) {
        // From x 5 to 0 with steps of 2.2, a row holds 5, 2.8 and 0.6; -1.6 is past the end, so
        // the fourth squid opens the next row.
        if (place.x < end.x) place = {start.x, place.y + end.y - start.y, place.z};
        squid->Controller().LevelOriginalPosition = place;
        place.x -= _poppingDistanceInterval;
    }
}

/// When the window is turned they have other places.
void Squids::OnUpdate() {
    // LineUp keeps the start it used, so the line is laid anew just when that has moved.
    if (_selectedSquids.empty() || _linedUpFrom == _startPosition->WorldPosition()) return;
    LineUp();
    for (const auto& squid : _selectedSquids) squid->Controller().Return();
}

void Squids::DisableSquids() {
    for (const auto& squid : _squids) {
        squid->Hide();
        squid->DisableClickable();
    }
}

void Squids::UnselectSquidsExcept(const Squid& squid) {
    for (const auto& other : _squids)
        if (other.Get() != &squid) other->Unselect();
}

void Squids::EnableSquidClick(const Ref<Squid>& except) {
    for (const auto& squid : _squids)
        if (squid != except) squid->EnableClickable();
}

void Squids::DisableSquidClick() {
    for (const auto& squid : _squids) squid->DisableClickable();
}

}
