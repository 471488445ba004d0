#pragma once
#include "BookLine.h"
#include "Caption.h"
#include "game/core/base/IInitializable.h"

namespace KivoWorld::Core::CurveText { class TextProOnACurve; }

namespace KivoWorld::Books {

/// A sentence of a mini-book. What the template writes there is the name of a line; its letters change their colour while it is read. In the
/// texts "-n" begins a new line; without time marks '@' makes a pause and '#' shortens the whole.
class MiniBooksText : public Component, public Core::Base::Initializable {
public:
    static constexpr float LIGHT_UPWORDS_DELAY = 0.5f, CHARACTER_INTERVAL_TIME = 0.1f;

    void Initialize() override;
    /// Waits, reads and waits.
    Routine ShowTheText();
    void Reset();
    void OnChangeBookLanguage();
    void StopVoice();
    void Dispose();

private:
    void SetReadingContent();
    void LightUp(int letter);
    /// The next letter that is shown like this; -1 for none.
    int IsInWord(char32_t character);
    static bool IsPunctuation(char32_t character);
    void OnCompleteTransition() { StopVoice(); }

    Ref<::Text> _charTxtMesh;
    Color _defaultColor, _readColor;

    std::string _originalTextContent;
    std::optional<BookLine> _line;
    int _characterIndex = -1, _voiceId = -1, _addTimeCharacterCount = 0;

    BOOST_DESCRIBE_CLASS(MiniBooksText, (Component), (), (), (_charTxtMesh, _defaultColor, _readColor))
};

/// Reads the sentences of a page one after the other; from the first again when the books change their language. Tapped words speak.
class MiniBooksTextHandler : public Component, public Core::Base::Initializable, public IPageWords {
public:
    void Initialize() override;
    void Show();
    void Dispose();
    /// The first sentence.
    Ref<::Text> TextInSight() const override { return _texts.empty() ? nullptr : _texts.front()->Get<::Text>(); }
    void TouchWord(int wordId) override { Say(*TextInSight(), wordId); }

private:
    void OnChangeBookLanguage();
    void OnTouchedText(KivRaycastHit hit);
    /// In place of the page.
    void Say(::Text& text, int wordId);
    Routine Read();

    std::vector<Ref<MiniBooksText>> _texts;
    Color _flashColor{1, 0, 0};                     // of a tapped word
    bool _show = false;
    Routine _reading;

    BOOST_DESCRIBE_CLASS(MiniBooksTextHandler, (Component), (), (), (_texts, _flashColor))
};

}
