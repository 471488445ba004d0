/*
 * Fetches a web page, turns its markup into plain text with a few tags, and shows that over the
 * game. OpenURL decides between the overlay and the browser, and Load runs for the first address
 * as for each followed link. WebPage::ToText parses the bytes with libxml, and Reader walks the
 * tree and writes the words. Links come back through LinkClicked, which closes the overlay, loads
 * another page or publishes a message to the game. Other code follows all this through the
 * published events.
 */
#include "KivMyCenterWebView.h"
#include "engine/data/Describe.h"
#include "engine/data/Pattern.h"
#include "engine/device/Host.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/log/KivLogger.h"
#include "framework/services/OpenOutside.h"
#include "framework/services/updater/KivUpdater.h"
#include <boost/algorithm/string/classification.hpp>
#include <boost/algorithm/string/predicate.hpp>
#include <boost/algorithm/string/split.hpp>
#include <boost/algorithm/string/trim.hpp>
#include <libxml/HTMLparser.h>

using namespace Kiv::Base::EventAggregator;

COMPONENT(WebViewOverlay);

static constexpr char TAG[] = "KivMyCenterWebView";

static bool IsPage(const std::string& url) { return url.starts_with("https://") || url.starts_with("http://"); }

// The version matters on iPhones only; other platforms pass without that check.
bool KivMyCenterWebView::CanUseWebView() {
    return The<Host>().platform != Platform::IPhone || KivBaseVersionChecker::IsEqualOrHigheriOSVersionThan("10");
}

void KivMyCenterWebView::OpenURL(const std::string& url) {
    World& world = World::Get();
    if (!IsPage(url)) {
        KivLogger::LogError(TAG, "This is no page: '" + url + "'");
        return On<OnWebViewClosed>().Publish(url);          // whoever waits for its end goes on
    }
    if (!CanUseWebView()) {
        OpenOutside(url);
        return On<OnWebViewURLOpenedExternally>().Publish(url);
    }
    // Unlike the two cases above, this one publishes nothing: the page that is open will still
    // send its own closing event.
    if (world.First<WebViewOverlay>(true)) return KivLogger::LogError(TAG, "WebView is already in use. Close the current webview instance before starting a new one.");
    world.Template("WebViewOverlay").Instantiate(&world.Root())->Get<WebViewOverlay>()->LoadWebView(url);
}

// Meant to run once per overlay, as it adds the link listener. _initialURL stays as it is from
// here on, while _url follows links and replies, so shown and closed events carry the same address
// and can be matched.
void WebViewOverlay::LoadWebView(const std::string& url) {
    _initialURL = url;
    _page->Get<UIClickableText>()->OnLinkClicked.Add(this, &WebViewOverlay::LinkClicked);
    Load(url);
    On<OnWebViewShown>().Publish(_initialURL);
}

void WebViewOverlay::Load(const std::string& url) {
    // A slow answer to the page before must not overwrite the one asked for now.
    _requests.StopAll();
    _url = url;
    // Shows the address without its scheme: the text begins two characters behind the start of the
    // double slash.
    _address->Set(url.substr(url.find("//") + 2));
    _page->Set("");
    _wait->SetActive(true);
    _offline->SetActive(false);
    _elsewhere->SetActive(false);
    KivLogger::Log(TAG, "Started Received status code: for url: " + _url);
    _requests.Send(std::make_shared<HttpRequest>(url), [this](const HttpRequest* reply) {
        // No reply at all counts as offline, like a network error. A reply with another error
        // leaves the words empty and so brings up _elsewhere, as does a page that has no words to
        // show.
        const bool isThere = reply && reply->Error().empty(), isOffline = !reply || reply->IsNetworkError();
        KivLogger::Log(TAG, std::string(isThere ? "" : "Error Received ") + "Received status code: " + std::to_string(reply ? reply->ResponseCode() : 0) + " for url: " + _url);
        // Taken over before the text is made, since relative links are completed from this
        // address.
        if (isThere) _url = reply->Address();
        const std::string words = isThere ? WebPage::ToText(reply->Bytes(), _url, reply->Header("Content-Type")) : "";
        _wait->SetActive(false);
        _offline->SetActive(isOffline);
        _elsewhere->SetActive(!isOffline && words.empty());
        _page->Set(words);
        _view->SetShare({0, 1});
    });
}

