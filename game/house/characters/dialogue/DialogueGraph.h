#pragma once
#include "Value.h"
#include "engine/data/Asset.h"

namespace KivoWorld::House::Dialogue {

class Chat;
class DialogueGraph;
struct ChatAnswer;

/// A step of a dialogue. It does its work at once and triggers those that its ports lead to, until a chat is reached or nothing follows.
class DialogueBaseNode : public Part {
public:
    /// Leads to nodes of the same graph, or names the one that a value comes from. In data a name, or a list of them; the editor's options
    /// say { "PortName": name }.
    struct Port { std::vector<std::string> to; };

    virtual void Trigger() = 0;
    /// What it tells those who ask for its value.
    virtual Answered GetValue() const { return std::nullopt; }
    virtual float GetNodePlayTime() const { return 0; }

    /// One after the other, each with all that follows from it.
    void TriggerAllConnections(const Port& port) const;
    void TriggerFirstConnection(const Port& port) const;

protected:
    /// Of the node that the port names.
    Answered ValueOf(const Port& port) const;
    DialogueGraph& Graph() const { return *_graph; }

private:
    friend class DialogueGraph;
    DialogueGraph* _graph = nullptr;                // which owns it

    BOOST_DESCRIBE_CLASS(DialogueBaseNode, (), (), (), ())
};
void Read(const ::Value& json, DialogueBaseNode::Port& port);
void Write(Writer& writer, const DialogueBaseNode::Port& port);

/// A talk with a character. It remembers for the run which of its lines came last.
class DialogueGraph : public Asset {
public:
    /// By name, in the order of the file.
    struct Nodes { std::vector<std::pair<std::string, std::shared_ptr<DialogueBaseNode>>> all; };

    Ref<Chat> Current;                              ///< what is said now

    /// From its entry to the first chat.
    void Restart();
    void AnswerQuestion(const ChatAnswer& answer);
    /// Null if it has none of that name.
    DialogueBaseNode* Find(const std::string& node) const;

private:
    Nodes _nodes;

    BOOST_DESCRIBE_CLASS(DialogueGraph, (), (), (), (_nodes))
};
void Read(const ::Value& json, DialogueGraph::Nodes& nodes);
void Write(Writer& writer, const DialogueGraph::Nodes& nodes);

}
