/*
 * Runs the first-launch pages as one continuous value, _currentValue, from which Look places
 * everything. Show resets that value and listens for swipes; a swipe or a touch ends in Move,
 * which tweens the value to the next whole index. Moving past the last page takes the gesture away
 * and hides the object. At least one page is needed, since Arrange reads the first without asking.
 */
#include "SliderLanding.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "game/shell/languages/LanguageUtility.h"

namespace KivoWorld::Splash {

COMPONENT(SliderLanding);
COMPONENT(SliderLandingSubPage);

static const Color SELECTED, UNSELECTED{1, 1, 1, 0.35f};

bool SliderLanding::ShouldShow() { return The<Settings>().Number(LANDING_PAGE_KEY) == 0; }

// The key is written before the first page appears, so whoever quits halfway is not shown the
// pages again.
void SliderLanding::Show() {
    The<Settings>().Set(LANDING_PAGE_KEY, 1);
    The<Settings>().Save();
    Object().SetActive(true);
    // Only once: a second round would add more points and take an already shifted page as the
    // start.
    if (_pointers.empty()) Arrange();
    Look(float(_currentIndex = 0));
    // Taking the handler off first keeps a repeated Show from moving two pages with one swipe.
    _swipe.OnSwipe.Remove(this, &SliderLanding::Swiped);
    _swipe.OnSwipe.Add(this, &SliderLanding::Swiped);
    KivGestureRecognizer::AddGesture(_swipe);
}

void SliderLanding::Arrange() {
    _startPosition = _pages.front().PageVisual->position;
    if (_pages.size() > 1) _pageDistance.x = std::abs(_pages[1].PageVisual->position.x - _startPosition.x);
    SceneObject& first = _pointer->Object();
    const float width = first.Extent().x, begin = first.position.x - (2 * width * float(_pages.size()) - 1) / 2;
    for (std::size_t i = 0; i < _pages.size(); ++i) {
        _pointers.push_back(i ? first.Instantiate(first.Parent().Get())->Get<Picture>() : _pointer);
        _pointers.back()->Object().position.x = begin + 2 * width * float(i);
    }
}

void SliderLanding::Swiped(KivSwipeResult result) {
    // Below 0.3 the direction does not count: a slow swipe to the right also goes forward.
    if (result.swipeDirection == SwipeDirection::Left || result.velocity < MIN_VELOCITY) Move(1);
    else if (result.swipeDirection == SwipeDirection::Right) Move(-1);
}

void SliderLanding::Move(int by) {
    // Ignored while a page is still sliding, so that quick taps do not skip pages.
    if (_moveTweener.Running()) return;
    // Going back from the first page stays at 0.
    _currentIndex = std::max(_currentIndex + by, 0);
    if (_currentIndex >= int(_pages.size())) {
        KivGestureRecognizer::RemoveGesture(_swipe);
        return Object().SetActive(false);
    }
    _moveTweener = Tween(this, TOGGLE_DURATION, [this] {
        return [this, from = _currentValue](float share) { Look(Blend(from, float(_currentIndex), share)); };
    });
}

void SliderLanding::Look(float value) {
    _currentValue = value;
    // With three pages, 1.5 gives i = 1 and j = 2, colours mixed half and half, and pages at -1.5,
    // -0.5 and 0.5 distances. At 2 both indices are 2, so nothing past the end is read.
    const int last = int(_pages.size()) - 1, i = std::clamp(int(value), 0, last), j = std::min(i + 1, last);
    if (_background) _background->color = Blend(_pages[std::size_t(i)].Color, _pages[std::size_t(j)].Color, value - float(i));
    for (int k = 0; k <= last; ++k) {
        _pages[std::size_t(k)].PageVisual->position = _startPosition + _pageDistance * (float(k) - value);
        _pointers[std::size_t(k)]->color = Blend(SELECTED, UNSELECTED, std::min(std::abs(value - float(k)), 1.0f));
    }
}

void SliderLandingSubPage::OnCreate() {
    const auto language = Core::Localization::LanguageUtility::CurrentLanguage();
    const bool isEnglish = language == KivBaseLanguage::English, isChinese = language == KivBaseLanguage::ChineseSimplified;
    if (_mainEnlishTitle) _mainEnlishTitle->SetActive(isEnglish);
    if (_mainChineseTitle) _mainChineseTitle->SetActive(isChinese);
    // Traditional Chinese lands here too, as only the simplified one counts as Chinese above.
    if (_mainOtherLanguageTitle) _mainOtherLanguageTitle->SetActive(!isEnglish && !isChinese);
}

}
