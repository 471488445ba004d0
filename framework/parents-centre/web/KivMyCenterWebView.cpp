#include "KivMyCenterWebView.h"
#include "engine/data/Describe.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/log/KivLogger.h"
#include "framework/services/OpenOutside.h"
#include <boost/algorithm/string/case_conv.hpp>
#include <boost/algorithm/string/classification.hpp>
#include <boost/algorithm/string/replace.hpp>
#include <boost/algorithm/string/split.hpp>
#include <boost/algorithm/string/trim.hpp>
#include <glib.h>

using namespace Kiv::Base::EventAggregator;

COMPONENT(WebViewOverlay);

static constexpr char TAG[] = "KivMyCenterWebView";

static bool IsPage(const std::string& url) { return url.starts_with("https://") || url.starts_with("http://"); }

void KivMyCenterWebView::OpenURL(const std::string& url) {
    World& world = World::Get();
    if (!IsPage(url)) {
        KivLogger::LogError(TAG, "This is no page: '" + url + "'");
        return On<OnWebViewClosed>().Publish(url);          // whoever waits for its end goes on
    }
    if (world.First<WebViewOverlay>(true)) return KivLogger::LogError(TAG, "WebView is already in use. Close the current webview instance before starting a new one.");
    world.Template("WebViewOverlay").Instantiate(&world.Root())->Get<WebViewOverlay>()->LoadWebView(url);
}

void WebViewOverlay::LoadWebView(const std::string& url) {
    _initialURL = url;
    _page->Get<UIClickableText>()->OnLinkClicked.Add(this, &WebViewOverlay::LinkClicked);
    Load(url);
    On<OnWebViewShown>().Publish(_initialURL);
}

void WebViewOverlay::Load(const std::string& url) {
    _requests.StopAll();
    _url = url;
    _address->Set(url.substr(url.find("//") + 2));
    _page->Set("");
    _wait->SetActive(true);
    _offline->SetActive(false);
    _requests.Send(std::make_shared<HttpRequest>(url), [this](const HttpRequest* reply) {
        const bool isThere = reply && reply->Error().empty();
        KivLogger::Log(TAG, "Received status code: " + std::to_string(reply ? reply->ResponseCode() : 0) + " for url: " + _url);
        _wait->SetActive(false);
        _offline->SetActive(!isThere);
        if (isThere) _page->Set(WebPage::ToText(reply->Bytes(), _url));
        _view->SetShare({0, 1});
    });
}

void WebViewOverlay::CloseAndDestroyWebView() {
    Object().Destroy();
    On<OnWebViewClosed>().Publish(_initialURL);
}

void WebViewOverlay::OpenInBrowser() {
    OpenOutside(_url);
    On<OnWebViewURLOpenedExternally>().Publish(_url);
}

void WebViewOverlay::LinkClicked(const std::string& link) {
    if (link == CloseWebViewRawMessage) return CloseAndDestroyWebView();
    if (!link.starts_with(MessageScheme)) return Load(link);
    const std::string message = link.substr(sizeof MessageScheme - 1);
    const std::size_t query = message.find('?');
    TextDictionary arguments;
    if (query != message.npos) {
        std::vector<std::string> parts;
        for (const std::string& part : boost::split(parts, message.substr(query + 1), boost::is_any_of("&")))
            if (const std::size_t equals = part.find('='); equals != part.npos) arguments[part.substr(0, equals)] = part.substr(equals + 1);
    }
    On<OnWebViewMessageReceived>().Publish(link, message.substr(0, query), arguments);
}

// A page as text

/// Empty for what is neither a page nor a message: an address to write to, a script, a file.
static std::string Absolute(const std::string& link, const std::string& page) {
    if (IsPage(link) || link.starts_with(WebViewOverlay::MessageScheme)) return link;
    if (link.find(':') < link.find_first_of("/?#")) return {};
    if (link.starts_with("//")) return page.substr(0, page.find("//")) + link;
    const std::size_t host = page.find('/', page.find("//") + 2);
    if (link.starts_with('/')) return page.substr(0, host) + link;
    return (host == page.npos ? page + "/" : page.substr(0, page.rfind('/') + 1)) + link;
}

static constexpr std::size_t LONGEST_ENTITY = 9;            // with its semicolon

