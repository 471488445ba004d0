#include "BookTextMeshController.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"
#include "engine/sound/Turns.h"

namespace KivoWorld::Books {

COMPONENT(BookTextMeshController);

/// The end of the word that a line break comes behind; the text's own end if there is none.
std::size_t BookTextMeshController::Break(const std::string& text, const std::vector<std::size_t>& ends) const {
    return _firstLineWords > 0 ? ends[std::min(ends.size(), std::size_t(_firstLineWords)) - 1] : EndOfFirstLine(text);
}

std::string BookTextMeshController::FormatTxt(const std::string& originalTxt) const {
    return InTwoLines(originalTxt, Break(originalTxt, EndsOfWords(originalTxt)));
}

void BookTextMeshController::LightUpWordsSequentially(Ref<Text> text, std::string originalTxt, ReadingTaggingAsset readingTagging) {
    _hasBegun = true;
    _lightUpWordsRoutine.Stop();                    // a finger may hold a page while the book begins to read
    _lightUpWordsRoutine = Start(LightUp(text, std::move(originalTxt), std::move(readingTagging)));
}

/// What has been read stays lit.
Routine BookTextMeshController::LightUp(Ref<Text> text, std::string originalTxt, ReadingTaggingAsset readingTagging) {
    const std::vector<std::size_t> ends = EndsOfWords(originalTxt);
    const std::string shown = FormatTxt(originalTxt);
    const std::size_t broken = Break(originalTxt, ends), added = shown.size() - originalTxt.size();
    const std::vector<float> times = std::move(readingTagging.times);
    AWAIT(Until([] { return !The<Turns>().IsAnybodyWaiting(); }));          // a letter that was tapped may still be heard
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
