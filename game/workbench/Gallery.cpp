/*
 * Switches one exhibit on and all others off; stepping and choosing by name both end in Show,
 * which brings the number into range.
 */
#include "Gallery.h"
#include "common/math/MathTools.h"
#include "engine/data/Describe.h"

COMPONENT(Gallery);

void Gallery::Turn(std::string exhibit) {
    // The first of that name wins; an unknown name leaves the shown one as it is.
    for (std::size_t i = 0; i < _exhibits.size(); ++i)
        if (_exhibits[i]->name == exhibit) return Show(int(i));
    Log::Warning("no exhibit '" + exhibit + "'", Object().Path());
}

void Gallery::Show(int number) {
    if (_exhibits.empty()) return;
    const int count = int(_exhibits.size());
    // Of three exhibits, 3 becomes 0 and -1 becomes 2.
    _shown = KivoWorld::Core::Helpers::MathTools::Modulo(number, count);
    for (int i = 0; i < count; ++i) _exhibits[std::size_t(i)]->SetActive(i == _shown);
}
