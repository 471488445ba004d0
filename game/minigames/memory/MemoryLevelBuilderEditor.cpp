/*
 * Lets a level maker change the size of a board and see it at once. Each change goes through Lay,
 * which builds new parameters, sets up the board with them and shows the text that Save would
 * write.
 */
#include "MemoryLevelBuilderEditor.h"
#include "engine/data/Describe.h"
#include "engine/data/Json.h"
#include "engine/device/Files.h"

namespace KivoWorld::Playables::CategoryGames::Memory {

COMPONENT(MemoryLevelBuilderEditor);

static constexpr int MOST = 9;                                  // cards in a row, and rows
static constexpr float SMALLEST = 0.6f, LARGEST = 3;            // units

void MemoryLevelBuilderEditor::OnStart() {
    // A given level replaces the sizes set on this component.
    if (_memoryLevelConfig) {
        _cellInfo = _memoryLevelConfig->Parameters().CellInfo();
        _mapInfo = _memoryLevelConfig->Parameters().MapInfo();
    }
    Lay();
}

void MemoryLevelBuilderEditor::AddLines(int count) {
    // A negative count takes cards away, but one always stays.
    _mapInfo.LineCount = std::clamp(_mapInfo.LineCount + count, 1, MOST);
    Lay();
}

void MemoryLevelBuilderEditor::AddRows(int count) {
    _mapInfo.RowCount = std::clamp(_mapInfo.RowCount + count, 1, MOST);
    Lay();
}

void MemoryLevelBuilderEditor::Grow(float units) {
    for (float* const side : {&_cellInfo.CellWidth, &_cellInfo.CellHeight})
        *side = std::clamp(std::round(100 * (*side + units)) / 100, SMALLEST, LARGEST);         // 1.8, not 1.8000001
    Lay();
}

// The parameters are made anew on each change, so the controller never holds a set that is altered
// under it.
void MemoryLevelBuilderEditor::Lay() {
    _parameters = std::make_shared<MemoryParameters>(_cellInfo, _mapInfo);
    _controller->Setup(_parameters);
    if (_text) _text->Set(Written());
}

// Both the shown text and the saved file come from here, so they can't differ except for the last
// line break.
std::string MemoryLevelBuilderEditor::Written() const {
    return R"({ "template": "data/memory/Parts: Board", "parameters": { "cellInfo": )" + ToJson(_cellInfo) + R"(, "mapInfo": )" + ToJson(_mapInfo) + " } }";
}
void MemoryLevelBuilderEditor::Save() { Files::Write(std::filesystem::path(_directory) / (_level + ".json"), Written() + "\n"); }

}
