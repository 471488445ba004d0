/*
 * Moves a penguin, feeds it and leads the child's finger to food. Each drag step calls ScanFood,
 * which pulls near food closer and eats it; the last bite of a batch asks the group for the next,
 * which comes back through LoadBatch. A hit moves food from the belly to _pointsSpat, and Landed
 * returns it to _pointsLeft when its flight ends. Each change of food or place ends in ResetHint,
 * which searches straight ways and detours round barriers. Several tweens move the same object, so
 * whoever starts one first kills those that would pull against it.
 */
#include "Pinguin.h"
#include "Food.h"
#include "FoodGroup.h"
#include "Obstacle.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Stage.h"
#include "game/core/helpers/Ways.h"
#include "game/playables/loop/HintSystem.h"
#include "game/playables/loop/MinigameController.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

using Presentation::SoundManagerGame;

COMPONENT(Pinguin);

static constexpr float EDGE = 0.95f, DROP_EDGE = 0.9f;                  // of the way from the middle of the stage to its border
static constexpr float SPITS = 0.75f, SPIT_RADIUS = 3.8f, BOUNCES = 0.6f, BOUNCE_BACK = 1.5f, LEAST_BOUNCE = 1.8f, FLASHES = 0.1f, SHAKES = 0.5f, RETURNS = 0.1f;
static constexpr float LEEWAY = 0.3f;                       // units, round what is in the way
static constexpr Vec2 APART{0.3f, 0.1f};                    // of colliders: beside each other, and above
static constexpr float HOPS_TO = 2.4f;                      // units above its middle, when it is full and cheers
static constexpr float FULL_Z = 0.05f;                      // before all food
static constexpr int FLASH_STEPS = 5, LANDINGS = 30, SIDES = 12;

static float Away(const Component& a, const Component& b) { return distance(Vec2(a.Object().WorldPosition()), Vec2(b.Object().WorldPosition())); }

/// What a high or a wide window shows beyond the stage is water. Who is full will hop there, with its head in the picture.
Vec3 Pinguin::ClampIntoScreen(const Vec3& place, float edge) const {
    const Camera& camera = *Camera::Main();
    const Box frame = camera.Frame();
    const Vec2 a = camera.ToWorld(frame.from, 0), b = camera.ToWorld(frame.to, 0), middle = (a + b) / 2.0f, seen = abs(b - a) / 2.0f;
    // Half the size of the stage: up to the shore if there is one, else what the camera is set to,
    // else all that is seen. The smaller of this and the visible half counts, so with 8 units
    // seen, 6 of stage and an edge of 0.95 the penguin gets 5.7 from the middle.
    const Vec2 stage = _shore ? abs(Vec2(_shore->WorldPosition()) - middle) : camera.width > 0 ? Vec2(camera.width, camera.size) : seen;
    const Vec2 reach = edge * min(seen, stage);
    Vec2 most = middle + reach;
    if (!HasPointsLeft() && !HasNextBatch()) most.y = std::min(most.y, middle.y + seen.y - HOPS_TO);
    // The depth is lost here; callers that need it put their own back.
    return Vec3(clamp(Vec2(place), middle - reach, most), 0);
}

void Pinguin::OnCreate() {
    // Kept as the product of both scales, so that ResizeBelly can divide by any belly and the head
    // looks the same size.
    if (_head) _headSize = _head->scale * _subTransform->scale;
}

void Pinguin::StayWithin(float edge) {
    const Vec3 here = Object().WorldPosition();
    // Beyond the edge it slides to DROP_EDGE, not just to the edge itself, so it comes to rest
    // well inside and the next check leaves it alone.
    if (Vec2(ClampIntoScreen(here, edge)) != Vec2(here)) _returnTween = MoveTo(Object(), Vec3(Vec2(ClampIntoScreen(here, DROP_EDGE)), here.z), RETURNS);
}

// What it looks like

void Pinguin::InjectConfig(const VectorImage& letter, const VectorImage& clothTexture, Ref<KivCommon::SoundInfo> letterSound) {
    _svgLetter->art = letter;
    _svgLetter->color = Color();
    GroupTexture(clothTexture);
    _letterSound = letterSound;
}

