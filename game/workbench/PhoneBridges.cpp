/*
 * Hands photos and app identifiers to two helpers of the parents' centre and puts their answers,
 * which arrive as events, into _words. OnStart creates both helpers, so SavePhoto and LaunchApp
 * must not be called before it.
 */
#include "PhoneBridges.h"
#include "engine/data/Describe.h"
#include "engine/device/Files.h"
#include "engine/draw/Image.h"

COMPONENT(KivMyCenterUtilsExample);

void KivMyCenterUtilsExample::OnStart() {
    _photoSaver = std::make_unique<KivMyCenterUtils_PhotoSaver>();
    _photoSaver->OnSavedPhotoSucceed.Add(this, &KivMyCenterUtilsExample::Saved);
    _photoSaver->OnSavedPhotoFailed.Add(this, &KivMyCenterUtilsExample::NotSaved);
    // A denial ends in the same words as a failure.
    _photoSaver->OnDenied.Add(this, &KivMyCenterUtilsExample::NotSaved);
    _appLauncher = std::make_unique<KivMyCenterUtils_AppLauncher>();
    _appLauncher->OnLaunchAppSuccess.Add(this, &KivMyCenterUtilsExample::Opened);
    _appLauncher->OnLaunchAppFailed.Add(this, &KivMyCenterUtilsExample::NotOpened);
}

void KivMyCenterUtilsExample::SavePhoto(const std::string& art) {
    // The name is fixed, so each photo takes the place of the one before.
    const std::filesystem::path file = The<Files>().Folder() / "Example.png";
    Files::Write(file, draw::Image::OfDrawing(art, 512).ToPng());
    _photoSaver->TrySavePhoto(file.string());
}

void KivMyCenterUtilsExample::LaunchApp(const std::string& appIdentifier) { _appLauncher->LaunchApp(appIdentifier); }
