/*
 * Pairs background types with drawings, so that a component can look up the one its sprite is to
 * show.
 */
#pragma once
#include "engine/draw/Sprite.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

// Max bounds the rotation and is no background itself: the values 1 to Max - 1 take turns, so they
// must stay without gaps.
enum class ColorAssetsType { Unassigned = 0, Beach01 = 1, Beach02 = 2, Max = 3 };
BOOST_DESCRIBE_ENUM(ColorAssetsType, Unassigned, Beach01, Beach02, Max)

struct ColorAssetsConfig {
    ColorAssetsType AssetsType = ColorAssetsType::Unassigned;
    VectorImage Asset;
    BOOST_DESCRIBE_CLASS(ColorAssetsConfig, (), (AssetsType, Asset), (), ())
};

/// Another beach whenever the game is begun anew.
class ChangeBackground : public Component {
    void OnCreate() override;

    Ref<Sprite> _frontBackground;
    std::vector<ColorAssetsConfig> _frontBackgroundAssetsConfig;

    BOOST_DESCRIBE_CLASS(ChangeBackground, (Component), (), (), (_frontBackground, _frontBackgroundAssetsConfig))
};

}
