#pragma once
#include "game/menu/tiles/GameMenuBaseTile.h"

namespace KivoWorld::Menu {

/// A series of films. It opens the page with all of them.
class VideoSubMenuTile : public GameMenuBaseTile {
public:
    void SetMenuTileData(Vec2 anchorPos, const TileEntry& entry) override;
    void UpdateVideoAssetFromSave(const VectorImage& picture);

protected:
    bool OnClick() override;
    void UpdateAsset() override;
    void SetValuePopData() override;
    void ClickNewTagGame() override;

private:
    Ref<Picture> _contentImage, _background;
    Ref<SceneObject> _loadObject;                   // seen until there is a picture
    Color _normalTextColor;                         // of the title among the Chinese films

    std::shared_ptr<VideoMenuTileEntry> _menuTileEntry;

    BOOST_DESCRIBE_CLASS(VideoSubMenuTile, (GameMenuBaseTile), (), (), (_contentImage, _background, _loadObject, _normalTextColor))
};

/// A film.
class VideoMenuTile : public GameMenuTile {
public:
    /// Its place in the series, from 1.
    void SetVideoIndex(int index) { _currentVideoIndex = index; }
    void UpdateVideoAssetFromSave(const VectorImage& picture);
    void SetTitleColor(Color color) { _textEqualizer->TextComponent()->color = color; }

protected:
    void SetUnlockState() override;
    bool OnClick() override;
    void UpdateAsset() override;
    void SetValuePopData() override;
    void ClickNewTagGame() override;

private:
    Ref<Picture> _contentImage;
    Ref<SceneObject> _loadingObject;                // seen until there is a picture
    std::vector<Ref<SceneObject>> _objectsToHideIfLocked;
    int _currentVideoIndex = 0;

    BOOST_DESCRIBE_CLASS(VideoMenuTile, (GameMenuTile), (), (), (_contentImage, _loadingObject, _objectsToHideIfLocked))
};

}
