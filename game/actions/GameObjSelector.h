#pragma once
#include "Invokable.h"

namespace KivoWorld::Playables {

/// Select shows the node of that number, Upgrade so many nodes from the first on.
enum class GameObjSelectorType { Select = 0, Upgrade = 1 };
BOOST_DESCRIBE_ENUM(GameObjSelectorType, Select, Upgrade)

/// Shows some of its nodes; at first none.
class GameObjSelector : public Component {
public:
    int GetCount() const { return int(_nodes.size()); }
    /// Fires what waits for a change first.
    void SetIndex(int index);

private:
    void OnCreate() override { SetIndex(-1); }

    GameObjSelectorType _selectorType = GameObjSelectorType::Select;
    std::vector<Ref<SceneObject>> _nodes;
    std::vector<Ref<Invokable>> _onChanged;
    int _index = 0;

    BOOST_DESCRIBE_CLASS(GameObjSelector, (Component), (SetIndex), (), (_selectorType, _nodes, _onChanged))
};

}
