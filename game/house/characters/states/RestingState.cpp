/*
 * Seats a character at a RestPlace and takes it down again. Settling is a coroutine that can be
 * stopped at any of its waits, so it notes in fields what it has done so far, and OnExit undoes
 * just that. Both ways use the same hop, which clears the rim of the place.
 */
#include "RestingState.h"
#include "engine/data/Describe.h"
#include "engine/draw/Drawable.h"
#include "engine/motion/Puppet.h"
#include "engine/motion/Shadow.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/rewards/Dressed.h"

namespace KivoWorld::House {

COMPONENT(RestPlace);
COMPONENT(RestingState);

static constexpr float HOP = 0.45f, HIGHER = 0.35f;         // seconds; units above the higher end

void RestingState::OnEnter() { _settling = Start(Settle()); }

Routine RestingState::Settle() {
    // Taken out of Args, so that the place does not linger there for a later entry.
    const Ref<RestPlace> place = std::exchange(Args, nullptr);
    ActorBridge& body = *Actor()->Bridge();
    if (place->Faces != 0) body.FaceTo(float(place->Faces));
    AWAIT(Until([&] { return body.IsStill(); }));
    // Kept as a copy: OnExit resets these names without the place, and finds none if the character
    // left before it stood still.
    _parameters = place->Parameters;
    for (const auto& [parameter, value] : _parameters) body.Set(parameter, value);
    if (place->InHand) {
        const auto puppet = body.Model()->Get<Puppet>();
        _inHand = place->InHand->Instantiate();
        _inHand->SetParent(puppet->Slot("hand"), Keep::LocalPlace);
        _inHand->Get<Drawable>()->order = puppet->Frame().slots.at("hand").order;
    }
    body.LeaveFloor();
    // From here on OnExit has to bring the body down. Before this it never left the floor, and no
    // hop is due.
    _isUp = true;
    const Vec3 there = place->Object().WorldPosition();
    ShowShadow(there.y == body.Standing().y);
    _rim = there.y + place->Rim;
    HopTo(there.y, there.z);
    // Half of the hop, 0.225 seconds, brings it to the top, where the clothes come off.
    AWAIT(Seconds(HOP / 2));
    _isUndressed = place->HatOff || place->ClothesOff;
    if (place->HatOff) body.Model()->Get<Puppet>()->Wear("");
    if (place->ClothesOff) body.Model()->Get<Puppet>()->Dress("");
}

void RestingState::OnExit() {
    // Must come first, or settling could go on and undress or lift a character that has already
    // left.
    _settling.Stop();
    ActorBridge& body = *Actor()->Bridge();
    for (const auto& [parameter, value] : std::exchange(_parameters, {})) body.Set(parameter, 0);
    if (_inHand) _inHand->Destroy();
    if (std::exchange(_isUndressed, false)) body.Model()->Get<Dressed>()->Refresh();
    if (!std::exchange(_isUp, false)) return;
    ShowShadow(true);
    // The hop outlasts this state, and the body may be gone when it lands, so the reference is
    // tested.
    HopTo(body.Standing().y, {}).OnDone([body = Ref(body)] { if (body) body->ReachFloor(); });
}

/// On a seat it would lie on the floor below.
void RestingState::ShowShadow(bool isOn) { Actor()->Bridge()->Model()->Object().GetBelow<Shadow>(true)->Get<Drawable>()->SetEnabled(isOn); }

Tween RestingState::HopTo(float height, std::optional<float> z) {
    SceneObject& actor = Actor()->Object();
    // Heights come in world units but the tween moves the local position; up is the difference. At
    // local 1 and world 3 it is -2, so a seat at world 4 becomes 2, a rim at 5 becomes 3, and the
    // top is 3.35.
    const float from = actor.position.y, up = from - actor.WorldPosition().y, to = height + up, top = std::max({from, to, _rim + up}) + HIGHER;
    const auto comeThere = [body = Actor()->Bridge(), z] { body->StayAt(z); };
    KillTweens(actor);
    // Already level: the depth changes at once, without a hop. The tween of no length still gives
    // the caller something to hang OnDone on.
    if (IsAbout(from, to)) {
        comeThere();
        return To(actor, actor.position.y, to, 0.0f);
    }
    return Sequence(actor).Append(To(actor, actor.position.y, top, HOP / 2).Ease(Ease::OutQuad)).Call(comeThere)
        .Append(To(actor, actor.position.y, to, HOP / 2).Ease(Ease::InQuad));
}

}
