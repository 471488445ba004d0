#pragma once
#include "BookDataHolder.h"
#include "BookGestureController.h"
#include "BookLine.h"
#include "engine/text/Text.h"
#include "game/core/base/IGamePercentage.h"

namespace KivoWorld::Books {

class BookModelController;
class BookTapText;
class BookTextMeshController;

/// The voice of a book.
class BookSoundController : public Component {
public:
    void PlayBookPageVo(Ref<KivCommon::SoundInfo> bookVo);
    bool IsSpeaking() const;
    /// From now on no page is read, nor this one to its end.
    void StopVo();
    void PlayBookEffectSound(const std::string& bookEffectSound) const;

private:
    bool _ended = false;
    int _voice = -1;

    BOOST_DESCRIBE_CLASS(BookSoundController, (Component), (), (), ())
};

/// The half of the screen where a drag began.
enum class BookTouchArea { None, Left, Right };

/// Reads a book aloud: opens it, turns its pages as the child's finger wants, and after the last one closes it.
class BookHandler : public Component, public Core::Base::IGamePercentage {
public:
    static constexpr float OpenBookDelay = 2, EndReadBookDelay = 2, BookFlipEndPercentage = 0.5f, BookEdgeDistancePercentage = 0.08f, RotateBookTime = 0.5f;
    static constexpr char PageTurn[] = "S_Books_PageTurn";

    void Initialize();
    /// Ends the reading, wherever it is.
    void ExitBook();
    float GetGamePercentage() const override { return float(_currentPageIndex) / float(std::max(1, _totalPageIndex)); }
    /// A finger lies on the book; it has moved.
    bool IsTouching() const { return _isTouching; }
    bool IsFlipingBook() const;
    /// From the first page that is read to the last.
    bool IsOpen() const { return _isOpen; }
    int CurrentPage() const { return _currentPageIndex; }

    // For controls and timelines, which show and read what they need themselves.

    void TurnToNextPage() { _currentPageIndex = std::min(_currentPageIndex + 1, _totalPageIndex); }
    void TurnToPreviousPage() { _currentPageIndex = std::max(_currentPageIndex - 1, 0); }
    Ref<KivCommon::SoundInfo> GetCurrentPageSound() const;
    /// Puts the picture of a page onto the first sheet.
    void SetPreviousPageContenData(int pageIndex);

private:
    void OnDestroy() override { RemoveListener(); }
    Routine OpenBook();
    /// The page once more.
    void OnChangeBookLanguage();
    /// The child looks at it, taps and turns back as it likes. When it has done nothing for a while after the last word, the book closes.
    Routine RestOnLastPage();
    void Touched() { _touched = World::Get().time.now; }
    void TouchedBy(KivTouch&) { Touched(); }
    Routine CloseBook();
    void RemoveListener();

    void CheckStartFlipTouchArea(float startTouchPositionX);
    void FlipingBook(float touchingPositionX);
    void CheckEndFlip(float endTouchPositionX);
    bool IsFirstPage() const { return _currentPageIndex == 0; }
    bool IsLastPage() const { return _currentPageIndex == _totalPageIndex; }
    /// Of the way to the far margin.
    float FlipPercentage(float touchPositionX) const;

    /// This page on the first sheet, and the one after it on the second.
    void SetPageContent(int pageIndex);
    void PrepareNextPage();
    /// Reads the current page, which lies on this text.
    void ReadPage(Ref<Text> text);

    Ref<BookTapText> _tapText;
    std::string _soundTheEnd;                       // a line of speech; none: the last page says it
    Ref<KivCommon::SoundInfo> _soundEndAnim;
    Ref<BookGestureController> _bookGestureController;
    Ref<BookModelController> _bookModelController;
    Ref<BookDataHolder> _bookDataHolder;
    Ref<BookTextMeshController> _bookTextMeshController;
    Ref<BookSoundController> _bookSoundController;

    BookTouchArea _bookTouchArea = BookTouchArea::None;
    float _startTouchPositionX = 0, _touchingPositionX = 0;
    bool _isFirstPage = false, _isLastPage = false; // when the finger landed
    int _currentPageIndex = 0, _totalPageIndex = 0;
    int _leftPageIndex = 0;                         // of the two between which a leaf turns
    double _touched = 0;                            // when something happened last
    bool _isTouching = false, _isEnding = false, _isOpen = false;

    BOOST_DESCRIBE_CLASS(BookHandler, (Component), (ExitBook, TurnToNextPage, TurnToPreviousPage, SetPreviousPageContenData), (), (_tapText, _soundTheEnd, _soundEndAnim))
};

}
