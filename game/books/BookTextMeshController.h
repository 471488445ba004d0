#pragma once
#include "BookLine.h"
#include "engine/text/Text.h"

namespace KivoWorld::Books {

/// Colours the words of a page while they are read.
class BookTextMeshController : public Component {
public:
    static constexpr char ColorRead[] = "<color=#256E9E>", ColorEnd[] = "</color>";

    float LightUpWordsTime = 0.15f;                 ///< for each word of a text without time marks
    float LightUpWordsDelay = 0.65f;                ///< from the beginning of the voice to the first word

    /// As it is shown: with a line break in it.
    std::string FormatTxt(const std::string& originalTxt) const;
    void LightUpWordsSequentially(Ref<Text> text, std::string originalTxt, ReadingTaggingAsset readingTagging);
    /// Also ends the reading. Before the first one there is nothing to colour.
    void SetTextMeshColor(Ref<Text> text, bool isReadColor);

private:
    Routine LightUp(Ref<Text> text, std::string originalTxt, ReadingTaggingAsset readingTagging);
    std::size_t Break(const std::string& text, const std::vector<std::size_t>& ends) const;

    Color _defaultColor, _readColor;
    int _firstLineWords = 3;                        // 0: as many as make both lines of a long text alike
    Routine _lightUpWordsRoutine;
    bool _hasBegun = false;

    BOOST_DESCRIBE_CLASS(BookTextMeshController, (Component), (LightUpWordsTime, LightUpWordsDelay), (), (_defaultColor, _readColor, _firstLineWords))
};

}
