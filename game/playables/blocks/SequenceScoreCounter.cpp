/*
 * Shows progress towards the level's goal as a row of places that flying stars light. Setup lays
 * out the row and lets updates begin; from then on OnUpdate redraws when the tracker's score
 * differs from the one shown. Refresh only darkens places and shows as many as the goal needs,
 * while lighting is left to Light, which runs when a star from FlyingSequence arrives. Stars in
 * flight and their target indices are noted together and dropped together in OnDisable.
 */
#include "SequenceScoreCounter.h"
#include "TweenerHelper.h"
#include "engine/data/Describe.h"
#include "engine/draw/Drawable.h"
#include "game/playables/loop/LevelGoalTracker.h"
#include "game/presentation/effects/EffectController.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables {

using Presentation::SoundManagerGame;

COMPONENT(SequenceScoreCounter);

void SequenceScoreCounter::Setup() {
    _isSetup = true;
    const int goal = LevelGoalTracker::Instance()->Goal();
    // Places sit at whole steps, so an even goal is off centre: four stand at -3, -1.5, 0 and 1.5,
    // and half a step to the right evens that out. Three stand at -1.5, 0 and 1.5 already.
    Object().position.x = goal % 2 == 0 ? XOffset / 2 : 0;
    for (int i = 0; i < std::min(goal, int(_entries.size())); ++i) _entries[std::size_t(i)]->position.x = float(i - goal / 2) * XOffset;
    Reset();
}

void SequenceScoreCounter::Reset() {
    _isUpdatable = true;
    Object().scale = Scale();
    // An empty score equals no number, so the next update redraws even if the tracker's score is
    // the same.
    _score.reset();
    if (_reachLightEffectController) _reachLightEffectController->Stop();
    for (const auto& entry : _entries) entry->SetActive(false);
}

void SequenceScoreCounter::FrezzeAndReset() {
    Reset();
    // Has to follow Reset, which switches updates on.
    _isUpdatable = false;
}

void SequenceScoreCounter::OnUpdate() {
    const auto tracker = LevelGoalTracker::Instance();
    if (!_isSetup || !_isUpdatable || !tracker || _score == tracker->Score()) return;
    _score = tracker->Score();
    Refresh(*_score, tracker->Goal());
}

void SequenceScoreCounter::Refresh(int score, int goal) {
    for (const auto& renderers : {_sprites, _svgRenderers})         // lit by their stars alone
        for (int i = std::max(score, 0); i < int(renderers.size()); ++i) renderers[std::size_t(i)]->SetEnabled(false);
    for (int i = 0; i < int(_entries.size()); ++i) _entries[std::size_t(i)]->SetActive(i < goal);
}

void SequenceScoreCounter::FlyingSequence(Ref<SceneObject> origin) {
    SoundManagerGame::PlaySfx(_starFlySound, Object());
    // The score shown is the index of the next place: at 2 the star heads for the third. Scores
    // beyond the row stay at the last place, and the row needs at least one.
    const int index = std::clamp(_score.value_or(0), 0, int(_entries.size()) - 1);
    const Vec3 from = origin->WorldPosition(), to = _entries[std::size_t(index)]->WorldPosition();
    const auto star = _starPrefab->Instantiate(nullptr, [&](SceneObject& fresh) { fresh.position = from; });
    _indexToDelete.push_back(index);
    _stars.push_back(MoveTo(*star, to, TweenerHelper::GetTimeByDistance(from, to, FlyingSpeed)).OnDone([this, star] { Light(star); }));
}

void SequenceScoreCounter::Light(Ref<SceneObject> star) {
    SoundManagerGame::PlaySfx(_lightSound, Object());
    const std::size_t index = std::size_t(_indexToDelete.front());
    _indexToDelete.pop_front();
    if (_reachLightEffectController) {
        _reachLightEffectController->ResetAttachPoint(_entries[index]);
        for (const auto& particles : _reachLightEffectController->Effect().Particles)       // made for the first star
            particles->Object().SetWorldPosition(_entries[index]->WorldPosition());
        _reachLightEffectController->Play(0);
    }
    star->Destroy();
    for (const auto& renderers : {_sprites, _svgRenderers})
        if (index < renderers.size()) renderers[index]->SetEnabled(true);
}

void SequenceScoreCounter::OnDisable() {
    _score.reset();
    for (const Tween& star : std::exchange(_stars, {})) star.Kill();
    _indexToDelete.clear();
}

}
