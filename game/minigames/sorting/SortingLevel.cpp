/*
 * Deals a sorting level and then keeps it in step with the play. Deal seats the places, creates
 * the things, sends out the critters and starts the wait for the helper; from then on OnUpdate
 * fits the layout to the area and stacks what moves. When a place reports that it took a thing in,
 * it may be exchanged for one that waits. Places, things and critters are kept in shared lists,
 * and the hints are built from them, so a change in who lies, is carried or stands on the screen
 * has to be followed by ResetHint.
 */
#include "SortingLevel.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/core/helpers/Ways.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

BASE(SortingLevel);

static constexpr int PLACE_ORDER = -5;              // behind all things
static constexpr float MOVED = 0.01f, APART = 1;    // units
static constexpr int TRIES = 20;                    // for a point where nothing lies yet

// Dealing

void SortingLevel::Deal(const Board& board, SortingConfiguration& configuration, int trashTypeNum, int movingTrashNum) {
    _board = board;
    // Stored before OnUpdate runs at the end of Deal, so that FollowArea finds the same area there
    // and leaves the fresh layout alone.
    _area = _board.things->FromWorld() * TrashArea();
    _configuration = configuration;
    if (_character) {
        _character->Initialize();
        _character->OnResetToOrigin.Add(this, &SortingLevel::RandomDelayHelp);
        _sortingList.push_back(_character->Get<TrashSortingSortable>());
    }
    // After the reset no type comes twice until all had their turn, and the clamp asks for no more
    // than there are. So 5 wanted out of 3 types gives 3 places of different types, and a negative
    // number gives none.
    configuration.RandomTrashType().Reset();
    std::vector<int> types(std::size_t(std::clamp(trashTypeNum, 0, configuration.TypeCount())));
    for (int& type : types) {
        type = configuration.GetRandomTrashType();
        Seat(MakePlace(type, *_board.waiting));
        CreateTrash(type);
    }
    DealMore(types);

    // The orders run without a gap from 2, so ten things get 2 to 11. The critters come after this
    // because their ways are chosen around everything that lies.
    std::vector<TrashSortingSortable*> lying;
    for (const auto& trash : _trashs) lying.push_back(&trash->Sortable());
    SortTrashsSortingOrder(lying, SORTING_ORDER_TRASH_BEGIN);
    DealCritters(movingTrashNum);
    RandomDelayHelp();
    OnUpdate();
    ResetHint();
}

// The first places go to the points, at most 4: six places and four points leave two waiting. The
// size of _inScreen is the index of the next free point only while dealing, since CheckChangeBin
// later appends at the end, whichever point was freed.
void SortingLevel::Seat(SortingPlace& place) {
    place.OnAttachTrashFinish.Add(this, &SortingLevel::HandleAttachFinish);
    place.OnSpitoutTrashFinish.Add(this, &SortingLevel::HandleSpitOutFinish);
    const std::size_t index = _inScreen.size();
    if (index < std::min<std::size_t>(IN_SCREEN_TRASHBIN_NUM, _board.points.size())) {
        place.Object().SetParent(*_board.points[index]);
        place.Object().position = Vec3(0);
        _inScreen.push_back(place);
    } else {
        place.Object().position = TRASHBIN_OUTSCREEN_POINT;
        place.Rest();
        _outOfScreen.push_back(place);
    }
    if (const auto sortable = place.Get<TrashSortingSortable>()) {
        sortable->SetSpecialSortingOrder(PLACE_ORDER);
        sortable->RefreshSortingOrder();
    }
}

TrashSortingTrash& SortingLevel::CreateTrash(int trashType) {
    const auto trash = _configuration->GetRandomTrashByType(trashType)->Object().Instantiate(_board.things.Get())->Get<TrashSortingTrash>();
    trash->Initialize(trashType);
    SceneObject& thing = trash->Object();
    // Turned before the bounds are read, because a turned thing can have another height, and half
    // of that height decides how high its point must be.
    thing.rotation = Angles(float(_configuration->GetRandomRotationAngle()));
    const auto shape = trash->CacheCollider();
    thing.SetWorldPosition(Vec3(RandomTrashPoint(shape ? shape->Bounds().Size().y / 2 : 0), _board.things->WorldPosition().z));
    trash->ResetOriginPosition();
    trash->OnReturnedToOriginEvent.Add(this, &SortingLevel::HandleReturned);
    _trashs.push_back(trash);
    return *trash;
}

