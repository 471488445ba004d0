#pragma once
#include "engine/text/Text.h"

namespace KivoWorld::Core::Helpers::Text {

/// Gives all texts of a numbered group the size of the one that had to shrink most. That size never grows back.
class TextSizeEqualizer_Base : public Component {
public:
    /// The text of the same object.
    Ref<::Text> TextComponent();
    /// Fits the text to its rectangle and joins the group, out of the one that it was in: set the words first.
    void Equalize(int textGroupIndex);

protected:
    struct Group {
        std::vector<Ref<::Text>> textsToEqualize;
        float minTextSize = std::numeric_limits<float>::max();
    };
    using Groups = std::map<int, Group>;

private:
    virtual Groups& AllGroups() const = 0;
    void OnStart() override;
    Routine Initialize(int textGroupIndex);

    bool _autoInitialize = true;
    int _textGroupIndex = 0;
    Ref<::Text> _text;
    float _largest = 0, _smallest = 0;      // the text's own, which a group replaces

    BOOST_DESCRIBE_CLASS(TextSizeEqualizer_Base, (Component), (Equalize), (), (_autoInitialize, _textGroupIndex))
};

/// For texts of a canvas.
class TextSizeEqualizer_Text : public TextSizeEqualizer_Base {
    struct CanvasGroups : Groups {};
    Groups& AllGroups() const override { return The<CanvasGroups>(); }

    BOOST_DESCRIBE_CLASS(TextSizeEqualizer_Text, (TextSizeEqualizer_Base), (), (), ())
};

/// For texts in the world.
class TextSizeEqualizer_WorldText : public TextSizeEqualizer_Base {
    struct WorldGroups : Groups {};
    Groups& AllGroups() const override { return The<WorldGroups>(); }

    BOOST_DESCRIBE_CLASS(TextSizeEqualizer_WorldText, (TextSizeEqualizer_Base), (), (), ())
};

}
