#pragma once
#include "engine/text/Text.h"
#include "framework/parents-centre/KivMyCenterUtils.h"

/// What the parents' centre offers a game: its photos go to the phone's gallery, and other apps open.
class KivMyCenterUtilsExample : public Component {
public:
    void SavePhoto(const std::string& art);
    void LaunchApp(const std::string& appIdentifier);

private:
    void OnStart() override;
    void Saved() { _words->Set("The picture is kept"); }
    void NotSaved() { _words->Set("The picture is not kept"); }
    void Opened() { _words->Set("The other app opens"); }
    void NotOpened() { _words->Set("The other app is not here"); }

    Ref<Text> _words;
    std::unique_ptr<KivMyCenterUtils_PhotoSaver> _photoSaver;
    std::unique_ptr<KivMyCenterUtils_AppLauncher> _appLauncher;

    BOOST_DESCRIBE_CLASS(KivMyCenterUtilsExample, (Component), (SavePhoto, LaunchApp), (), (_words))
};
