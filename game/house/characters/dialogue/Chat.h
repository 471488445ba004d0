#pragma once
#include "DialogueGraph.h"
#include "game/shell/data/ContentTypes.h"
#include "game/shell/databases/LocalizedTimeline.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::House::Dialogue {

/// What the child can say to a line: a picture in a bubble.
struct ChatAnswer {
    enum class AnswerType { Other = 0, Playable = 1 };
    BOOST_DESCRIBE_NESTED_ENUM(AnswerType, Other, Playable)

    std::string text;                               ///< its name in reports
    VectorImage icon;
    DialogueBaseNode::Port port, portName;          ///< where it leads; the editor says it by the second
    AnswerType answerType{};
    Data::MinigameType minigameType{};              ///< of a playable one, which is offered only while that can be played
    BOOST_DESCRIBE_CLASS(ChatAnswer, (), (text, icon, port, portName, answerType, minigameType), (), ())
};

/// A line of the character, and the answers to it.
class Chat : public DialogueBaseNode {
public:
    using Timelines = std::vector<Database::Base::LocalizedTimeline>;

    /// A spoken line, "house/hungry", or if nobody speaks it the words that are shown.
    std::string text;
    Timelines Timeline;                             ///< in place of the line alone
    float Length = 0.5f;                            ///< seconds after it has been said
    float BubbleDelay = 0.5f;                       ///< from its beginning to its answers
    float Delay = 0;                                ///< before it begins
    std::string gesture;                            ///< a movement that goes with it: a trigger of the character's machine

    void Trigger() override { Graph().Current = this; }
    float GetNodePlayTime() const override;

    const std::vector<ChatAnswer>& AvailableAnswers();
    void AnswerQuestion(const ChatAnswer& answer) { TriggerAllConnections(answer.port.to.empty() ? answer.portName : answer.port); }
    void AnswerQuestionWithFirstEntry();
    void TriggerOutNode() { TriggerAllConnections(output); }
    /// In the game's language, else in the one that stands in for it; null if there is none.
    Ref<::Timeline> GetLocalizedPlayable() const;

private:
    Port output;
    int LanguageSelected = 0, ActorId = 0;          // the editor keeps them here
    std::vector<ChatAnswer> answers;
    std::vector<ChatAnswer> _availableAnswers;

    BOOST_DESCRIBE_CLASS(Chat, (DialogueBaseNode), (text, Timeline, Length, BubbleDelay, Delay, gesture), (), (output, LanguageSelected, ActorId, answers))
};

}
