#pragma once
#include "engine/canvas/Picture.h"
#include "engine/draw/Sprite.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::House {

namespace Database::Base { struct GameRewardEntry; }

/// Shows what lies in a reward box.
class SetupRewardIcon : public Component {
public:
    /// The last reward that was won; from then on none waits to be shown.
    void Setup();
    void ShowIcon();
    /// What lies in the current box; without one, what has this id.
    void ShowIconByRewardId(int id);
    /// Empty if there is none.
    static VectorImage GetIcon(const Database::Base::GameRewardEntry& entry);

private:
    Ref<Sprite> svgRenderer;
    Ref<Picture> svgImage;                          // the same on a canvas

    BOOST_DESCRIBE_CLASS(SetupRewardIcon, (Component), (Setup, ShowIcon, ShowIconByRewardId), (), (svgRenderer, svgImage))
};

}
