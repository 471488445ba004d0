#pragma once
#include "engine/core/Present.h"
#include "BubblesHandler.h"
#include "engine/text/Text.h"

namespace KivoWorld::House::Dialogue {

/// Plays the dialogues of the house, one at a time: a character says a line, and if there are answers to it the child taps one. It ends when
/// the talk does, when nobody answers, and when the character leaves the picture or has something else to do.
class RuntimeDialoguePlayer : public Component {
public:
    static constexpr int MAX_BUBBLE = 2;

    /// Null outside the house.
    static Ref<RuntimeDialoguePlayer> Instance() { return Present<RuntimeDialoguePlayer>::Get(); }
    static bool IsTalking() { return Instance() && Instance()->_isTalking; }
    /// Null while nobody talks.
    static Ref<ActorDecision> CurrentActor() { return Instance() ? Instance()->_actor : nullptr; }
    static Ref<DialogueGraph> CurrentGraph() { return IsTalking() ? Instance()->_graph : nullptr; }
    /// Zero once it shows something else.
    static Vec3 LastTappedBubblePosition();

    void LoadDialogueGraph(Ref<DialogueGraph> graph, ActorDecision& actor);
    /// In place of the one that runs, as if it were a part of it.
    void LoadSubGraph(Ref<DialogueGraph> graph);
    static void ExitDialogue();
    /// Only if this one talks.
    static void ExitDialogue(const ActorDecision& actor);
    void Exit();
    /// While it is not, no line follows another, and bubbles take no taps. Read the current node anew to go on.
    bool IsDialogueActive() const { return _isDialogueActive; }
    void SetDialogueActive(bool isActive);
    void ReadCurrentNode();
    void DoTapBubble(std::shared_ptr<const ChatAnswer> answer);

private:
    void OnCreate() override;
    void Begin(Ref<DialogueGraph> graph, ActorDecision& actor);
    void End();
    Routine DisplayNodeSequence();
    Routine DisplayBubbles(double delay);
    void TryPlayTimeline(Chat& chat);
    void LoadActorText(const std::string& text) const { if (_questionText) _questionText->Set(text); }
    void OnCameraMovingEnds(int floor);

    Ref<BubblesHandler> _bubblesHandler;
    Ref<Text> _questionText;                        // for what nobody speaks

    Ref<ActorDecision> _actor;
    Ref<DialogueGraph> _graph;
    std::shared_ptr<const ChatAnswer> _currentAnswer;
    Routine _displayNodeSequenceCoroutine, _waitToShowBubble;
    bool _isTalking = false, _isDialogueActive = false;

    BOOST_DESCRIBE_CLASS(RuntimeDialoguePlayer, (Component), (SetDialogueActive, ReadCurrentNode, Exit), (), (_bubblesHandler, _questionText))
};

}
