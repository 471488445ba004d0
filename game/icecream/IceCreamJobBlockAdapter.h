#pragma once
#include "Glacimo.h"
#include "game/jobs/runner/JobBlock.h"

namespace KivoWorld::IceCream {

/// The stand as the one block of its job: customer after customer, until the message Glc_GotoSplashScreen leads back to the title.
class IceCreamJobBlockAdapter : public Jobs::JobBlockInteger {
public:
    void LaunchBlock(int input, const Handler<int>& onJobBlockEnds) override;
    void EndBlock() override;

private:
    void OnDestroy() override;
    void LetGo();
    void HandleOnFinishAllStep() { _glacimo->StartWorkFlow(); }
    void GoBackToSplashScreen();

    Ref<Glacimo> _glacimo;

    BOOST_DESCRIBE_CLASS(IceCreamJobBlockAdapter, (JobBlockInteger), (), (), (_glacimo))
};

}
