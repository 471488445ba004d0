#pragma once
#include "engine/canvas/Picture.h"
#include "game/shell/databases/RewardDatabase.h"

namespace KivoWorld::House {

/// For those who add something to win: tries how large it is on its tile of the collection, and where it lies. What it has tried last are the
/// values for the reward database.
class CollectionItemTools : public Component {
public:
    float IconSizeInUI = 1, IconOutlineSizeInUI = 1;
    Vec2 IconOffsetInUI{0}, IconOutlineOffsetInUI{0};

    void Setup(const VectorImage& icon, const VectorImage& outline);
    void SetScaleAndOffset(float scale, Vec2 offset);
    void SetOutlineScaleAndOffset(float scale, Vec2 offset);
    // For sliders.
    void SetScale(float scale) { SetScaleAndOffset(scale, IconOffsetInUI); }
    void SetHeight(float height) { SetScaleAndOffset(IconSizeInUI, {IconOffsetInUI.x, height}); }
    void SetOutlineScale(float scale) { SetOutlineScaleAndOffset(scale, IconOutlineOffsetInUI); }

private:
    void OnStart() override;

    Ref<Picture> _contentSvg, _background, _outline;
    int _outfitID = 0;                              // shown at first: a hat or clothes
    std::vector<Database::Base::RewardPlaceholer> _placeholders;       // in place of a picture that has yet to be drawn

    BOOST_DESCRIBE_CLASS(CollectionItemTools, (Component), (IconSizeInUI, IconOffsetInUI, IconOutlineSizeInUI, IconOutlineOffsetInUI, SetScale, SetHeight, SetOutlineScale), (),
        (_contentSvg, _background, _outline, _outfitID, _placeholders))
};

}
