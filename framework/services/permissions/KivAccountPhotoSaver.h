#pragma once
#include "engine/core/World.h"

/// Puts a picture of the app's into the device's gallery, and asks for the permission first. Its answers are for this picture only.
class KivAccountPhotoSaver : public Tracked {
public:
    Event<> OnAuthorized, OnDenied, OnSavedPhotoSucceed, OnSavedPhotoFailed;

    ~KivAccountPhotoSaver() override { End(); }
    /// Ignored while it saves or asks.
    void TrySavePhoto(const std::string& path);

protected:
    /// Asks the phone. One of the next two follows.
    virtual void Save();
    void Succeeded();
    void Failed();
    std::string _photoPath;                         // while it saves or asks

private:
    void Authorized(const std::string& permission);
    void Denied(const std::string& permission);
    /// From here on the answers to others are not for this one.
    void End();
};
