#pragma once
#include "engine/canvas/ScrollView.h"
#include "engine/text/Text.h"
#include "framework/services/WebRequests.h"
#include "framework/services/text/UIClickableText.h"

/// Shows a page of the internet over the game: its words and links, and a button that opens it in the browser. A page speaks to the game by links
/// such as kivo://NewsPageLinkTap?TileID=3, and closes itself by kivo://home.
class WebViewOverlay : public Component {
public:
    static constexpr char MessageScheme[] = "kivo://", CloseWebViewRawMessage[] = "kivo://home";

    void LoadWebView(const std::string& url);
    void CloseAndDestroyWebView();
    void OpenInBrowser();
    void TryAgain() { Load(_url); }

private:
    void Load(const std::string& url);
    void LinkClicked(const std::string& link);

    Ref<Text> _address, _page;
    Ref<ScrollView> _view;
    Ref<SceneObject> _wait, _offline, _elsewhere;       // instead of the page: the last two offer to try again, and the browser
    std::string _initialURL, _url;
    WebRequests _requests;

    BOOST_DESCRIBE_CLASS(WebViewOverlay, (Component), (CloseAndDestroyWebView, OpenInBrowser, TryAgain), (), (_address, _page, _view, _wait, _offline, _elsewhere))
};

/// One page at a time.
namespace KivMyCenterWebView {
/// Old iPhones show pages in their browser only.
bool CanUseWebView();
void OpenURL(const std::string& url);
}

namespace WebPage {
/// What a page says, in paragraphs, with its links as texts have them; those that lead on from where the page lies are whole. The type is what the
/// server calls it; it may name the page's letters, as the page itself may.
std::string ToText(const std::string& html, const std::string& url, const std::string& type = {});
}