Vec2 SortingLevel::LonelyPoint(float halfHeight, const std::vector<Vec2>& others) const {
    const Box area = TrashArea();
    Vec2 best{0};
    float most = -1;
    for (int i = 0; i < TRIES; ++i) {
        const Vec2 point = Above(area.At({The<Random>().Between(0.0f, 1.0f), The<Random>().Between(0.0f, 1.0f)}), halfHeight);
        float room = std::numeric_limits<float>::max();
        for (const Vec2& other : others) room = std::min(room, distance(point, other));
        if (room > most) std::tie(most, best) = std::tuple(room, point);
    }
    return best;
}

void SortingLevel::DealCritters(int count) {
    for (int i = 0; i < count; ++i) {
        // Copied anew for each critter, so a thing that was caught in an earlier round drops out.
        // When nothing is left to carry, fewer critters than asked for are dealt.
        auto lying = _trashs;
        std::erase_if(lying, [](const auto& trash) { return trash->IsBeenCatch(); });
        const auto original = _configuration->GetRandomMoveCatcher();
        if (lying.empty() || !original) return;
        const auto critter = original->Object().Instantiate(_board.things.Get())->Get<TrashSortingMoveCatcher>();
        // Ways are free by at most APART, so several things often tie. The comparison below keeps
        // the first of them, and shuffling makes that a random one. Since way.free starts at -1
        // and RandomWay finds at least 0, some thing is chosen.
        Core::Helpers::Extensions::ListExtensions::Shuffle(lying);
        Ref<TrashSortingTrash> trash;
        Way way;
        for (const auto& one : lying)
            if (const Way found = RandomWay(*one, critter->Back()); found.free > way.free) trash = one, way = found;
        trash->SetBeenCatchByCatcher(true);
        critter->Object().position = way.from;
        critter->SetRandomMove(way.to, _configuration->GetRandomMoveSpeed(), _configuration->GetRandomMoveCurve(), *trash);
        trash->ResetOriginPosition();
        _critters.push_back(critter);
        _sortingList.push_back(critter->Get<TrashSortingSortable>());
    }
}

/// When the window is turned, things have another place to lie. What lay above another one in a high window would cover it in a wide one, so it goes
/// elsewhere.
void SortingLevel::FollowArea() {
    // Before anything is dealt there is no parent to measure below, so the old area stands in for
    // the new one and the next line returns.
    const Box area = _board.things ? _board.things->FromWorld() * TrashArea() : _area, before = _area;
    if (distance(area.from, before.from) + distance(area.to, before.to) < MOVED) return;
    _area = area;
    // Keeps the relative place within the area. If it was 10 wide from 0 and is now 6 wide, x = 2
    // lies at 0.2 of the width and goes to 1.2. The depth stays.
    const auto moved = [&](const Vec3& place) { return Vec3(area.At((Vec2(place) - before.from) / before.Size()), place.z); };
    std::vector<Vec2> taken;
    // Critters come first, as their ways are only scaled with the area; the things that lie must
    // then keep clear of them. The points in taken are in the world, while the critters' positions
    // are below the parent, hence ToWorld.
    for (const auto& critter : _critters) {
        if (!critter) continue;
        // Worked out before ChangeWay gets the same mapping, so that it is applied to the old
        // position.
        const Vec2 feet(moved(critter->Object().position));
        critter->ChangeWay(moved);
        for (const Vec2& part : {feet, feet + Vec2(critter->Back()) + Vec2(0, APART / 2)}) taken.push_back(_board.things->ToWorld() * part);       // and its load
    }
    for (const auto& trash : _trashs) {
        const auto home = trash->Get<BcCacheLocalPosition>();
        // Only things that still wait and lie by themselves get a new home. A caught one goes
        // along with its critter's way.
        if (!home || trash->IsBeenCatch() || !trash->IsWaitingForRecycle()) continue;
        // The home is moved and not the current position, so a thing that is away from it just now
        // also has a fitting place to come back to.
        const float halfHeight = trash->CacheCollider()->Bounds().Size().y / 2;
        // What stands out of a flat area would else lie on the places behind a high one.
        Vec2 place = Above(_board.things->ToWorld() * clamp(Vec2(moved(home->CachedPosition)), area.from, area.to), halfHeight);
        // Earlier things in the list keep their scaled place, and a later one that comes closer
        // than 1 unit to a taken point has to give way. Its final place is added too, so the next
        // ones avoid it.
        if (std::ranges::any_of(taken, [&](const Vec2& other) { return distance(other, place) < APART; })) place = LonelyPoint(halfHeight, taken);
        taken.push_back(place);
        home->MoveHome(_board.things->FromWorld() * place);
    }
    if (_character) _character->BeAtHome();
    ResetHint();
}

