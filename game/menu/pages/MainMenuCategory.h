#pragma once
#include "Backgrounds.h"
#include "MenuCategoryBase.h"
#include "engine/motion/ClipPlayer.h"

namespace KivoWorld::Menu {

class MenuBaseTile;

/// The main page, and the house's: with tiles that stand there for good. From here ways lead out of the menu, to the house and to the
/// adventure.
class MainMenuCategory : public MenuCategoryBase {
public:
    static constexpr float DARKENS = 0.3f;          // seconds

    void Initialize() override;
    void Dispose() override;
    void Show() override;
    void Hide() override;
    void SetBackgroundAlpha(float alpha) override;
    void FadeBackgroundIn() override { if (_backgroundAssets) _backgroundAssets->SwitchColor({}); }
    /// The view that it is pushed through, and fills.
    void SetCategorySize(Ref<ScrollView> view);

    /// After the title screen: the page jumps for joy and then darkens behind what matters, which is when the callback comes.
    void ShowButtonWhenCompleteLoad(std::function<void()> callback);

private:
    void GotoHouse(Data::MinigameEntry entry);
    void GotoAdventure(Data::MinigameEntry entry);
    void OnValueChanged();

    KivoWorld::GameMenuCategoryType _menucategoryType{};
    Color _pageColor;                               // behind it all
    Ref<DifferentSpeedBackground> _differentSpeedBackground;
    Ref<MenuBackgroundAssets> _backgroundAssets;
    std::vector<Ref<MenuBaseTile>> _menuBaseTiles;  // none given: all that stand there
    Ref<ClipPlayer> _bumpAnimation;
    Ref<Picture> _blackBackground;

    Ref<ScrollView> _scrollRect;
    Delay _delayShowBlackBackground;

    BOOST_DESCRIBE_CLASS(MainMenuCategory, (MenuCategoryBase), (), (),
        (_menucategoryType, _pageColor, _differentSpeedBackground, _backgroundAssets, _menuBaseTiles, _bumpAnimation, _blackBackground))
};

}
