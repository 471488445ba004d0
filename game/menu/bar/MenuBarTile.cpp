/*
 * Turns a touch into a change of page and keeps the button's size and picture in step with the
 * page shown. A landing finger shrinks the button and, if nothing refuses, sends _clickId with the
 * entry that SetTileData filled. The click itself doesn't mark the tile as chosen: that is left to
 * Show and Hide. Initialize has to come first, since the sizes are multiples of the scale it
 * stores.
 */
#include "MenuBarTile.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/menu/tiles/MenuBaseTile.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/analytics/AnalHelper.h"

namespace KivoWorld::Menu {

using namespace Analytics;
COMPONENT(MenuBarTile);

/// How a page's button is reported. The page of Chinese films has reports of its own.
static std::optional<AnalEvent> EventOf(GameMenuCategoryType category) {
    switch (category) {
    case GameMenuCategoryType::ChineseVideos: return std::nullopt;
    case GameMenuCategoryType::LifeSkills: return AnalEvent::MainMenuTap_LifeSkills;
    case GameMenuCategoryType::EmotionalLearning: return AnalEvent::MainMenuTap_Emotional;
    case GameMenuCategoryType::BrainTrainer: return AnalEvent::MainMenuTap_BrainTraining;
    // The main page, and whatever has no case above, counts as home.
    default: return AnalEvent::MainMenuTap_Home;
    }
}

void MenuBarTile::Initialize() {
    if (!BeginInitialize()) return;
    // Taken before the first bounce, so that later ones don't build on each other.
    _cachedScale = _bounceTrans->scale;
    _canClick = true;
    ShowArt(_unselectAsset);
}

void MenuBarTile::SetTileData() {
    _isAppear = false;
    _minigameEntry = {};
    _minigameEntry.MenuCategory = _openCategoryType;
}

void MenuBarTile::Show() {
    if (std::exchange(_isAppear, true)) return;
    Bounce(BOUNCE_BIGGER_SCALE);
    ShowArt(_selectAsset);
}

void MenuBarTile::Hide() {
    if (!std::exchange(_isAppear, false)) return;
    Bounce(1);
    ShowArt(_unselectAsset);
}

void MenuBarTile::ShowArt(const VectorImage& art) {
    _visual->art = art;
    _visual->TakeOwnSize();
}

void MenuBarTile::Bounce(float scale) {
    // Two tweens at once would pull the same scale to different ends.
    _bounceTween.Kill();
    _bounceTween = To(*_bounceTrans, _bounceTrans->scale, _cachedScale * scale, BOUNCE_DURATION);
}

void MenuBarTile::RestScale() {
    if (!IsInitialized()) return;                       // its own scale is not known yet
    _bounceTween.Kill();
    _bounceTrans->scale = _cachedScale * OwnBounce();
}

void MenuBarTile::OnPointerDown(Touch&) {
    // Shrinks even if the tap is then refused; lifting the finger brings the size back.
    Bounce(BOUNCE_SMALLER_SCALE);
    if (CheckClick()) OnClick();
}

bool MenuBarTile::CheckClick() const {
    const char* refusal = MenuBaseTile::Refusal();
    if (refusal) Log::Info(std::string("No page is opened now: ") + refusal);
    // Both must agree, but only a refusal from MenuBaseTile is logged.
    return !refusal && _canClick;
}

void MenuBarTile::OnClick() {
    // Comes first and throws if no sound is assigned: then no page is opened and nothing is
    // reported.
    DoClickSound();
    Core::Messaging::MessageCenter::Instance().TriggerEvent(_clickId, _minigameEntry);
    _onClick();
    MenuBaseTile::Say({ToText(_openCategoryType)});
    AnalHelper::Log(AnalEvent::MenuBarTap, AnalParam::EntrySource, ToText(_openCategoryType), AnalyticsType::Dividi);
    if (const auto event = EventOf(_openCategoryType)) AnalHelper::LogActivityCountIfFirstSession(*event, {}, AnalyticsType::Mixpanel);
}

void MenuBarTile::DoClickSound() {
    if (!_clickSound) throw std::runtime_error("The button sound of " + Object().name + " is not assigned!");
    Presentation::SoundManagerGame::PlaySfx(_clickSound, Object());
}

}
