// Which way a dialogue goes.
#include "engine/core/Random.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/dialogue/Chat.h"
#include "game/shell/catalogue/GameSession.h"
#include "tests/game/playables/Bench.h"

using namespace KivoWorld;
using namespace KivoWorld::House::Dialogue;

// Builds small dialogue graphs from JSON held in memory and checks which line comes out at the
// end. Each test passes the nodes it needs to Graph, which wraps them into a DialogueGraph under a
// new name and loads it. Say then starts that graph over and reads the text of the node where it
// stops. Because every reading begins with a restart, whatever changes between two readings must
// lie outside the position in the graph: a global variable, the last game played or the random
// choice. The last test needs no text and listens for the messages that a graph sends.
class Dialogues : public Bench {
protected:
    // The argument is the inside of the "nodes" object, without its braces. The counter goes up
    // before it is used, so two graphs of one test never share a resource name. Load gets the name
    // without ".json", while the text is stored with it.
    Ref<DialogueGraph> Graph(const std::string& nodes) {
        const std::string name = "dialogues/case" + std::to_string(++made);
        world.resources.memory[name + ".json"] = R"({ "type": "DialogueGraph", "nodes": { )" + nodes + " } }";
        return world.Load<DialogueGraph>(name);
    }
    /// What is said after a new beginning.
    static std::string Say(DialogueGraph& graph) {
        // Restart may run through without stopping at a line, and then there is no current node to
        // read.
        graph.Restart();
        return graph.Current ? graph.Current->text : "";
    }
};

struct Comparison {
    const char* reference;
    // No value means that the variable is not set at all, which is another case than a value that
    // compares as less.
    std::optional<GlobalVariables::Value> value;
    const char* way;
};

TEST_F(Dialogues, CompareWhatTheyKnow) {
    const std::string text = "b";
    // The way tells how the variable stands to the reference, not the other way round: 3 against 5
    // is "less". Against the whole number 5 a fraction counts as its nearest whole number, so 5.4
    // is equal and 5.6 is greater, while against 0.5 the fraction itself counts. Text is read as a
    // number where it can be, so "7" is greater than 5. A value that does not fit the reference,
    // such as "abc" against 5 or 1 against true, comes out as "less".
    const Comparison cases[] = {
        {"5", 5, "equal"}, {"5", 3, "less"}, {"5", 7, "greater"}, {"5", std::nullopt, "null"}, {"5", 5.4f, "equal"}, {"5", 5.6f, "greater"},
        {"5", std::string("7"), "greater"}, {"5", std::string("abc"), "less"}, {"1", true, "equal"},
        {"0.5", 0.5f, "equal"}, {"0.5", 1, "greater"}, {"0.5", 0.25f, "less"},
        {"true", true, "equal"}, {"true", false, "less"}, {"true", 1, "less"},
        {"\"b\"", text, "equal"}, {"\"b\"", std::string("a"), "less"}, {"\"b\"", std::string("c"), "greater"}, {"\"b\"", 2, "less"}, {"\"\"", std::string(), "equal"},
    };
    for (const Comparison& one : cases) {
        // The counter only moves inside Graph, so every round asks for a variable of its own.
        // Under a shared name the "null" case would find what an earlier case had set.
        const std::string name = "fact" + std::to_string(made);
        if (one.value) GlobalVariables::Set(name, *one.value);
        const auto graph = Graph(R"("Start": { "type": "Entry", "EntryNode": "Which" }, "Fact": { "type": "GlobalVariables", "variableName": ")" + name + R"(" },
            "Which": { "type": "Comparer", "value": "Fact", "reference": )" + one.reference + R"(, "lessThan": "L", "equalTo": "E", "greaterThan": "G", "nullValue": "N" },
            "L": { "type": "Chat", "text": "less" }, "E": { "type": "Chat", "text": "equal" }, "G": { "type": "Chat", "text": "greater" }, "N": { "type": "Chat", "text": "null" })");
        EXPECT_EQ(Say(*graph), one.way) << one.reference << ", case " << made;
    }
}

TEST_F(Dialogues, DrawTheirLines) {
    const std::string chats = R"("Start": { "type": "Entry", "EntryNode": "Which" }, "A": { "type": "Chat", "text": "a" }, "B": { "type": "Chat", "text": "b" }, "C": { "type": "Chat", "text": "c" },
        "Which": { "type": "RandomSelector", "output": "C", "Options": )";
    // Each entry pairs the options with the number of different lines they can give. An empty list
    // still gives one, the "c" behind "output". Options may be plain names or objects with a
    // PortName.
    for (const auto& [options, kinds] : std::map<std::string, std::size_t>{{"[]", 1}, {R"(["A"])", 1}, {R"(["A", "B"])", 2}, {R"(["A", "B", "C"])", 3},
                                                                                  {R"([{ "PortName": "A" }, { "PortName": "B" }])", 2}}) {
        const auto graph = Graph(chats + options + " }");
        std::set<std::string> all;
        std::string last;
        // A hundred draws make it practically certain that each option turns up, so the count
        // below does not hang on luck.
        for (int i = 0; i < 100; ++i) {
            const std::string said = Say(*graph);
            // With two or more options no line may come twice in a row. A single option has to
            // repeat itself, so it is let off.
            EXPECT_TRUE(kinds == 1 || said != last) << options;
            all.insert(last = said);
        }
        EXPECT_EQ(all.size(), kinds) << options;
    }
}

