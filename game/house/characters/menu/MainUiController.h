#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::House {

/// Chooses the pop-up that meets who comes into the house: news of a newer app, else of something new in this one.
class MainUiController : public Component {
public:
    static constexpr char FEATURE_POP_UP[] = "FeaturePopUp";        ///< the setting that tells that it has been seen

    void Initialize();
    /// Both in one text, the title a little larger.
    static std::string Words(const std::string& title, const std::string& content) { return "<size=115%>" + title + "</size>\n<size=80%>" + content + "</size>"; }

private:
    void OnCreate() override;

    Ref<SceneObject> _updateAppPopUp, _featurePopUp;
    bool _isFirstFeaturePopUp = false;              // this version has something to present

    BOOST_DESCRIBE_CLASS(MainUiController, (Component), (Initialize), (), (_updateAppPopUp, _featurePopUp, _isFirstFeaturePopUp))
};

}