void Pinguin::GroupTexture(const VectorImage& cloth) { _cloth->art = cloth; }
Color Pinguin::GroupColor() const { return _renderers.empty() ? Color() : _renderers.front()->color; }

void Pinguin::GroupColor(Color color) {
    for (const auto& renderer : _renderers) renderer->color = color;
}

void Pinguin::ResizeBelly(Vec3 change) {
    Vec3& belly = _subTransform->scale;
    belly += change;
    belly.z = 1;
    // The head inherits the belly's scale, so it shrinks by as much as the belly grows: at a head
    // size of 1 and a belly of 1.25 it gets 0.8.
    if (_head) _head->scale = _headSize / belly;
}

Routine Pinguin::Fidget() {
    for (;;) {
        AWAIT(Seconds(The<Random>().Between(MinIdleWaitTime, MaxIdleWaitTime)));
        _anim->On("other_idle");
    }
}

/// Leans into its way, and rights itself. A window that is turned may leave it off the ice, and other things between it and its food.
void Pinguin::OnUpdate() {
    const bool isHigh = The<Stage>().IsHigh();
    if (std::exchange(_isHigh, isHigh) != isHigh) ResetHint();
    // A running slide or bounce is left to finish, else each frame would start a new tween against
    // it.
    if (!_ignoreFood && !IsBeingDragged() && !_returnTween.Running() && !_moveObstacleTween.Running()) StayWithin(1);
    const float passed = float(World::Get().time.delta);
    float lean = 0;
    if (std::abs(_xDirection) < 0.001f) _xDirection = 0;
    else if (_xDirection > 0) {
        lean = -MaxRotation;
        // The last drag step also sets how long the lean lasts, as it runs down by one per second:
        // a step of 0.3 units leans for about 0.3 seconds, and none for more than one.
        _xDirection = std::clamp(_xDirection - passed, 0.0f, 1.0f);
    } else {
        lean = MaxRotation;
        _xDirection = std::clamp(_xDirection + passed, -1.0f, 0.0f);
    }
    const float now = Object().rotation.z;
    // Angles above 180 are read as negative, so 350 becomes -10 and it rights itself the short
    // way. The share is capped at 1, because a slow frame of 0.25 seconds would give 2 and swing
    // past the target.
    Object().rotation = Angles(Blend(now > 180 ? now - 360 : now, lean, std::min(1.0f, passed * RotationSpeed)));
}

// Food

void Pinguin::AssignGroup(FoodGroup& group) { _parentGroup = group; }
bool Pinguin::HasNextBatch() const { return _parentGroup && _parentGroup->HasNextBatch(); }

void Pinguin::LoadBatch(std::vector<Ref<Food>> foods) {
    // What was eaten is only hidden below the penguin until now. A bite enters food in both lists,
    // so they overlap.
    for (const auto* eaten : {&_pointsInBelly, &_eatenBefore})
        for (const auto& food : *eaten)
            if (food) food->Object().Destroy();
    _pointsInBelly.clear();
    _eatenBefore.clear();
    _pointsLeft = std::move(foods);
    _letterScaleAdded = {LetterScaleAddedX, LetterScaleAddedY, 0};
    // A zero _scaleAdded marks that no batch has come yet, so the listener is added and the
    // fidgeting started just once.
    if (std::exchange(_scaleAdded, {ScaleAddedX, ScaleAddedY, 0}) == Vec3(0)) {         // the first batch
        if (const auto game = MinigameController::Instance()) game->OnEndLevelAction.Add(this, &Pinguin::OnEndLevelAction);
        Start(Fidget());
    }
    _lastXPosition = Object().WorldPosition().x;
    LoadingBatch = false;
    ResetHint();
}

void Pinguin::ScanFood() {
    // Goes through a copy, since EatPoint takes food out of _pointsLeft and may bring in a whole
    // new batch.
    for (const auto& food : std::vector(_pointsLeft)) {
        if (LoadingBatch || _ignoreFood) return;                // the last one has called the next batch
        const float away = Away(*this, *food);
        if (away <= StartCatchDistance) DragPoint(*food, away);
        // The distance is the one from before the pull, so food drawn into reach now is eaten at
        // the next scan.
        if (away <= EatDistance) EatPoint(*food);
    }
}

