/*
 * Looks for a picture in the module's cache first and downloads it if it is missing or can't be
 * read as an image. Both ways end in the same answer, which compares the pass it started in with
 * the current one and stays silent after StopAll.
 */
#include "RemotePictures.h"
#include "engine/core/Delay.h"
#include "engine/data/Hash.h"
#include "engine/draw/Image.h"
#include "framework/core/cache/KivBaseCacher.h"
#include "framework/core/log/KivLogger.h"

using Kiv::Base::Caching::KivBaseCacher;

static constexpr std::size_t LONGEST_NAME = 100;

static bool IsPicture(const std::string& bytes) { return !draw::Image::FromFile(bytes).IsEmpty(); }

std::string RemotePictures::FileName(const std::string& url) {
    // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole address is the name.
    // A query stays in it: "a/b.png?x=1" becomes "b.png_x_1".
    std::string name = url.substr(url.rfind('/') + 1);
    if (name.empty() || name == "." || name == "..") return {};
    for (char& letter : name)
        if (!std::isalnum(static_cast<unsigned char>(letter)) && letter != '.' && letter != '-') letter = '_';
    return name.size() > LONGEST_NAME ? Md5(name) : name;
}

void RemotePictures::Fetch(const std::string& url, Done done) {
    const std::string name = FileName(url);
    const auto answer = [this, pass = _pass, done = std::move(done)](const std::string& bytes) { if (pass == _pass) done(bytes); };
    if (name.empty()) {
        KivLogger::LogError("RemotePictures", "This address has no picture: '" + url + "'");
        // Put off, so that the caller isn't answered while still inside Fetch.
        After(0, [answer] { answer(""); });
        return;
    }
    const auto check = [this, pass = _pass, url, name, answer](const std::string& bytes) {
        // A stale read must neither report, nor remove the file, nor start a download.
        if (pass != _pass) return;
        if (IsPicture(bytes)) {
            told(url, CACHE, 0);
            return answer(bytes);
        }
        KivBaseCacher::Instance()->RemoveFileFromCache(_cacheKey, name);            // a bad disk
        Download(url, name, answer);
    };
    // False means that no read will call check, so the download starts here.
    if (!KivBaseCacher::Instance()->ReadFromCache(_cacheKey, name, check)) Download(url, name, answer);
}

void RemotePictures::Download(const std::string& url, const std::string& name, const Done& answer) {
    _requests.Send(std::make_shared<HttpRequest>(url), [this, url, name, answer](const HttpRequest* reply) {
        const bool isThere = reply && reply->Error().empty() && IsPicture(reply->Bytes());     // and not a hotel's log-in page
        if (isThere) KivBaseCacher::Instance()->WriteToCache(_cacheKey, name, reply->Bytes());
        told(url, isThere ? SERVER : NOWHERE, reply ? reply->ResponseCode() : 0);
        answer(isThere ? reply->Bytes() : "");
    });
}

void RemotePictures::StopAll() {
    // Raised before the requests stop, so that an answer given meanwhile is already stale.
    ++_pass;
    _requests.StopAll();
}
