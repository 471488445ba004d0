#include "Perspective.h"
#include "View.h"
#include "engine/data/Describe.h"

COMPONENT(Perspective);

void Perspective::OnShade(View& view) {
    Matrix eye(1);
    eye[2][3] = 1 / distance;                               // what lies deeper is divided by more
    view.look *= eye;
}