void Pinguin::DragPoint(Food& food, float distance) const {
    food.OnDrag();
    const Vec3 here = food.Object().WorldPosition();
    const Vec2 way = Vec2(Object().WorldPosition()) - Vec2(here);
    // The pull grows as food comes nearer: in a frame of 0.02 seconds it moves 0.2 units from 1.5
    // away, but 0.3 from 1 away. The lower bound keeps the division from zero.
    const float step = VacuumPower / std::clamp(distance, 0.00001f, 10.0f) * float(World::Get().time.delta);
    // A step longer than the way left ends on the penguin instead of beyond it, and a way of
    // length zero is never normalized.
    food.Object().SetWorldPosition(here + Vec3(length(way) <= step ? way : normalize(way) * step, 0));
}

void Pinguin::EatPoint(Food& food) {
    if (_ignoreFood || LoadingBatch || std::ranges::find(_pointsInBelly, Ref(food)) != _pointsInBelly.end()) return;
    std::erase(_pointsLeft, Ref(food));
    _pointsInBelly.push_back(food);
    // Outlives being spat out, so that food eaten twice is entered once.
    if (std::ranges::find(_eatenBefore, Ref(food)) == _eatenBefore.end()) _eatenBefore.push_back(food);
    const Vec3 there = food.Object().WorldPosition();
    food.Object().SetParent(Object());
    // A new parent would otherwise shift the food. From here on it travels with the penguin, and
    // SpitOut starts its flight from where it then is.
    food.Object().SetWorldPosition(there);
    food.Object().SetActive(false);
    GiveEatFeedback();
    const Vec3 belly = _subTransform->scale;
    // The new size is clamped first and only the difference passed on: a width of 3.57 grows by
    // 0.03 to the limit of 3.6, not by 0.08.
    ResizeBelly(clamp(belly + _scaleAdded, Vec3(0, 0, 1), Vec3(MaxBellyX, MaxBellyY, 1)) - belly);
    _svgLetter->Object().scale = clamp(_svgLetter->Object().scale + _letterScaleAdded, Vec3(0, 0, 1), Vec3(MaxLetterX, MaxLetterY, 1));
    if (!_pointsLeft.empty() || !HasNextBatch()) return;
    // Set before the call, because LoadBatch clears it. Until then nothing is eaten and
    // PointScoreHandler doesn't take the empty list for a full penguin.
    LoadingBatch = true;
    _parentGroup->LoadNextBatch(*this);
}

void Pinguin::GiveEatFeedback() {
    _fxEat->Play();
    _anim->On("eat");
    SoundManagerGame::PlaySfx(_eatSound, Object());
    SoundManagerGame::PlaySfx(_correctFoodSound, Object(), _currentPitch);
    // The letter's name is left to end when bites follow quickly, while the other sound climbs
    // with each one: 0.8, 0.885, 0.97.
    if (!SoundManagerGame::IsPlaying(_playingLetterSoundID)) _playingLetterSoundID = SoundManagerGame::PlaySfx(_letterSound, Object());
    _currentPitch += PitchAdded;
}

void Pinguin::HitFood(Food& food) {
    // Its own food is never wrong, whether it lies on the ice, is in the belly or is still flying.
    for (const auto* own : {&_pointsLeft, &_pointsInBelly, &_pointsSpat, &_eatenBefore})
        if (std::ranges::find(*own, Ref(food)) != own->end()) return;
    if (_ignoreFood) return;
    _anim->On("wrong_food");
    if (const auto skill = PlayerSkillPointsToAdd::Instance()) skill->OnWrongAction();
    SoundManagerGame::PlaySfx(_noSound, Object());
}

// Obstacles and borders

