#pragma once
#include "game/books/ModifyVoiceTimingTool.h"
#include "game/shell/databases/VoiceDatabases.h"

/// Line by line, all that is said at home, with the head of who says it: to be timed by ear. The log tells which lines a group has.
class WritingDesk : public Component {
public:
    void NextLine();

private:
    void OnStart() override { NextLine(); }

    Ref<KivoWorld::House::Database::VoiceCategoryDatabase> _voices;
    Ref<KivoWorld::Books::ModifyVoiceTimingTool> _tool;
    Ref<Text> _who;
    int _group = 0;
    std::size_t _line = 0;

    BOOST_DESCRIBE_CLASS(WritingDesk, (Component), (NextLine), (), (_voices, _tool, _who))
};
