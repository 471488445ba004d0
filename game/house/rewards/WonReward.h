#pragma once
#include "Dressed.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Director.h"

namespace KivoWorld::House {

/// What lay in the box that was just won, in the film that shows it. It goes to the hero whom it is for, who tries it on, in the film's role
/// "Winner"; the other one is the "Friend" who admires it. What can't be worn stays for both to look at. All of it waits at home then.
class WonReward : public Component {
public:
    Event<> dressed;                                ///< in new clothes

    void Give();

private:
    void OnCreate() override;
    Routine GiveHat();
    Routine GiveClothes();
    void Equip();
    void Admire(const std::string& line);

    Ref<Director> _director;
    std::vector<Ref<Dressed>> _heroes;
    float _size = 1.6f;                             // of its longer side, in units

    Database::RewardDatabase::Result _reward;
    Ref<Dressed> _winner, _friend;

    BOOST_DESCRIBE_CLASS(WonReward, (Component), (dressed, Give), (), (_director, _heroes, _size))
};

}