static std::string Entity(const std::string& name) {
    static const std::map<std::string, std::string> NAMES = {{"amp", "&"}, {"lt", "‹"}, {"gt", "›"}, {"quot", "\""}, {"apos", "'"}, {"nbsp", " "}, {"ndash", "–"}, {"mdash", "—"}, {"copy", "©"}};
    if (const auto found = NAMES.find(name); found != NAMES.end()) return found->second;
    if (!name.starts_with('#') || name.size() > 8) return {};
    const gunichar letter = gunichar(name[1] == 'x' ? std::strtoul(name.c_str() + 2, nullptr, 16) : std::strtoul(name.c_str() + 1, nullptr, 10));
    char bytes[6];
    return letter >= ' ' && letter != '<' && letter != '>' && g_unichar_validate(letter) ? std::string(bytes, std::size_t(g_unichar_to_utf8(letter, bytes))) : "";
}

static constexpr std::size_t LONGEST_TEXT = 20'000;         // who wants to read more opens the browser

static bool IsHeading(std::string_view name) { return name.size() == 2 && name[0] == 'h' && name[1] != 'r'; }

/// How many lines end where the tag stands.
static std::size_t LinesAt(std::string_view name) {
    if (name.starts_with('/')) name.remove_prefix(1);
    if (name == "br" || name == "li" || name == "tr" || name == "div") return 1;
    return name == "p" || name == "hr" || IsHeading(name) ? 2 : 0;
}

std::string WebPage::ToText(const std::string& html, const std::string& url) {
    std::string text;
    bool isLink = false, isHeading = false;
    const auto space = [&] { if (!text.empty() && !text.ends_with(' ') && !text.ends_with('\n') && !text.ends_with("<b>")) text += ' '; };
    const auto breakLine = [&](std::size_t lines) {
        while (text.ends_with(' ')) text.pop_back();
        const std::size_t there = text.size() - (text.find_last_not_of('\n') + 1);
        if (!text.empty() && there < lines) text.append(lines - there, '\n');
    };
    const auto endLink = [&] { if (std::exchange(isLink, false)) text += "</a>"; };
    const auto endHeading = [&] { if (std::exchange(isHeading, false)) text += "</b>"; };
    for (std::size_t at = 0; at < html.size() && text.size() < LONGEST_TEXT;) {
        if (html[at] == '<') {
            if (html.compare(at, 4, "<!--") == 0) {
                const std::size_t end = html.find("-->", at);
                at = end == html.npos ? html.size() : end + 3;
                continue;
            }
            const std::size_t end = std::min(html.find('>', at), html.size());
            std::string tag = html.substr(at + 1, end - at - 1), name = tag.substr(0, tag.find_first_of(" \t\r\n/", 1));
            boost::to_lower(name);
            at = std::min(end + 1, html.size());
            if (name == "script" || name == "style" || name == "head" || name == "svg") at = std::min(html.find("</" + name, at), html.size());
            else if (const std::size_t lines = LinesAt(name)) {
                endHeading();
                breakLine(name == "br" && text.ends_with('\n') ? 2 : lines);
                if (IsHeading(name)) {
                    text += "<b>";
                    isHeading = true;
                }
            } else if (name == "td" || name == "th") space();
            else if (name == "/a") endLink();
            else if (name == "a") {
                endLink();
                const std::size_t href = tag.find("href=");
                if (href == tag.npos) continue;
                const char quote = tag[href + 5];
                std::string link = quote == '"' || quote == '\'' ? tag.substr(href + 6, tag.find(quote, href + 6) - href - 6) : tag.substr(href + 5, tag.find(' ', href) - href - 5);
                boost::replace_all(link, "&amp;", "&");
                if (link.empty() || link.find_first_of(" <>\n") != link.npos || link.starts_with('#')) continue;
                if (const std::string address = Absolute(link, url); !address.empty()) {
                    text += "<a href=" + address + ">";
                    isLink = true;
                }
            }
        } else if (html[at] == '&') {
            const std::string_view name = std::string_view(html).substr(at + 1, LONGEST_ENTITY);
            if (const std::size_t end = name.find(';'); end == name.npos) text += html[at++];
            else {
                text += Entity(std::string(name.substr(0, end)));
                at += end + 2;
            }
        } else if (std::isspace(static_cast<unsigned char>(html[at]))) {
            space();
            ++at;
        } else text += html[at++];
    }
    endLink();
    endHeading();
    return boost::trim_copy(text);
}
