/*
 * Shows the news kept in the settings at once, and replaces it when the backend sends a different
 * text. Each picture is loaded by a routine of its own, from the module's cache if possible,
 * otherwise from the network and then into the cache.
 */
#include "NewsPage.h"
#include "engine/data/Json.h"
#include "engine/device/Settings.h"
#include "framework/core/cache/KivBaseCacher.h"
#include "framework/core/configuration/KivBaseModuleKeys.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/web/KivWebRequest.h"

using namespace Kiv::Base;
using namespace Kiv::Base::EventAggregator;

COMPONENT(NewsPage);

static constexpr char KEPT_NEWS[] = "WorkbenchNews";

struct WorkbenchNews {
    std::string title;
    std::vector<std::string> icons;                             // addresses
    BOOST_DESCRIBE_CLASS(WorkbenchNews, (), (title, icons), (), ())
};

void NewsPage::OnStart() {
    KivBaseEventAggregator::GetEvent<OnMyCenterDataReceivedEvent>().Subscribe(this, &NewsPage::Receive);
    Show(The<Settings>().Text(KEPT_NEWS));
}

void NewsPage::Receive(const std::string& json) {
    // The same text is on show since OnStart, so saving and loading again would gain nothing.
    if (json == The<Settings>().Text(KEPT_NEWS)) return;
    The<Settings>().Set(KEPT_NEWS, json);
    The<Settings>().Save();
    Show(json);
}

void NewsPage::Show(const std::string& json) {
    WorkbenchNews news;
    if (!FromJson(json, news)) return;
    _headline->Set(news.title);
    const auto places = _icons->Children();
    // The shorter list decides: with three places and five icons, the last two icons are left out.
    for (std::size_t i = 0; i < std::min(places.size(), news.icons.size()); ++i) Start(Load(news.icons[i], places[i]->Find("Thing")->Get<Picture>()));
}

Routine NewsPage::Load(std::string address, Ref<Picture> picture) {
    // What follows the last slash names the file in the cache: "a/b/cat.png" gives "cat.png".
    // Without a slash, npos + 1 wraps to 0 and the whole address is the name.
    const std::string name = address.substr(address.rfind('/') + 1);
    // Shared with the callback, which may answer later; the wait further down is for that case.
    const auto bytes = std::make_shared<std::optional<std::string>>();
    if (!Caching::KivBaseCacher::Instance()->ReadFromCache(KivBaseModuleKeys::KivMyCenter, name, [bytes](const std::string& read) { *bytes = read; })) {
        Kiv::WebRequest::KivWebRequest request(address, true);
        AWAIT(Until([&request] { return request.IsCompleted() || !request.Request(); }));
        if (request.HasError()) co_return;
        *bytes = request.Request()->Bytes();
        Caching::KivBaseCacher::Instance()->WriteToCache(KivBaseModuleKeys::KivMyCenter, name, **bytes);
    }
    AWAIT(Until([bytes] { return bytes->has_value(); }));
    draw::Image image = draw::Image::FromFile(**bytes);
    if (image.IsEmpty()) co_return;
    picture->color = Color();
    picture->texture = *_loaded.emplace_back(std::make_unique<Texture>(std::move(image)));
}
