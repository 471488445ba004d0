#pragma once
#include "engine/canvas/Picture.h"
#include "engine/text/Text.h"
#include "game/menu/pages/GameMenuCategory.h"

namespace KivoWorld::Menu {

/// The page of one series, with a tile for each of its films. The tile that opens it says which series.
class VideoSubCategory : public GameMenuCategory {
public:
    /// Which one was open last in this run: its VideoTypeName.
    static const std::string& LastSeries();

    void Initialize() override;
    void Dispose() override;
    void SetCategoryData(const Data::IslandData& island, const std::vector<MenuTableEntry>& rows, Ref<ScrollView> view) override;

protected:
    std::vector<Data::MinigameData> GetValidMinigameData(const Data::IslandData& island) override;
    void OnSpawnedTiles() override;

private:
    void OnUpdateChineseVideoData(TileEntry entry);
    bool IsChinese() const { return _category == KivoWorld::GameMenuCategoryType::ChineseVideos; }

    Ref<ScrollView> _selfScrollRect;
    Ref<Text> _title, _description;
    Color _chineseVideoTitleColor, _mibuTimeTextColor;      // of the films' titles
    Ref<Picture> _background;
    Ref<SceneObject> _chineseBackgroudRoot, _MibuTimeBackgroundRoot;        // what else is seen there

    std::shared_ptr<VideoMenuTileEntry> _entry;

    BOOST_DESCRIBE_CLASS(VideoSubCategory, (GameMenuCategory), (), (),
        (_selfScrollRect, _title, _description, _chineseVideoTitleColor, _mibuTimeTextColor, _background, _chineseBackgroudRoot,
         _MibuTimeBackgroundRoot))
};

}
