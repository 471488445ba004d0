/*
 * Opens a page with the game paused and the back button hidden, and undoes both on closing, the
 * button 0.4 seconds later.
 */
#include "GlcPage.h"
#include "Glacimo.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::IceCream {

static constexpr double DOUBLE_TAP = 0.4;               // seconds

SceneObject& GlcPage::Open(const SceneObject& prefab, SceneObject& parent) {
    Close();
    // Close may just have scheduled the button's return, which would bring it up over the new
    // page.
    _wayHome.Cancel();
    _isOpen = true;
    _gamePauseHelper.PauseGame();
    if (const auto hints = Playables::HintSystem::Instance()) hints->DoTouch();       // no hand in a photo
    Glacimo::HideBackButton();
    _page = prefab.Instantiate(&parent);
    return *_page;
}

void GlcPage::Close() {
    if (!std::exchange(_isOpen, false)) return;
    _gamePauseHelper.ResumeGame();
    if (_page) _page->Destroy();
    _wayHome = After(DOUBLE_TAP, &Glacimo::ShowBackButton, Clock::Real);
}

}
