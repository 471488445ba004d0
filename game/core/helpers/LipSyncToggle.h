#pragma once
#include "engine/draw/Model.h"
#include "engine/motion/Speech.h"

namespace KivoWorld::Core::Helpers {

/// Switches the speech of a face that is a mesh; off, its mouth is closed.
class LipSyncToggle : public Component {
public:
    void EnableLipSync() { _lipSync->SetEnabled(true); }
    void DisableLipSync();
    void ResetBlendShape();

private:
    Ref<Speech> _lipSync;
    Ref<Model> _skinMeshRender;

    BOOST_DESCRIBE_CLASS(LipSyncToggle, (Component), (EnableLipSync, DisableLipSync, ResetBlendShape), (), (_lipSync, _skinMeshRender))
};

}
