#pragma once
#include "engine/core/World.h"

/// Hands a picture to the phone, which puts it into its gallery and tells how that went.
class KivAccountPhotoSavingHelper : public Tracked {
public:
    Event<> OnSavedPhotoSucceed, OnSavedPhotoFailed;

    /// What the phone calls the right to do so.
    static std::string TargetPermission();
    virtual void SavePhotoToDevice(const std::string& photoPath) = 0;
};

/// Puts a picture of the app's into the device's gallery, and asks for the permission first. Its answers are for this picture only.
class KivAccountPhotoSaver : public Tracked {
public:
    Event<> OnAuthorized, OnDenied, OnSavedPhotoSucceed, OnSavedPhotoFailed;

    KivAccountPhotoSaver();
    explicit KivAccountPhotoSaver(std::unique_ptr<KivAccountPhotoSavingHelper> photoSavingHelper);
    ~KivAccountPhotoSaver() override { End(); }
    /// Ignored while it saves or asks.
    void TrySavePhoto(const std::string& path);

private:
    void Authorized(const std::string& permission);
    void Denied(const std::string& permission);
    void Succeeded();
    void Failed();
    /// From here on the answers to others are not for this one.
    void End();

    const std::unique_ptr<KivAccountPhotoSavingHelper> _photoSavingHelper;
    std::string _photoPath;                         // while it saves or asks
};
