#pragma once
#include "TidyUpRoomConfiguration.h"

namespace KivoWorld::Playables::CategoryGames::TidyUpRoom {

/// For who furnishes rooms: shows one with all its things in their places, and says which lies where.
class TidyUpRoomTools : public Component {
public:
    int roomId = 0;

    void Next();
    /// Into a file of the folder, named like the room.
    void Save();

private:
    void OnStart() override { Show(); }
    void Show();

    Ref<TidyUpRoomConfiguration> _configuration;
    std::string _directory;
    Ref<TidyUpRooms> _room;
    Ref<Text> _text;                                // shows what would be written

    BOOST_DESCRIBE_CLASS(TidyUpRoomTools, (Component), (roomId, Next, Save), (), (_configuration, _directory, _text))
};

}
