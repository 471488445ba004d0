#pragma once
#include "engine/canvas/Picture.h"
#include "engine/text/Text.h"

/// For those who ask parents for help: the build, its modules and their versions, and a paw that shows by its colour whether the backend has
/// answered.
class AboutUsVersionInfoPopup : public Component {
public:
    void Show();
    void Hide() { Object().SetActive(false); }
    void SetPawToBackendDataReceivedColor() { _paw->color = _backendDataReceivedColor; }
    /// "MC" of "KivMyCenter", "Acc" of "KivAccount".
    static std::string GetModuleIdentifier(std::string moduleKey);

private:
    Ref<Text> _title, _content;
    Ref<Picture> _paw;
    Color _backendDataReceivedColor;

    BOOST_DESCRIBE_CLASS(AboutUsVersionInfoPopup, (Component), (Show, Hide), (), (_title, _content, _paw, _backendDataReceivedColor))
};
