/*
 * Shows up to two answers as bubbles beside an actor and passes on the child's choice.
 * ReceiveActor says whom to follow, and OnUpdate keeps the pair beside that actor but inside the
 * picture. DisplayBubbles fills the bubbles and starts a wait, which ends either with a tap in
 * ReceiveBubbleAnswer or by itself in WaitForAnswer. Both clear _activeBubbles through SetActive,
 * so whichever comes first shuts out the other.
 */
#include "BubblesHandler.h"
#include "RuntimeDialoguePlayer.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"
#include "game/core/helpers/CameraExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/shell/analytics/AnalyticsActorBehavior.h"

namespace KivoWorld::House::Dialogue {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(BubblesHandler);

static constexpr float ROOM = 3.4f, LEAST_ROOM = 2.85f;          // units that the bubbles take to each side, and beside a button
static constexpr float WIDEST = 3, STEP = 0.1f, RADIUS = 1;       // of what may cover them; of a bubble

void BubblesHandler::OnCreate() { MessageCenter::Instance().AddEventListener(MessageID::Gameplay_CameraChangedFloor, this, &BubblesHandler::ForceHideAll); }
void BubblesHandler::ReceiveActor(ActorDecision& actor) {
    const Ref<SceneObject> before = std::exchange(_actor, actor.Object());
    if (before != _actor) ForceHideAll();               // or they would burst beside the wrong one
    _actorId = actor.Bridge()->ActorId();
    OnUpdate();
}

void BubblesHandler::OnUpdate() {
    if (!_actor) return;
    using namespace Core::Helpers::Extensions;
    Vec3 at = _actor->WorldPosition();
    // With the edge at -5 and nothing covered, max(3.4, 0 + 2.85) keeps the pair right of -1.6. A
    // button that reaches 1 inwards gives 3.85, so the limit moves to -1.15. Covered space matters
    // only beyond 0.55.
    const float left = CameraExtensions::GetWorldLeftEdge(*Camera::Main(), at.z, 0).x + std::max(ROOM, _fromLeft + LEAST_ROOM);
    const float right = CameraExtensions::GetWorldRightEdge(*Camera::Main(), at.z, 0).x - std::max(ROOM, _fromRight + LEAST_ROOM);
    // std::clamp must not get a lower bound above the upper one, so a picture too narrow for both
    // margins puts the pair in its middle.
    at.x = left < right ? std::clamp(at.x, left, right) : (left + right) / 2;       // also beside one who stands at the edge both can be tapped
    Object().SetWorldPosition(at);
}

float BubblesHandler::Covered(float edge, int side) const {
    const Vec3 middle = _leftBubble->Object().WorldPosition();
    float reach = 0;
    // Goes inwards from the edge at three heights and keeps the last hit instead of stopping at
    // the first gap. A button that stands a little off the edge thus counts together with the
    // space before it.
    for (float in = 0; in < WIDEST; in += STEP)
        for (const float up : {-RADIUS, 0.0f, RADIUS})
            if (The<Stage>().At(Vec2(Camera::Main()->ToScreen({edge - float(side) * in, middle.y + up, middle.z})))) reach = in;
    return reach;
}

void BubblesHandler::SetActive(bool isActive) {
    _activeBubbles = isActive;
    for (const auto& one : {_leftBubble, _rightBubble}) isActive ? one->EnableBubbleCollider() : one->DisableBubbleCollider();
}

void BubblesHandler::DisplayBubbles(const std::vector<ChatAnswer>& answers) {
    SetActive(true);
    const float z = Object().WorldPosition().z;
    // Both widths are measured before OnUpdate, which needs them to place the pair.
    _fromLeft = Covered(Core::Helpers::Extensions::CameraExtensions::GetWorldLeftEdge(*Camera::Main(), z, 0).x, -1);
    _fromRight = Covered(Core::Helpers::Extensions::CameraExtensions::GetWorldRightEdge(*Camera::Main(), z, 0).x, 1);
    OnUpdate();
    const Ref<DialogueBubble> bubbles[] = {_leftBubble, _rightBubble};
    for (std::size_t i = 0; i < std::min(answers.size(), std::size(bubbles)); ++i) {
        // Each bubble gets its own copy, so it does not depend on the caller's list, which
        // Chat::AvailableAnswers refills. Answers after the second are left out.
        bubbles[i]->Initialize(std::make_shared<const ChatAnswer>(answers[i]), *this);
        bubbles[i]->ShowBubble();
    }
    _cancelDialogueCoroutine.Stop();
    _cancelDialogueCoroutine = Start(WaitForAnswer());
}

Routine BubblesHandler::WaitForAnswer() {
    AWAIT(Seconds(_waitBeforeCancelDialogue));
    // Passes false because true would stop _cancelDialogueCoroutine, the very routine that runs
    // here. The pop is over before the dialogue ends.
    AWAIT(Seconds(ExplodeAll(false)));
    RuntimeDialoguePlayer::ExitDialogue();
    ReportBubbleEvent(nullptr);
}

void BubblesHandler::ReceiveBubbleAnswer(DialogueBubble& bubble) {
    if (!_activeBubbles) return;
    SetActive(false);
    // A second tap, meant for the other bubble, must not reach what lies behind it.
    KivInput::Instance()->DisableInput(Ref<Tracked>(*this));
    After(BLOCK_INPUT_AFTER_CLOSING_BUBBLES, this, &BubblesHandler::UnblockInput, Clock::Real);
    _cancelDialogueCoroutine.Stop();
    for (const auto& one : {_leftBubble, _rightBubble}) one->ExplodeBubble(one == Ref(bubble) ? 0 : _explosionDelay.GetRandomValue());
    // Holds a share of the answer, because ReportBubbleEvent still reads it after DoTapBubble.
    const auto answer = bubble.Answer();
    _dialoguePlayer->DoTapBubble(answer);
    _soundPopping.Play();
    ReportBubbleEvent(answer.get());
}

void BubblesHandler::UnblockInput() { KivInput::Instance()->EnableInput(Ref<Tracked>(*this)); }

float BubblesHandler::ExplodeAll(bool isCancelled) {
    if (isCancelled) _cancelDialogueCoroutine.Stop();
    // Bubbles that are already answered or popped are not popped again, and the caller has nothing
    // to wait for.
    if (!_activeBubbles) return 0;
    SetActive(false);
    _leftBubble->ExplodeBubble(0);
    _rightBubble->ExplodeBubble(0);
    return std::max(_leftBubble->TapAnimatorDuration(), _rightBubble->TapAnimatorDuration());
}

// Leaves _activeBubbles and the wait alone, so a running wait still ends the dialogue when its
// time is up.
void BubblesHandler::ForceHideAll() {
    _leftBubble->HideBubble();
    _rightBubble->HideBubble();
}

Vec3 BubblesHandler::BubblePosition(const std::shared_ptr<const ChatAnswer>& answer) const {
    // Compares pointers, so an equal answer in another copy is not found.
    for (const auto& one : {_leftBubble, _rightBubble})
        if (answer && one->Answer() == answer) return one->Object().WorldPosition();
    return Vec3(0);
}

/// What an answer is called in reports.
static std::string NameOf(const ChatAnswer& answer) { return answer.text.empty() ? answer.icon.substr(answer.icon.rfind('/') + 1) : answer.text; }

void BubblesHandler::ReportBubbleEvent(const ChatAnswer* tapped) const {
    using namespace Analytics;
    const auto left = _leftBubble->Answer(), right = _rightBubble->Answer();
    if (!left || !right || !Object().IsActive()) return;
    const std::string click = !tapped ? "NotClick" : tapped->icon == left->icon ? "LeftAction" : tapped->icon == right->icon ? "RightAction" : "NotClick";
    // Without a text, NameOf takes what follows the last slash of the icon: "food/apple" gives
    // "apple". If there is no slash, npos + 1 is 0 and the whole name stays.
    AnalyticsActorBehavior::LogDialogue(_actorId, NameOf(*left), NameOf(*right), click);
    AnalHelper::Log(AnalEvent::Suggestion_Action, {{AnalParam::BubbleLeftAction, NameOf(*left)}, {AnalParam::BubbleRightAction, NameOf(*right)}, {AnalParam::BubbleClick, click}},
                    AnalyticsType::Flurry | AnalyticsType::Localytics | AnalyticsType::EngineAnalytics);
}

}
