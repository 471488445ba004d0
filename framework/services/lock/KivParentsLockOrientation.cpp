/*
 * Shows the state of the parents' gate on one panel and hands its button presses up to the
 * manager, which it finds above itself. The panel keeps no answer of its own: Ask and Rest switch
 * what is visible, and Write draws whatever digits it is given.
 */
#include "KivParentsLockOrientation.h"
#include "KivParentsLockUIManager.h"
#include "engine/canvas/Fingers.h"
#include "engine/data/Describe.h"

COMPONENT(KivParentsLockOrientation);
COMPONENT(KivParentsLockUIEnteredDigit);

void KivParentsLockOrientation::SetResting(bool isResting) {
    _rest->SetActive(isResting);
    _keypad->interactable = !isResting;
    _keypad->alpha = isResting ? 0.3f : 1;
}

void KivParentsLockOrientation::Rest() {
    SetResting(true);
    // Hides both kinds of question, so nothing of the last one stays visible; Ask switches on what
    // it needs.
    for (const auto& question : {_lockTypeYearOfBirth, _lockTypeMathMultiplication, _finishButton}) question->SetActive(false);
}

void KivParentsLockOrientation::Ask(std::optional<std::pair<int, int>> factors) {
    SetResting(false);
    _lockTypeYearOfBirth->SetActive(!factors);
    _lockTypeMathMultiplication->SetActive(bool(factors));
    _finishButton->SetActive(bool(factors));
    if (!factors) return;
    _txtFirst->Set(std::to_string(factors->first));
    _txtSecond->Set(std::to_string(factors->second));
}

void KivParentsLockOrientation::Write(const std::vector<int>& digits) {
    // Each box finds its figure by digitPlace, not by its order in the scene. With digits 4 and 2,
    // places 0 and 1 show them, place 2 gets the focus and later ones are emptied. Once all are
    // filled, no box has the focus.
    for (const auto& box : Object().GetAllBelow<KivParentsLockUIEnteredDigit>(true)) {
        const std::size_t place = std::size_t(box->digitPlace);
        box->Object().Find("Figure")->Get<Text>()->Set(place < digits.size() ? std::to_string(digits[place]) : "");
        box->Object().Find("Focus")->SetActive(place == digits.size());
    }
}

// The result is dereferenced unchecked, so the panel must lie below a manager.
static KivParentsLockUIManager& Gate(const KivParentsLockOrientation& panel) { return *panel.Object().GetAbove<KivParentsLockUIManager>(); }

void KivParentsLockOrientation::OnKeypadButtonPressedUI(int digit) {
    // One touch is allowed, as the pressing finger may itself be counted.
    if (The<Fingers>().Touches().size() <= 1) Gate(*this).OnKeypadButtonPressedEvent(digit);
}

void KivParentsLockOrientation::OnBackButtonPressedUI() { Gate(*this).OnBackButtonPressedEvent(); }
void KivParentsLockOrientation::OnCloseButtonPressedUI() { Gate(*this).OnCloseButtonPressedEvent(); }
void KivParentsLockOrientation::OnFinishButtonPressedUI() { Gate(*this).OnFinishButtonPressed(); }
