#pragma once
#include "BookDataHolder.h"
#include "BookLine.h"
#include "TurningLeaf.h"
#include "engine/motion/StateMachine.h"
#include "engine/motion/Tween.h"

namespace KivoWorld::Books {

class BookTapText;

/// The book as a thing: a leaf that a finger turns between two sheets, and a cover that opens and closes. Its machine moves both.
class BookModelController : public Component {
public:
    static constexpr char BookFlipPageAnimName[] = "FlipPage", BookFlipPageLoopAnimName[] = "FlipPageLoop";
    static constexpr float BookEndingFlipPageSpeed = 8, BookPageColorChangeParameter = 0.15f, BookPageLightValue = 1, BookPageDarkValue = 0.93f;

    void Initialize();
    void SetCover(Ref<SceneObject> coverAsset, const BookLine& title);
    void SetPageContentData(const PageContent& pageContentPrevious, const PageContent& pageContentNext, const std::string& formatTxtCurrent, const std::string& formatTxtNext);
    Ref<Text> PreviousText() const { return _previous->Words(); }
    Ref<Text> NextText() const { return _next->Words(); }
    /// What the child can read now.
    Ref<Text> TextInSight() const { return _leaf->turn < 0.5f ? PreviousText() : NextText(); }

    /// Has the page that will probably be turned to ready, while the book rests.
    void PrepareNextPage(const PageContent& page) { if (_leaf->turn >= 1) SetPreviousPageContentData(page); }
    void SetPreviousPageContentData(const PageContent& page) { _previous->Show(page.LeftPageTexture); }

    void PlayOpenBookAnim() { _bookAnimation->On("CanOpenBook"); }
    void PlayCloseBookAnim();
    void ResetBookPagesColor() { SetColors(BookPageLightValue, BookPageLightValue); }
    void CloseBook() { ResetBookPagesColor(), PlayCloseBookAnim(); }
    /// One fast turn back, and the seconds that it takes.
    void PlayFlipBookLoopAnim();
    float GetFinishReadingFlipBookPerPageTime() const { return GetCurrentAnimLength() / BookEndingFlipPageSpeed; }
    float GetCurrentAnimLength() const { return float(_bookAnimation->Length()); }

    void StartFlipBookFromRight();
    void StartFlipBookFromLeft();
    /// 'percentage' is the share of the way that the finger has gone.
    void FlipingBookFromRight(float percentage);
    void FlipingBookFromLeft(float percentage);
    void TurnToNextPage();
    void TurnToPreviousPage();
    void StayInCurrentPageFromRight();
    void StayInCureentPageFromLeft();

private:
    void OnPause(bool) override;
    void StartFlipBook(float keyframe);
    void PlayFlipBookAnim(float time, float speed);
    void SetColors(float first, float second);
    void BookPageDoColor(float first, float second);
    float FromDarkToLight(float percentage) const { return std::min(BookPageDarkValue + BookPageColorChangeParameter * percentage, BookPageLightValue); }
    float FromLightToDark(float percentage) const { return std::max(BookPageLightValue - BookPageColorChangeParameter * (percentage - 0.5f), BookPageDarkValue); }

    Ref<BookTapText> _tapText;
    Ref<StateMachine> _bookAnimation;
    Ref<TurningLeaf> _leaf;
    Ref<Sheet> _previous, _next, _cover;            // the first sheet and the second, as they lie before a page is turned
    Ref<Drawable> _bookModelSkinnedMeshRenderer;    // its body

    float _currentFlipKeyFrame = 0;
    Tween _colorTween;

    BOOST_DESCRIBE_CLASS(BookModelController, (Component), (), (), (_tapText, _bookAnimation, _leaf, _previous, _next, _cover, _bookModelSkinnedMeshRenderer))
};

}
