/*
 * Runs a book from opening to closing. Initialize fetches the neighbouring components and starts
 * OpenBook, which lays out the first pages, waits for the loader and then listens to the gestures.
 * Each finger passes through CheckStartFlipTouchArea, FlipingBook and CheckEndFlip, which moves
 * _currentPageIndex and has the new page read. Arriving at the last page starts RestOnLastPage,
 * and ExitBook leads through CloseBook to the data holder. The model shows two sheets, so
 * _leftPageIndex, the page on the first one, may be the current page or the one before it.
 */
#include "BookHandler.h"
#include "BookModelController.h"
#include "BookTapText.h"
#include "BookTextMeshController.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/languages/LanguageUtility.h"
#include "game/shell/scenes/KwLoader.h"

namespace KivoWorld::Books {

using Presentation::SoundManagerGame;
COMPONENT(BookSoundController);
COMPONENT(BookHandler);

static constexpr float OPENING = 1, TAP = 10, TURNED = 1.2f, LAST_LOOK = 5;            // seconds, TAP pixels

void BookSoundController::PlayBookPageVo(Ref<KivCommon::SoundInfo> bookVo) {
    // A line without a voice leaves _voice as it is, and what is playing isn't stopped from here.
    if (!_ended && bookVo) _voice = SoundManagerGame::PlayVoSingleMode(bookVo, 0);
}

bool BookSoundController::IsSpeaking() const { return SoundManagerGame::IsPlaying(_voice); }

void BookSoundController::StopVo() {
    _ended = true;
    SoundManagerGame::StopSfx(_voice);
}

void BookSoundController::PlayBookEffectSound(const std::string& bookEffectSound) const { SoundManagerGame::PlaySfx(bookEffectSound, Object()); }

void BookHandler::Initialize() {
    _bookGestureController = Get<BookGestureController>();
    _bookModelController = Get<BookModelController>();
    _bookDataHolder = Get<BookDataHolder>();
    _bookTextMeshController = Get<BookTextMeshController>();
    _bookSoundController = Get<BookSoundController>();
    _bookModelController->Initialize();
    Start(OpenBook());
}

Routine BookHandler::OpenBook() {
    _currentPageIndex = 0;
    _totalPageIndex = _bookDataHolder->GetTotalPage() - 1;
    SetPageContent(0);
    _bookModelController->SetCover(_bookDataHolder->GetBookCover(), BookLine(_bookDataHolder->GetBookTitle()));
    // Added before the waits, so that a change of language during loading still reaches the cover
    // and the first pages.
    Core::Localization::LanguageUtility::OnChangeBookLanguage().Add(this, &BookHandler::OnChangeBookLanguage);
    AWAIT(Until([] { return !Core::SceneManagment::KwLoader::IsLoading(); }));      // the child sees it open
    AWAIT(Seconds(OpenBookDelay));
    _bookModelController->PlayOpenBookAnim();
    _bookGestureController->InitializeInput();
    _bookGestureController->StartFlip.Add(this, &BookHandler::CheckStartFlipTouchArea);
    _bookGestureController->Fliping.Add(this, &BookHandler::FlipingBook);
    _bookGestureController->EndFlip.Add(this, &BookHandler::CheckEndFlip);
    // Comes straight from the input, not from the book's gestures, so a finger anywhere puts off
    // the closing on the last page.
    KivInput::Instance()->OnTouching.Add(this, &BookHandler::TouchedBy);
    AWAIT(Seconds(OPENING));
    // Fingers already count while the book opens. If the child has turned the page by now,
    // CheckEndFlip has begun to read that one, and the first must not talk over it.
    if (_currentPageIndex == 0 && !_isEnding) ReadPage(_bookModelController->PreviousText());
    _isOpen = true;
}

void BookHandler::OnChangeBookLanguage() {
    // RemoveListener leaves this handler registered, so a book that is closing has to be kept as
    // it is here.
    if (_isEnding) return;
    _bookModelController->SetCover(_bookDataHolder->GetBookCover(), BookLine(_bookDataHolder->GetBookTitle()));
    SetPageContent(_leftPageIndex);                     // a finger may be holding a page
    // After a turn from page 0 to page 1 the first sheet still holds page 0, and the current text
    // is on the second.
    const auto text = _leftPageIndex == _currentPageIndex ? _bookModelController->PreviousText() : _bookModelController->NextText();
    _bookTextMeshController->SetTextMeshColor(text, false);
    // Until the book is open, OpenBook does the first reading itself.
    if (_isOpen) ReadPage(text);
}

void BookHandler::SetPageContent(int pageIndex) {
    _leftPageIndex = pageIndex;
    // GetPageContent throws on an index out of range, so pageIndex may be at most _totalPageIndex
    // - 1, and a book needs two pages or more.
    const PageContent &page = _bookDataHolder->GetPageContent(pageIndex), &next = _bookDataHolder->GetPageContent(pageIndex + 1);
    const auto shown = [&](const PageContent& one) { return _bookTextMeshController->FormatTxt(BookLine(one.TextContent).text); };
    _bookModelController->SetPageContentData(page, next, shown(page), shown(next));
}

void BookHandler::PrepareNextPage() {
    const bool turnsBack = _leftPageIndex == _currentPageIndex;         // in its first moment the leaf still lies on the left
    // Runs a while after a forward turn, when the child may have turned back, put a finger down or
    // come to the end; in those cases the sheets must stay as they are.
    if (!turnsBack && !_isTouching && !_isEnding && !IsLastPage()) _bookModelController->PrepareNextPage(_bookDataHolder->GetPageContent(_currentPageIndex + 1));
}

Ref<KivCommon::SoundInfo> BookHandler::GetCurrentPageSound() const { return BookLine(_bookDataHolder->GetPageContent(_currentPageIndex).TextContent).voice; }

void BookHandler::SetPreviousPageContenData(int pageIndex) {
    _bookModelController->SetPreviousPageContentData(_bookDataHolder->GetPageContent(pageIndex));
}

void BookHandler::ReadPage(Ref<Text> text) {
    const BookLine line(_bookDataHolder->GetPageContent(_currentPageIndex).TextContent);
    _bookSoundController->PlayBookPageVo(line.voice);
    _bookTextMeshController->LightUpWordsSequentially(text, line.text, line.OfWords());
}

// A finger

bool BookHandler::IsFlipingBook() const { return std::abs(_touchingPositionX - _startTouchPositionX) > TAP; }

float BookHandler::FlipPercentage(float touchPositionX) const {
    const float width = The<Stage>().size.x, before = _bookTouchArea == BookTouchArea::Right ? _startTouchPositionX : width - _startTouchPositionX;
    // On a stage 1000 wide, a drag from 900 has 900 - 80 = 820 pixels to go, so it turns the page
    // from 410 pixels on. A drag starts in its own half, which keeps the divisor above zero.
    return std::abs(touchPositionX - _startTouchPositionX) / (before - BookEdgeDistancePercentage * width);
}

void BookHandler::CheckStartFlipTouchArea(float startTouchPositionX) {
    _startTouchPositionX = _touchingPositionX = startTouchPositionX;
    _isTouching = true;
    // Both flags hold for the whole drag, even if a control or timeline moves the current page
    // meanwhile.
    _isFirstPage = IsFirstPage();
    _isLastPage = IsLastPage();
    const bool isRight = startTouchPositionX >= The<Stage>().size.x / 2;
    _bookTouchArea = isRight ? BookTouchArea::Right : BookTouchArea::Left;
    // There is no page on that side, so the sheets stay. The finger is noted all the same, since a
    // drag on the last page can end the book.
    if (isRight ? _isLastPage : _isFirstPage) return;
    // From page 3, a drag from the right lays out pages 3 and 4, one from the left pages 2 and 3.
    SetPageContent(_currentPageIndex - !isRight);
    _bookTextMeshController->SetTextMeshColor(_bookModelController->PreviousText(), isRight);
    _bookTextMeshController->SetTextMeshColor(_bookModelController->NextText(), !isRight);
    if (isRight) _bookModelController->StartFlipBookFromRight();
    else _bookModelController->StartFlipBookFromLeft();
}

void BookHandler::FlipingBook(float touchingPositionX) {
    _touchingPositionX = touchingPositionX;
    const float percentage = FlipPercentage(touchingPositionX);
    // The percentage has no sign, so the direction is checked here; a finger on the wrong side of
    // its start moves no leaf.
    if (_bookTouchArea == BookTouchArea::Right && touchingPositionX < _startTouchPositionX && !_isLastPage) _bookModelController->FlipingBookFromRight(percentage);
    if (_bookTouchArea == BookTouchArea::Left && touchingPositionX > _startTouchPositionX && !_isFirstPage) _bookModelController->FlipingBookFromLeft(percentage);
}

/// Only the length of the way counts: a long drag to the wrong side turns the page, too.
void BookHandler::CheckEndFlip(float endTouchPositionX) {
    _isTouching = false;
    const bool isRight = _bookTouchArea == BookTouchArea::Right, turns = FlipPercentage(endTouchPositionX) >= BookFlipEndPercentage;
    // Must stand before the next check, which would otherwise return on the last page and leave no
    // way to end the book by a drag.
    if (isRight && _isLastPage && turns) return ExitBook();
    if (isRight ? _isLastPage : _isFirstPage) return;
    if (!turns) return isRight ? _bookModelController->StayInCurrentPageFromRight() : _bookModelController->StayInCureentPageFromLeft();
    if (isRight) {
        // The index moves before ReadPage, which reads whatever page is current. After a forward
        // turn that page lies on the second sheet, after a backward one on the first.
        TurnToNextPage();
        _bookModelController->TurnToNextPage();
        ReadPage(_bookModelController->NextText());
        After(TURNED, this, &BookHandler::PrepareNextPage);
        if (IsLastPage()) Start(RestOnLastPage());
    } else {
        TurnToPreviousPage();
        _bookModelController->TurnToPreviousPage();
        ReadPage(_bookModelController->PreviousText());
    }
    _bookSoundController->PlayBookEffectSound(PageTurn);
}

// The end

void BookHandler::RemoveListener() {
    // Also called by OnDestroy, perhaps before Initialize has run, so neither reference is taken
    // for granted.
    if (_tapText) _tapText->DisableInput();
    if (!_bookGestureController) return;
    _bookGestureController->StartFlip.Remove(this, &BookHandler::CheckStartFlipTouchArea);
    _bookGestureController->Fliping.Remove(this, &BookHandler::FlipingBook);
    _bookGestureController->EndFlip.Remove(this, &BookHandler::CheckEndFlip);
    _bookGestureController->RemoveListener();
}

Routine BookHandler::RestOnLastPage() {
    for (Touched(); IsLastPage() && World::Get().time.now < _touched + LAST_LOOK;) {
        // Speech counts as a touch, so the five seconds begin after the last word: silence from
        // 20.0 on closes the book at about 25.0.
        if (_bookSoundController->IsSpeaking()) Touched();
        AWAIT(NextFrame());
    }
    // The loop also ends when the child turns back; then the book stays open, and the next arrival
    // at the last page starts a new wait.
    if (IsLastPage()) ExitBook();
}

void BookHandler::ExitBook() {
    // A drag, the rest on the last page and scene data can all ask for the end; only the first
    // call closes the book.
    if (std::exchange(_isEnding, true)) return;
    RemoveListener();
    Start(CloseBook());
}

Routine BookHandler::CloseBook() {
    const float perPage = _bookModelController->GetFinishReadingFlipBookPerPageTime();
    _bookTextMeshController->SetTextMeshColor(_bookModelController->TextInSight(), true);
    // The closing line has to be played before StopVo, which bars any further voice. Without such
    // a line the page's own voice is cut off there.
    if (!_soundTheEnd.empty()) {
        _bookSoundController->PlayBookPageVo(BookLine(_soundTheEnd).voice);
        AWAIT(Seconds(EndReadBookDelay));
        AWAIT(Until([this] { return !_bookSoundController->IsSpeaking(); }));
    }
    _bookSoundController->StopVo();
    _isOpen = false;
    if (_soundEndAnim) _bookSoundController->PlayBookEffectSound(std::string(_soundEndAnim->Name()));
    // With 8 pages this flips from 6 down to 0, seven times, also when the reading ended in the
    // middle of the book.
    for (int page = _totalPageIndex - 1; page >= 0; --page) {
        SetPageContent(page);
        _bookModelController->PlayFlipBookLoopAnim();
        _bookSoundController->PlayBookEffectSound(PageTurn);
        AWAIT(Seconds(perPage));
    }
    _bookModelController->CloseBook();
    AWAIT(Seconds(RotateBookTime));
    // The goal is reported only now, after the closing has had its time on the screen.
    _bookDataHolder->ExitBook();
}

}
