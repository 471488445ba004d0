/*
 * Shows a food's letter and colour, starts its movement once it has landed, and passes contact
 * with a penguin on to that penguin.
 */
#include "Food.h"
#include "CookieAnimation.h"
#include "Pinguin.h"
#include "engine/data/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Contact.h"
#include "game/playables/loop/LevelGoalTracker.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

COMPONENT(Food);

void Food::ApplyLetter(const VectorImage& graphic, Color color) {
    _letterSvg->art = graphic;
    _body->color = color;
}

void Food::PlayAppear(float delay) {
    Presentation::SoundManagerGame::PlaySfx(_appear, Object());
    if (_activeAnimation) _activeAnimation->StartAnim(delay);
}

void Food::OnDrag() {
    // The reference is cleared as the animation stops, so a second call does nothing.
    if (_activeAnimation) std::exchange(_activeAnimation, nullptr)->StopAnim();
}

void Food::OnContactEnter(const Contact& contact) {
    const auto tracker = LevelGoalTracker::Instance();
    const auto penguin = contact.other.Get<Pinguin>();
    // Without a tracker, or with no score left to reach, the contact has no effect.
    if (penguin && tracker && tracker->ScoreLeft() > 0) penguin->HitFood(*this);
}

}