void Pinguin::HitObstacle(int amount, Vec3 obstacle) {
    // Off while the food flies, so that the penguin isn't hit again at once; Landed turns it back
    // on.
    SetColliderState(false);
    SoundManagerGame::PlaySfx(_hitSound, Object());
    SoundManagerGame::PlaySfx(_vomitSound, Object());
    if (const auto skill = PlayerSkillPointsToAdd::Instance()) skill->OnWrongAction();
    _anim->On("wrong_food");
    _fxPuke->Play();
    SpitOut(amount);
    _bounceObstacleTween.Kill();
    _moveObstacleTween.Kill();
    CancelDrag();
    // Comes after CancelDrag, since the end of a drag can start this tween through StayWithin, and
    // it would pull against the bounce.
    _returnTween.Kill();
    FlashAndShake();
    const Vec3 here = Object().WorldPosition();
    // Thrown back by one and a half times its distance from the obstacle, but by no less than 1.8:
    // from 2 units away it goes 3, from 1 unit 1.8. Right on top of the obstacle there is no
    // direction, so it goes down.
    Vec2 away = BOUNCE_BACK * Vec2(here - obstacle);
    if (length(away) < LEAST_BOUNCE) away = LEAST_BOUNCE * (length(away) > 0 ? normalize(away) : Vec2(0, -1));      // else it would stay on the obstacle
    _moveObstacleTween = MoveTo(Object(), ClampIntoScreen(here + Vec3(away, 0), EDGE), BOUNCES);
}

void Pinguin::SpitOut(int amount) {
    const auto barriers = FindBarriers(false);
    Sequence flight(*this);
    // Gives the sequence its length even when the belly is empty, so Landed still runs after a
    // full flight time and the collider comes back.
    flight.Interval(SPITS);
    // Never more than was eaten, and none for a negative amount: 3 asked of a belly with 2 gives
    // 2. What was eaten first comes out first.
    const auto last = _pointsInBelly.begin() + std::min(std::max(amount, 0), int(_pointsInBelly.size()));
    _pointsSpat.assign(_pointsInBelly.begin(), last);
    _pointsInBelly.erase(_pointsInBelly.begin(), last);
    for (const auto& food : _pointsSpat) {
        SceneObject& object = food->Object();
        const Vec3 here = object.WorldPosition();
        object.SetParent(*Object().Parent());               // as upright and as large as it was
        object.SetWorldPosition(here);
        object.SetActive(true);
        Vec3 there = here;
        // Looks for a spot where the penguin itself could stand without touching an obstacle.
        // After 30 tries the last spot is taken, free or not.
        for (int tries = 0; tries < LANDINGS && (tries == 0 || !IsFree(barriers, there, there)); ++tries) {
            // The root spreads the spots evenly over the disc; a plain random radius would crowd
            // them near the middle. A draw of 0.25 gives half the radius, 1.9.
            const float angle = The<Random>().Between(0.0f, 6.2831853f), radius = SPIT_RADIUS * std::sqrt(The<Random>().Between(0.0f, 1.0f));
            there = ClampIntoScreen(here + radius * Vec3(std::cos(angle), std::sin(angle), 0), EDGE);
        }
        flight.Join(MoveTo(object, Vec3(Vec2(there), here.z), SPITS));          // as far behind penguins as before: fingers must find these
        ResizeBelly(-_scaleAdded);
    }
    _pukeSequence = flight.OnDone(this, &Pinguin::Landed);
}

void Pinguin::Landed() {
    // Must come before ResetHint, which searches only _pointsLeft.
    for (const auto& food : std::exchange(_pointsSpat, {})) _pointsLeft.push_back(food);
    SetColliderState(true);
    _resetBoneRotation = TurnTo(*_subTransform, Angles(), RETURNS);
    ResetHint();
}

void Pinguin::FlashAndShake() {
    Sequence bounce(*this);
    // Steps 0, 2 and 4 show the hit colour and 1 and 3 the normal one, half a second in all, as
    // long as the shake. The last step leaves the hit colour on, so one more call after it clears
    // it.
    for (int i = 0; i < FLASH_STEPS; ++i) bounce.Call([this, color = i % 2 ? Color() : _onHitColor] { GroupColor(color); }).Interval(FLASHES);
    bounce.Call([this] { GroupColor(Color()); });
    bounce.Insert(0, Shake(*_subTransform, _subTransform->rotation, {0, 0, MaxRotation}, SHAKES));
    _bounceObstacleTween = bounce;
}

void Pinguin::RepositionPinguin(Vec3 position) {
    CancelDrag();
    SetColliderState(false);
    _returnTween.Kill();
    _returnTween = MoveTo(Object(), position, REPOSITION_TIME).Ease(Ease::OutQuint).OnDone([this] { SetColliderState(true); });
}

// In the hand

