/*
 * Settles what nets and fish look like and which of them belong together. A net draws its type in
 * Initialize; a fish takes the matched flag from its net in OnCreate and draws the rest. The net
 * has to be initialised first, or the fish would take the first of the net's options instead of
 * the one drawn. FitIn later compares the two types.
 */
#include "SlotToMatchLoader.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/BcDraggable.h"
#include "game/playables/blocks/BcSlot.h"

namespace KivoWorld::Playables::CategoryGames::FeedFish {

COMPONENT(SlotToMatchLoader);
COMPONENT(DraggableToMatchLoader);

void SlotToMatchLoader::Initialize() {
    if (!BeginInitialize()) return;
    // The options to choose from are replaced by the type drawn, which the name, FitIn and the
    // fish then read.
    _matchOptions = MatchElement::Create(ToText(_matchBy), *_configuration, _matchOptions, true, Object(), PatchCollider);
    CalculateName();
    if (const auto slot = Get<BcSlot>()) slot->RegisterFitInMethod([this](BcDraggable& fish) { return FitIn(fish); });
}

bool SlotToMatchLoader::FitIn(BcDraggable& fish) const {
    // Something draggable without a DraggableToMatchLoader never fits.
    const auto type = fish.Get<DraggableToMatchLoader>();
    return type && MatchTypesHandler::Match(_matchOptions, type->MatchOptions(), _matchBy);
}

void SlotToMatchLoader::CalculateName() { Object().name = "Net" + MatchTypesHandler::GetDescription(_matchOptions); }

void DraggableToMatchLoader::OnCreate() {
    const MatchGroupType group = _slotToMatch->MatchBy();
    const auto asked = MatchTypesHandler::GetTypes(_slotToMatch->MatchOptions(), group);
    const MatchType forced = asked.empty() ? MatchType::Unassigned : asked.front();
    // The net's flag replaces the fish's own choice in that group. With a net that asks for CRed,
    // a fish set to CBlue, SOval, SStar and XSmall goes in as CRed, SOval, SStar and XSmall, and
    // one of the shapes is drawn. If the net has no flag of the group, none is put in, and Create
    // builds no body.
    _matchOptions = MatchElement::Create(ToText(group), *_configuration, MatchTypesHandler::RemoveGroup(_matchOptions, group) | forced, false, Object(), PatchCollider);
    CalculateName();
}

void DraggableToMatchLoader::CalculateName() { Object().name = "Fish" + MatchTypesHandler::GetDescription(_matchOptions); }

// What authors of levels should know before a child does.

static constexpr MatchGroupType GROUPS[] = {MatchGroupType::Color, MatchGroupType::Shape, MatchGroupType::Size};
static constexpr const char* NO_CONFIGURATION = "The configuration can't be empty!";
static std::string ChooseOne(MatchGroupType group) { return "At least one " + ToText(group) + " should be chosen!"; }

void SlotToMatchLoader::Check(const Tell& tell) const {
    if (!_configuration) tell(NO_CONFIGURATION);
    for (const MatchGroupType group : GROUPS)
        if (!MatchTypesHandler::Has(_matchOptions, group)) tell(ChooseOne(group));
    if (_matchBy == MatchGroupType::Unassigned) tell("Select the type of match");
    if (MatchTypesHandler::HasMultipleOf(_matchOptions, _matchBy)) tell("Multiple options to match... Only the first one will be used!");
}

void DraggableToMatchLoader::Check(const Tell& tell) const {
    if (!_configuration) tell(NO_CONFIGURATION);
    // Returns here because the loop below has to ask the net what it matches by.
    if (!_slotToMatch) return tell("The slot to match can't not assigned!");
    for (const MatchGroupType group : GROUPS) {
        // A group must come from exactly one side: the fish chooses those that the net doesn't ask
        // for. Missing choices and needless ones are both told, each with its own message.
        const bool isAsked = group == _slotToMatch->MatchBy(), isChosen = MatchTypesHandler::Has(_matchOptions, group);
        if (!isAsked && !isChosen) tell(ChooseOne(group));
        if (!isAsked || !isChosen) continue;
        const std::string name = ToText(group);
        std::string loud = name;
        for (char& letter : loud) letter = char(std::toupper(letter));
        tell("The " + name + " will be assigned by the slot. Your " + loud + " selection will be ignored!");
    }
}

}
