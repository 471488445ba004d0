#pragma once
#include "engine/core/SceneObject.h"

// Things that are only there in some languages of the game. They are asked once, when they are created.

namespace KivoWorld::Menu {

class ActiveIfChinese : public Component {
    void OnCreate() override;
    bool _doTheOpposite = false, _includeChineseTraditional = true;
    BOOST_DESCRIBE_CLASS(ActiveIfChinese, (Component), (), (), (_doTheOpposite, _includeChineseTraditional))
};

/// The English of the United States.
class ActiveIfEnglish : public Component {
    void OnCreate() override;
    bool _doTheOpposite = false;
    BOOST_DESCRIBE_CLASS(ActiveIfEnglish, (Component), (), (), (_doTheOpposite))
};

}
