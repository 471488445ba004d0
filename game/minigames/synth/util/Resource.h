#pragma once
#include "engine/data/RawFile.h"
#include <istream>
#include <memory>
#include <ostream>

namespace MIDISynthesis::Util {

/// A named thing from which songs, banks and sounds are read. Its ending tells the readers what it holds.
class IResource {
public:
    virtual ~IResource() = default;
    virtual bool ReadAllowed() const = 0;
    virtual bool WriteAllowed() const = 0;
    virtual bool DeleteAllowed() const = 0;
    virtual std::string GetName() const = 0;
    virtual std::unique_ptr<std::istream> OpenResourceForRead() const = 0;
    virtual std::unique_ptr<std::ostream> OpenResourceForWrite() = 0;
    virtual void DeleteResource() = 0;
};

/// A file of the game's assets.
class TextAssetResource : public IResource {
public:
    explicit TextAssetResource(Ref<RawFile> asset) : _asset(asset) {}
    bool ReadAllowed() const override { return true; }
    bool WriteAllowed() const override { return false; }
    bool DeleteAllowed() const override { return false; }
    /// Without every ".bytes" in it.
    std::string GetName() const override;
    std::unique_ptr<std::istream> OpenResourceForRead() const override;
    /// What is written is not kept.
    std::unique_ptr<std::ostream> OpenResourceForWrite() override;
    void DeleteResource() override {}

private:
    Ref<RawFile> _asset;
};

/// A file in the app's own folder, which lasts.
class StreamingAssetResource : public IResource {
public:
    explicit StreamingAssetResource(std::string path) : _streamingAssetPath(std::move(path)) {}
    bool ReadAllowed() const override { return true; }
    bool WriteAllowed() const override { return false; }
    bool DeleteAllowed() const override { return false; }
    std::string GetName() const override;
    std::unique_ptr<std::istream> OpenResourceForRead() const override;
    std::unique_ptr<std::ostream> OpenResourceForWrite() override;
    void DeleteResource() override {}

private:
    std::string _streamingAssetPath;
};

}
