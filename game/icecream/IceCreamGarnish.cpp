/*
 * Lets a piece of garnish fall under physics until it sticks to a ball. Touching a ball's skin
 * casts a ray along the flight and picks one of the things hit as the target; from then on
 * contacts with that target, new or lasting, test whether the piece has sunk low enough. On
 * landing it loses body and collider, becomes a child of the skin and is handed to the ball.
 * ApplyGarnishConfig has to come first, since landing reads _config.
 */
#include "IceCreamGarnish.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/physics/PhysicsWorld.h"
#include "game/core/helpers/ListExtensions.h"

namespace KivoWorld::IceCream {

using Core::Helpers::Extensions::ListExtensions::RandomEntry;
COMPONENT(IceCreamGarnish);

static constexpr float RAY_LENGTH = 100;

/// Balls are entered through their skin.
static Ref<IceCreamBall> BallOf(const SceneObject& skin) { return skin.Parent() ? skin.Parent()->Get<IceCreamBall>() : nullptr; }

void IceCreamGarnish::ApplyGarnishConfig(const IceCreamGarnishConfig& config) {
    _config = &config;
    const auto sprite = Get<Sprite>();
    sprite->art = RandomEntry(config.ItemTextures);
    sprite->color = config.IsSauce ? config.ParticleColor : RandomEntry(_colors);
    if (!config.IsSauce) Object().rotation = Angles(float(The<Random>().Between(0, 360)));
}

void IceCreamGarnish::DropByBaseVelocity(const Vec3& velocity) {
    const auto body = Get<RigidBody>();
    body->type = BodyType::Dynamic;
    body->velocity = Vec2(velocity);
}

void IceCreamGarnish::OnUpdate() {
    if (Object().WorldPosition().y < ICECREAM_BALL_DESTROY_Y) Object().Destroy();
}

void IceCreamGarnish::OnContactEnter(const Contact& contact) {
    const auto ball = BallOf(contact.other.Object());
    // The target is chosen before the landing test, so that a single contact can do both.
    if (!_landingObject && ball) ChooseBall(*ball);
    TryToLand(contact.other.Object());
}

/// Any of those ahead.
void IceCreamGarnish::ChooseBall(const IceCreamBall& entered) {
    std::array<RayHit, 16> hits;
    const int count = The<PhysicsWorld>().Raycast(Object().WorldPosition(), Get<RigidBody>()->velocity, RAY_LENGTH, hits, _landingLayers);
    if (!count) return;
    SceneObject& object = hits[std::size_t(The<Random>().Between(0, count))].collider->Object();
    // Without a ball's skin the target stays null, and the next ball entered leads to another
    // choice.
    if (!BallOf(object)) return;
    _landingObject = object;
    // With the default factor of 0.7 and a radius of 1, the height lies between 0.7 and 1 above
    // the middle, so pieces don't all stop at one level.
    _landingLocalYPos = The<Random>().Between(_landingRadiusFactor, 1.0f) * entered.GetRadius();
}

void IceCreamGarnish::TryToLand(SceneObject& object) {
    const auto body = Get<RigidBody>();
    // No body means that it has landed already. The height is measured in the skin's own space, so
    // it also holds when the ball has moved or tilted.
    if (!body || _landingObject != Ref(object) || (object.FromWorld() * Object().WorldPosition()).y >= _landingLocalYPos) return;
    const auto ball = BallOf(object);
    body->Destroy();
    Get<Collider>()->Destroy();
    Object().SetParent(object, Keep::WorldPlace);
    ball->AttachGarnish(Object(), _config->TasteType);
    if (!_config->IsSauce) return;
    ball->AttachSauce(_config->ParticleColor);
    // The ball shows the sauce from here on; the drop stays attached but unseen.
    Get<Sprite>()->SetEnabled(false);
}

}
