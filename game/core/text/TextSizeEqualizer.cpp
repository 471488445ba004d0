/*
 * Works in two steps at frame ends: each text first measures the size that fits it and lowers the
 * minimum its group shares, then takes that size. Whoever lowers the minimum also hands it to the
 * whole group.
 */
#include "TextSizeEqualizer.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Core::Helpers::Text {

BASE(TextSizeEqualizer_Base);
COMPONENT(TextSizeEqualizer_Text);
COMPONENT(TextSizeEqualizer_WorldText);

/// How far a text may shrink that does not say so itself.
static constexpr float SMALLEST_SHARE = 0.25f;

Ref<::Text> TextSizeEqualizer_Base::TextComponent() {
    if (!_text) {
        _text = Get<::Text>();
        _largest = _text->size;
        // Without a limit of its own, a text of size 40 may shrink to 10.
        _smallest = _text->smallest > 0 ? _text->smallest : _largest * SMALLEST_SHARE;
    }
    return _text;
}

void TextSizeEqualizer_Base::Equalize(int textGroupIndex) {
    const Ref<::Text> text = TextComponent();
    text->size = _largest;
    text->smallest = _smallest;
    if (Object().IsActive()) Start(Initialize(textGroupIndex));
}

void TextSizeEqualizer_Base::OnStart() {
    if (_autoInitialize) Start(Initialize(_textGroupIndex));
}

Routine TextSizeEqualizer_Base::Initialize(int textGroupIndex) {
    const int before = std::exchange(_textGroupIndex, textGroupIndex);
    if (before != textGroupIndex) std::erase(AllGroups()[before].textsToEqualize, TextComponent());
    Group& group = AllGroups()[textGroupIndex];
    auto& texts = group.textsToEqualize;
    std::erase_if(texts, [](const Ref<::Text>& text) { return !text; });
    if (std::find(texts.begin(), texts.end(), TextComponent()) == texts.end()) texts.push_back(_text);
    AWAIT(EndOfFrame());
    const float fitted = _text->FittedSize();
    const bool isNewSmallest = fitted < group.minTextSize;
    // With fits of 30, 20 and 25 in turn, the minimum goes 30, 20, 20. The second text then sets
    // all to 20, and the third needs to set only itself.
    const float size = group.minTextSize = std::min(fitted, group.minTextSize);
    AWAIT(EndOfFrame());
    _text->smallest = 0;
    _text->size = size;
    if (isNewSmallest)
        for (const Ref<::Text>& text : texts)
            if (text) text->size = size;
}

}
