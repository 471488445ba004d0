#pragma once
#include "GameMenuBaseTile.h"
#include "GameMenuTable.h"

namespace KivoWorld::Menu {

/// Leads to a page of the menu, to the house or to the adventure. As long as there is nothing behind it, it says so.
class MainMenuTile : public MenuBaseTile {
public:
    void Initialize() override;
    void SetMenuTileData(Vec2 anchorPos = {}, const TileEntry& entry = {}) override;

protected:
    bool OnClick() override;
    bool IsComingSoon() const { return _isComingSoon; }

private:
    GameMenuCategoryType _openCategoryType{};
    bool _isComingSoon = false;

    BOOST_DESCRIBE_CLASS(MainMenuTile, (MenuBaseTile), (), (), (_openCategoryType, _isComingSoon))
};

/// The house, with the presents that wait in it. They are opened there, so they come when it can be entered.
class HouseTile : public MainMenuTile {
public:
    void Initialize() override;
    void Dispose() override;

protected:
    bool OnClick() override;

private:
    void OnShowRewardItems(int rewardCount);

    std::vector<Ref<SceneObject>> _rewardIconObjects;
    Ref<::Text> _remainRewardCountText;
    Event<> _appearRewardAnimation;
    int _remainRewardCount = 0, _remainLastRewardCount = 0;

    BOOST_DESCRIBE_CLASS(HouseTile, (MainMenuTile), (), (), (_rewardIconObjects, _remainRewardCountText, _appearRewardAnimation))
};

/// Something of the catalogue that stands on the main page.
class FeatureMenuTile : public GameMenuTile {
public:
    void Initialize() override;
    void SetMenuTileData(Vec2 anchorPos, const TileEntry& entry) override;

protected:
    bool OnClick() override;

private:
    Data::MinigameType _entryMinigameType{};
    Ref<GameMenuTable> _menuCategory;

    BOOST_DESCRIBE_CLASS(FeatureMenuTile, (GameMenuTile), (), (), (_entryMinigameType, _menuCategory))
};

}