/// In any direction, or the next that stays in the area and hides nothing that lies there, neither behind the critter nor behind what it carries. If
/// there is none, the one that comes nearest to that.
SortingLevel::Way SortingLevel::RandomWay(TrashSortingTrash& carried, const Vec3& back) const {
    const float radius = _configuration->GetRandomMoveRadius();
    const int first = The<Random>().Between(0, 360);
    Box area = _board.things->FromWorld() * TrashArea();
    // With back.x at -0.5, turned is -1 across, and taking it away moves the left edge of the area
    // 1 unit to the right. That leaves room for the critter when it is seen turned round.
    const Vec2 turned(2 * back.x, 0);                   // that far from its place it is seen when it goes to the left
    area.from -= turned;                                // all backs are to the left of the middle
    const Vec3 place = carried.Object().position;
    const float height = carried.CacheCollider()->Bounds().Size().y;
    // The feet are half a height below the thing's middle, but not beyond the lower or left edge.
    // The load is measured from these feet, so it shifts along when they are held back.
    const Vec2 from = max(Vec2(place) - Vec2(0, height / 2), area.from), load = from + Vec2(back) + Vec2(0, height / 2);       // its feet stand where the thing lay
    Way best{Vec3(from, place.z)};
    // Goes round in steps of one degree from a random start and stops at the first direction that
    // is free by APART. If none is, all 360 are tried and the best one stays.
    for (int turn = 0; turn < 360 && best.free < APART; ++turn) {
        const float angle = glm::radians(float(first + turn));
        const Vec2 step = radius * Vec2(std::cos(angle), std::sin(angle));
        // An end outside the area counts as 0, so such a way is taken only if no direction does
        // better.
        float free = area.Has(from + step) ? APART : 0;
        // The step is measured from three starts, and the least distance counts: 0.9, 0.4 and 1.2
        // leave 0.4. Caught things are skipped here, as their critters are measured in the next
        // loop.
        for (const auto& trash : _trashs)
            if (trash.Get() != &carried && !trash->IsBeenCatch())
                for (const Vec2& start : {from, from + turned, load}) free = std::min(free, Core::Helpers::DistanceToWay(Vec2(trash->Object().position), start, start + step));
        for (const auto& other : _critters) free = std::min(free, Core::Helpers::DistanceToWay(Vec2(other->Object().position), from, from + step));
        if (free > best.free) best = {best.from, Vec3(from + step, 0), free};
    }
    return best;
}

// Who makes room for whom

bool SortingLevel::IsHaveTrashByType(int trashType) const {
    return std::ranges::any_of(_trashs, [&](const auto& trash) { return trash->TrashType() == trashType && trash->IsWaitingForRecycle(); });
}

// A thing dropped in while the place is still busy ends the earlier attach at once, and that end
// arrives here in the middle of StartAttach. Exchanging the place now would send it away with the
// new thing in hand, so the wish is only noted.
void SortingLevel::HandleAttachFinish(SortingPlace& place) {
    if (place.IsInForceStopAttach()) place.NeedCheckChange = true;
    else CheckChangeBin(place);
    ResetHint();
}

// Makes up for an exchange that was put off, once the thing that came in between has been given
// back. If that thing was kept instead, HandleAttachFinish checks anyway.
void SortingLevel::HandleSpitOutFinish(SortingPlace& place) {
    if (!place.IsInForceStopAttach() && place.NeedCheckChange) CheckChangeBin(place);
    ResetHint();
}