void Pinguin::HandleOnDragStartSpecificActions() {
    // A slide still running would pull the penguin out of the hand.
    _returnTween.Kill();
    SoundManagerGame::StopSfx(_glideSoundId);
    _glideSoundId = SoundManagerGame::PlaySfx(_glideSound, Object());
    BcDraggable::HandleOnDragStartSpecificActions();
    _anim->On("dragged");
    for (const auto& ice : _ice) ice->Play();
    ScanFood();                                             // some may have landed on it
}

void Pinguin::HandleOnDraggingSpecificActions() {
    BcDraggable::HandleOnDraggingSpecificActions();
    ScanFood();
    const float x = Object().WorldPosition().x;
    // The sign tells OnUpdate which way to lean, the size for how long.
    _xDirection = x - std::exchange(_lastXPosition, x);
}

void Pinguin::HandleOnDragEndSpecificActions() {
    SoundManagerGame::StopSfx(std::exchange(_glideSoundId, -1));
    BcDraggable::HandleOnDragEndSpecificActions();
    _anim->Off("dragged");
    for (const auto& ice : _ice) ice->Stop();
    ResetHint();
    StayWithin(DROP_EDGE);
}

// Hints and the end

static Vec2 PlaceOf(const Component& one) { return Vec2(one.Object().WorldPosition()); }

/// Obstacles, and the food of others if it minds that, too.
std::vector<Pinguin::Barrier> Pinguin::FindBarriers(bool mindsFood) const {
    std::vector<Barrier> barriers;
    const Box own = Get<Collider>()->Bounds();
    const auto add = [&](const Component& one) {
        const auto collider = one.Get<Collider>();
        const Box its = collider ? collider->Bounds() : Box{PlaceOf(one), PlaceOf(one)};
        // Moves the barrier by the offset between the penguin's collider and its object, so that
        // ways can be checked with object positions alone. If the collider sits 0.5 above the
        // object, an obstacle at height 3 blocks at 2.5. The room adds half of both sizes: widths
        // of 2 and 1 give 1.5, and 0.3 on top.
        barriers.push_back({its.Middle() - own.Middle() + PlaceOf(*this), (own.Size() + its.Size()) / 2.0f + APART});
    };
    for (const auto& obstacle : Object().Parent()->GetAllBelow<Obstacle>()) add(*obstacle);
    if (mindsFood)
        for (const auto& other : Object().Parent()->GetAllBelow<Pinguin>())
            if (other.Get() != this)
                for (const auto& food : other->PointsLeft()) add(*food);
    return barriers;
}

/// Whether it can go there without bumping into anything. Who stands beside a barrier may go away from it.
bool Pinguin::IsFree(const std::vector<Barrier>& barriers, Vec2 from, Vec2 to) {
    return std::ranges::none_of(barriers, [&](const Barrier& barrier) {
        // Dividing by the room turns the oval round a barrier into a circle of radius 1, so one
        // distance decides.
        const Vec2 begins = (from - barrier.place) / barrier.room, ends = (to - barrier.place) / barrier.room;
        // Who starts inside the circle, say at 0.8, may take any way that comes no nearer than
        // 0.8. Where start and end are the same, a place to stand is asked for, and that must be
        // fully outside.
        return Core::Helpers::DistanceToWay(Vec2(0), begins, ends) < (from == to ? 1 : std::min(1.0f, length(begins)));
    });
}

/// It eats before it has quite come there: food may lie beside a barrier.
bool Pinguin::Reaches(const std::vector<Barrier>& barriers, Vec2 from, Vec2 food) const {
    const float away = distance(from, food);
    // Only the way up to EatDistance before the food has to be free: for food 3 units away the
    // blend is 0.3, which stops 0.9 short of it. Nearer food is settled first, so the share stays
    // below 1 and nothing is divided by zero.
    return away <= EatDistance || IsFree(barriers, from, Blend(food, from, EatDistance / away));
}

