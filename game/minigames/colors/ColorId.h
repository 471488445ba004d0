#pragma once
#include "engine/core/Math.h"
#include "engine/data/Asset.h"
#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <climits>

namespace KivoWorld::Playables::CategoryGames::Colors {

enum class ColorId { Red = 0, Green = 1, Purple = 2, Blue = 3, Yellow = 4, Orange = 5, Pink = 6, All = 7, Unassigned = INT_MAX };
BOOST_DESCRIBE_ENUM(ColorId, Red, Green, Purple, Blue, Yellow, Orange, Pink, All, Unassigned)

struct ColorData {
    Colors::ColorId ColorId = Colors::ColorId::Unassigned;
    Color RealColor;
    BOOST_DESCRIBE_CLASS(ColorData, (), (ColorId, RealColor), (), ())
};

/// How the colours look.
class ColorsConfigManager : public Asset {
public:
    /// White for one that it does not know.
    Color GetRealColorById(ColorId colorId) const;
    /// The seven that can be painted with.
    static std::vector<ColorId> GetAllColors();

private:
    std::vector<ColorData> _colorDatas;

    BOOST_DESCRIBE_CLASS(ColorsConfigManager, (), (), (), (_colorDatas))
};

}
