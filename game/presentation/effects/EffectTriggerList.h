#pragma once
#include "EffectController.h"

namespace KivoWorld::Presentation {

struct EffectTriggerData {
    std::string Key;
    Ref<EffectController> Controller;
    BOOST_DESCRIBE_CLASS(EffectTriggerData, (), (Key, Controller), (), ())
};

/// Lets scenes and clips play effects by name.
class EffectTriggerList : public Component {
public:
    /// Nothing for a key that it has not.
    void TryPlayEffect(std::string key);

private:
    void OnCreate() override;

    std::vector<EffectTriggerData> _effects;
    std::map<std::string, Ref<EffectController>> _effectMap;

    BOOST_DESCRIBE_CLASS(EffectTriggerList, (Component), (TryPlayEffect), (), (_effects))
};

}
