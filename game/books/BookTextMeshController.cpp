#include "BookTextMeshController.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Books {

COMPONENT(BookTextMeshController);

static constexpr int LINE = 46;                     // what fits into a line, in narrow letters; Chinese ones take two

static int WidthOf(std::string_view text) {
    return CountOfCharacters(text) + int(std::ranges::count_if(text, [](char byte) { return std::uint8_t(byte) >= 0xe3 && std::uint8_t(byte) < 0xf0; }));
}

static bool EndsSentence(std::string_view text) {
    for (const std::string_view quote : {"\u201c", "\u201d"})
        if (text.ends_with(quote)) text.remove_suffix(quote.size());
    return text.ends_with('.') || text.ends_with('!') || text.ends_with('?');
}

/// The end of the word that a line break comes behind; the text's own end if there is none.
std::size_t BookTextMeshController::Break(const std::string& text, const std::vector<std::size_t>& ends) const {
    if (_firstLineWords > 0) return ends[std::min(ends.size(), std::size_t(_firstLineWords)) - 1];
    const int all = WidthOf(text);
    if (all <= LINE) return text.size();
    return *std::ranges::min_element(ends, {}, [&](std::size_t end) {
        const std::string_view line = std::string_view(text).substr(0, end);
        return std::abs(2 * WidthOf(line) - all) - (EndsSentence(line) ? LINE / 2 : 0);
    });
}

std::string BookTextMeshController::FormatTxt(const std::string& originalTxt) const {
    std::string shown = originalTxt;
    const std::size_t end = Break(originalTxt, EndsOfWords(originalTxt));
    if (end < shown.size()) shown.insert(end + (shown[end] == ' '), "\n");
    return shown;
}

void BookTextMeshController::LightUpWordsSequentially(Ref<Text> text, std::string originalTxt, ReadingTagging readingTagging) {
    _hasBegun = true;
    _lightUpWordsRoutine = Start(LightUp(text, std::move(originalTxt), std::move(readingTagging)));
}

/// What has been read stays lit.
Routine BookTextMeshController::LightUp(Ref<Text> text, std::string originalTxt, ReadingTagging readingTagging) {
    const std::vector<std::size_t> ends = EndsOfWords(originalTxt);
    const std::string shown = FormatTxt(originalTxt);
    const std::size_t broken = Break(originalTxt, ends), added = shown.size() - originalTxt.size();
    const std::vector<float> times = std::move(readingTagging.times);
    const double begin = World::Get().time.now;
    AWAIT(Seconds(LightUpWordsDelay));
    for (std::size_t i = 0; i < ends.size(); ++i) {
        const std::size_t end = ends[i] + (ends[i] > broken ? added : 0);
        text->Set(ColorRead + shown.substr(0, end) + ColorEnd + shown.substr(end));
        if (times.empty()) AWAIT(Seconds(LightUpWordsTime));
        else if (i < times.size()) AWAIT(Until([until = begin + times[i]] { return World::Get().time.now >= until; }));
    }
    text->Set(shown);
    text->Paint(_readColor);
}

void BookTextMeshController::SetTextMeshColor(Ref<Text> text, bool isReadColor) {
    if (!_hasBegun) return;
    _lightUpWordsRoutine.Stop();
    text->Paint(isReadColor ? _readColor : _defaultColor);
}

}
