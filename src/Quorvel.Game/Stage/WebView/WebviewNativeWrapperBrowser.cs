using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.WebView;

public enum LoggerWebView
{
    WebView_Native = 0,
    WebView_Engine = 1,
}

/// <summary>This window cannot hold a web page: the system's browser shows it, and the game goes on at once.</summary>
sealed class WebviewNativeWrapperBrowser : IWebviewNativeWrapper
{
    WebviewNativeBridge listener = null!;

    public void SetListener(WebviewNativeBridge bridge) => listener = bridge;

    public void OpenPage(PageVO page)
    {
        // Addresses may come from a server. What is sent in the open, or is no page at all, does not leave the game.
        if (!Uri.TryCreate(page.Url, UriKind.Absolute, out var address) || address.Scheme != Uri.UriSchemeHttps)
        {
            CoreLogger.Error(LoggerWebView.WebView_Native, $"[Webview] Not opened: '{page.Url}' is no https address.");
            listener.Webview_PageLoadingFailed(page.Url);
            Close();
            return;
        }

        CoreLogger.Log(LoggerWebView.WebView_Native, $"Open url: {address.AbsoluteUri}");
        App.OpenUrl(address.AbsoluteUri);
        listener.Webview_PageLoadingStarted(page.Url);
        listener.Webview_PageLoadingFinished(page.Url);
        Close();
    }

    public void Close() => listener.Webview_WebViewClosed();

    // The browser has its own ways for all of these.
    public void SetRegexToIgnoreErrors(string regexToIgnoreErrors) { }
    public void SetKeysToCloseWebView(KeyList keys) { }
    public void SetIgnoreErrorsAfterClosing(bool ignoreErrorsAfterClosing) { }
    public void SetVisible(bool visible) { }
}
