/*
 * Runs the testers' bar: its coming and going, its clicks, its dragging and its way around the
 * console. The buttons pass on their drags, so the whole bar follows the finger and docks at an
 * edge when let go. Docking remembers the chosen place and turn; the console may push the bar
 * elsewhere without changing them, and so it can return later. Choosing another tier hides the bar
 * and shows a popup, whose answer sets the tier and quits the app.
 */
#include "KivBaseTestModeControls.h"
#include "engine/canvas/Fingers.h"
#include "engine/canvas/Group.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "framework/core/log/KivLogger.h"
#include "framework/services/popup/KivGenericPopupManager.h"
#include <boost/algorithm/string/replace.hpp>

COMPONENT(KivBaseTestModeControls);

static constexpr float IN = 0.6f, OUT = 0.3f, SPEED = 500, LEAST_MOVE = 2;
static constexpr float ConsoleHeightFactor = 2.3f;                     // the console covers the screen's height divided by it
static constexpr const char* FACES[] = {"(╯°□°）╯︵ ┻━┻", "ლ(ಠ_ಠლ)", "ლ(╥﹏╥ლ)", "(╬ Ò ‸ Ó)", "щ(ºДºщ)", "( ؕؔʘ̥̥̥̥ ه ؔؕʘ̥̥̥̥ )?", "ヽ༼ ಠ益ಠ ༽ﾉ", "(ノಠ益ಠ)ノ"};
/// What no font of ours has, and which drawing stands for it.
static constexpr std::pair<const char*, const char*> DRAWN[] = {{"ლ", "las"}, {"ಠ", "ttha"}, {"ه", "heh"}, {"\u0614", "takhallus"}, {"\u0615", "tah"}, {"༼", "left-arm"}, {"༽", "right-arm"}};

static std::string AnyFace() {
    std::string face = FACES[std::size_t(The<Whim>().Between(0, int(std::size(FACES))))];
    // Each listed letter becomes a picture tag, such as <pic=letters/heh>. The tags are plain
    // ASCII, so a later round can't hit one that an earlier round put in.
    for (const auto& [letter, drawing] : DRAWN) boost::replace_all(face, letter, std::string("<pic=letters/") + drawing + ">");
    return face;
}

void KivBaseTestModeControls::OnCreate() {
    for (const auto& button : Object().GetAllBelow<KivBaseTestModeButton>(true)) {
        button->OnButtonBeginDrag.Add(this, &KivBaseTestModeControls::BeginDrag);
        button->OnButtonDrag.Add(this, &KivBaseTestModeControls::Drag);
        button->OnButtonEndDrag.Add(this, &KivBaseTestModeControls::EndDrag);
    }
    _tierSelector->OnTierSelected.Add(this, &KivBaseTestModeControls::SelectTier);
    KivConsole::RegisterListener(Ref<IKivConsoleListener>(this, *this));
    _redBar->SetActive(false);
    // The bar stays hidden until EnableControls is called.
    DisableControls(true);
}

void KivBaseTestModeControls::OnDestroy() { KivConsole::UnregisterListener(Ref<IKivConsoleListener>(this, *this)); }

// Coming and going

void KivBaseTestModeControls::EnableControls(bool forcedModeOn) {
    _area->SetActive(true);
    _redBar->SetActive(forcedModeOn);
    // The three come in one after the other: the switch at once, the tier after 0.3 s and the
    // close button after 0.6 s, each taking 0.6 s.
    _modeToggle->AnimateButton(true, IN);
    _tierSelector->AnimateSelector(true, IN, IN / 2);
    _closeButton->AnimateButton(true, IN, IN);
}

void KivBaseTestModeControls::DisableControls(bool immediately) {
    if (immediately) return _area->SetActive(false);
    for (const auto& button : {_modeToggle, _closeButton}) button->AnimateButton(false, OUT);
    _tierSelector->AnimateSelector(false, OUT);
    // The area must stay active while the buttons shrink, so it goes only after the same 0.3 s.
    // The real clock matches their unscaled tweens, which keep running when game time is slowed or
    // stopped.
    After(OUT, Ref<Component>(*this), [this] { _area->SetActive(false); }, Clock::Real);
}

void KivBaseTestModeControls::DisplayTestMode(const KivBaseTestModeData& data) {
    _modeToggle->ApplyConfig(data.isTestModeEnabled ? _modeToggleSettings.enabledButtonConfig : _modeToggleSettings.disabledButtonConfig);
    _tierSelector->ShowSelectedTier(data.testModeTierType);
}

// Clicks

void KivBaseTestModeControls::ToggleMode() {
    if (!_modeToggle->IsButtonOnClickDenied()) OnClickTestModeToggle();
}

void KivBaseTestModeControls::Close() {
    if (!_closeButton->IsButtonOnClickDenied()) OnClickTestModeCloseButton();
}

void KivBaseTestModeControls::SelectTier(KivBaseTestModeTierType tierType) {
    // Kept in a field because the popup's handler brings no argument. The tier itself is not
    // changed before QuitForTier runs.
    _nextTierType = tierType;
    const std::string tier = ToText(tierType);
    KivLogger::Log("<color=yellow>KivBaseTestMode</color>", "Selecting Tier " + tier + ".");
    DisableControls(false);
    KivGenericPopupManager::ShowPopup(KivGenericPopupConfiguration("This app is going to quit now. The next time you open it, Test Mode is going to be set to the " + tier +
                                                                   " tier.\n\n" + AnyFace(), "Oh ok!", HeaderIcons::None, "", true, false),
                                      Handler<>(this, &KivBaseTestModeControls::QuitForTier));
}

