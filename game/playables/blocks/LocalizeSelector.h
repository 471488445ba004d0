#pragma once
#include "framework/core/languages/KivBaseLanguage.h"
#include "game/actions/Invokable.h"

namespace KivoWorld::Playables {

/// Switches on what was made for the game's language; the first one, if there is nothing for it.
class LocalizeSelector : public Invokable {
public:
    struct LocalizeNodeConfig {
        KivBaseLanguage Language{};
        Ref<SceneObject> Node;
        Ref<Playables::Invokable> Invokable;        ///< fired when this one is chosen
        BOOST_DESCRIBE_CLASS(LocalizeNodeConfig, (), (Language, Node, Invokable), (), ())
    };

    void InvokeAction() override;
    static void MakeSelect(const LocalizeNodeConfig& config, bool isSelect);

private:
    void OnCreate() override;
    void OnEnable() override;

    std::vector<LocalizeNodeConfig> _configs;
    bool _playOnAwake = false, _playOnEnable = false;

    BOOST_DESCRIBE_CLASS(LocalizeSelector, (Invokable), (), (), (_configs, _playOnAwake, _playOnEnable))
};

}
