#include "RemotePictures.h"
#include "engine/core/Delay.h"
#include "engine/data/Hash.h"
#include "engine/draw/Image.h"
#include "framework/core/cache/KivBaseCacher.h"
#include "framework/core/log/KivLogger.h"

using Kiv::Base::Caching::KivBaseCacher;

static constexpr std::size_t LONGEST_NAME = 100;

std::string RemotePictures::FileName(const std::string& url) {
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
        After(0, [answer] { answer(""); });
        return;
    }
    if (KivBaseCacher::Instance()->ReadFromCache(_cacheKey, name, answer)) return;
    _requests.Send(std::make_shared<HttpRequest>(url), [this, name, answer](const HttpRequest* reply) {
        const bool isThere = reply && reply->Error().empty() && !draw::Image::FromFile(reply->Bytes()).IsEmpty();     // and not a hotel's log-in page
        if (isThere) KivBaseCacher::Instance()->WriteToCache(_cacheKey, name, reply->Bytes());
        answer(isThere ? reply->Bytes() : "");
    });
}

void RemotePictures::StopAll() {
    ++_pass;
    _requests.StopAll();
}
