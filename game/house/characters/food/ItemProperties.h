#pragma once
#include "engine/core/Component.h"
#include <any>
#include <map>

namespace KivoWorld::House {

/// What games note down about an item, by names of their own.
class ItemProperties : public Component {
public:
    template <class T> void SetProperty(const std::string& name, T value) { _props[name] = std::move(value); }
    /// Nothing if there is none, or one of another type.
    template <class T> std::optional<T> GetProperty(const std::string& name) const {
        const auto found = _props.find(name);
        const T* value = found == _props.end() ? nullptr : std::any_cast<T>(&found->second);
        return value ? std::optional(*value) : std::nullopt;
    }
    void Clear() { _props.clear(); }

private:
    std::map<std::string, std::any> _props;

    BOOST_DESCRIBE_CLASS(ItemProperties, (Component), (Clear), (), ())
};

}