void WebViewOverlay::CloseAndDestroyWebView() {
    Object().Destroy();
    On<OnWebViewClosed>().Publish(_initialURL);
}

// Uses the page reached by now, not the first one. The overlay stays open behind the browser.
void WebViewOverlay::OpenInBrowser() {
    OpenOutside(_url);
    On<OnWebViewURLOpenedExternally>().Publish(_url);
}

void WebViewOverlay::LinkClicked(const std::string& link) {
    // Has to be asked first, because this link begins with the message scheme as well.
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
static std::string Absolute(const std::string& link, const std::string& address) {
    if (IsPage(link) || link.starts_with(WebViewOverlay::MessageScheme)) return link;
    // A colon before any slash, question mark or hash ends a scheme, so "mailto:x" is refused
    // while "a/b:c" is a relative link. Where neither is found, both searches give npos and the
    // link goes on.
    if (link.find(':') < link.find_first_of("/?#")) return {};
    const std::string page = address.substr(0, address.find_first_of("?#"));        // a slash behind these begins no folder
    if (link.starts_with("//")) return page.substr(0, page.find("//")) + link;
    if (link.starts_with('?')) return page + link;
    // From a page at /news/today?id=3, "more" becomes /news/more, "?id=4" becomes
    // /news/today?id=4, and "/more" starts at the host. When the address is a bare host this is
    // npos, and the last line adds a slash; else rfind would stop at the slashes of the scheme.
    const std::size_t host = page.find('/', page.find("//") + 2);
    if (link.starts_with('/')) return page.substr(0, host) + link;
    return (host == page.npos ? page + "/" : page.substr(0, page.rfind('/') + 1)) + link;
}

namespace {
/// Writes down what a page says while its tree is walked.
class Reader {
public:
    // Keeps a reference to the address, which therefore has to outlive the reader.
    explicit Reader(const std::string& url) : _url(url) {}
    std::string text;

    // Goes along the siblings, while ReadElement calls it again for the children. Comments and
    // other kinds of nodes are passed over.
    void Read(const xmlNode* node) {
        for (; node && text.size() < LONGEST_TEXT; node = node->next)
            if (node->type == XML_TEXT_NODE) ReadWords(Utf8(node->content));
            else if (node->type == XML_ELEMENT_NODE) ReadElement(*node, Utf8(node->name));
    }

private:
    static constexpr std::size_t LONGEST_TEXT = 20'000;             // bytes; who wants to read more opens the browser
    static std::string_view Utf8(const xmlChar* letters) { return reinterpret_cast<const char*>(letters); }
    // Takes h1 to h6, but not hr, which has two letters too.
    static bool IsHeading(std::string_view name) { return name.size() == 2 && name[0] == 'h' && name[1] != 'r'; }
    /// How many lines end before and behind an element.
    static std::size_t LinesAt(std::string_view name) {
        // One line end starts a new line; two leave an empty line between paragraphs.
        if (name == "br" || name == "li" || name == "tr" || name == "div") return 1;
        return name == "p" || name == "hr" || IsHeading(name) ? 2 : 0;
    }

    // Runs of white space shrink to one space, and none is put at the start of the text, of a line
    // or of a heading.
    void Space() { if (!text.empty() && !text.ends_with(' ') && !text.ends_with('\n') && !text.ends_with("<b>")) text += ' '; }
    void Break(std::size_t lines) {
        if (!lines) return;
        while (text.ends_with(' ')) text.pop_back();
        // Counts the line ends already there and adds just what is missing. After "a" and one line
        // end, a wish for two adds one; a paragraph that follows another adds nothing.
        const std::size_t there = text.size() - (text.find_last_not_of('\n') + 1);
        if (!text.empty() && there < lines) text.append(lines - there, '\n');
    }
    /// Brackets would be tags of our own.
    void ReadWords(std::string_view words) {
        for (const char letter : words) {
            // In UTF-8 the later bytes of a letter look like 10xxxxxx. The limit is checked at
            // first bytes only, so no letter is cut in half.
            const bool isBeginning = (letter & 0xC0) != 0x80;           // a letter may have several bytes
            if (isBeginning && text.size() >= LONGEST_TEXT) return;
            if (std::isspace(static_cast<unsigned char>(letter))) Space();
            else if (letter == '<' || letter == '>') text += letter == '<' ? "‹" : "›";
            else text += letter;
        }
    }
    void ReadElement(const xmlNode& node, std::string_view name) {
        if (name == "script" || name == "noscript" || name == "style" || name == "head" || name == "svg") return;
        // The first br ends the line, a second one leaves an empty line, and further ones add
        // nothing.
        if (name == "br") return Break(text.ends_with('\n') ? 2 : 1);
        if (name == "td" || name == "th") Space();
        Break(LinesAt(name));
        const std::string link = name == "a" ? LinkOf(node) : "";
        if (!link.empty()) text += "<a href=" + link + ">";
        if (name == "li") text += "• ";
        if (IsHeading(name)) text += "<b>";
        // The limit may stop the reading in here, but the closing tags below are written
        // regardless, so each tag opened above gets its end.
        Read(node.children);
        if (IsHeading(name)) text += "</b>";
        if (!link.empty()) text += "</a>";
        Break(LinesAt(name));
    }
    std::string LinkOf(const xmlNode& node) const {
        // libxml hands out a copy of the attribute that the caller has to free.
        const std::unique_ptr<xmlChar, decltype(xmlFree)> value(xmlGetProp(&node, reinterpret_cast<const xmlChar*>("href")), xmlFree);
        const std::string link(value ? Utf8(value.get()) : "");
        // Jumps within the page lead nowhere here. The address is written into the tag without
        // quotes, so a space or bracket would break it. With an empty result the words stay,
        // without a link.
        return link.empty() || link.starts_with('#') || link.find_first_of(" <>\n") != link.npos ? "" : Absolute(link, _url);
    }

    const std::string& _url;
};
}

/// The name of its letters, from what the server says, else from the page's own head.
static std::string Letters(const std::string& html, const std::string& type) {
    static constexpr const char* NAME = R"((?i)charset\s*=\s*["']?([\w-]+))";
    // What the server says comes first, then the first 2000 bytes of the page, then UTF-8.
    std::string name = FindFirst(type, NAME);
    if (name.empty()) name = FindFirst(html.substr(0, 2000), NAME);
    if (name.empty()) name = "UTF-8";
    if (boost::iequals(name, "iso-8859-1")) name = "windows-1252";          // as all browsers read it
    // Opened just to learn whether libxml knows the name. An unknown one falls back to UTF-8.
    const auto handler = xmlFindCharEncodingHandler(name.c_str());
    if (handler) xmlCharEncCloseFunc(handler);
    return handler ? name : "UTF-8";
}

std::string WebPage::ToText(const std::string& html, const std::string& url, const std::string& type) {
    // A missing type is let through, and "application/xhtml+xml" passes by its "html". The empty
    // text makes the overlay offer the browser.
    if (!type.empty() && !boost::istarts_with(type, "text/") && !boost::icontains(type, "html")) return {};       // a picture, a PDF
    // Broken markup still gives a tree, and the parser itself loads nothing from the net.
    const std::unique_ptr<xmlDoc, decltype(&xmlFreeDoc)> page(
        htmlReadMemory(html.data(), int(html.size()), nullptr, Letters(html, type).c_str(), HTML_PARSE_RECOVER | HTML_PARSE_NOERROR | HTML_PARSE_NOWARNING | HTML_PARSE_NONET), xmlFreeDoc);
    Reader reader(url);
    if (page) reader.Read(page->children);
    return boost::trim_copy(reader.text);
}
