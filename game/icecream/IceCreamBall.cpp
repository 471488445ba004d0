/*
 * Takes a ball of ice cream through its life by switching its rigid body, its colliders and its
 * dragging, and runs the dish where it waits. Contacts fill a list of what the ball touches; a
 * landing needs an entry there, and the link to a cone is found by following these lists from ball
 * to ball. Falling too low and being eaten both end in the destruction of the object, which
 * listeners hear of from OnDestroy. A dish makes the ball its child first and reports it as
 * received once it is in place.
 */
#include "IceCreamBall.h"
#include "Glacimo.h"
#include "IceCreamBallCone.h"
#include "IceCreamTasteReaction.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/physics/Contact.h"
#include "framework/core/log/KivLogger.h"
#include "game/presentation/ui/DebugMessageTips.h"

namespace KivoWorld::IceCream {

COMPONENT(IceCreamBall);
COMPONENT(IceCreamBallContainer);

// ALMOST_STILL serves two measures: the way between two updates in OnUpdate and the rolling speed
// in OnLateUpdate.
static constexpr float ALMOST_STILL = 0.1f, NO_SPEED_TIME = 0.1f, EATEN_TIME = 0.5f;

// Depth doesn't count: from (0, 0, 9) to (3, 4, 0) at speed 10 takes 0.5 seconds.
static float TimeFor(const Vec3& from, const Vec3& to, float speed) { return speed > 0 ? distance(Vec2(from), Vec2(to)) / speed : NO_SPEED_TIME; }

void IceCreamBall::OnCreate() {
    DraggableItem::OnCreate();
    Get<KivRaycastReceiver>()->OnTouch.Add(this, &IceCreamBall::HandleTouch);
    SetIsDynamic(false);
    SetDraggingAnimatorVisible(false);
}

void IceCreamBall::OnEnable() {
    DraggableItem::OnEnable();
    // Comes after the base class, so that _canCarry has the last word on the drag.
    SetCarriable(_canCarry);
}

void IceCreamBall::OnDestroy() {
    // The callbacks in it capture this, so it must not outlive the ball.
    _animationSequence.Kill();
    OnDestroyAction(*this);
}

void IceCreamBall::SetCarriable(bool canCarry) {
    _canCarry = canCarry;
    _kivDrag2D->SetEnabled(canCarry);
}

// Its body

void IceCreamBall::SetGravityEnabled(bool isOn) {
    const auto body = Get<RigidBody>();
    body->type = isOn ? BodyType::Dynamic : BodyType::Static;
    // Otherwise the old speed would be there again when the body next becomes dynamic.
    if (!isOn) body->velocity = Vec2(0);
}

void IceCreamBall::SetIsDynamic(bool isDynamic) {
    SetGravityEnabled(isDynamic);
    SetColliderIsTrigger(!isDynamic);
}

void IceCreamBall::SetInMaking(bool isMaking) {
    _mixture->SetFrontVisible(!isMaking);
    EnablePhysicCollider(!isMaking);
    EnableCollider(!isMaking);
}

void IceCreamBall::SetInDressing(bool isDressing) {
    _isDressing = isDressing;
    SetCarriable(isDressing);
    // Afterwards the body is static, not dynamic: to fall, the ball still needs SetIsDynamic, as
    // AddBallToCone calls it.
    Get<RigidBody>()->type = isDressing ? BodyType::Kinematic : BodyType::Static;
}

// The copy is a new instance of the prefab. It takes over place, size and mixture, but no garnish,
// sauce or add-on.
IceCreamBall& IceCreamBall::LiftCopy(SceneObject& parent) {
    const auto copy = Glacimo::Configuration()->BallConfig.BallPrefab->Instantiate(&parent)->Get<IceCreamBall>();
    copy->Object().SetWorldPosition(Object().WorldPosition());
    copy->Object().SetWorldScale(Object().WorldScale());
    copy->Mixture().CloneFromAnother(Mixture());
    // It is this ball that rolls and hides; the copy took the mixture before the shift.
    ScrollByOffset({The<Random>().Between(-1, 1), The<Random>().Between(-1, 1)});
    Hide();
    return *copy;
}

void IceCreamBall::StartDressing(const KivRaycastHit& hit) {
    const auto& config = Glacimo::Configuration()->BallConfig;
    // Enables the drag, so it has to come before ForceStartDragging.
    SetInDressing(true);
    SetAsNewBallToAttach();
    DoScale(Object().scale * config.DressBallSizeFactor, config.DressBallSizeDuration);
    _kivDrag2D->ForceStartDragging(hit);
}

void IceCreamBall::OnUpdate() {
    // The way is measured from one update to the next, so the limit for standing still is one per
    // frame, not per second.
    const Vec3 place = Object().WorldPosition(), last = std::exchange(_lastPosition, place);
    const bool isFalling = Get<RigidBody>()->type == BodyType::Dynamic;
    _hasLanded = !_hasLanded && isFalling && distance(place, last) < ALMOST_STILL && !_collisionTargets.empty();
    if (_hasLanded) OnLanding(*this);
    if (isFalling && place.y < _fallDestroyY) FallDestroy();
}

void IceCreamBall::OnContactEnter(const Contact& contact) {
    if (contact.isTrigger) return;
    _collisionTargets.push_back(contact.other);
    const auto other = contact.other.Get<IceCreamBall>();
    // Only another ball uses up the flag: if something else is touched first, it stays set for the
    // next ball.
    if (!other || !std::exchange(_needPlayCollisionInvokable, false)) return;
    _onCollisionBall();
    other->_onCollisionBall();
}

void IceCreamBall::OnContactExit(const Contact& contact) {
    // Entries are colliders, not objects. The event goes out only when this removal empties the
    // list, so a ball that leaves one of two neighbours is still held.
    if (!contact.isTrigger && std::erase(_collisionTargets, Ref(contact.other)) && _collisionTargets.empty()) OnLoseLanding(*this);
}

bool IceCreamBall::CheckLinkToCone() const {
    std::vector<const IceCreamBall*> seen;
    return IsLinked(seen);
}

void IceCreamBall::CheckLinkToConeAndLog() { KivLogger::Log(Object().name + " Check To Cone Log:" + (CheckLinkToCone() ? "True" : "False")); }

// Searches depth first through touching balls. If A lies on B and B on the cone, A asks B, and B
// finds the cone. As A and B list each other, the shared seen list is what ends the recursion.
bool IceCreamBall::IsLinked(std::vector<const IceCreamBall*>& seen) const {
    seen.push_back(this);
    return std::ranges::any_of(_collisionTargets, [&](const auto& target) {
        if (!target) return false;
        const auto ball = target->template Get<IceCreamBall>();
        return ball ? std::ranges::find(seen, &*ball) == seen.end() && ball->IsLinked(seen) : bool(target->template Get<IceCreamBallCone>());
    });
}

void IceCreamBall::FallDestroy() {
    // OnUpdate comes here each frame while the ball is too low, and BeenEat sets the flag too, so
    // an eaten ball doesn't also count as fallen.
    if (std::exchange(_isInDestroy, true)) return;
    if (_fallDestroyStapPosition) SetIsDynamic(false);
    _onFallDestroy();
    Object().Destroy();
}

// Its look

void IceCreamBall::DoScale(const Vec3& scale, float duration) {
    // Two tweens at once would both write the scale.
    _scaleTweener.Kill();
    _scaleTweener = To<Vec3>(Object(), Object().scale, scale, duration).Ease(Ease::OutQuad);
}

void IceCreamBall::Appear() {
    _visualNode->SetActive(true);
    _onAppear();
}

void IceCreamBall::SetDraggingAnimatorVisible(bool isVisible) {
    if (!_draggingAnimator) return;
    const bool isShown = isVisible && _isNeedPlayDraggingAnimator;
    _draggingAnimator->Object().SetActive(isShown);
    if (isShown) _draggingAnimator->Play();
    else _draggingAnimator->Stop();
}

void IceCreamBall::OnDragStart(KivCommon::KivDrag& drag) {
    DraggableItem::OnDragStart(drag);
    SetDraggingAnimatorVisible(true);
}

void IceCreamBall::OnDragEnd(KivCommon::KivDrag& drag) {
    SetDraggingAnimatorVisible(false);
    DraggableItem::OnDragEnd(drag);
}

void IceCreamBall::ScrollByOffset(Vec2 offset) {
    // From world units to the ball's own: an offset of 1 at scale 2 becomes 0.5. Only the x scale
    // is used, so the ball must be scaled evenly.
    const Vec2 way = offset / Object().WorldScale().x;
    _mixture->AppendLayerOffset(way);
    // A frame shorter than MOMENT counts as MOMENT, which limits the speed that a tiny frame time
    // could give.
    _mixtureScrollSpeed = way / std::max(float(World::Get().time.delta), float(World::MOMENT));
    _hasOffsetInThisFrame = true;
}

void IceCreamBall::OnLateUpdate() {
    // In a frame that was already moved by ScrollByOffset it doesn't roll as well; the next one
    // rolls on.
    if (std::exchange(_hasOffsetInThisFrame, false) || _mixtureScrollSpeed == Vec2(0)) return;
    const float time = float(World::Get().time.delta);
    _mixture->AppendLayerOffset(_mixtureScrollSpeed * time);
    // The decay doesn't depend on the frame rate: with 0.15 seconds of smoothing, about 14% of the
    // speed is left after 0.15 seconds.
    _mixtureScrollSpeed *= std::exp(-2 * time / _rotateSmoothTime);
    if (length(_mixtureScrollSpeed) < ALMOST_STILL) _mixtureScrollSpeed = Vec2(0);
}

std::vector<IceCreamTasteType> IceCreamBall::GetTasteTypes() const {
    const auto flavour = _mixture->BaseLayerConfig;
    const auto pattern = _mixture->PatternConfig;
    using enum IceCreamTasteType;
    // Four entries in fixed order; None holds the place of what is absent, so the index tells the
    // kind.
    return {flavour ? flavour->TasteType : None, flavour ? flavour->IngredientType : None, pattern ? pattern->TasteType : None, GetGarnishTasteType()};
}

IceCreamTasteType IceCreamBall::GetGarnishTasteType() const {
    const auto count = [&](const Garnish& one) { return std::ranges::count(_garnishes, one.taste, &Garnish::taste); };
    // max_element keeps the first of equals: tastes A, B, B, A give A. Pieces without a taste are
    // counted as None and can win too.
    const auto most = std::ranges::max_element(_garnishes, {}, count);
    return most == _garnishes.end() ? IceCreamTasteType::None : most->taste;
}

void IceCreamBall::AttachGarnish(SceneObject& garnish, IceCreamTasteType taste) {
    _garnishes.push_back({garnish, taste});
    // One is added and at most one removed: with a limit of 3, the fourth piece pushes out the
    // first.
    if (int(_garnishes.size()) <= Glacimo::Configuration()->BallConfig.EveryBallMaxGarnishNum) return;
    if (_garnishes.front().object) _garnishes.front().object->Destroy();
    _garnishes.pop_front();
}

void IceCreamBall::AttachSauce(Color color) {
    _sauce->Object().SetActive(true);
    _sauce->color = color;
}

void IceCreamBall::AttachAddonItem(GlcAddonItem& item) {
    DestroyAddonItem();
    _addonItem = item;
    item.Object().SetParent(Object(), Keep::WorldPlace);
}

void IceCreamBall::DestroyAddonItem() {
    // The ball lets go of the item before the item detaches.
    if (const auto last = std::exchange(_addonItem, nullptr)) last->DetachFromBall();
}

// Its ways

void IceCreamBall::MoveToLocalPosition(const Vec3& place, float speed, std::function<void()> onArrive) {
    _animationSequence.Kill();
    _animationSequence = Sequence(Object());
    _animationSequence.Append(To<Vec3>(Object(), Object().position, place, TimeFor(Object().position, place, speed)));
    _animationSequence.Call(std::move(onArrive));
}

void IceCreamBall::AnimationToBeenEat(const Vec3& mouth, float speed, const Handler<IceCreamBall&>& onArrive) {
    // Without colliders it pushes no other balls on its way.
    EnablePhysicCollider(false);
    EnableCollider(false);
    const Vec3 from = Object().WorldPosition();
    _animationSequence.Kill();
    _animationSequence = Sequence(Object());
    // Keeps its own depth; only x and y go to the mouth.
    _animationSequence.Append(MoveTo(Object(), Vec3(Vec2(mouth), from.z), TimeFor(from, mouth, speed)));
    // Called at the mouth, before the ball shrinks.
    _animationSequence.Call([this, onArrive] { onArrive(*this); });
    _animationSequence.Append(To<Vec3>(Object(), Object().scale, Vec3(0), Glacimo::Configuration()->BallConfig.ScaleIntoMouthDuration));
}

void IceCreamBall::BeenEat() {
    SetIsDynamic(false);
    EnablePhysicCollider(false);
    _isInDestroy = true;
    After(EATEN_TIME, this, &IceCreamBall::Vanish);
}

void ShowBallTasteTypesMessage(const Ref<IceCreamBall>& ball) {
    if (ball) ShowTasteTypeListMessage(ball->GetTasteTypes(), "");
    else Presentation::DebugMessageTips::Instance()->SetMessage("error: ball is null!");
}

// Dishes

void IceCreamBallContainer::Take(IceCreamBall& ball) {
    _ball = ball;
    // HasBallArrived stays false until Receive, also when the last ball had arrived.
    _isBallThere = false;
    ball.Object().SetParent(*_ballParent, Keep::WorldPlace);
    _onAttachBall();
}

void IceCreamBallContainer::PutBall(IceCreamBall& ball, const Handler<IceCreamBallContainer&, IceCreamBall&>& onArrive) {
    _putBallCallback = onArrive;
    Take(ball);
    ball.MoveToLocalPosition(Vec3(0), Glacimo::Configuration()->BallConfig.BallMoveSpeed, [this] { Receive(); });
}

void IceCreamBallContainer::AttachBall(IceCreamBall& ball) {
    Take(ball);
    // Overwrites only the Transform part, and with it the world place that Take had kept.
    static_cast<Transform&>(ball.Object()) = {};
    Receive();
}

void IceCreamBallContainer::Receive() {
    _isBallThere = true;
    // A ball popped on its way leaves _ball empty; the callback needs a reference, so it is left
    // out then.
    if (_ball && _putBallCallback) (*_putBallCallback)(*this, *_ball);
    _onReceiveBall();
}

void IceCreamBallContainer::Appear() {
    Object().scale = Vec3(1);
    _onAppear();
}

}
