/*
 * Glides the held cone and guest to their places in a step, and holds them again before it
 * finishes. InReach chooses the ball to work on.
 */
#include "IceCreamConeStep.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::IceCream {

BASE(IceCreamConeStep);

static constexpr Vec3 ROOM{0, 1.1f, 0};                     // for what is held over a ball

void IceCreamConeStep::OnStepPrepare() {
    const auto cone = TakeSceneObjectAndAttach(ICECREAM_HOLD_CONE_ID, *_coneParent, true), guest = TakeSceneObjectAndAttach(ICECREAM_HOLD_ROLE_ID, *_customRoleParent, true);
    if (!cone || !guest) return;
    _cone = cone->Get<IceCreamBallCone>();
    _customRole = guest->Get<IceCreamRole>();
    for (const auto& object : {cone, guest}) {
        To<Vec3>(*object, object->position, Vec3(0), _convertTime).Ease(Ease::InOutQuad);
        To<Vec3>(*object, object->scale, Vec3(1), _convertTime);
    }
    TurnTo(*cone, {}, _convertTime);                        // it may still sway from the last ball
}

Ref<IceCreamBall> IceCreamConeStep::InReach(const std::vector<Ref<IceCreamBall>>& balls) {
    const auto camera = Camera::Main();
    const auto isOutOfReach = [&](const auto& ball) {
        const Vec3 place = ball->Object().WorldPosition();
        // Out of reach means that the room above the ball passes the top of the frame, or that the
        // stage has something at its screen point.
        return camera->ToScreen(place + ROOM).y > camera->Frame().to.y || The<Stage>().At(Vec2(camera->ToScreen(place)));
    };
    const auto above = std::ranges::find_if(balls, isOutOfReach);
    // Expects the lowest ball first. Of A, B, C with C out of reach it gives B; with all in reach
    // C; if A is out already, still A.
    return above != balls.begin() ? *std::prev(above) : balls.empty() ? nullptr : balls.front();
}

void IceCreamConeStep::OnBeforeStepFinish() {
    HoldSceneObjectAndKeepPosition(ICECREAM_HOLD_CONE_ID, _cone->Object());
    HoldSceneObjectAndKeepPosition(ICECREAM_HOLD_ROLE_ID, _customRole->Object());
}

}
