#pragma once
#include "IceCreamConfiguration.h"
#include "game/actions/GameObjSelector.h"

namespace KivoWorld::IceCream {

/// Something that a customer wears, and that becomes another thing with what it tastes.
class IceCreamOutfit {
public:
    struct ReactionLinkConfig {
        IceCreamTasteType TasteType{};
        int Index = 0;
        BOOST_DESCRIBE_CLASS(ReactionLinkConfig, (), (TasteType, Index), (), ())
    };

    void Initialize(SceneObject& customer);
    /// Below 0 it wears what it came in.
    void SetTriggerIndex(int index);
    /// Of several for a taste any; others change nothing.
    void TriggerTasteType(IceCreamTasteType taste);
    void Uninitialize();

private:
    std::string _attachPath;                                // below the customer
    Ref<SceneObject> _prefab;                               // a template with a GameObjSelector
    Ref<SceneObject> _exclusiveNode;                        // gives way to it
    std::vector<ReactionLinkConfig> _tasteConfigs;
    Ref<Playables::GameObjSelector> _instance;

    BOOST_DESCRIBE_CLASS(IceCreamOutfit, (), (), (), (_attachPath, _prefab, _exclusiveNode, _tasteConfigs))
};

/// While it is there, others are not.
class ExclouseNode : public Component {
    void OnEnable() override { Show(false); }
    void OnDisable() override { Show(true); }
    void Show(bool isShown) const;

    std::vector<std::string> _exclouseNodePaths;            // from here, also to what was made later: "../Hat"

    BOOST_DESCRIBE_CLASS(ExclouseNode, (Component), (), (), (_exclouseNodePaths))
};

}
