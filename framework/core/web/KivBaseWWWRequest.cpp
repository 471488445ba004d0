/*
 * Names KivBaseWWWRequester as a component; all its queueing is inherited from RequestQueue.
 */
#include "KivBaseWWWRequest.h"
#include "engine/data/Describe.h"

namespace Kiv::Base::WWWSupport::Services {

COMPONENT(KivBaseWWWRequester);

}
