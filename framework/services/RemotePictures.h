#pragma once
#include "WebRequests.h"

/// Pictures from the internet. A module keeps them under its key for the next time: one with the same file name is not asked for again.
class RemotePictures {
public:
    /// The picture file's bytes; empty if it can't be had.
    using Done = std::function<void(const std::string& bytes)>;

    /// For a module's log: where a picture came from, with the server's code if it was asked.
    enum Source { CACHE, SERVER, NOWHERE };
    std::function<void(const std::string& url, Source source, long code)> told = [](auto&&...) {};

    explicit RemotePictures(std::string cacheKey) : _cacheKey(std::move(cacheKey)) {}
    /// Answers once, in a later frame.
    void Fetch(const std::string& url, Done done);
    /// Nobody gets an answer any more.
    void StopAll();

    /// What a picture is kept as. Empty for an address that names no file.
    static std::string FileName(const std::string& url);

private:
    void Download(const std::string& url, const std::string& name, const Done& answer);

    const std::string _cacheKey;
    WebRequests _requests;
    int _pass = 0;
};
