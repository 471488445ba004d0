/*
 * Shows what the last won box held as a sprite and hands it to one of two heroes. OnCreate chooses
 * the picture, its size and who plays which role. Give later starts one of two routines, which fly
 * the thing to the winner and meet in Equip; that ends with the friend's spoken line. A reward
 * with neither hat nor clothes skips the flight and is only admired.
 */
#include "WonReward.h"
#include "RewardSystem.h"
#include "SetupRewardIcon.h"
#include "engine/data/Describe.h"
#include "engine/motion/Speech.h"
#include "engine/motion/StateMachine.h"
#include "game/shell/databases/GameRewardDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/languages/SpokenLine.h"

namespace KivoWorld::House {

COMPONENT(WonReward);

constexpr float FLIGHT = 0.45f;                     // seconds
constexpr float ABOVE_THE_HEAD = 1.1f;              // where a hat is let go
constexpr float LIES = 1.2f, GOES = 0.3f;           // seconds: the hat that was worn before, which leaves with the box

void WonReward::OnCreate() {
    const auto* box = RewardSystem::lastRewardBox();
    if (!box) return;
    const auto sprite = Get<Sprite>();
    sprite->art = SetupRewardIcon::GetIcon(*box);
    const Vec2 size = sprite->Area().Size();
    // Makes the longer side _size units: at 1.6, a drawing of 4 by 2 gets the scale 0.4. The 0.01
    // keeps an empty drawing from dividing by zero.
    Object().scale = Vec3(_size / std::max({size.x, size.y, 0.01f}));

    // For other types _reward stays as it was constructed.
    if (box->Type == Data::GameRewardType::ActorReward) _reward = Database::Resource::RewardDatabase()->FindByID(box->ContentID);
    _winner = _heroes.front();
    _friend = _heroes.back();
    // The first hero wins unless the reward names the last one, so a reward for neither goes to
    // the first.
    if (_reward.ActorID == _friend->ActorId()) std::swap(_winner, _friend);
    _director->Bind("Winner", _winner->Object());
    _director->Bind("Friend", _friend->Object());
}

void WonReward::Give() {
    // Listed before the flight starts, so it counts even while the thing is still in the air.
    if (_reward.Hat || _reward.Clothes) Dressed::TriedOn().push_back(_reward);
    if (_reward.Hat) Start(GiveHat());
    else if (_reward.Clothes) Start(GiveClothes());
    else Admire("thing");
}

Routine WonReward::GiveHat() {
    SceneObject& hat = Object();
    const auto puppet = _winner->Get<Puppet>();
    const Vec3 head = puppet->Slot("hat").WorldPosition() + Vec3(0, ABOVE_THE_HEAD, 0);
    // The middle point is half a unit above halfway, which makes an arc: between (0, 0) and (4, 2)
    // it is (2, 1.5).
    AWAIT(Along(hat, {hat.WorldPosition(), (hat.WorldPosition() + head) * 0.5f + Vec3(0, 0.5f, 0), head}, FLIGHT).Ease(Ease::InOutQuad).Over());
    Get<Sprite>()->art = _reward.Hat->HatAsset;
    // Asked before Catch, so this is the hat worn until now. It starts to shrink after 1.2 seconds
    // and is gone at 1.5.
    if (const auto old = puppet->Hat()) To(*old, old->scale, Scale(Vec3(0)), GOES).Delay(LIES).Ease(Ease::InBack);
    // Added before Catch, so that a landing during that call is heard too. If Catch refuses, Equip
    // is called directly.
    puppet->hatLanded.Add(this, &WonReward::Equip);
    if (!puppet->Catch(hat)) Equip();
}

Routine WonReward::GiveClothes() {
    SceneObject& clothes = Object();
    const Vec3 body = _winner->Get<Puppet>()->Part("body")->WorldPosition();
    To(clothes, clothes.scale, clothes.scale * 0.8f, FLIGHT);
    AWAIT(Along(clothes, {clothes.WorldPosition(), (clothes.WorldPosition() + body) * 0.5f + Vec3(0, 0.5f, 0), body}, FLIGHT).Ease(Ease::InOutQuad).Over());
    // Hidden, not destroyed, since this component still has to run Equip and raise dressed.
    Get<Sprite>()->SetEnabled(false);
    Equip();
    dressed();
}

void WonReward::Equip() {
    if (_reward.Clothes) _winner->PutOn(_reward);
    _winner->Get<StateMachine>()->On("hatted");
    Admire(_reward.Hat ? "hat" : "clothes");
}

void WonReward::Admire(const std::string& line) {
    if (const auto clip = Core::Localization::SpokenLine("rewards/" + line)) _friend->Get<Speech>()->Say(clip);
}

}
