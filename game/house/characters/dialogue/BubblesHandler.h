#pragma once
#include "DialogueBubble.h"
#include "game/core/helpers/Chance.h"
#include "game/presentation/sound/SoundTriggers.h"

namespace KivoWorld::House { class ActorDecision; }

namespace KivoWorld::House::Dialogue {

class RuntimeDialoguePlayer;

/// The two bubbles beside whoever talks.
class BubblesHandler : public Component {
public:
    static constexpr double BLOCK_INPUT_AFTER_CLOSING_BUBBLES = 0.5;

    /// From now on they stay beside this character.
    void ReceiveActor(ActorDecision& actor);
    /// One or two.
    void DisplayBubbles(const std::vector<ChatAnswer>& answers);
    /// The child has tapped it.
    void ReceiveBubbleAnswer(DialogueBubble& bubble);
    /// Returns the seconds that it takes. Cancelled: nobody waits for an answer any more.
    float ExplodeAll(bool isCancelled);
    void ForceHideAll();
    /// Whether the child's taps count.
    bool AreBubblesActive() const { return _activeBubbles; }
    void SetActive(bool isActive);
    /// Where the bubble with that answer is; zero if none has it.
    Vec3 BubblePosition(const std::shared_ptr<const ChatAnswer>& answer) const;

private:
    void OnCreate() override;
    void OnStart() override { ForceHideAll(); }
    void OnUpdate() override;
    /// How far buttons reach into the picture there, from its left (-1) or its right edge (1).
    float Covered(float edge, int side) const;
    Routine WaitForAnswer();
    void UnblockInput();
    void ReportBubbleEvent(const ChatAnswer* tapped) const;

    Presentation::SoundInfoReference _soundPopping;
    Ref<DialogueBubble> _leftBubble, _rightBubble;
    Ref<RuntimeDialoguePlayer> _dialoguePlayer;
    Core::Helpers::MinMaxRange _explosionDelay{0.05f, 0.2f};        // of the one that was not tapped
    float _waitBeforeCancelDialogue = 10;

    Ref<SceneObject> _actor;
    int _actorId = -1;
    float _fromLeft = 0, _fromRight = 0;            // covered
    Routine _cancelDialogueCoroutine;
    bool _activeBubbles = true;

    BOOST_DESCRIBE_CLASS(BubblesHandler, (Component), (ForceHideAll), (), (_soundPopping, _leftBubble, _rightBubble, _dialoguePlayer, _explosionDelay, _waitBeforeCancelDialogue))
};

}
