/*
 * Offers its object's bounds to the view for touches on each draw, while 'touchable' is set.
 */
#include "NoGraphicRaycastReceiver.h"
#include "engine/data/Describe.h"
#include "engine/draw/View.h"

namespace KivoWorld::Core::Input {

COMPONENT(NoGraphicRaycastReceiver);

void NoGraphicRaycastReceiver::OnDraw(const View& view) {
    if (touchable) view.Catch(Object(), Object().Bounds());
}

}
