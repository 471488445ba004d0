/*
 * Reads dialogues from data and walks through them. Reading checks that each port names a node of
 * the same graph. Restart then triggers the entry, and each node triggers the next through
 * TriggerAllConnections, all within one call, until a chat makes itself Current or nothing
 * follows. AnswerQuestion goes on from that chat.
 */
#include "DialogueGraph.h"
#include "Chat.h"
#include "FlowNodes.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House::Dialogue {

ASSET(DialogueGraph);

// Data

/// The nodes of the graph that is being read.
static std::set<std::string> NAMES;

void Read(const ::Value& json, DialogueBaseNode::Port& port) {
    const auto add = [&](const ::Value& name) {
        if (!NAMES.contains(name.Text())) name.Fail("the dialogue has no such node");
        port.to.push_back(name.Text());
    };
    // A port may be a map with "PortName", a single name or a list of names; all end up as names
    // in port.to.
    if (const auto named = json.IsMap() ? json.Get("PortName") : std::nullopt) return add(*named);
    if (!json.IsList()) return add(json);
    for (std::size_t i = 0; i < json.Size(); ++i) add(json[i]);
}
void Write(Writer& writer, const DialogueBaseNode::Port& port) { ::Write(writer, port.to); }

void Read(const ::Value& json, DialogueGraph::Nodes& nodes) {
    NAMES.clear();
    // All names are gathered before a node is made, since a port may lead to a node further down
    // in the file.
    json.Each([](const std::string& name, const ::Value&) { NAMES.insert(name); });
    json.Each([&](const std::string& name, const ::Value& node) { Faults::Note([&] {
        const auto made = std::dynamic_pointer_cast<DialogueBaseNode>(node.MakePart());
        if (!made) node.Fail("'type' is no step of a dialogue");
        nodes.all.emplace_back(name, made);
    }); });
}
// Writes only how many nodes there are, not the nodes themselves.
void Write(Writer& writer, const DialogueGraph::Nodes& nodes) { writer.Whole(std::int64_t(nodes.all.size())); }

[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto&) {
    for (const std::string& file : World::Get().resources.List("dialogues", ".json"))
        Faults::Note([&] { World::Get().Load<DialogueGraph>(file.substr(0, file.rfind('.'))); });
});

// Walking

/// Steps that led to each other without anybody saying a word. So many go round in a ring, which ends here and is told once.
struct Walk {
    static constexpr int LONGEST = 500;
    int depth = 0, steps = 0;
};

void DialogueBaseNode::TriggerAllConnections(const Port& port) const {
    Walk& walk = The<Walk>();
    // Its deleter runs on every way out, even though the pointer is null. Only the outermost call
    // brings depth back to 0 and so resets the count for the next walk.
    const std::shared_ptr<void> end(nullptr, [&](void*) { if (--walk.depth == 0) walk.steps = 0; });
    ++walk.depth;
    for (const std::string& name : port.to) {
        // Equality reports the ring once, while the check below also ends the loops of the calls
        // still open. The 500th step is no longer triggered. Steps of side branches count too, not
        // just the depth.
        if (++walk.steps == Walk::LONGEST) Log::Error("the dialogue goes round and round at '" + name + "'", _graph->Path());
        if (walk.steps >= Walk::LONGEST) return;
        if (DialogueBaseNode* next = _graph->Find(name)) next->Trigger();
    }
}

void DialogueBaseNode::TriggerFirstConnection(const Port& port) const {
    if (!port.to.empty()) TriggerAllConnections({{port.to.front()}});
}

Answered DialogueBaseNode::ValueOf(const Port& port) const {
    // Only the first name counts; an empty port gives no value.
    const DialogueBaseNode* source = port.to.empty() ? nullptr : _graph->Find(port.to.front());
    return source ? source->GetValue() : std::nullopt;
}

void DialogueGraph::Restart() {
    Current = nullptr;
    // Every node needs its graph before the first one is triggered, because walking on looks up
    // names through _graph.
    for (const auto& [name, node] : _nodes.all) node->_graph = this;
    // The first Entry in the order of the file starts the dialogue; without one Current stays
    // null.
    for (const auto& [name, node] : _nodes.all)
        if (dynamic_cast<Entry*>(node.get())) return node->Trigger();
}

void DialogueGraph::AnswerQuestion(const ChatAnswer& answer) {
    // Current moves on only if the answer leads to another chat; otherwise it remains the chat
    // just answered.
    if (Current) Current->AnswerQuestion(answer);
}

DialogueBaseNode* DialogueGraph::Find(const std::string& node) const {
    const auto found = std::ranges::find(_nodes.all, node, &std::pair<std::string, std::shared_ptr<DialogueBaseNode>>::first);
    return found == _nodes.all.end() ? nullptr : found->second.get();
}

}
