#pragma once
#include "common/sound/SoundList.h"
#include "engine/core/Present.h"
#include "engine/sound/SpokenText.h"

namespace KivoWorld::Books {

/// When the parts of a narrated text are reached, in seconds. In a book entry i is the end of word i, in a mini-book the beginning of
/// character i. Empty: an even pace.
struct ReadingTaggingAsset {
    std::vector<float> times;
};

/// A line as books say it: "speech/LANGUAGE/NAME" holds its text, its voice and the time of each word. Books have a language of their own;
/// what is not said in it is read in the one that stands in for it. A line that nobody says shows its name.
struct BookLine {
    explicit BookLine(const std::string& name);

    std::string text, language;
    Ref<KivCommon::SoundInfo> voice;                ///< null if nobody says it
    ReadingTaggingAsset OfWords() const;
    ReadingTaggingAsset OfCharacters() const;

private:
    /// When a character sounds; what is silent belongs to the word behind it.
    float TimeOf(int character) const;

    Ref<SpokenText> _spoken;
};

/// Where the words of a text end, in bytes. They stand between blanks, or between the signs that part Chinese words; two blanks have an
/// empty one between them.
std::vector<std::size_t> EndsOfWords(const std::string& text);
int CountOfCharacters(std::string_view text);
/// The word that ends the first line of a long text, so that both are alike and sentences stay whole; the text's own end if it fits into one.
std::size_t EndOfFirstLine(const std::string& text);
std::string InTwoLines(std::string text, std::size_t end);

/// All that is said in a book, in the languages in which its lines are found: those of a folder of speech, and each of their words alone.
class BookVoices : public KivCommon::SoundList {
public:
    /// A language may still be made while the book is read: who finds a line that is new, has all that are there by now taken in.
    void Learn(const Ref<KivCommon::SoundInfo>& line);

private:
    void OnCreate() override;
    void Fill();

    std::string _folder;

    BOOST_DESCRIBE_CLASS(BookVoices, (SoundList), (), (), (_folder))
};

}
