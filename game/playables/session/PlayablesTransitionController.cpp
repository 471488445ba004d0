/*
 * Draws a background and a group of figures over the scene between two games, and takes them away
 * again. ForwardTransition closes, then calls the handler that builds the next game; that game's
 * start calls BackwardTransition, which opens and then starts the level. IsInForward tells the
 * starting game that it lies behind the cover.
 */
#include "PlayablesTransitionController.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "game/shell/catalogue/GameSession.h"

namespace KivoWorld::Playables {

COMPONENT(PlayablesTransitionController);

static constexpr float BACKGROUND_MOVE = 1.1f, CHARACTERS_COME = 1.5f, CHARACTERS_LEAVE = 1.2f, LINGER = 0.5f;     // seconds

void PlayablesTransitionController::Initialize() {
    if (!BeginInitialize()) return;
    Object().position.y = 0;
    _transitionAnimation->Initialize();
    Reset();
    // Needs _transitionAnimation initialized, as it stops it.
    DiableAnimations();
}

void PlayablesTransitionController::Reset() {
    _backgroundObject->SetWorldPosition(_backgroundStartPosition->WorldPosition());
    _charactersObjectsRoot->SetWorldPosition(_charactersStartPosition->WorldPosition());
}

void PlayablesTransitionController::LoadGameTransition() {
    DestroyTransition();
    const std::string name = _gameTransitionTable->GetSpecificTransitionName(Data::Manager::GameSession::LastCategoryEntered());
    // A category without an entry still gets the background, only without figures; hence the null
    // tests elsewhere.
    _currentGameTransition = name.empty() ? nullptr : PlayablesTransitionBuilder(_charactersObjectsRoot).BuildTransition(name);
    if (_currentGameTransition) _currentGameTransition->Initialize();
}

void PlayablesTransitionController::EnableAnimations() {
    _transitionAnimation->StartTransition();
    if (_currentGameTransition) _currentGameTransition->Play();
}

void PlayablesTransitionController::DiableAnimations() {
    _transitionAnimation->StopTransition();
    if (_currentGameTransition) _currentGameTransition->Stop();
}

void PlayablesTransitionController::DestroyTransition() {
    if (_currentGameTransition) _currentGameTransition->Object().Destroy();
    _currentGameTransition = nullptr;
}

void PlayablesTransitionController::ForwardTransition(const Handler<>& covered) {
    KivInput::Instance()->DisableInput(*this);
    Reset();
    LoadGameTransition();
    EnableAnimations();
    // A sequence still running would go on moving the same two objects.
    KillSequences();
    _isInForward = true;
    Sequence forward(*this);
    forward.Append(MoveTo(*_backgroundObject, _backgroundEndPosition->WorldPosition(), BACKGROUND_MOVE));
    // Joined, so both moves run together; the figures take 1.5 seconds against 1.1, and covered is
    // called when they have arrived.
    forward.Join(MoveTo(*_charactersObjectsRoot, _charactersPausePosition->WorldPosition(), CHARACTERS_COME).Ease(Ease::OutExpo));
    forward.OnDone([this, covered] {
        covered();
        // Given back only after covered has returned, so no input arrives while the next game is
        // being built.
        KivInput::Instance()->EnableInput(*this);
    });
    _forwardSequence = forward;
}

void PlayablesTransitionController::BackwardTransition(const Handler<>& uncovered) {
    _isInForward = false;
    KillSequences();
    const bool returns = _currentGameTransition && _currentGameTransition->IsBackToOriginalLocation();
    const Ref<SceneObject> way = returns ? _charactersStartPosition : _charactersUpwardPosition;
    Sequence backward(*this);
    // With the delay the background takes 0.5 + 1.1 = 1.6 seconds, longer than the figures' 1.2,
    // so it decides when uncovered is called.
    backward.Append(MoveTo(*_backgroundObject, _backgroundStartPosition->WorldPosition(), BACKGROUND_MOVE).Delay(LINGER));
    backward.Join(MoveTo(*_charactersObjectsRoot, way->WorldPosition(), CHARACTERS_LEAVE).Ease(returns ? Ease::Linear : Ease::InBack));
    backward.OnDone([this, uncovered] {
        uncovered();
        // Must come before DestroyTransition, which drops the figures that are stopped here.
        DiableAnimations();
        DestroyTransition();
    });
    _backwardSequence = backward;
}

void PlayablesTransitionController::KillSequences() {
    _forwardSequence.Kill();
    _backwardSequence.Kill();
}

}