TEST_F(Dialogues, GoWhereTheLastGameLeads) {
    const auto graph = Graph(R"("Start": { "type": "Entry", "EntryNode": "Which" }, "A": { "type": "Chat", "text": "a" }, "B": { "type": "Chat", "text": "b" }, "C": { "type": "Chat", "text": "c" },
        "Else": { "type": "Chat", "text": "else" }, "None": { "type": "Chat", "text": "none" }, "Which": { "type": "GameSwitch", "others": "Else", "NoSession": "None",
            "games": { "instanceInput_17": "A", "instanceInput_18": "B", "GameColors": "C" } })");
    // The number in a port's name need not be the number of the type: 17 leaves through
    // instanceInput_17, but 19 through instanceInput_18. Type 9 goes by its name, GameColors, and
    // 20 has no port here and takes "others".
    for (const auto& [type, way] : std::map<int, const char*>{{17, "a"}, {19, "b"}, {9, "c"}, {20, "else"}}) {
        Data::Manager::GameSession::LastMiniGamePlayed().emplace().Type = Data::MinigameType(type);
        EXPECT_EQ(Say(*graph), way) << type;
        // The first reading uses up the record of the last game, so the same graph now goes by
        // NoSession.
        EXPECT_EQ(Say(*graph), "none") << "it counts once";
    }
}

TEST_F(Dialogues, EndWhereTheyGoRound) {
    const auto ring = Graph(R"("Start": { "type": "Entry", "EntryNode": "One" }, "One": { "type": "Relay", "Output": "Two" }, "Two": { "type": "Relay", "Output": ["One", "Said"], "Multicast": true },
        "Said": { "type": "Chat", "text": "still here" })");
    // One leads to Two and Two back to One, so the check is that this call returns at all. What it
    // says is left open.
    Say(*ring);
    EXPECT_EQ(Say(*Graph(R"("Start": { "type": "Entry", "EntryNode": "Said" }, "Said": { "type": "Chat", "text": "the next" })")), "the next");
}

TEST_F(Dialogues, MakeEachEventHappenBeforeAnyComesAgain) {
    // The place of an entry in this list is the EventId by which the graph below calls it: 0, 1
    // and 2.
    world.resources.memory["data/event_database.json"] = R"({ "type": "PeriodicEventDatabase", "Database": [ { "Entries": [
        { "EventType": "Forward", "MessageID": "DES_LookAtMe" }, { "EventType": "Forward", "MessageID": "DES_CloseCloset" }, { "EventType": "Forward", "MessageID": "DES_ClosetIsClosed" } ] } ] })";
    const auto graph = Graph(R"("Start": { "type": "Entry", "EntryNode": "Some" }, "Some": { "type": "TriggerEvent", "Events": [ { "EventId": 0 }, { "EventId": 1 }, { "EventId": 2 } ] })");
    using namespace KivoWorld::Core::Messaging;
    struct Ear : Tracked {
        std::string heard;
        void A(Ref<Tracked>) { heard += 'a'; }
        void B(Ref<Tracked>) { heard += 'b'; }
        void C(Ref<Tracked>) { heard += 'c'; }
    } ear;
    MessageCenter::Instance().AddEventListener(MessageID::DES_LookAtMe, &ear, &Ear::A, MessageReceiverID::DES_MESSAGE);
    MessageCenter::Instance().AddEventListener(MessageID::DES_CloseCloset, &ear, &Ear::B, MessageReceiverID::DES_MESSAGE);
    MessageCenter::Instance().AddEventListener(MessageID::DES_ClosetIsClosed, &ear, &Ear::C, MessageReceiverID::DES_MESSAGE);
    for (int round = 0; round < 20; ++round) {
        // Each restart sends one of the three events, so three restarts make up one full round.
        for (int i = 0; i < 3; ++i) graph->Restart();
        // The order within a round is free. After sorting, "cab" passes as "abc", while a repeated
        // event such as "aab" does not.
        std::ranges::sort(ear.heard);
        // The exchange also empties the record, so that each of the twenty rounds is judged alone.
        EXPECT_EQ(std::exchange(ear.heard, {}), "abc");
    }
}
