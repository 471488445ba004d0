/*
 * Runs a page whose tiles are part of the scene: they are collected once, then shown and hidden
 * with the page instead of being spawned. Initialize also listens for the two messages that lead
 * out of the menu, and Dispose takes back those listeners and the one on the scroll view.
 * SetCategorySize gives the page its view, from which its width and the lag of its background
 * follow.
 */
#include "MainMenuCategory.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/menu/tiles/InitializeTiles.h"
#include "game/menu/tiles/MenuBaseTile.h"
#include "game/playables/session/adventure/AdventureDatabase.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"

namespace KivoWorld::Menu {

using namespace Core::Messaging;
using namespace Core::SceneManagment;
COMPONENT(MainMenuCategory);

static const Color DARK{0, 0, 0, 0.5f};
static constexpr float CLOUDS_CLOSE = 0.55f;

void MainMenuCategory::Initialize() {
    if (IsInitialized()) return;
    MenuCategoryBase::Initialize();
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_GotoHouse, this, &MainMenuCategory::GotoHouse);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_GotoAvdenture, this, &MainMenuCategory::GotoAdventure);
    _category = _menucategoryType;
    _backgroundColor = _pageColor;
    SetBackgroundAlpha(0);
    if (_menuBaseTiles.empty()) _menuBaseTiles = Object().GetAllBelow<MenuBaseTile>(true);
    InitializeTiles(_menuBaseTiles);
}

void MainMenuCategory::Dispose() {
    if (_scrollRect) _scrollRect->moved.Remove(this, &MainMenuCategory::OnValueChanged);
    MessageCenter::Instance().RemoveEventListener(MessageID::Common_GotoHouse, this, &MainMenuCategory::GotoHouse);
    MessageCenter::Instance().RemoveEventListener(MessageID::Common_GotoAvdenture, this, &MainMenuCategory::GotoAdventure);
    for (const auto& tile : _menuBaseTiles) tile->Dispose();
}

void MainMenuCategory::SetCategorySize(Ref<ScrollView> view) {
    // Stored before listening, because OnValueChanged reads the view through it.
    _scrollRect = view;
    CalculateViewSize(view->Object().Extent());
    view->moved.Add(this, &MainMenuCategory::OnValueChanged);
}

void MainMenuCategory::Show() {
    MenuCategoryBase::Show();
    for (const auto& tile : _menuBaseTiles) tile->Show();
}

void MainMenuCategory::Hide() {
    MenuCategoryBase::Hide();
    for (const auto& tile : _menuBaseTiles) tile->Hide();
}

void MainMenuCategory::SetBackgroundAlpha(float alpha) {
    if (_backgroundAssets) _backgroundAssets->SetColor(Color().Faded(alpha));
}

void MainMenuCategory::OnValueChanged() {
    if (!IsAppear() || !_differentSpeedBackground) return;
    const Box page = Object().ToWorld() * Object().Bounds(), view = _scrollRect->Object().ToWorld() * _scrollRect->Object().Bounds();
    // Progress() would give 0 here, as this page is just as wide as the view. With both 1000 wide
    // the divisor is 500: pushed by 250 the background gets 0.5, and by 500 it gets 1.
    _differentSpeedBackground->Move((view.from.x - page.from.x) / (page.Size().x - view.Size().x / 2));      // all of its way when half of the page has left
}

void MainMenuCategory::ShowButtonWhenCompleteLoad(std::function<void()> callback) {
    // The callback comes at the end of the darkening delay alone. Another way into the menu, a
    // lacking animation or background, or a first click already made all return without calling
    // it.
    if (KwLoader::UseLoaderType() != LoaderType::From_Splash_To_Menu || !_bumpAnimation) return;
    _bumpAnimation->Play("");
    if (!_blackBackground || Playables::AdventureDatabase::FirstClickButton()) return;
    // A delay still waiting from an earlier call is dropped, so that the page doesn't darken
    // twice.
    _delayShowBlackBackground.Cancel();
    // The wait is as long as the clip, so the darkening starts when the jump is over.
    _delayShowBlackBackground = After(_bumpAnimation->Find("")->clip->Length(), this, [this, callback] {
        To(*_blackBackground, _blackBackground->color, DARK, DARKENS);
        if (callback) callback();
    }, Clock::Real);
}

void MainMenuCategory::GotoHouse(Data::MinigameEntry entry) {
    if (entry.MenuCategory != _menucategoryType) return;            // the house's tile of another page
    Data::Manager::GameSession::LastMiniGamePlayed() = std::nullopt;
    KwLoader::UseLoaderType() = LoaderType::From_Menu_To_House;
    SceneSwitcher::SwitchScene(SceneID::House);
}

void MainMenuCategory::GotoAdventure(Data::MinigameEntry) {
    KwLoader::UseLoaderType() = LoaderType::Additive;
    // The loader type and the fade time are set before the switch is asked for, so that they
    // already hold when it begins.
    SceneSwitcher::AdditionalFadeTime() = CLOUDS_CLOSE;
    SceneSwitcher::SwitchScene(SceneID::Adventure);
}

}
