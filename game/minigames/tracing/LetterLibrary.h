#pragma once
#include "engine/data/Asset.h"
#include "engine/draw/Drawable.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Playables { class EyesController; }

namespace KivoWorld::Playables::CategoryGames::TracingLetters {

struct LetterEntry {
    std::string KeyName;
    Color LetterColor{0, 0, 0, 0};
    Ref<SceneObject> LetterAsset;                           ///< a template with a TracingLettersLetter
    VectorImage EmptyLetterAsset;                           ///< where the letter is missing
    BOOST_DESCRIBE_CLASS(LetterEntry, (), (KeyName, LetterColor, LetterAsset, EmptyLetterAsset), (), ())
};

/// The letters as they stand in words.
class LetterLibrary : public Asset {
public:
    static constexpr std::string_view AssetName = "Letters";

    /// Null, and an error in the log, if there is none of exactly this key.
    const LetterEntry* GetEntry(std::string_view key) const;

private:
    std::vector<LetterEntry> _library;

    BOOST_DESCRIBE_CLASS(LetterLibrary, (), (), (), (_library))
};

/// A letter of a word. It has eyes.
class TracingLettersLetter : public Component {
public:
    void SetLetterColor(Color color);
    Ref<EyesController> Eyes() const { return _eyesController; }

    /// One of the library, below a parent.
    static Ref<SceneObject> Make(const LetterEntry& entry, SceneObject& parent, Vec3 position, Vec3 scale);

private:
    std::vector<Ref<Drawable>> _coloredSvg;
    Ref<EyesController> _eyesController;

    BOOST_DESCRIBE_CLASS(TracingLettersLetter, (Component), (), (), (_coloredSvg, _eyesController))
};

}
