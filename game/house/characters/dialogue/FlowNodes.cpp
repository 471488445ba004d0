/*
 * Holds the steps that choose a dialogue's way. Trigger does a node's work and then passes control
 * to the port it picked, while values are fetched the other way, by asking the node that a port
 * names through ValueOf. A node that triggers no port ends its branch.
 */
#include "FlowNodes.h"
#include "Condition.h"
#include "RuntimeDialoguePlayer.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include "game/shell/catalogue/GameSession.h"

namespace KivoWorld::House::Dialogue {

COMPONENT(Condition);
BASE(DialogueBaseNode);
PART(Entry);
PART(Exit);
PART(SubDialogue);
PART(Comparer);
PART(ConditionSelection);
PART(Predicator);
PART(PredAlwaysTRUE);
PART(SetGlobalVariable);
PART(RandomSelector);
PART(Relay);
PART(GameSwitch);
PART(DebugLog);
// In data the node is called "GlobalVariables", a name that the code uses for the store of the
// variables.
[[maybe_unused]] static const bool IS_VARIABLE_REGISTERED = Register<GlobalVariablesNode>("GlobalVariables");

void Exit::Trigger() { RuntimeDialoguePlayer::ExitDialogue(); }

void SubDialogue::Trigger() {
    const auto next = World::Get().TryLoad<DialogueGraph>(SubDialogueGraph);
    const auto player = RuntimeDialoguePlayer::Instance();
    // No port follows, so if the graph or the player is missing the walk just ends here.
    if (next && player) player->LoadSubGraph(next);
}

void Comparer::Trigger() {
    if (value.to.empty()) return Log::Error("Value port is not connected.", Graph().Path());
    const Answered v = ValueOf(value);
    if (!v) return TriggerAllConnections(nullValue);
    // The reference stands on the left, so the ports tell how the value compares to it. With
    // reference 3, a value of 5 goes to greaterThan, since 3 is less than 5, and a value of 2 to
    // lessThan.
    TriggerAllConnections(reference.EqualTo(v) ? equalTo : reference.LessThan(v) ? greaterThan : lessThan);
}

// Only a real true passes; the number 1 does not, though Predicator would accept it.
bool ConditionSelection::TryCondition() const { return Condition == GameCheck::Predicate && ValueOf(predicate) == GlobalVariables::Value(true); }

bool Predicator::TryCondition() const {
    const Answered v = ValueOf(value);
    if (!v) return false;
    if (const bool* yes = std::get_if<bool>(&*v)) return *yes;
    if (const int* number = std::get_if<int>(&*v)) return *number != 0;
    Log::Error("Type of input value is not Boolean of Integer", Graph().Path());
    return false;
}

void SetGlobalVariable::Trigger() {
    // Set before going on, so that the nodes that follow read the new value. Without a name
    // nothing is stored, but the dialogue continues.
    if (!variableName.empty()) GlobalVariables::Set(variableName, value.value);
    TriggerAllConnections(output);
}

void RandomSelector::Trigger() { TriggerAllConnections(Options.empty() ? output : Options[std::size_t(_draw.Draw(int(Options.size())))]); }

void Relay::Trigger() {
    if (Print) Log::Info(Message, Graph().Path());
    Multicast ? TriggerAllConnections(Output) : TriggerFirstConnection(Output);
}

void GameSwitch::Trigger() {
    // Takes the session away as it reads it, so a second pass goes to NoSession until another game
    // has been recorded.
    const auto last = std::exchange(Data::Manager::GameSession::LastMiniGamePlayed(), std::nullopt);
    if (!last) return TriggerAllConnections(NoSession);
    const auto way = games.all.find(last->Type);
    TriggerAllConnections(way == games.all.end() ? others : way->second);
}

void Read(const ::Value& json, GameSwitch::Games& games) {
    json.Each([&](const std::string& name, const ::Value& port) {
        const bool isNumbered = name.starts_with(GameSwitch::PORT_NAME);
        const auto type = ParseEnum<Data::MinigameType>(isNumbered ? name.substr(GameSwitch::PORT_NAME.size()) : name);
        if (!type) port.Fail("there is no such type of game");
        // Numbered ports from 18 on are moved up by one: "instanceInput_17" stays 17,
        // "instanceInput_20" becomes 21. Types given by name are not moved.
        const bool isAfterGap = isNumbered && int(*type) >= GameSwitch::SKIPPED_ENUM_VALUE;
        // If a type is given both by name and by number, its port collects the targets of both.
        Read(port, games.all[Data::MinigameType(int(*type) + isAfterGap)]);
    });
}
void Write(Writer& writer, const GameSwitch::Games& games) { ::Write(writer, games.all); }

void DebugLog::Trigger() {
    if (value.to.empty()) return Log::Info("[" + tag + "] value port not connected");
    const Answered v = ValueOf(value);
    Writer writer;
    // The value may hold one of several types, and visit picks the matching Write.
    if (v) std::visit([&](const auto& one) { ::Write(writer, one); }, *v);
    Log::Info("[" + tag + "] " + (v ? writer.Written() : "null value"));
}

}
