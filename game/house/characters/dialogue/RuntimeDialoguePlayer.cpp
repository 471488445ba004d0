/*
 * Plays one dialogue graph at a time for one actor. Begin stores both and starts a coroutine for
 * the graph's current node, which plays the line, offers bubbles if there are answers, waits, and
 * moves the graph on. A line without answers leads straight to the next reading, while a question
 * waits for DoTapBubble or for its time to run out. End is the silent clean-up shared by loading
 * and leaving, and Exit adds the message that the talk is over.
 */
#include "RuntimeDialoguePlayer.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/shell/languages/SpokenLine.h"

namespace KivoWorld::House::Dialogue {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(RuntimeDialoguePlayer);

void RuntimeDialoguePlayer::OnCreate() {
    // A second player removes itself before it registers, so Instance() and the camera listener
    // stay with the first.
    if (Instance()) return Object().Destroy();
    Present<RuntimeDialoguePlayer>::Is(*this);
    MessageCenter::Instance().AddEventListener(MessageID::Gameplay_CameraMovingEnds, this, &RuntimeDialoguePlayer::OnCameraMovingEnds);
}

Vec3 RuntimeDialoguePlayer::LastTappedBubblePosition() { return Instance() ? Instance()->_bubblesHandler->BubblePosition(Instance()->_currentAnswer) : Vec3(0); }

void RuntimeDialoguePlayer::OnCameraMovingEnds(int) {
    if (_isTalking && _actor && !_actor->Bridge()->IsIn(VisibilityZone::CAMERA)) Exit();
}

// From graph to graph

void RuntimeDialoguePlayer::LoadDialogueGraph(Ref<DialogueGraph> graph, ActorDecision& actor) {
    End();                                          // another one may be in the middle of it
    Begin(graph, actor);
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_DialogueStarted);
}

void RuntimeDialoguePlayer::LoadSubGraph(Ref<DialogueGraph> graph) {
    // End clears _actor, so it is copied first to carry the same speaker over. If nobody talks,
    // the sub graph is not begun, and a swap sends neither a start nor an end message.
    const auto actor = _actor;
    End();
    if (actor) Begin(graph, *actor);
}

void RuntimeDialoguePlayer::Begin(Ref<DialogueGraph> graph, ActorDecision& actor) {
    _actor = actor;
    _bubblesHandler->ReceiveActor(actor);
    _isTalking = true;
    _graph = graph;
    _graph->Restart();
    _isDialogueActive = true;
    ReadCurrentNode();
}

void RuntimeDialoguePlayer::ExitDialogue() {
    if (const auto player = Instance()) player->Exit();
}

void RuntimeDialoguePlayer::ExitDialogue(const ActorDecision& actor) {
    // Without a talk the current actor is null and matches no address, so Instance() is only used
    // when it exists.
    if (CurrentActor().Get() == &actor) Instance()->Exit();
}

void RuntimeDialoguePlayer::Exit() {
    if (!_isTalking) return;
    End();
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_DialogueEnds);
}

void RuntimeDialoguePlayer::End() {
    if (!_isTalking) return;
    if (_actor) {
        _actor->Bridge()->StopTimeline();
        _actor->Bridge()->InteruptVoice();
    }
    _actor = nullptr;
    _currentAnswer = nullptr;
    _isTalking = false;
    LoadActorText("");
    _displayNodeSequenceCoroutine.Stop();
    _waitToShowBubble.Stop();
    SetDialogueActive(true);                        // or its bubbles would stay
    _bubblesHandler->ExplodeAll(true);
    // Set directly, not through SetDialogueActive, which would also switch the bubble handler off.
    // Begin raises only this flag and would not switch it on again.
    _isDialogueActive = false;
}

// From chat to chat

void RuntimeDialoguePlayer::SetDialogueActive(bool isActive) {
    if (_isDialogueActive == isActive) return;
    _isDialogueActive = isActive;
    _bubblesHandler->SetActive(isActive);
}

void RuntimeDialoguePlayer::ReadCurrentNode() {
    if (!_isTalking || !_isDialogueActive) return;
    _displayNodeSequenceCoroutine.Stop();
    _displayNodeSequenceCoroutine = Start(DisplayNodeSequence());
}

Routine RuntimeDialoguePlayer::DisplayNodeSequence() {
    _waitToShowBubble.Stop();
    // Remembered to notice at the end whether another graph has taken over meanwhile.
    const Ref<DialogueGraph> graph = _graph;
    const Ref<Chat> chat = graph->Current;
    if (!chat) {                                    // it led nowhere: nobody would ever end it
        // Leaving a frame later keeps the end message from overtaking the start message, which
        // LoadDialogueGraph sends after Begin.
        AWAIT(NextFrame());
        Exit();
        co_return;
    }
    if (chat->Delay > 0) AWAIT(Seconds(chat->Delay));
    TryPlayTimeline(*chat);
    const bool isQuestion = !chat->AvailableAnswers().empty();
    // Runs beside the wait below: with a bubble delay of 1 and a play time of 3, the answers are
    // due after 1 second and the time to answer is up after 3.
    if (isQuestion) _waitToShowBubble = Start(DisplayBubbles(chat->BubbleDelay));
    AWAIT(Seconds(chat->GetNodePlayTime()));
    if (isQuestion) {
        chat->TriggerOutNode();
        co_return;
    }
    chat->AnswerQuestionWithFirstEntry();
    // If answering has loaded another graph, its Begin has already read the first node, and
    // reading here would start that node over.
    if (_graph == graph) ReadCurrentNode();
}

// A timeline goes before a spoken line. The text is written out only if there is no voice line and
// the timeline has neither "Lines" nor "Voice". A failure to play is logged and goes no further,
// so the node sequence still runs on to its next step.
void RuntimeDialoguePlayer::TryPlayTimeline(Chat& chat) {
    ActorBridge& body = *_actor->Bridge();
    const auto timeline = chat.GetLocalizedPlayable();
    const auto line = timeline ? nullptr : Core::Localization::SpokenLine(chat.text);
    const bool isSpoken = line || (timeline && (timeline->Has("Lines") || timeline->Has("Voice")));
    if (!isSpoken) LoadActorText(chat.text);
    try {
        if (timeline) body.PlayTimeline(timeline);
        else if (line) body.PlayVoice(line);
        if (!chat.gesture.empty()) body.SetAnimationBool(chat.gesture, true);
    } catch (const std::exception& problem) {
        Log::Error("Error while playing " + chat.text + " in " + _graph->Path() + ": " + problem.what());
    }
}

Routine RuntimeDialoguePlayer::DisplayBubbles(double delay) {
    AWAIT(Seconds(delay));
    // The talk may have ended or moved on during the delay, so its state is checked again.
    if (_isTalking && _graph->Current)
        _bubblesHandler->DisplayBubbles(Core::Helpers::Extensions::ListExtensions::RandomEntries(_graph->Current->AvailableAnswers(), MAX_BUBBLE));
}

void RuntimeDialoguePlayer::DoTapBubble(std::shared_ptr<const ChatAnswer> answer) {
    // Stored before the graph reacts, so that whatever the answer sets off can ask for
    // LastTappedBubblePosition.
    _currentAnswer = std::move(answer);
    _graph->AnswerQuestion(*_currentAnswer);
    ReadCurrentNode();
}

}
