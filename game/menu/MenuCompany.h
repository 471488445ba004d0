#pragma once
#include "MenuScrollView.h"

namespace KivoWorld::Menu {

/// Friends who live on the main page. On others they look over the clouds as soon as that page has come to rest, if its tiles leave room.
class MenuCompany : public Component {
public:
    static constexpr float RISE_DURATION = 0.5f, SINK_DURATION = 0.25f;

private:
    void OnUpdate() override;
    bool HasRoom() const;

    Ref<MenuScrollView> _menuScrollView;
    std::vector<Ref<SceneObject>> _friends;
    float _room = 200;                              // that each takes beside the tiles
    float _height = 300;                            // that they rise
    bool _isUp = false;

    BOOST_DESCRIBE_CLASS(MenuCompany, (Component), (), (), (_menuScrollView, _friends, _room, _height))
};

}
