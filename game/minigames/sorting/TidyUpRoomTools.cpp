/*
 * Shows one furnished room at a time and lists its things by position number. Show replaces the
 * room, fills it and writes the list into the text; Save stores that same text, so Show must have
 * run before, as it does on start.
 */
#include "TidyUpRoomTools.h"
#include "engine/data/Describe.h"
#include "engine/device/Files.h"

namespace KivoWorld::Playables::CategoryGames::TidyUpRoom {

COMPONENT(TidyUpRoomTools);

void TidyUpRoomTools::Next() {
    // Wraps round: with 4 types, 3 is followed by 0. The index serves as the type itself, so types
    // have to count up from 0 without a gap.
    roomId = (roomId + 1) % _configuration->TypeCount();
    Show();
}

void TidyUpRoomTools::Show() {
    if (_room) _room->Object().Destroy();
    const RoomConfig& room = *_configuration->GetRoomByType(roomId);
    _room = room.Prefab->Object().Instantiate(&Object())->Get<TidyUpRooms>();
    _room->Initialize(roomId, room.TypeVoice);
    for (const auto& original : _configuration->GetItemsType(roomId)->Prefabs) {
        const auto thing = original->Object().Instantiate(&_room->Object())->Get<TrashSortingTrash>();
        thing->Initialize(roomId);
        _room->AttachItemImmediately(*thing);
    }
    std::string text;
    // GetAllAttachedItems sets each thing's PositionId to that of its place, so the list tells
    // where a thing lies now.
    for (const auto& place : _room->Object().GetAllBelow<TidyUpRoomItemPosition>())
        for (const auto& thing : place->GetAllAttachedItems()) text += std::to_string(thing->PositionId) + ": " + thing->Object().name + "\n";
    _text->Set(text);
}

void TidyUpRoomTools::Save() { Files::Write(std::filesystem::path(_directory) / (_room->Object().name + ".txt"), _text->source); }

}
