/*
 * Lets the child change the design of one place in the house. OnStart collects the unlocked
 * designs, brings back the saved one and then listens for messages. The button and the choice by
 * id both end in SwitchFurniture, which calls Show. Show puts the art on the parts, works out
 * which design comes next for the preview, and saves the choice. The button itself appears only
 * while the camera is at the area that belongs to the place.
 */
#include "HouseSectionSwitcher.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "game/core/helpers/GraphicHelper.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(HouseSectionSwitcher);

static constexpr float POPS = 0.25f;                // seconds
static constexpr Color NOT_YET{1, 1, 1, 0.5f};

/// Who furnishes which place.
namespace { struct Furnishers : std::map<SwitchableFurniture, Ref<HouseSectionSwitcher>> {}; }

void HouseSectionSwitcher::OnStart() {
    if (!_preview) throw std::logic_error("The slot for showing the furniture preview should be assigned!");
    // Done ahead of the checks, so the button stays hidden if one of them ends the start early.
    _button->SetActive(false);
    if (_houseSwitchables.empty()) {
        if (_lockIcon) _lockIcon->SetActive(true);
        return Log::Error("One of the customizable House sections is not yet assigned!", Object().Path());
    }
    if (std::ranges::count(_houseSwitchables, nullptr)) throw std::logic_error("The part to switch needs to be assigned!");
    if (_switchableFurniture == SwitchableFurniture::NONE) throw std::logic_error("The switchable furniture slots, needs to have a identifier set on the Switchable Furniture variable, different than NONE!");
    auto& furnisher = The<Furnishers>()[_switchableFurniture];
    // A place may pass to a new switcher only if the former one is gone, ending or inactive.
    if (furnisher && !furnisher->IsEnding() && furnisher->Object().IsActive()) throw std::logic_error("The Switchable Furniture enum value of " + Key() + " has been assigned to more than one switchable furniture slots!");
    LoadUnlockedFurniture();
    if (_designs.empty()) return Log::Error("nothing to put in the place " + Key(), Object().Path());
    // Claims the place only when there is a design to show. The listeners follow later still, so
    // Show never meets an empty list, with which its remainder would divide by zero.
    furnisher = this;
    int atFirst = 0;
    // The last unlocked design of the wanted category wins. If there is none, 0 stays as the
    // default id, and if no design has the id looked up, the first in the list is shown.
    for (const Design* design : _designs)
        if (design->CollectionCategory == _collectionCategory) atFirst = design->ID;
    const auto shown = std::ranges::find(_designs, int(The<Settings>().Number(Key(), atFirst)), &Design::ID);
    Show(shown == _designs.end() ? 0 : int(shown - _designs.begin()));
    MessageCenter::Instance().AddEventListener(MessageID::House_UI_Switch_Furniture, this, &HouseSectionSwitcher::SwitchByFurnitureId);
    MessageCenter::Instance().AddEventListener(MessageID::House_CameraToHouseArea, this, &HouseSectionSwitcher::ShowButton);
}

void HouseSectionSwitcher::LoadUnlockedFurniture() {
    for (const int id : Data::Manager::DataManager::Instance().CachedGameData().GetUnlockedActorRewardIDs()) {
        const auto* design = Database::Resource::RewardDatabase()->FindByID(id).Furniture;
        if (!design || design->FurnitureType != _switchableFurniture) continue;
        // Show takes the assets by the index of the part, so a design with another number of them
        // must not get into the list.
        if (design->FurnitureAssets.size() == _houseSwitchables.size()) _designs.push_back(design);
        else Log::Error("The number of the Furniture Assets needs to be the same as the number of slots to place them! " + Key() + ", furniture " + std::to_string(id), Object().Path());
    }
}

// The tween's callback uses this object's button, so it must not outlive the switcher.
void HouseSectionSwitcher::OnDestroy() { _pop.Kill(); }

void HouseSectionSwitcher::Show(int option) {
    const Design& design = *_designs[std::size_t(option)];
    for (std::size_t i = 0; i < _houseSwitchables.size(); ++i) _houseSwitchables[i]->art = design.FurnitureAssets[i];
    // Goes round: with 3 designs, option 2 is followed by (2 + 1) % 3 = 0. With a single design
    // the next is the same one again, and Wish picks the preview instead.
    _menuOption = (option + 1) % int(_designs.size());
    const Design* next = _menuOption == option ? Wish() : _designs[std::size_t(_menuOption)];
    _preview->art = next->Icon;
    Core::Helpers::GraphicHelper::Adjust(*_preview, _previewSize, _previewSize);
    // Saves the id, not the index, because the index can shift when more designs are unlocked.
    The<Settings>().Set(Key(), design.ID);
    The<Settings>().Save();
}

/// There is nothing else yet: the button only shows what can be won, as faint as it is in the collection.
const HouseSectionSwitcher::Design* HouseSectionSwitcher::Wish() {
    _button->Get<Sprite>()->art = "house/menu/sticker-place";
    _preview->color = NOT_YET;
    // The first reward for the same place that is not the design already owned; if there is none,
    // the owned one is shown.
    for (const int id : Database::Resource::RewardDatabase()->GetAllRewardId())
        if (const auto* design = Database::Resource::RewardDatabase()->FindByID(id).Furniture; design && design->FurnitureType == _switchableFurniture && design != _designs.front()) return design;
    return _designs.front();
}

void HouseSectionSwitcher::Switch() {
    SwitchFurniture(_menuOption);
    // With one design the switch has just put the same one there again, and this event answers the
    // tap.
    if (_designs.size() == 1) _onNothingElse();
}

void HouseSectionSwitcher::SwitchFurniture(int option) {
    if (option < 0 || option >= int(_designs.size())) return;
    Show(option);
    for (const auto& part : _houseSwitchables) {    // it has just been put there
        CompleteTweens(*part);                      // else quick taps leave it bent
        if (part->Object().IsActive()) Punch(*part, part->Object().scale, {0.05f, -0.05f, 0}, 0.4f, 3);
    }
    if (_switchingPlayable) _switchingPlayable->Replay();
}

void HouseSectionSwitcher::SwitchByFurnitureId(int id) {
    const auto design = std::ranges::find(_designs, id, &Design::ID);
    // Ids that are not among the unlocked designs of this place are ignored.
    if (design == _designs.end()) return;
    if (const auto room = HouseArea::GetArea(HouseArea::GetFurnitureArea(_switchableFurniture))) MessageCenter::Instance().TriggerEvent(MessageID::House_CameraSnapToPosition, room->Center());
    // Several choices in quick succession leave only the last one waiting.
    _switchLater.Cancel();
    // The index stays valid during the delay, because the list is filled only in OnStart.
    _switchLater = After(SWITCH_FURNITURE_DELAY, this, [this, option = int(design - _designs.begin())] { SwitchFurniture(option); });
}

void HouseSectionSwitcher::ShowButton(Ref<HouseArea> area) {
    // NONE is ruled out explicitly, or a place without an area would match an area without a type.
    const bool isHere = area && area->Type() != HouseAreaType::NONE && area->Type() == HouseArea::GetFurnitureArea(_switchableFurniture);
    // Arriving again at the same area must not make the button pop anew.
    if (_button->IsActiveItself() == isHere) return;
    _button->SetActive(isHere);
    _pop.Kill();
    // OutBack grows a little past full size before it settles at 1.
    if (isHere) _pop = To<float>(*this, 0, 1, POPS, [this](float size) { _button->scale = Scale(Vec3(size)); }).Ease(Ease::OutBack);
}

}
