#pragma once
#include "common/input/KivSwipe.h"
#include "engine/canvas/Picture.h"
#include "engine/motion/Tween.h"

namespace KivoWorld::Splash {

/// Pages for whoever comes for the first time. A swipe leads from one to the next, and behind the last they are gone. Points tell how many
/// there are; the background blends from the colour of one to that of the other.
class SliderLanding : public Component {
public:
    static constexpr char LANDING_PAGE_KEY[] = "LandingPageKey";
    static constexpr float TOGGLE_DURATION = 0.5f, MIN_VELOCITY = 0.3f;

    struct Page {
        Ref<SceneObject> PageVisual;
        ::Color Color;
        BOOST_DESCRIBE_CLASS(Page, (), (PageVisual, Color), (), ())
    };

    /// Nobody has seen them on this device.
    static bool ShouldShow();
    void Show();
    void HandleOnTouchDown(KivTouch&) { Move(1); }

private:
    void Arrange();
    void Swiped(KivSwipeResult result);
    void Move(int by);
    /// Everything as it is between two pages: 1.5 is half way from the second to the third.
    void Look(float value);

    std::vector<Page> _pages;
    Ref<Picture> _pointer, _background;             // the first point

    std::vector<Ref<Picture>> _pointers;
    Vec3 _startPosition{0}, _pageDistance{0};
    int _currentIndex = 0;
    float _currentValue = 0;
    Tween _moveTweener;
    KivSwipe _swipe{0, 0.5f};

    BOOST_DESCRIBE_CLASS(SliderLanding, (Component), (Show), (), (_pages, _pointer, _background))
};

/// A page whose title is drawn: one for English, one for Chinese, and one for all others.
class SliderLandingSubPage : public Component {
    void OnCreate() override;

    Ref<SceneObject> _mainEnlishTitle, _mainChineseTitle, _mainOtherLanguageTitle;

    BOOST_DESCRIBE_CLASS(SliderLandingSubPage, (Component), (), (), (_mainEnlishTitle, _mainChineseTitle, _mainOtherLanguageTitle))
};

}
