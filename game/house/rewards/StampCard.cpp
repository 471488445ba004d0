/*
 * Fills a card with the stamps of RewardSystem::Card and lets the newest one fly to its place.
 * OnCreate sets the pictures and hides the newest stamp, which Stamp later brings out, so the card
 * has to be filled by BeatGame before this component is created.
 */
#include "StampCard.h"
#include "RewardSystem.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include "game/shell/databases/PlayableDatabase.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::House {

COMPONENT(StampCard);

constexpr float LARGE = 2.6f;
constexpr float PICTURE = 0.32f;                    // as large as those of the set

void StampCard::OnCreate() {
    const auto& games = RewardSystem::Card();
    for (std::size_t i = 0; i < _stamps.size(); ++i) {
        // Two games switch on places 0 and 1 and leave place 2 off; the last one switched on is
        // the newest.
        _stamps[i]->SetActive(i < games.size());
        if (i >= games.size()) continue;
        _newest = _stamps[i];
        const auto* playable = Database::Resource::PlayableDatabase()->Find(games[i]);
        if (!playable) continue;
        const auto picture = _stamps[i]->Find("Picture")->Get<Sprite>();
        picture->art = playable->StampSVG;
        const Vec2 size = picture->Area().Size();
        // Measured after the new art is set. The longer side becomes 0.32: a picture of 0.64 by
        // 0.4 is halved.
        picture->Object().scale *= PICTURE / std::max(size.x, size.y);
    }
    if (!_newest) return;
    _director->Bind("Stamp", *_newest);
    _newest->SetActive(false);
}

void StampCard::Stamp() {
    SceneObject& stamp = *_newest;
    // Read before the stamp moves to the middle, since it is where the flight ends.
    const Vec3 place = stamp.position;
    stamp.SetActive(true);
    stamp.SetWorldPosition(_middle->WorldPosition());
    stamp.scale = Vec3(0);
    // Grows for 0.35 s, rests for 0.4 s and flies for 0.25 s while it shrinks, so 'stamped' comes
    // after one second.
    Sequence(this).Append(To(stamp, stamp.scale, Vec3(LARGE), 0.35f).Ease(Ease::OutBack)).Interval(0.4f)
        .Append(To(stamp, stamp.position, place, 0.25f).Ease(Ease::InQuad)).Join(To(stamp, stamp.scale, Vec3(1), 0.25f).Ease(Ease::InQuad)).Call([this] { stamped(); });
}

}