/// The first place to go to when all its food lies behind something, on the way with the fewest turns.
std::optional<Vec2> Pinguin::FindDetour(const std::vector<Barrier>& barriers) const {
    const Vec2 here = PlaceOf(*this);
    std::vector<Vec2> places;                               // all around what is in the way, the nearest first
    for (const Barrier& barrier : barriers)
        for (int i = 0; i < SIDES; ++i) {
            const float angle = 6.2831853f * float(i) / SIDES;
            // Twelve points, 30 degrees apart, on an oval a little larger than the barrier, so
            // that standing on one doesn't count as touching it. Points that the screen would move
            // are dropped.
            const Vec3 place(barrier.place + (barrier.room + LEEWAY) * Vec2(std::cos(angle), std::sin(angle)), 0);
            if (ClampIntoScreen(place, DROP_EDGE) == place) places.push_back(place);
        }
    std::ranges::sort(places, {}, [&](Vec2 place) { return distance(here, place); });
    struct Turn { Vec2 place, first; };
    std::vector<Turn> reached{{here, here}};
    // A breadth-first search: places reached with fewer turns are looked at first. The list grows
    // inside the loop, which is why it goes by index and takes a copy of the turn.
    for (std::size_t i = 0; i < reached.size(); ++i) {
        const Turn turn = reached[i];
        const bool isHere = distance(turn.first, here) < LEEWAY;            // almost: the hand must lead on
        const auto food = std::ranges::find_if(_pointsLeft, [&](const auto& food) { return Reaches(barriers, turn.place, PlaceOf(*food)); });
        if (food != _pointsLeft.end()) return isHere ? PlaceOf(**food) : turn.first;
        // Each place leaves the list when it is first reached, so the search ends. It carries
        // along the first stop of its way, which is all that the hint needs.
        std::erase_if(places, [&](Vec2 place) {
            const bool isFree = IsFree(barriers, turn.place, place);
            if (isFree) reached.push_back({place, isHere ? place : turn.first});
            return isFree;
        });
    }
    return {};
}

bool Pinguin::ShowFood(HintSystem& hints, const std::vector<Barrier>& barriers) const {
    auto foods = _pointsLeft;
    std::erase_if(foods, [&](const auto& food) { return !Reaches(barriers, PlaceOf(*this), PlaceOf(*food)); });
    if (foods.empty()) return false;
    const auto nearest = std::ranges::min_element(foods, {}, [&](const auto& food) { return Away(*this, *food); });
    hints.ClearHints();
    hints.AddHintDrag(Ref((*nearest)->Object()), Get<Collider>(), 0);
    return true;
}

bool Pinguin::ShowDetour(HintSystem& hints, const std::vector<Barrier>& barriers) const {
    const auto place = FindDetour(barriers);
    if (!place) return false;
    hints.ClearHints();
    hints.AddHintDrag(Vec3(*place, Object().WorldPosition().z), Get<Collider>(), 0);
    return true;
}

void Pinguin::ResetHint() {
    auto all = Object().Parent()->GetAllBelow<Pinguin>();
    for (const auto& one : all) one->Object().position.z = one->HasPointsLeft() || one->HasNextBatch() ? 0 : FULL_Z;    // fingers find the hungry ones first
    const auto hints = HintSystem::Instance();
    if (!hints) return;
    // This penguin goes first within each kind of hint, but a straight way for another still comes
    // before a detour for this one.
    std::ranges::stable_partition(all, [this](const auto& one) { return one.Get() == this; });
    for (const bool mindsFood : {true, false})              // through that of others only if there is no way round
        for (const auto show : {&Pinguin::ShowFood, &Pinguin::ShowDetour})
            for (const auto& one : all)
                if ((*one.*show)(*hints, one->FindBarriers(mindsFood))) {
                    one->Object().position.z = -FULL_Z;     // and of these the one that the hand shows
                    return;
                }
}

void Pinguin::OnEndLevelAction() {
    if (const auto skill = PlayerSkillPointsToAdd::Instance()) skill->OnCorrectAction();
    SoundManagerGame::PlaySfx(_cheerSound, Object());
    CancelDrag();
    DisableDrag();
    // Also stops the pull back to the stage in OnUpdate, so it may then be moved beyond the edge.
    _ignoreFood = true;
}

void Pinguin::OnDestroy() {
    BcDraggable::OnDestroy();
    // Their callbacks use this penguin, so none may outlive it.
    for (const Tween& tween : {_pukeSequence, _resetBoneRotation, _bounceObstacleTween, _moveObstacleTween, _returnTween}) tween.Kill();
}

}
