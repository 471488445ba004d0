#pragma once
#include "engine/canvas/Picture.h"
#include "engine/text/Text.h"

/// News from the backend: a headline and pictures. They are kept, so they also show when there is no network.
class NewsPage : public Component {
private:
    void OnStart() override;
    void Receive(const std::string& json);
    void Show(const std::string& json);
    Routine Load(std::string address, Ref<Picture> picture);

    Ref<Text> _headline;
    Ref<SceneObject> _icons;
    std::vector<std::unique_ptr<Texture>> _loaded;

    BOOST_DESCRIBE_CLASS(NewsPage, (Component), (), (), (_headline, _icons))
};
