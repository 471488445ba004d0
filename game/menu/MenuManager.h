#pragma once
#include "MenuScrollView.h"

namespace KivoWorld::Menu {

/// Owns the pages, hands out the presents that wait, and takes the child to what a tile stands for.
class MenuManager : public Component {
public:
    void InitializeUI();
    void ShowButtonWhenCameraCompleteMove() { _menuScrollView->ShowButtonWhenCameraCompleteMove(); }
    void SetCanvasScreenSpaceRenderMode() { _menuScrollView->SetCanvasScreenSpaceRenderMode(); }
    void SetCanvasWorldSpaceRenderMode() { _menuScrollView->SetCanvasWorldSpaceRenderMode(); }
    GameMenuCategoryType CurrentCategoryType() const { return _menuScrollView->CurrentCategoryType(); }
    /// For the ways back.
    static void ShowMainPage();

private:
    void OnCreate() override;
    void OnDestroy() override;
    void CheckGift();
    void GotoPlayables(Data::MinigameEntry entry);

    Ref<MenuScrollView> _menuScrollView;
    Ref<SceneObject> _rewardPopUpPrefab;

    BOOST_DESCRIBE_CLASS(MenuManager, (Component), (SetCanvasScreenSpaceRenderMode, SetCanvasWorldSpaceRenderMode), (),
        (_menuScrollView, _rewardPopUpPrefab))
};

/// The back button: from any page to the main page, from there to the title screen.
class MenuBackFlowManager : public Component {
public:
    static constexpr float COOLDOWN_BACK_SPLASHSCREEN = 1.5f;

    void GoBack();

private:
    Ref<MenuManager> _menuManager;
    Ref<MenuRootMove> _menuRootMove;
    double _intervalTime = 0;                       // when it was pressed last

    BOOST_DESCRIBE_CLASS(MenuBackFlowManager, (Component), (GoBack), (), (_menuManager, _menuRootMove))
};

}
