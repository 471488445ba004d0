#pragma once
#include "MemoryMapController.h"
#include "engine/text/Text.h"

namespace KivoWorld::Playables::CategoryGames::Memory {

/// For who makes levels: lays out boards of any size, and writes them down as the game's data have them.
class MemoryLevelBuilderEditor : public Component {
public:
    // More cards in a row, more rows and larger cards, or less of it.
    void AddLines(int count);
    void AddRows(int count);
    void Grow(float units);
    /// Into a file of the folder, named like the level.
    void Save();

private:
    void OnStart() override;
    void Lay();
    std::string Written() const;

    CellInfo _cellInfo{1.6f, 1.6f};
    MapInfo _mapInfo{2, 4};
    Ref<MemoryLevelBuilder> _memoryLevelConfig;             // whose board it begins with
    std::string _level = "Board", _directory;
    std::shared_ptr<MemoryParameters> _parameters = std::make_shared<MemoryParameters>();
    Ref<MemoryMapController> _controller;
    Ref<Text> _text;                                        // shows what would be written

    BOOST_DESCRIBE_CLASS(MemoryLevelBuilderEditor, (Component), (AddLines, AddRows, Grow, Save), (),
                         (_cellInfo, _mapInfo, _memoryLevelConfig, _level, _directory, _controller, _text))
};

}