// The place that leaves goes to the end of the queue, so it can come back later if things of its
// type are left. When no waiting place has anything to get, the current one stays.
void SortingLevel::CheckChangeBin(SortingPlace& current) {
    current.NeedCheckChange = false;
    const auto next = std::ranges::find_if(_outOfScreen, [&](const auto& place) { return IsHaveTrashByType(place->TrashType()); });
    if (next == _outOfScreen.end()) return;
    // Both are held on their own before the lists change, since erasing makes next invalid.
    const Ref<SortingPlace> coming = *next, leaving = current;
    _outOfScreen.erase(next);
    _outOfScreen.push_back(leaving);
    std::erase(_inScreen, leaving);
    _inScreen.push_back(coming);

    // Half the time each, one after the other: with 1 second, the old place leaves from 0 to 0.5
    // and the new one comes from 0.5 to 1.
    const float half = _configuration->GetChangeTrashBinDuration() / 2;
    // Read before leaving gets another parent, because the newcomer needs the same point and the
    // way out is measured from it.
    SceneObject& point = *leaving->Object().Parent();
    coming->Object().SetParent(point);
    coming->Object().position = TRASHBIN_OUTSCREEN_POINT;
    coming->ComeInScreen(Vec3(0), half, half);
    leaving->Object().SetParent(*_board.waiting, Keep::WorldPlace);
    leaving->GetOutScreen(point.ToWorld() * TRASHBIN_OUTSCREEN_POINT, half, 0);
}

// Help

void SortingLevel::RandomDelayHelp() { After(_characterHelpSpanTime.GetRandomValue(), this, &SortingLevel::CheckCharacterPickupTrash); }

// Runs once per delay; the wait starts again when the character reports that it is back at its
// origin. It goes for the nearest thing that lies at home, is not carried and is not sorted yet.
void SortingLevel::CheckCharacterPickupTrash() {
    if (!_character) return;
    const Vec2 here(_character->Object().WorldPosition());
    Ref<TrashSortingTrash> nearest;
    float least = std::numeric_limits<float>::max();
    for (const auto& trash : _trashs) {
        if (trash->IsBeenCatch() || !trash->IsInOriginPosition() || !trash->IsWaitingForRecycle()) continue;
        const float way = distance(here, Vec2(trash->Object().WorldPosition()));
        if (way < least) std::tie(least, nearest) = std::tuple(way, trash);
    }
    if (nearest) _character->WalkToPickTrash(*nearest);
}

// Builds all hints anew, as they depend on which places are on the screen and where the things
// are. A thing whose place still waits gets none until that place has come in.
void SortingLevel::ResetHint() {
    const auto hints = HintSystem::Instance();
    if (!hints) return;
    hints->ClearHints();
    const auto add = [&](bool isCarried) {
        for (const auto& trash : _trashs) {
            // A thing that lies must be at its origin, so one in the hand or on its way back gives
            // no hint. For a carried one the origin doesn't matter.
            if (!trash->IsWaitingForRecycle() || trash->IsBeenCatch() != isCarried || !(isCarried || trash->IsInOriginPosition())) continue;
            const auto place = std::ranges::find(_inScreen, trash->TrashType(), [](const auto& one) { return one->TrashType(); });
            if (place != _inScreen.end() && trash->CacheCollider()) hints->AddHintDrag(Ref((*place)->EatNode(*trash)), trash->CacheCollider(), _trashMinZ - 1);
        }
    };
    add(false);
    add(true);                                          // what drives about comes last
}

// Lower things stand in front

void SortingLevel::OnUpdate() {
    // Comes first, so that the sorting below uses the places after a change of the area.
    FollowArea();
    std::vector<TrashSortingSortable*> moving;
    for (const auto& one : _sortingList) moving.push_back(one.Get());
    // Starts above all orders given in Deal: with ten things those are 2 to 11, so what moves
    // begins at 12 and is drawn over what lies.
    SortTrashsSortingOrder(moving, int(_trashs.size()) + SORTING_ORDER_TRASH_BEGIN);
}

// Sorted from high to low with rising orders, so the lowest gets the highest one. The sort is
// stable, which keeps two at the same height from swapping between frames. _trashMinZ becomes the
// least depth of this call, or 0 if none is below that, and ResetHint puts its hints 1 under it.
void SortingLevel::SortTrashsSortingOrder(std::vector<TrashSortingSortable*> list, int startOrder) {
    _trashMinZ = 0;
    std::ranges::stable_sort(list, std::greater(), [](const auto* one) { return one->Object().WorldPosition().y; });
    for (TrashSortingSortable* one : list) {
        one->SetStartZOffsetOrder(0);
        one->SetSpecialSortingOrder(0);
        one->SetSortingOrder(startOrder++);
        _trashMinZ = std::min(_trashMinZ, one->RefreshSortingOrder());
    }
}

}
