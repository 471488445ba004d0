#pragma once
#include "Caption.h"

namespace KivoWorld::Books {

class BookHandler;
class BookModelController;

/// Finds the word under a tap on the book, however the page lies before the camera.
class BookWordMapper : public Component, public IPageWords {
public:
    Event<int> OnTouchedWord;                       ///< its number in the text in sight; -1: beside the words

    Ref<::Text> TextInSight() const override;
    void TouchWord(int wordId) override;

private:
    void OnCreate() override;
    void OnTouch(KivRaycastHit);
    void OnReceivedTouchAndRelease(KivRaycastHit hit);

    Ref<BookHandler> _bookHandler;
    Ref<BookModelController> _model;
    bool _canTouch = false;

    BOOST_DESCRIBE_CLASS(BookWordMapper, (Component), (OnTouchedWord), (), ())
};

/// Says a word of a text alone. It glows until the text changes.
void SayWord(Text& text, int wordId, const Color& flashColor);

/// Says the words that are tapped.
class BookTapText : public Component {
public:
    void DisableInput();

private:
    void OnCreate() override;
    void OnDestroy() override { DisableInput(); }
    void OnTouchedWord(int wordId);

    Ref<BookWordMapper> _mapper;
    Color _flashColor{1, 0, 0};

    BOOST_DESCRIBE_CLASS(BookTapText, (Component), (), (), (_flashColor))
};

}
