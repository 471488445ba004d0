#pragma once
#include "MenuBaseTile.h"
#include "engine/canvas/Picture.h"

namespace KivoWorld::Menu {

/// A tile for something of the catalogue: with a tag while it is new, and a voice while it is still to come.
class GameMenuBaseTile : public MenuBaseTile {
public:
    static constexpr char COMING_SOON_TEXT[] = "ComingSoon", COMING_SOON_VOICE[] = "asleep";

    void Initialize() override;
    void Dispose() override;
    void SetMenuTileData(Vec2 anchorPos, const TileEntry& entry) override;
    bool Show() override;
    bool Hide() override;

    Vec2 TileSize() const { return Object().size; }
    /// What is seen of the menu, in the world.
    void SetViewWorldCorners(const Box& view) { _view = view; }
    /// Gets its title and picture as soon as it is less than a view away.
    void OnScrollViewChanged();
    /// Tells what it is about; the scene's ValuePopup shows it.
    void AppearValuePopup();

protected:
    bool OnClick() override;
    virtual void UpdateAsset();
    virtual void SetValuePopData();
    /// From now on the child knows it.
    virtual void ClickNewTagGame();
    bool CheckNewTag() const { return _tileEntry && _tileEntry->IsNew && _unlock; }

    Color _titleColor, _comingsoonTextColor, _comingsoonBarColor;
    std::vector<Ref<SceneObject>> _comingSoonObject;        // seen while it is one
    ValuePopupData _valuePopup;

private:
    void UpdateNewTagStateInMenu(TileEntry entry);
    void ShowNewTag();
    void ReportTap() const;

    Ref<Picture> _newTag;
    Ref<SceneObject> _about;                                // leads to the pop-up, if that has anything to tell
    bool _updatedAssets = false;
    Box _view;

    BOOST_DESCRIBE_CLASS(GameMenuBaseTile, (MenuBaseTile), (AppearValuePopup),
        (_titleColor, _comingsoonTextColor, _comingsoonBarColor, _comingSoonObject), (_newTag, _about))
};

/// A game, a book or a job.
class GameMenuTile : public GameMenuBaseTile {
public:
    void SetMenuTileData(Vec2 anchorPos, const TileEntry& entry) override;

protected:
    bool OnClick() override;
    void UpdateAsset() override;
    void SetValuePopData() override;

    std::shared_ptr<MenuTileEntry> _menuTileEntry;

private:
    Ref<Picture> _contentSvg;

    BOOST_DESCRIBE_CLASS(GameMenuTile, (GameMenuBaseTile), (), (), (_contentSvg))
};

}