void KivBaseTestModeControls::QuitForTier() {
    // The tier has to be set before the app is told to quit, as the next start is meant to use it.
    KivBaseTestMode::Instance()->SetTierType(_nextTierType);
    KivBaseTestMode::Instance()->Quit();
}

// Dragging. The area counts from the middle of its upper edge, downwards below 0; the bar hangs from the middle of its own.

void KivBaseTestModeControls::BeginDrag(Touch& touch) {
    // A bar still gliding to its edge would otherwise be pulled away from the finger.
    _moving.Kill();
    // Remembers where the bar was grabbed, so that it doesn't jump to the finger. Grabbed at (110,
    // -20) with the bar at (100, 0), the offset is (10, -20); a finger at (150, -60) then puts the
    // bar at (140, -40).
    _dragPositionOffset = touch.In(*_area) - Vec2(_content->position);
    _content->GetOrAdd<Group>()->alpha = 0.5f;
}

void KivBaseTestModeControls::Drag(Touch& touch) { _content->position = Vec3(touch.In(*_area) - _dragPositionOffset, 0); }

void KivBaseTestModeControls::EndDrag(Touch&) {
    _content->GetOrAdd<Group>()->alpha = 1;
    Dock();
}

void KivBaseTestModeControls::Dock() {
    const Box area = _area->Bounds();
    const Vec2 size = _content->Extent(), place(_content->position);
    const float half = size.x / 2;
    const bool isTurned = _content->rotation.z != 0;
    // Compares the gap to the upper edge with the gap to the nearer side. A turned bar reaches
    // half its length up and half its thickness sideways, hence the swapped halves. In an area
    // 1000 wide and 600 high, an unturned bar of 300 by 60 at (300, -200) has 200 above it and 500
    // - 300 - 150 = 50 beside it, so it goes to the right side.
    const float above = std::abs(place.y) - (isTurned ? half : 0), room = area.to.x - std::abs(place.x) - (isTurned ? size.y / 2 : half);
    if (above > room) {
        const bool isRight = place.x > 0;
        // At a side the bar stands upright, so its middle keeps half a length from both ends: in
        // the example y stays between -450 and -150. The bar must not be longer than the area is
        // high, as std::clamp needs ordered bounds.
        _lastContentPosition = {isRight ? area.to.x : area.from.x, std::clamp(place.y, half - area.Size().y, -half)};
        _lastContentRotation = isRight ? -90.0f : 90.0f;
    } else {
        _lastContentPosition = {std::clamp(place.x, area.from.x + half, area.to.x - half), 0};
        _lastContentRotation = 0;
    }
    // The drop sets a new resting place, so an earlier push by the console no longer counts. A bar
    // dropped under an open console and moved below it stays there when the console closes.
    _hasConsoleMovedContent = false;
    if (KivConsole::IsVisible() && IsCoveredByConsole()) MoveBelowConsole();
    else MoveContent(_lastContentPosition, _lastContentRotation);
}

void KivBaseTestModeControls::MoveContent(Vec2 place, float turn) {
    _moving.Kill();
    // The turn is applied at once; only the position glides.
    _content->rotation = turn;
    const float distance = glm::distance(Vec2(_content->position), place);
    // SPEED is units per second and LEAST_MOVE is seconds: up to 1000 units take 2 s, 1500 take 3
    // s.
    _moving = To(*_content, _content->position, Vec3(place, 0), std::max(distance / SPEED, LEAST_MOVE)).Ease(Ease::OutElastic).Unscaled();
}

bool KivBaseTestModeControls::IsCoveredByConsole() const {
    // Judges the remembered place, not where the bar is now. At the upper edge it is always
    // covered. At a side its upper end counts: with an area 690 high the console takes 300, so a
    // bar 300 long is covered while its middle is less than 450 down.
    return _lastContentRotation == 0 || std::abs(_lastContentPosition.y) < _area->Extent().y / ConsoleHeightFactor + _content->Extent().x / 2;
}

void KivBaseTestModeControls::MoveBelowConsole() {
    const Box area = _area->Bounds();
    const float half = _content->Extent().x / 2, height = area.Size().y;
    const bool isRight = _content->position.x > 0;
    // Goes to the side on which the bar is now, the left one if it is exactly in the middle. The
    // remembered place is left alone, so that closing the console can bring the bar back to it.
    MoveContent({isRight ? area.to.x : area.from.x, std::clamp(_content->position.y, half - height, -height / ConsoleHeightFactor - half)}, isRight ? -90.0f : 90.0f);
}

void KivBaseTestModeControls::HandleOnConsoleToggled(bool isVisible) {
    if (isVisible && IsCoveredByConsole()) {
        _hasConsoleMovedContent = true;
        // Only a bar that the console pushed away returns, and only once, since the exchange
        // clears the flag.
        MoveBelowConsole();
    } else if (!isVisible && std::exchange(_hasConsoleMovedContent, false)) MoveContent(_lastContentPosition, _lastContentRotation);
    _redBar->anchor = isVisible ? Box{{0, 0}, {1, 0}} : Box{{0, 1}, {1, 1}};
    _redBar->position = Vec3(0, isVisible ? 30 : 0, 0);
}
