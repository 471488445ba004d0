#pragma once
#include "DialogueGraph.h"
#include "game/core/helpers/Chance.h"
#include "game/shell/data/ContentTypes.h"

// Nodes that say which way a dialogue goes.
namespace KivoWorld::House::Dialogue {

/// Where it begins.
class Entry : public DialogueBaseNode {
    void Trigger() override { TriggerFirstConnection(EntryNode); }

    Port EntryNode;

    BOOST_DESCRIBE_CLASS(Entry, (DialogueBaseNode), (), (), (EntryNode))
};

/// Where it ends, whoever talks.
class Exit : public DialogueBaseNode {
    void Trigger() override;

    BOOST_DESCRIBE_CLASS(Exit, (DialogueBaseNode), (), (), ())
};

/// Goes on with another dialogue of the same character.
class SubDialogue : public DialogueBaseNode {
    void Trigger() override;

    std::string SubDialogueGraph;                   // a name, since dialogues may lead to each other

    BOOST_DESCRIBE_CLASS(SubDialogue, (DialogueBaseNode), (), (), (SubDialogueGraph))
};

/// Compares a value with its own, "reference".
class Comparer : public DialogueBaseNode {
    void Trigger() override;

    Port value, lessThan, equalTo, greaterThan, nullValue;
    Port ELSE;                                      // graphs have it; nothing leads there
    Dialogue::Value reference;

    BOOST_DESCRIBE_CLASS(Comparer, (DialogueBaseNode), (), (), (value, lessThan, equalTo, greaterThan, nullValue, ELSE, reference))
};

/// Asks what the game knows of the child; all but Predicate are answered with no.
class ConditionSelection : public DialogueBaseNode {
    enum class GameCheck { FirstTimeOpenApp = 0, ComeBackFromGame = 1, PlayedFeedFishBefore = 2, IsKidSkillVeryLow = 3, Predicate = 1000 };
    BOOST_DESCRIBE_NESTED_ENUM(GameCheck, FirstTimeOpenApp, ComeBackFromGame, PlayedFeedFishBefore, IsKidSkillVeryLow, Predicate)

    void Trigger() override { TriggerAllConnections(TryCondition() ? pass : fail); }
    bool TryCondition() const;

    Port predicate, pass, fail;
    GameCheck Condition{};

    BOOST_DESCRIBE_CLASS(ConditionSelection, (DialogueBaseNode), (), (), (predicate, pass, fail, Condition))
};

/// Whether a value is true, or a number other than 0.
class Predicator : public DialogueBaseNode {
    void Trigger() override { TriggerAllConnections(TryCondition() ? pass : fail); }
    bool TryCondition() const;

    Port value, pass, fail;

    BOOST_DESCRIBE_CLASS(Predicator, (DialogueBaseNode), (), (), (value, pass, fail))
};

class PredAlwaysTRUE : public DialogueBaseNode {
    void Trigger() override { TriggerAllConnections(output); }
    Answered GetValue() const override { return true; }

    Port output;

    BOOST_DESCRIBE_CLASS(PredAlwaysTRUE, (DialogueBaseNode), (), (), (output))
};

/// Knows a fact by name, of whatever type that is.
class GlobalVariablesNode : public DialogueBaseNode {
    void Trigger() override { TriggerAllConnections(output); }
    Answered GetValue() const override { return GlobalVariables::Get(variableName); }

    std::string variableName;
    ValueType variableType{};                       // the editor keeps it here
    Port output;

    BOOST_DESCRIBE_CLASS(GlobalVariablesNode, (DialogueBaseNode), (), (), (variableName, variableType, output))
};

class SetGlobalVariable : public DialogueBaseNode {
    void Trigger() override;

    std::string variableName;
    Dialogue::Value value;
    Port output;

    BOOST_DESCRIBE_CLASS(SetGlobalVariable, (DialogueBaseNode), (), (), (variableName, value, output))
};

/// One of its options by chance, never the same twice in a row.
class RandomSelector : public DialogueBaseNode {
    void Trigger() override;

    std::vector<Port> Options;
    Port output;                                    // if there are none
    Core::Helpers::NeverTwice _draw;

    BOOST_DESCRIBE_CLASS(RandomSelector, (DialogueBaseNode), (), (), (Options, output))
};

/// Only passes on, to one or to all.
class Relay : public DialogueBaseNode {
    void Trigger() override;

    bool Multicast = false, Print = false;
    std::string Message;
    Port Output;

    BOOST_DESCRIBE_CLASS(Relay, (DialogueBaseNode), (), (), (Multicast, Print, Message, Output))
};

/// Goes where the game played last leads, once.
class GameSwitch : public DialogueBaseNode {
public:
    /// In data a type of game by name, or as the editor numbers its ports: it leaves no gap for the number that no type has.
    struct Games { std::map<Data::MinigameType, Port> all; };
    static constexpr std::string_view PORT_NAME = "instanceInput_";
    static constexpr int SKIPPED_ENUM_VALUE = 18;

private:
    void Trigger() override;

    Games games;
    Port others;                                    // all that have no way of their own
    Port NoSession;

    BOOST_DESCRIBE_CLASS(GameSwitch, (DialogueBaseNode), (), (), (games, others, NoSession))
};
void Read(const ::Value& json, GameSwitch::Games& games);
void Write(Writer& writer, const GameSwitch::Games& games);

class DebugLog : public DialogueBaseNode {
    void Trigger() override;

    std::string tag = "NodeDebugLog";
    Port value;

    BOOST_DESCRIBE_CLASS(DebugLog, (DialogueBaseNode), (), (), (tag, value))
};

}
