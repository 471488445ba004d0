/*
 * Walks through the voice lines group by group and starts over after the last, showing each line's
 * key and handing its clip to the timing tool.
 */
#include "WritingDesk.h"
#include "engine/data/Describe.h"
#include "engine/sound/SpokenText.h"
#include "game/books/TextSpriteDictionary.h"

using KivoWorld::Books::TextSpriteDictionary;

COMPONENT(WritingDesk);

void WritingDesk::NextLine() {
    const auto group = *_voices->Get(_group);
    if (_line == 0) group->PrintEntryNames();
    const auto& lines = group->Get().VoiceList;
    const std::string& key = lines[_line].Key;              // "house/kivo/hello"
    const auto clip = lines[_line].GetLocalizedClip();
    if (++_line == lines.size()) {
        _line = 0;
        _group = (_group + 1) % _voices->Count();
    }
    // In "house/kivo/hello" from is 6 and the next slash is at 10, so the name is the 4 letters
    // "kivo".
    const std::size_t from = key.find('/') + 1;
    const auto heads = TextSpriteDictionary::Instance();
    const int head = heads->GetHeadSpriteIndexFromName(key.substr(from, key.find('/', from) - from));
    _who->Set(head < 0 ? key : "<pic=" + heads->headSpriteAsset[std::size_t(head)] + "> " + key);
    if (clip) _tool->Setup(clip, World::Get().Load<SpokenText>(clip->Path()).text);
}
