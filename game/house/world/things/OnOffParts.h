#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::House {

/// What is seen of a thing while it is on, and what while it is off.
class OnOffParts : public Component {
public:
    void Show(bool isOn);

private:
    void Show(SceneObject& part, bool isShown) const;

    std::vector<Ref<SceneObject>> _on, _off;

    BOOST_DESCRIBE_CLASS(OnOffParts, (Component), ((void (bool)) Show), (), (_on, _off))
};

}
