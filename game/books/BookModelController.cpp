/*
 * Moves the leaf of the book and shades it to match. While a finger drags, the Fliping methods set
 * the position at speed 0; on release a Turn or Stay method plays on from there, forwards or
 * backwards, and lets the shades settle. An unturned leaf rests with its first shade light and its
 * second dark, a turned one the other way round. _currentFlipKeyFrame keeps the share of the
 * finger's way, counted from the side it came from.
 */
#include "BookModelController.h"
#include "BookTapText.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Books {

COMPONENT(BookModelController);

// A release stores AT_REST, which is below MOVED, and a start stores 0, so OnPause moves the leaf
// only while a drag has gone further than MOVED.
static constexpr float AT_REST = 0.1f, MOVED = 0.11f, SETTLE = 0.2f;

void BookModelController::Initialize() {
    constexpr float DARK = BookPageDarkValue;
    _bookModelSkinnedMeshRenderer->material.Set("_Color", Color{DARK, DARK, DARK, 1});
    SetColors(BookPageLightValue, BookPageDarkValue);
}

static void Write(Text& text, const std::string& words, const std::string& language) {
    text.language = language;
    text.Set(words);
}

void BookModelController::SetCover(Ref<SceneObject> coverAsset, const BookLine& title) {
    _cover->Show(coverAsset);
    Write(*_cover->Words(), title.text, title.language);
}

void BookModelController::SetPageContentData(const PageContent& pageContentPrevious, const PageContent& pageContentNext,
                                             const std::string& formatTxtCurrent, const std::string& formatTxtNext) {
    try {
        // From pages 3 and 4 to 4 and 5, the next sheet already shows what the previous one needs;
        // going back, it is the other way round. The sheets then change places before they are
        // filled.
        if (_next->Shows(pageContentPrevious.LeftPageTexture) || _previous->Shows(pageContentNext.LeftPageTexture)) _previous->Exchange(*_next);
        _previous->Show(pageContentPrevious.LeftPageTexture);
        // The words come already formatted; the line is looked up only for its language.
        Write(*PreviousText(), formatTxtCurrent, BookLine(pageContentPrevious.TextContent).language);
        _next->Show(pageContentNext.LeftPageTexture);
        Write(*NextText(), formatTxtNext, BookLine(pageContentNext.TextContent).language);
    } catch (const std::exception& error) {
        Log::Error(std::string("Set Page Content Data Error: Check the level config of book ---> ErrorMessage") + error.what(), Object().Path());
    }
}

void BookModelController::PlayCloseBookAnim() {
    if (_tapText) _tapText->DisableInput();
    _bookAnimation->Off("IsReadingBookFinished");
    _bookAnimation->On("CanCloseBook");
}

void BookModelController::PlayFlipBookLoopAnim() {
    if (_tapText) _tapText->DisableInput();
    // GetFinishReadingFlipBookPerPageTime divides by the same factor, so the two must change
    // together.
    _bookAnimation->Set("FlipPageLoopSpeed", BookEndingFlipPageSpeed);
    _bookAnimation->On("IsReadingBookFinished");
    _bookAnimation->Play(BookFlipPageLoopAnimName);
}

// A finger turns a page

void BookModelController::StartFlipBookFromRight() {
    SetColors(BookPageLightValue, BookPageDarkValue);
    StartFlipBook(0);
}

void BookModelController::StartFlipBookFromLeft() {
    SetColors(BookPageDarkValue, BookPageLightValue);
    StartFlipBook(1);
}

void BookModelController::StartFlipBook(float keyframe) {
    _currentFlipKeyFrame = 0;
    PlayFlipBookAnim(keyframe, 0);
}

void BookModelController::FlipingBookFromRight(float percentage) {
    // In the first half only the second shade grows lighter, in the other half only the first
    // grows darker. At 0.4 the second is 0.93 + 0.15 * 0.4 = 0.99; at 0.8 the first is 1 - 0.15 *
    // 0.3 = 0.955.
    if (percentage > 0.5f) SetColors(FromLightToDark(percentage), _leaf->secondShade);
    else SetColors(_leaf->firstShade, FromDarkToLight(percentage));
    _currentFlipKeyFrame = std::clamp(percentage, 0.0f, 1.0f);
    PlayFlipBookAnim(_currentFlipKeyFrame, 0);
}

void BookModelController::FlipingBookFromLeft(float percentage) {
    if (percentage <= 0.5f) SetColors(FromDarkToLight(percentage), _leaf->secondShade);
    else SetColors(_leaf->firstShade, FromLightToDark(percentage));
    _currentFlipKeyFrame = std::clamp(percentage, 0.0f, 1.0f);
    // From the left the leaf starts fully turned, so a finger that has gone 0.3 of its way holds
    // it at 0.7.
    PlayFlipBookAnim(1 - _currentFlipKeyFrame, 0);
}

void BookModelController::TurnToNextPage() {
    BookPageDoColor(BookPageDarkValue, BookPageLightValue);
    PlayFlipBookAnim(std::exchange(_currentFlipKeyFrame, AT_REST), 1);
}

void BookModelController::TurnToPreviousPage() {
    BookPageDoColor(BookPageLightValue, BookPageDarkValue);
    PlayFlipBookAnim(1 - std::exchange(_currentFlipKeyFrame, AT_REST), -1);
}

void BookModelController::StayInCurrentPageFromRight() {
    PlayFlipBookAnim(std::exchange(_currentFlipKeyFrame, AT_REST), -1);
    BookPageDoColor(BookPageLightValue, BookPageDarkValue);
}

void BookModelController::StayInCureentPageFromLeft() {
    PlayFlipBookAnim(1 - std::exchange(_currentFlipKeyFrame, AT_REST), 1);
    BookPageDoColor(BookPageDarkValue, BookPageLightValue);
}

/// The finger is gone: the leaf falls back.
void BookModelController::OnPause(bool) {
    if (_currentFlipKeyFrame > MOVED) PlayFlipBookAnim(0, 0);
}

/// 'time' is the share that the page is turned, whichever way it goes on.
void BookModelController::PlayFlipBookAnim(float time, float speed) {
    _bookAnimation->Set("FlipPageSpeed", speed);
    // Backwards, the share is counted from the other end: a leaf at 0.7 that goes back starts at
    // 0.3.
    _bookAnimation->PlayAt(BookFlipPageAnimName, speed < 0 ? 1 - time : time);
}

// Light and shade

void BookModelController::SetColors(float first, float second) {
    // A tween that still settles from the last turn would overwrite the shades set here.
    _colorTween.Kill();
    _leaf->firstShade = first;
    _leaf->secondShade = second;
}

void BookModelController::BookPageDoColor(float first, float second) {
    _colorTween.Kill();
    _colorTween = Sequence(*this).Join(To(*_leaf, _leaf->firstShade, first, SETTLE)).Join(To(*_leaf, _leaf->secondShade, second, SETTLE));
}

}
