/*
 * Builds a grid of boxes once and lets pooled toys hop into them one after another. OnCreate
 * collects the places, Fill starts Bring, and Clear gives the toys back to the pool.
 */
#include "ToyShelf.h"
#include "common/tools/Pickers.h"
#include "engine/canvas/Picture.h"
#include "engine/data/Describe.h"
#include "engine/motion/ClipPlayer.h"
#include "game/core/base/SceneObjectPool.h"
#include "game/core/helpers/GridBuilder.h"

COMPONENT(ToyShelf);

using namespace KivoWorld::Core;
using KivoWorld::Core::Base::SceneObjectPool;

static constexpr double PAUSE = 0.07;                       // seconds from toy to toy

void ToyShelf::OnCreate() {
    Helpers::GridBuilder grid(_boxes, {_rows, _lines}, _distance, Object(), Helpers::StartCorner::UpperMiddle, Helpers::StartAxis::Horizontal);
    grid.Build();
    _places = Object().Children();
}

void ToyShelf::Fill() {
    // The first toy in _toys already blocks another Fill, even while Bring is still under way.
    if (_toys.empty()) Start(Bring());
}

Routine ToyShelf::Bring() {
    KivCommon::RandomListInTurn<std::string> pictures(_pictures);
    for (const Ref<SceneObject>& place : _places) {
        const Ref<SceneObject> toy = SceneObjectPool::Instance()->Obtain(*_toy);
        toy->SetParent(*place);
        toy->Get<Picture>()->art = pictures.GetAny();
        toy->SetActive(true);
        toy->Get<ClipPlayer>()->Play("hop");
        _toys.push_back(toy);
        AWAIT(Seconds(PAUSE));
    }
}

void ToyShelf::Clear() {
    // Must come first, or Bring would go on putting toys on the cleared shelf. Emptying _toys then
    // lets Fill work again.
    StopRoutines();
    for (const Ref<SceneObject>& toy : std::exchange(_toys, {})) SceneObjectPool::Instance()->Release(*toy);
}
