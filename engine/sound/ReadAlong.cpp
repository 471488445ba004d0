/*
 * Starts a line's clip together with its text, then colours the letters anew in each late update
 * by the word the voice has reached. When the voice ends, one last pass restores the text's colour
 * and the line is let go.
 */
#include "ReadAlong.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"

void ReadAlong::Say(Ref<SpokenText> line) {
    _line = line;
    voice->clip = World::Get().Load<AudioClip>(line->Path());
    voice->Play();
    const auto text = Get<Text>();
    text->language = line->language;
    text->Set(line->text);
}

void ReadAlong::OnLateUpdate() {
    if (!_line) return;
    const bool isOver = !voice->IsPlaying();
    const int spoken = isOver ? -1 : _line->WordAt(voice->Time());
    // The default word has length 0, so no letter lights up.
    const SpokenText::Word word = spoken < 0 ? SpokenText::Word() : _line->words[std::size_t(spoken)];
    const auto text = Get<Text>();
    auto& letters = text->Letters();
    for (int i = 0; i < int(letters.size()); ++i) letters[std::size_t(i)].color = i >= word.at && i < word.at + word.length ? light : text->color;
    if (isOver) _line = nullptr;
}

COMPONENT(ReadAlong);
