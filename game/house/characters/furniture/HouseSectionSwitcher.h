#pragma once
#include "engine/draw/Sprite.h"
#include "engine/motion/Director.h"
#include "engine/motion/Tween.h"
#include "game/house/world/camera/HouseArea.h"
#include "game/shell/databases/RewardDatabase.h"

namespace KivoWorld::House {

/// A place of the house whose furniture can be changed, and the button for it. Each tap brings the next design that the child has won; the
/// button shows which that will be. What stands there stays over the end of the game.
class HouseSectionSwitcher : public Component {
public:
    static constexpr double SWITCH_FURNITURE_DELAY = 0.5;

    void Switch();
    void SwitchFurniture(int option);
    /// Goes there first. Places without that design don't care.
    void SwitchByFurnitureId(int id);

private:
    using Design = Database::Base::FurnitureEntry;

    void OnStart() override;
    void OnDestroy() override;
    void LoadUnlockedFurniture();
    void Show(int option);
    const Design* Wish();
    void ShowButton(Ref<HouseArea> area);
    std::string Key() const { return ToText(_switchableFurniture); }

    SwitchableFurniture _switchableFurniture{};
    std::vector<Ref<Sprite>> _houseSwitchables;     // the parts of it, in the order of the designs' drawings
    Ref<SceneObject> _button;                       // seen while the child furnishes its room
    Ref<Sprite> _preview;
    float _previewSize = 0.8f;
    Ref<SceneObject> _lockIcon;                     // seen if it has no parts yet
    Ref<Director> _switchingPlayable;               // its timeline follows each switch
    CollectionCategory _collectionCategory = CollectionCategory::Everyday;         // of the design that stands there at first
    Event<> _onNothingElse;                         // tapped, but all others have yet to be won

    std::vector<const Design*> _designs;
    int _menuOption = 0;                            // the next tap's
    Delay _switchLater;
    Tween _pop;

    BOOST_DESCRIBE_CLASS(HouseSectionSwitcher, (Component), (Switch, SwitchFurniture, SwitchByFurnitureId), (), (_switchableFurniture, _houseSwitchables, _button, _preview, _previewSize, _lockIcon,
        _switchingPlayable, _collectionCategory, _onNothingElse))
};

}
